// The game was stopped in the middle of a match. Who was choosing gets the same opponents again; who was
// fighting may begin anew a few times, or give up.
#include <deque>
#include <map>

#include "game/app/base/flow/call.h"
#include "game/app/base/flow/step_queue.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_param.h"
#include "game/app/sound/sound.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/versus/colosseum/helper.h"

namespace nsColosseum {
namespace {

// Offers a single way on: once the season is found to be open, this dialog gives way to the
// request, which takes along the step that opens the choice of opponents.
class CForceEnemySelectDialog : public TMenuDialog<> {
    void SetUp() override {
        Text("txt_main", tStringParam::Value("Coloseum_Retry_EnemySelect"));
        Choice(1, tStringParam::Value("Yes"), Se::Decide, [this] {
            auto choose = [] {
                CAppCall::RegistOnce([] { CSceneManager::SafePush("menu_colosseum_enemyselect"); });
            };
            // Captures by reference, which holds only because the check below runs it at once,
            // while SetUp's tap handler is still active. "choose" captures nothing and can be
            // handed on to the request.
            auto comeBack = [&] {
                ReplaceScene("colosseum_matchcomeback_t", /*animated=*/false,
                             CNetParam::create(nullptr, choose));
            };
            Helper::DelegateNotOpenIfToHome(comeBack, Helper::SeasonOf());
        });
    }
};

// Pushes the scenes that it is told, and stays below them.
class CSceneBuilder : public CSceneBase {
public:
    struct tScenes {
        std::vector<std::string> names;
    };
    using CInitParam = TSceneParam<tScenes>;

    bool Initialize(Ref* param) override {
        auto* given = CInitParam::Of(param);
        if (!given) return false;
        // The names are pushed in order, so the first ends up lowest.
        for (const std::string& name : given->names) CSceneManager::SafePush(name);
        return true;
    }
};

// At the start of the game not even the menus are there, to which the battle returns.
void restartBattle() {
    // The last step of the way back to battle. It prepares what the battle reads, then sees to it
    // that the scenes beneath the battle exist.
    gStopBGM();
    if (auto* season = Helper::SeasonOf()) tQuestGameData::Instance().worldId = season->worldId.str();
    tQuestGameData::Instance().stageId.clear();  // of the quest that the player was at meanwhile
    CGameTool::MenuData::SaveBtlBeforeCharaOne(tUserStatus::Instance().deckNo);  // for the results

    auto* missing = CSceneBuilder::CInitParam::create();
    // The names go from the lowest scene to the highest, so popTo ends as the highest of them that
    // is there. With "glbg" and "glmenu" present it is "glmenu", and only "battle_colosseum" is
    // missing. With none of them it stays empty and the builder gets all three.
    const char* popTo = "";
    for (const char* scene : {"glbg", "glmenu", "battle_colosseum"}) {
        if (CSceneManager::SearchScene(scene))
            popTo = scene;
        else
            missing->names.push_back(scene);
    }
    CSceneManager::SafePopPush(popTo, "menu_colosseum_forcebattledialog_scene_builder", missing);
}

// Lets the player fight again or give up, and then plays the chosen steps. A button stores them
// through Begin and closes the dialog behind a message. The scene stays beneath what the steps
// open, and each time it comes back to the top ReInitialize takes the next step.
class CForceBattleDialog : public TMenuDialog<std::string> {
public:
    // Each step opens a scene; the next one runs when that has gone.
    void ReInitialize(Ref*) override {
        // Left to the scheduler, so the step doesn't change scenes in the middle of ReInitialize.
        scheduleOnce("Step", [this](float) { steps_.Next(); });
    }
    // The screen stays as it is between the steps, covered by the fade too.
    void AnimeIn(Done done = nullptr) override {
        if (steps_.IsEmpty()) CMenuDialog::AnimeIn(std::move(done));
    }

private:
    const char* GetJsonPath() const override { return "UI/event_colosseum_return.json"; }

