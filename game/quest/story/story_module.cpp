// The commands of stories as scripts call them, each with the listener first: luaShow(gListener, nDirac).
#include "game/app/script/lua.h"
#include "game/app/script/lua_module.h"
#include "game/quest/story/listener.h"

namespace nsStory {
namespace {

using nsLua::Call;

// The pointers name virtual methods of CListener, so a call through them reaches the override of
// the listener that is passed. luaSetPosition and luaMove are listed twice, once for a numbered
// place and once for x and y; the second form takes one argument more.
const nsLua::Function kFunctions[] = {
    {"luaWait", Call<&CListener::luaWait>},
    {"luaSetName", Call<&CListener::luaSetName>},
    {"luaSetOrder", Call<&CListener::luaSetOrder>},
    {"luaSetMessage", Call<&CListener::luaSetMessage>},
    {"luaSetSubTitle", Call<&CListener::luaSetSubTitle>},
    {"luaSetBackground", Call<&CListener::luaSetBackground>},
    {"luaDramaPlay", Call<&CListener::luaDramaPlay>},
    {"luaSetMessageSpeed", Call<&CListener::luaSetMessageSpeed>},
    {"luaSetPosition", Call<&CListener::luaSetPosition>},
    {"luaSetPosition", Call<&CListener::luaSetPositionDirect>},
    {"luaShow", Call<&CListener::luaShow>},
    {"luaHide", Call<&CListener::luaHide>},
    {"luaFadeIn", Call<&CListener::luaFadeIn>},
    {"luaFadeOut", Call<&CListener::luaFadeOut>},
    {"luaTurnLeft", Call<&CListener::luaTurnLeft>},
    {"luaTurnRight", Call<&CListener::luaTurnRight>},
    {"luaRequestJump", Call<&CListener::luaRequestJump>},
    {"luaMove", Call<&CListener::luaMove>},
    {"luaMove", Call<&CListener::luaMoveDirect>},
    {"luaSlideIn", Call<&CListener::luaSlideIn>},
    {"luaSlideInSubTitle", Call<&CListener::luaSlideInSubTitle>},
    {"luaVibration", Call<&CListener::luaVibration>},
    {"luaActionStop", Call<&CListener::luaActionStop>},
    {"luaAutoActionStop", Call<&CListener::luaAutoActionStop>},
    {"luaSetColor", Call<&CListener::luaSetColor>},
    {"luaAnimation", Call<&CListener::luaAnimation>},
    {"luaBallonAnimation", Call<&CListener::luaBallonAnimation>},
    {"luaMaskColor", Call<&CListener::luaMaskColor>},
    {"luaFadeInScreen", Call<&CListener::luaFadeInScreen>},
    {"luaFadeOutScreen", Call<&CListener::luaFadeOutScreen>},
    {"luaPlaySE", Call<&CListener::luaPlaySE>},
    {"luaPlayBGM", Call<&CListener::luaPlayBGM>},
    {"luaStopBGM", Call<&CListener::luaStopBGM>},
    {"luaPlayIntroLoopBGM", Call<&CListener::luaPlayIntroLoopBGM>},
    {"luaPlayEnvironment", Call<&CListener::luaPlayEnvironment>},
    {"luaStopEnvironment", Call<&CListener::luaStopEnvironment>},
    {"luaLoadPackfile", Call<&CListener::luaLoadPackfile>},
};

// The ids also choose the looks, in CStoryNode::CreatePicture: "chr01_sp" becomes a skeleton,
// "chr03_ae" an effect, and "sty01" a background read from story/sty01.png. A changed prefix or
// suffix changes the kind of picture.
constexpr std::pair<const char*, const char*> kIds[] = {
    {"nDirac", "chr01_sp"},           {"nFermi", "chr02_sp"}, {"nDiridi", "chr03_ae"},
    {"nPrototypeDiridi", "chr04_ae"}, {"nNarrator", ""},      {"nBgSty01", "sty01"},
};

}  // namespace

void initLuaGlobalVariable(CAppLua& host, CListener* listener) {
    // A bare pointer holds no reference, so the caller keeps the listener alive as long as scripts
    // may use it.
    host.SetGlobal("gListener", static_cast<void*>(listener));
    for (auto [name, id] : kIds) host.SetGlobal(name, id);

    // A name's value is its place in the list, so a name put in the middle shifts all that follow.
    auto count = [&](int number, std::initializer_list<const char*> names) {
        for (const char* name : names) host.SetGlobal(name, number++);
    };
    // Two groups of five repeat the order of the first: nLeft is 1, nLeftAlien 6, nLeftShip 11.
    // The titles take 16 to 18.
    count(1, {"nLeft", "nRight", "nCenter", "nOutLeft", "nOutRight", "nLeftAlien", "nRightAlien",
              "nCenterAlien", "nOutLeftAlien", "nOutRightAlien", "nLeftShip", "nRightShip", "nCenterShip",
              "nOutLeftShip", "nOutRightShip", "nTitleLeft", "nTitleCentor", "nTitleRight"});
    // These fit CStoryNode::ShowExpression, which counts labels from 1: nSurprise is 2 and plays
    // "start3" to "end3" of an effect.
    count(0, {"nNormal", "nSmile", "nSurprise", "nYell", "nAmazed"});
    // ShowBalloon makes two variants of each: nAnger is 2 and gives 5 or 6, by the side the figure
    // faces.
    count(0, {"nQuestion", "nInspiration", "nAnger", "nSurprised"});
    // Five colours of three shades take 0 to 14, which leaves 15 for nDefault and 16 for nClear.
    count(0, {"nLightGray", "nGray", "nDarkGray", "nLightRed", "nRed", "nDarkRed", "nLightWhite", "nWhite",
              "nDarkWhite", "nLightGreen", "nGreen", "nDarkGreen", "nLightBlue", "nBlue", "nDarkBlue",
              "nDefault", "nClear"});
}

}  // namespace nsStory

int tolua_vexaStory_open(lua_State* lua) { return nsLua::Open(lua, nsStory::kFunctions); }
