// "menu_colosseum_enemyselect": three opponents and the player's decks. The battle point is spent already:
// the player fights one of them or gives the match up.
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/chara/deck/deck_design.h"
#include "game/chara/helper.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/deck_power.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/versus/colosseum.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/social/player_panel.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/text.h"
#include "game/ui/touch/long_tap.h"
#include "game/versus/colosseum/helper.h"

namespace nsColosseum {
namespace {

constexpr size_t kOpponents = 3;
constexpr unsigned kTeam = 3;

// Fighting and giving up take the same way: Ask puts the question, RequestThen sends the request,
// and next_ holds the change of scene until AnimeIn is called again.
class CEnemySelect : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref*) {
        Helper::InitBackGround(season_);
        decks_.ReInitialize();
    }
    // After a request that has succeeded the screen doesn't open again: it leads on.
    void AnimeIn(Done done = nullptr) override {
        // next_ is emptied before it runs, so it leads on only once. The caller's done isn't
        // called in that case.
        next_ ? std::exchange(next_, nullptr)() : CMenuDialogBase::AnimeIn(std::move(done));
    }

private:
    using Opponent = std::shared_ptr<tFriendData>;

    void Build();
    void InitEnemyPanels();
    void InitPanelDesign(Widget* panel, const Opponent& opponent);

    void Ask(const std::string& question, const char* yesKey, const char* noKey, Done yes);
    void PushButton_EnemyPanel(const tFriendData& opponent);
    void PushButton_Battle(uint64_t opponentId);
    void InitWarningDialog();
    void PushButton_Back();
    void Callback_Keyback();
    void RequestThen(const char* scene, Done then);

    const tColosseumParam* season_ = nullptr;
    CDeckSelectDesign decks_;
    // Set while a question waits for its answer; the back key goes by it.
    WeakPtr<CCommonDialog> question_;
    Done next_;
};

bool CEnemySelect::Initialize(Ref* param) {
    CMenuDialogBase::Initialize(this, "UI/event_colosseum_select_rival_2.json");
    FadeAnimeIn();
    // Stays hidden until the season has been checked: the panels, the taps and the music all come
    // with Build.
    Visible(false);
    season_ = Helper::SeasonOf(param);
    Helper::DelegateParamInvalidIfToHome([this] { Build(); }, season_);
    return true;
}

void CEnemySelect::Build() {
    Visible(true);
    Helper::InitGrade(GetRoot(), season_);
    InitEnemyPanels();
    Helper::InitDecks(GetRoot(), decks_, season_, tSaveData::Instance().GetLastDeckSlot());
    // Bound without a sound, like the back key, because InitWarningDialog plays it. A back key
    // that merely closes a question thus plays none here.
    OnTap("button_back", Se::None, [this] { InitWarningDialog(); });
    OnBackKey([this] { Callback_Keyback(); }, Se::None);
    Helper::InitBackGround(season_);
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    gPlayBGM("bgm_002_home");
}

void CEnemySelect::InitEnemyPanels() {
    Widget* model = CAppUIUtil::GetWidget(GetWidget("img_frm_box"), "panel_1");
    if (!model) return;
    const auto& opponents = tColosseumData::Instance().rivals;
    for (size_t i = 0; i < std::min(opponents.size(), kOpponents); ++i) {
        Widget* panel = model->clone();
        // The panels go downwards: with the model at 400 and 120 high they lie at 400, 280 and
        // 160.
        panel->setPositionY(model->getPositionY() - i * model->getContentSize().height);
        model->getParent()->addChild(panel);
        InitPanelDesign(panel, opponents[i]);
    }
    // Only now, as each copy needs its place, height and parent. The first copy lies exactly where
    // the model was.
    model->removeFromParent();
}

// The tap functions hold the shared pointer, so the opponent lives as long as they do, even if the
// list of rivals is filled anew.
void CEnemySelect::InitPanelDesign(Widget* panel, const Opponent& opponent) {
    namespace UI = CAppUIUtil;
    FillPlayerPanel(panel, *opponent);
    UI::Show(panel, "img_frm_2", false);  // here friends are opponents like all others
    UI::SetText(panel, "txt_totalpower_num", std::to_string(Helper::CalcDeckPower(*opponent)));
    UI::SetText(panel, "txt_medal_num", FormatText("x%d", opponent->clpValue));
    // This text has the same name as the one above and is told from it by looking inside
    // img_get_medal.
    UI::SetText(UI::GetWidget(panel, "img_get_medal"), "txt_medal_num",
                FormatText("x%d", opponent->clvmValue));
    CAppActionUtil::CursorLRMove(UI::GetWidget(panel, "panel_yaji"));

    // Brings its own sound, so that taps and the icons' long tap can share it; hence Se::None
    // below.
    auto choose = WithSound(Se::Decide, [this, opponent] { PushButton_EnemyPanel(*opponent); });
    for (const char* name : {"button_user", "img_icon_2"}) UI::OnTap(panel, name, Se::None, choose);
    for (unsigned place = 0; place < kTeam; ++place) {
        // Places count from 0 and the layout's icons from 1, so place 2 is img_icon_chara_3.
        ImageView* icon = UI::GetImage(panel, FormatText("img_icon_chara_%d", place + 1));
        auto chara = opponent->Chara_Colosseum(place);
        // A team may have fewer than three: an empty place is hidden and gets no taps.
        UI::Show(icon, chara != nullptr);
        if (!icon || !chara) continue;
        nsCharaHelper::SetCharaIconAsyncLoad(icon, chara->FindParam());
        nsCharaHelper::SetCharaLevelTxt(icon, chara.get(), "txt_lv");
        // A short tap on a character chooses the opponent, like the rest of the panel; holding it
        // for half a second shows the character's details.
        UI::LongTapEvent2(0.5f, icon, choose, WithSound(Se::Decide, [this, opponent, place] {
                              CGameTool::Scene::PushCharaDetail_Other_Colosseum(opponent, place, this);
                          }));
    }
}