    void SetUp() override {
        const tColosseumData& match = tColosseumData::Instance();
        // Decides between two sets of controls: buttons 1 and 2 with the note while tries are
        // left, button 3 alone when they are used up. Buttons 2 and 3 both give up.
        bool isUsedUp = match.retry >= match.max;
        Widget* layout = GetDialogRoot();
        CAppUIUtil::OnTap(layout, 1, Se::Decide, [this] {
            // The season is checked at the tap, as it may have closed while the dialog stood open.
            Helper::DelegateNotOpenIfToHome([this] { BuildBattleSchedule(); }, Helper::SeasonOf());
        });
        for (int button : {2, 3})
            CAppUIUtil::OnTap(layout, button, Se::Cancel, [this] { BuildRetireSchedule(); });

        Text("txt_body_1", Words(isUsedUp ? "Colosseum_RetryUsedUp" : "Colosseum_RetryConfirm"));
        Text("txt_body_2", Words("Colosseum_RetryNote"));
        Text("txt_num_1", Words("Colosseum_RetryRemaining"));
        // The layout holds the two colours as backgrounds of these panels; the number is painted
        // in the one that fits.
        Layout* paint = CAppUIUtil::GetLayout(layout, isUsedUp ? "panel_limit_node" : "panel_normal_node");
        if (paint) CAppUIUtil::SetColor(layout, "txt_num_1", paint->getBackgroundColor());

        for (const char* name : {"txt_body_2", "button_1", "button_2"})
            CAppUIUtil::Show(layout, name, !isUsedUp);
        CAppUIUtil::Show(layout, "button_3", isUsedUp);
    }

    static std::string Words(const char* key) {
        const tColosseumData& match = tColosseumData::Instance();
        // The names in the texts are replaced by, in turn, the tries used, the number of the next
        // one, those left and the limit. With 1 used of 3 that gives 1, 2, 2 and 3. With 3 of 3 it
        // gives 3, 3, 0 and 3: the next one is held at the limit and the rest at 0.
        int64_t used = match.retry, allowed = match.max;
        const std::map<std::string, std::string> numbers{
            {"${再挑戦済回数}", std::to_string(used)},
            {"${再挑戦回数}", std::to_string(std::min(used + 1, allowed))},
            {"${再挑戦可能回数}", std::to_string(std::max<int64_t>(allowed - used, 0))},
            {"${最大再挑戦可能回数}", std::to_string(allowed)}};
        return CStringTrait::Replace(tStringParam::ValueConvertByBR(key), numbers);
    }

    // First the scene for the decision, then, once a running fade is over, a fade out that ends in
    // a placeholder scene, whose going triggers the restart. A step in the middle must open a
    // scene, since the next one waits for that to go.
    void BuildBattleSchedule() {
        Begin("Colosseum_Retry_ToBattle",
              {Push("menu_colosseum_forcebattledialog_decision_t"),
               [this] { gAfterFade([this] { gFadeOut(Push("menu_colosseum_forcebattledialog_dummy")); }); },
               restartBattle});
    }

    // The last step takes this dialog itself off, so nothing waits after it.
    void BuildRetireSchedule() {
        Begin("Colosseum_Retry_ToTop",
              {Push("menu_colosseum_forcebattledialog_cancel_t"), [this] { PopScene(); }});
    }

    void Begin(const char* messageKey, std::deque<Done> steps) {
        // Must come before Close: AnimeIn looks at the steps to keep the dialog from appearing
        // again between them. The message box counts as the first scene, and the first step runs
        // when it has gone.
        steps_ = std::move(steps);
        Close([this, messageKey] {
            PushScene("messagebox", /*animated=*/false, CInitParam::Create(this, Words(messageKey)));
        });
    }

    // Makes a step of a scene's name. The pointer is kept until the step runs, so it has to be a
    // literal.
    Done Push(const char* scene) {
        return [this, scene] { PushScene(scene, /*animated=*/false); };
    }

    CStepQueue steps_;
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_force_colosseum_enemyselect_dialog", SceneOf<CForceEnemySelectDialog>},
    {"menu_colosseum_forcebattledialog", SceneOf<CForceBattleDialog>},
    {"menu_colosseum_forcebattledialog_scene_builder", ISceneFactoryMethod<CSceneBuilder>},
};

}  // namespace
}  // namespace nsColosseum
