// The menu over a battle, with its settings, and the two questions "retire?" and "give up?". None of them
// ends the battle: they leave their answer in the battle's status, where the battle finds it when it is on
// top again.
#include "game/app/base/text/texts.h"
#include "game/app/base/time/speed.h"
#include "game/app/scene/fade.h"
#include "game/battle/rules/status.h"
#include "game/data/master/string_param.h"
#include "game/menu/config_base.h"
#include "game/menu/scene_wrappers.h"

namespace nsBattle::nsMenu {

// The battle stands still for as long as this menu lives, so also under what is opened from it.
class CTop : public CMenuDialogBaseNode {
public:
    static CTop* create(Ref*) { return makeRef<CTop>(); }
    CTop() { CAppSpeed::Pause(true, CAppSpeed::kBattleMenu); }
    ~CTop() override { CAppSpeed::Pause(false, CAppSpeed::kBattleMenu); }

    bool init() override {
        Initialize(this, "UI/dialog_common_battle_menu.json", 0, nBackMask::Dark);
        AnimeMode(nAnimeMode::None);
        Show(true);
        OnTap("button_3", Se::Decide, [this] { PushScene("battle_menu_config"); });
        OnTap("button_1", Se::Decide, [this] { PushScene("battle_menu_retire"); });
        OnTap("button_2", Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });

        auto [current, last] = CStatus::Wave();
        SetText("txt_mtittle", CStatus::CWorld::Name());
        SetText("txt_stage_1", CStatus::CStage::Name());
        SetText("txt_num_1", std::to_string(current + 1));
        SetText("txt_num_2", std::to_string(last + 1));
        scheduleUpdate();
        return true;
    }

    // The finger may leave the menu's button when the fade between two waves has begun. That would stand
    // still with the battle, over this menu, and keep all touches for ever.
    void update(float) override {
        if (!CFadeST::mpInstance || !CFadeST::mpInstance->IsFadeOut()) return;
        unscheduleUpdate();
        PopScene();
    }

    void ReInitialize(Ref*) {
        if (CStatus::Retired()) PopScene();
    }
};

class CConfig : public CConfigBase {
public:
    static CConfig* create(Ref*) { return makeRef<CConfig>(); }

    bool init() override {
        Initialize(this, "UI/dialog_resetting_battle.json", 0, nBackMask::Dark);
        AnimeMode(nAnimeMode::None);
        Setup_Button();
        Show(true);
        return true;
    }
};

struct tQuestion {
    const char* text;
    void (*yes)();
};

template <const tQuestion& kQuestion>
class TConfirm : public CMenuDialogBaseNode {
public:
    static TConfirm* create(Ref*) { return makeRef<TConfirm>(); }

    bool init() override {
        Initialize(this, "UI/dialog_common_double.json", 0, nBackMask::Dark);
        AnimeMode(nAnimeMode::None);
        Show(true);
        SetText("txt_main", tStringParam::ValueConvertByBR(kQuestion.text));
        SetText("txt_1", gCommonText_Yes);
        SetText("txt_2", gCommonText_No);
        OnTap("button_1", Se::Decide, [this] {
            kQuestion.yes();
            PopScene();
        });
        OnTap("button_2", Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        return true;
    }
};

constexpr tQuestion kRetire{"BattleRetireBody", CStatus::Retire},
    kGiveup{"BattleGiveupBody", CStatus::Giveup};
using CRetire = TConfirm<kRetire>;
using CGiveup = TConfirm<kGiveup>;

const CSceneFactoryMethod kScenes[] = {
    {"battle_menu_top", SceneOf<CTop>},
    {"battle_menu_config", SceneOf<CConfig>},
    {"battle_menu_retire", SceneOf<CRetire>},
    {"battle_menu_giveup", SceneOf<CGiveup>},
};

}  // namespace nsBattle::nsMenu
