// What the wave script can do; it finds the wave as `gInstance`.
#include "game/battle/script/wave.h"

#include "game/app/base/time/speed.h"
#include "game/app/scene/fade.h"
#include "game/app/script/lua_module.h"
#include "game/battle/lua/modules.h"
#include "game/battle/ui/header.h"

namespace {

using nsBattle::nsScript::CWave;
using nsBattle::nsUI::CHeader;
using nsLua::Call;

constexpr float kFramesPerSecond = 30;

// Turns what is left of an effect's animation into a wait in seconds. With 90 frames in total and
// frame 30 showing, the wave waits 60 / 30 = 2 seconds.
void waitForEnd(CWave* wave, Node* node) {
    auto* effect = dynamic_cast<CAppXae*>(node);
    // A null node, a node of another class and an effect without a unit all come to 0 frames, so
    // the script goes on without a delay.
    float frames = effect && effect->pUnit() ? effect->pUnit()->NumFrames() - effect->CurrentFrame() : 0;
    // A current frame beyond the total would give a negative time; it is cut to 0.
    wave->luaWait(std::max(frames, 0.0f) / kFramesPerSecond);
}

// Rewinds an effect and lets it circle between two labels, or shows the header. The script gets
// its own node back, also when it is neither of the two.
Node* inLoop(Node* node) {
    if (auto* effect = dynamic_cast<CAppXae*>(node)) {
        effect->CurrentFrame(0);
        effect->Loop(effect->SetLabelLoop("loop", "loop_end"));
    }
    if (auto* header = dynamic_cast<CHeader*>(node)) header->Show(CHeader::kWithMenu);
    return node;
}

Node* out(Node* node) {
    if (auto* effect = dynamic_cast<CAppXae*>(node)) {
        // Lifts the loop that inLoop() set, before playback goes on from the label where that loop
        // ended.
        effect->ResetLabelLoop();
        effect->PlayOut("loop_end");
    }
    if (auto* header = dynamic_cast<CHeader*>(node)) header->Hide();
    return node;
}

const nsLua::Function kFunctions[] = {
    {"luaWait", Call<&CWave::luaWait>},
    {"luaWait", Call<waitForEnd>},
    {"luaPlay", Call<&CWave::luaPlay>},
    {"luaPlay", Call<+[](CWave* wave, int kind, const char* name) { return wave->luaPlay(kind, name, 0); }>},
    {"luaSetGameSpeed", Call<+[](CWave*, float speed) { CAppSpeed::Speed(speed); }>},
    // A fade that is still running would swallow these.
    {"luaFadeIn", Call<+[](CWave*) { gFadeInNext(nullptr); }>},
    {"luaFadeOut", Call<+[](CWave*) { gAfterFade([] { gFadeOut(); }); }>},
    {"luaJudge", Call<&CWave::luaJudge>},
    {"luaShow", Call<&CWave::luaShow>},
    {"luaTrigger", Call<&CWave::luaTrigger>},
    {"luaEventType", Call<&CWave::luaEventType>},
    {"luaWaveType", Call<&CWave::WaveType>},
    {"luaInLoop", Call<inLoop>},
    {"luaOut", Call<out>},
};

}  // namespace

int tolua_vexaWave_open(lua_State* lua) { return nsLua::Open(lua, kFunctions); }