// Shows a question with two buttons. Both close it in the same way, and only the first has
// something to do afterwards.
void CEnemySelect::Ask(const std::string& question, const char* yesKey, const char* noKey, Done yes) {
    auto* dialog = CCommonDialog::Question(question, tStringParam::Value(yesKey), tStringParam::Value(noKey),
                                           CCommonDialog::kOnce);
    // An answered question is nothing for the back key to close: that would drop the answer.
    auto answer = [this, dialog](Done then) {
        return [this, dialog, then] {
            question_ = nullptr;
            // The key is off just while the dialog closes. It comes back before the answer is
            // carried out, and so also after a "no", which has nothing to carry out.
            EnableKeyback(false);
            dialog->AnimeOut([this, then] {
                EnableKeyback(true);
                if (then) then();
            });
        };
    };
    dialog->OnTap("button_1", Se::Decide, answer(std::move(yes)));
    dialog->OnTap("button_2", Se::Cancel, answer(nullptr));
    addChild(dialog);
    question_ = dialog;
}

void CEnemySelect::PushButton_EnemyPanel(const tFriendData& opponent) {
    // Keeps the id and not the opponent, which is a reference here, because the answer comes after
    // this method has returned.
    Ask(tStringParam::ValueWithFormat("Coloseum_Check_Battle", opponent.name), "Coloseum_Battle", "Return",
        [this, id = opponent.IdToNum()] {
            Helper::DelegateNotOpenIfToHome([&] { PushButton_Battle(id); }, season_);
        });
    // Ask has just set question_, so the picture goes on the new dialog. Without a character in
    // the first place there is no picture.
    if (auto leader = opponent.Chara_Colosseum(0))
        AskAbout(question_->GetRoot(), tCharaParam::GetIconPath(leader->charaId.c_str()));
}

// Leaves the choice in shared data first and then sends the request, which is given nothing but
// the function to run on success.
void CEnemySelect::PushButton_Battle(uint64_t opponentId) {
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.worldId = season_->worldId.str();
    quest.challengeId = tUserStatus::Instance().colosseumEventId;
    // Otherwise the stage of a quest chosen earlier would stay beside the new world and challenge.
    quest.stageId.clear();

    int deck = decks_.GetCurrentIndex();
    CGameTool::MenuData::SaveBtlBeforeCharaOne(deck);
    CGameTool::MenuData::UseCharaDeck(deck);
    // Build reads this slot, so the next visit opens with the same deck.
    tSaveData::Instance().SetLastDeckSlot(deck);
    tColosseumData::Instance().targetUserId = opponentId;
    RequestThen("colosseum_start_t", [this] {
        PopPushScene("glmenu", "battle_colosseum", /*animated=*/true, CColosseumInitParam::create(season_));
    });
}

void CEnemySelect::InitWarningDialog() {
    gPlaySE(Se::Decide);
    Ask(tStringParam::ValueConvertByBR("Coloseum_Return_EnemySelect"), "Yes", "No",
        [this] { Helper::DelegateNotOpenIfToHome([this] { PushButton_Back(); }, season_); });
}

// The match is given up by request first; the top screen follows only when that has succeeded.
void CEnemySelect::PushButton_Back() {
    RequestThen("colosseum_match_cancel_t", [this] {
        ReplaceScene("menu_colosseum_top", /*animated=*/true, CColosseumInitParam::create(season_));
    });
}

// With no question open it does the same as the back button. An open one is closed without running
// either answer, and forgotten at once, so the next press asks the warning even if the old dialog
// is still fading.
void CEnemySelect::Callback_Keyback() {
    if (!question_) return InitWarningDialog();
    question_->AnimeOut();
    question_ = nullptr;
}

// Puts the request on top of this screen. Success only stores the function: the change of scene
// waits for AnimeIn, and after a failure next_ is still empty, so the screen opens as usual.
void CEnemySelect::RequestThen(const char* scene, Done then) {
    CSceneManager::SafePush(scene, CNetParam::create(nullptr, [this, then] { next_ = then; }));
}

const CSceneFactoryMethod kScene("menu_colosseum_enemyselect", SceneOf<CEnemySelect>);

}  // namespace
}  // namespace nsColosseum
