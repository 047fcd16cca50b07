// The questions before the game is left for the official site or the community. The visit counts for a
// mission, and the question stays until the player says no.
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/platform/services.h"
#include "game/data/master/string_param.h"
#include "game/menu/scene_wrappers.h"
#include "game/title/mission/report.h"

namespace {

// Asks a yes-or-no question before an outside page is opened. Both scenes share Ask, which fills
// the dialog and wires the answers, and each brings its own texts, mission and opener. Yes passes
// mission and opener to ReportMissionThen without popping the scene; no and the back key pop it.
constexpr int kCommunityMission = 21, kSiteMission = 24;

class COfficialPage : public CMenuDialogBaseNode {
protected:
    // The opener is a plain function pointer, so a lambda given here can't capture anything.
    bool Ask(const std::string& question, const char* yes, const char* no, int mission, void (*open)()) {
        AnimeMode(nAnimeMode::None);
        CMenuDialogBase::Initialize(this, "UI/dialog_common_double.json", 0, nBackMask::Dark);
        SetText("txt_main", question);
        SetText("txt_1", yes);
        SetText("txt_2", no);
        // Mission and opener are copied, since Ask has long returned when the tap comes.
        OnTap("button_1", Se::Decide, [=, this] { ReportMissionThen(this, 0, mission, open); });
        OnTap("button_2", Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        AnimeIn();
        return true;
    }
};

class COthersOfficialSite : public COfficialPage {
public:
    bool Initialize(Ref*) {
        return Ask(gEtcMenu_Browser, gCommonText_Yes, gCommonText_No, kSiteMission, [] {
            // The address is looked up at the tap, not when the question opens.
            Browser::Open(CAppTool::StringConvertByHttps(tStringParam::Value("OfficialWebURL")));
        });
    }
};

class COthersOfficialCommunity : public COfficialPage {
public:
    bool Initialize(Ref*) {
        return Ask(tStringParam::ValueConvertByBR("gSNS_Lobi"), tStringParam::Value("Yes"),
                   tStringParam::Value("No"), kCommunityMission, CGameTool::Lobi);
    }
};

// The names must match those in the menu's table, which pushes these scenes by name.
const CSceneFactoryMethod kScenes[] = {
    {"menu_others_officialsite", SceneOf<COthersOfficialSite>},
    {"menu_others_officialcommunity", SceneOf<COthersOfficialCommunity>},
};

}  // namespace
