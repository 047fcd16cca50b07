// Before a floor of the tower: its rivals, one for each wave, and the player's party. Other rivals can be had
// when some time has passed. The server keeps the party from floor to floor.
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/tower.h"
#include "game/menu/bars/background.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/quest/event_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/time_count.h"
#include "game/versus/tower/params.h"
#include "game/versus/tower/party_view.h"

namespace UI = CAppUIUtil;

namespace nsTowerChallenge {
namespace {

// --- A question; "Yes" hands its answer to the screen below ---

struct tAnswer {
    enum eWish { kStart, kChangeRivals } wish;
};
using CAnswerParam = TSceneParam<tAnswer>;

// given_ pairs the question with the answer to return. "Yes" pops with that answer, which reaches
// the screen's ReInitialize; "No" and the back key pop without a param, so nothing is started or
// changed.
class CTowerChallengeConfirm : public TMenuDialog<std::pair<std::string, tAnswer>> {
    const char* GetJsonPath() const override { return "UI/dialog_common_double.json"; }

    void SetUp() override {
        Text("txt_main", given_.first);
        Choice(1, tStringParam::ValueConvertByBR("Tower.Challenge.Confirm.Yes"), Se::Decide,
               [this] { PopScene(/*animated=*/false, CAnswerParam::create(given_.second)); });
        Choice(2, tStringParam::ValueConvertByBR("Tower.Challenge.Confirm.No"), Se::Cancel,
               [this] { PopScene(); });
        BackKeyCloses([this] { PopScene(); });
    }
};

// --- The screen ---

std::vector<int>& party() { return tUserDeck::Instance().deckExt[0].slotIds; }

// The party itself lives in the user's deck and is reached through party(), so this class keeps no
// copy that could fall out of step with it. Requests and questions are scenes pushed on top, and
// their results come back through ReInitialize.
class CTowerChallengePartySelect : public TMenuSelection<tRivalData> {
public:
    bool Initialize(Ref* param) override;
    void ReInitialize(Ref* param) override;
    void AnimeIn(Done done) override {
        // Another scene follows at once while passing, so the entry animation is left out.
        if (!isPassing_) CMenuSelection::AnimeIn(std::move(done));
    }

private:
    const char* GetJsonPath() const override { return "UI/towerchallenge_partyselect.json"; }
    bool ShouldRebuild(Ref*) override { return !isPassing_; }
    unsigned CollectRecords(Time now) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;
    void BuildOtherLayout(Layout* layout) override;

    // Without a step, or with a negative count in it, the party has no places, and SetParty then
    // empties it.
    size_t PartySize() const { return step_ ? std::max(step_->charaCount, 0) : 0; }
    void SetParty(std::vector<int> slotIds);
    void BuildChangeButton();
    void ShowFieldEffects();
    void Confirm(const std::string& question, tAnswer::eWish wish);
    void Start();

    const tChallengeEventParam* step_ = nullptr;
    nsBattle::nsFieldEffect::tEffects effects_;
    std::vector<tRivalData> rivals_;
    bool isPassing_ = false;  // the player is back only on the way to a request or to the battle
    bool isStarting_ = false;
    CTowerChallengeUtility utility_;
    CTowerPartyView partyView_;
    RefPtr<CTimeCount> countdown_;
};

bool CTowerChallengePartySelect::Initialize(Ref* param) {
    if (auto* given = CPartySelectParam::Of(param)) step_ = given->step;
    if (step_)
        effects_ = nsBattle::nsFieldEffect::gTransform(CStringTrait::Split(step_->fieldEffectIds, "|"));
    // Trims the stored party before the view is built. The view gets its number of places here
    // once; later builds of the layout only fill them.
    SetParty(party());
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Tower);
    partyView_.Build(GetWidget("panel_partychara_node"), PartySize(), utility_);
    // Made with no time to wait for as yet; BuildChangeButton restarts it with the real one.
    countdown_ = CTimeHH02MMCount::create(UI::GetText(GetWidget("button_change"), "txt_1"), 0);
    return true;
}

// Sorts out why the player is back. A picked party is stored and sent on, a "Yes" starts the
// battle or asks for other rivals, and a plain return leads to a rebuild. After the request for
// the deck there is neither an answer nor a pick, so isPassing_ falls back to false and the screen
// is built with the party as it then stands.
void CTowerChallengePartySelect::ReInitialize(Ref* param) {
    auto* answer = CAnswerParam::Of(param);
    auto* picked = nsChara::Select::CResultParam::Of(param);
    // Set anew on each return and before the rest, as ShouldRebuild and AnimeIn go by it.
    isPassing_ = answer || picked || isStarting_;
    if (picked) {
        SetParty(picked->slotIds);
        PushScene("menu_towerchallenge_deck_t", /*animated=*/false);
    } else if (answer && answer->wish == tAnswer::kStart) {
        // The world is checked inside Start, whereas the change of rivals checks it in its own
        // branch. The question may have stood open for a while, so the check made earlier would
        // not do.
        Start();
    } else if (answer && CEventTrait::IsOpenOrToHome(tWorldParam::Find(step_->worldId))) {
        PushScene("menu_towerchallenge_change_t", /*animated=*/false);
    }
    CMenuSelection::ReInitialize(param);
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Tower);
}

// Without those who have left, and those for whom this floor has no room.
void CTowerChallengePartySelect::SetParty(std::vector<int> slotIds) {
    // Those who have left are removed before the cut, so they take up no room. With slots 4, 9 and
    // 7, two places and 9 gone, 4 and 7 remain; cutting first would leave just 4. The parameter is
    // a copy, which lets callers pass party() itself.
    std::erase_if(slotIds, [](int slotId) { return !tUserChara::Instance().GetUserCharaBySlotId(slotId); });
    // The minimum means that this can shorten the list but not pad it with zeros.
    slotIds.resize(std::min(slotIds.size(), PartySize()));
    party() = std::move(slotIds);
}

unsigned CTowerChallengePartySelect::CollectRecords(Time) {
    // The panels are built from this copy by index, so a later change to the shared quest data
    // doesn't shift them.
    rivals_ = tQuestGameData::Instance().rivals;
    return rivals_.size();
}

void CTowerChallengePartySelect::BuildProductPanel(Layout* panel, unsigned index) {
    const tRivalData& rival = rivals_[index];
    // Waves are counted from 1, so the first rival stands at wave 1.
    utility_.Show(UI::GetWidget(panel, "panel_wave_node"), "img_number", index + 1);
    Widget* user = UI::GetWidget(panel, "panel_user_node");
    CImageTrait::SetData(user, "img_icon_2", rival);
    UI::SetText(user, "txt_name", rival.name);

    Widget* charas = UI::GetWidget(panel, "panel_chara_node");
    // The layout decides how many images there are: the loop ends at the first missing name.
    // Images beyond the rival's party, or whose record isn't found, are hidden.
    for (size_t i = 0; Widget* image = UI::FindWidget(charas, "img_chara_" + std::to_string(i)); ++i) {
        auto* record = i < rival.charas.size() ? tCharaParam::Find(rival.charas[i].charaId.c_str()) : nullptr;
        image->setVisible(record);
        if (record) CImageTrait::SetData(charas, image->getName(), record->GetIconPath());
    }
}

void CTowerChallengePartySelect::BuildOtherLayout(Layout*) {
    SetParty(party());  // a reply may have brought the server's
    partyView_.Show(party(), effects_);
    OnTap("panel_partyselect", Se::Tap, [this] {
        nsChara::Select::Push(nsChara::Select::kGeneric, this, {party(), static_cast<int>(PartySize())});
    });
    OnTap("button_ok", Se::Decide, [this] {
        // A full party starts at once. A smaller one is asked about first, and its "Yes" comes
        // back to Start through ReInitialize.
        if (party().size() == PartySize()) return Start();
        Confirm(CStringTrait::Replace(tStringParam::Value("Tower.Challenge.Confirm.Start"), "${参加キャラ数}",
                                      std::to_string(PartySize())),
                tAnswer::kStart);
    });
    // True is the usable state here, as in BuildChangeButton, where the countdown's end sets it.
    // An empty party therefore can't press the button.
    UI::SetButtonStateGray(GetButton("button_ok"), !party().empty());

    OnTap("button_fieldeffect", Se::Decide, [this] { ShowFieldEffects(); });
    // The effects are filled only when there is a step, so hiding the button without them also
    // keeps ShowFieldEffects from reading a null step.
    ShowWidget("button_fieldeffect", !effects_.empty());
    BuildChangeButton();
    utility_.Show(GetWidget("panel_floor_node"), "img_number", tTowerData::Instance().CurrentFloor());
}

void CTowerChallengePartySelect::BuildChangeButton() {
    Button* button = GetButton("button_change");
    if (!button || !countdown_) return;
    UI::OnTap(button, Se::Decide, [this] {
        Confirm(tStringParam::Value("Tower.Challenge.Confirm.Change"), tAnswer::kChangeRivals);
    });
    // The button stays grey until the challenge time is reached. The countdown writes into the
    // button's own text, which the callback then replaces with the notice that rivals can be
    // changed.
    UI::SetButtonStateGray(button, false);
    countdown_->ReStart(tTowerData::Instance().challengeTime, [button] {
        UI::SetButtonStateGray(button, true);
        UI::SetText(button, "txt_1", tStringParam::Value("Tower.Challenge.Change.Reached"),
                    /*withTags=*/true);
    });
}

void CTowerChallengePartySelect::ShowFieldEffects() {
    std::vector<std::string> charaIds;
    // The lookup can yield null for a member, who is then left out of the dialog.
    for (auto& chara : tUserChara::Instance().GetUserCharas(party()))
        if (chara) charaIds.push_back(chara->charaId);
    CGameTool::FieldEffectDialog::PushScene(step_->fieldEffectIds.str(), charaIds);
}

// The wish travels with the question into the dialog and comes back unchanged with "Yes", so one
// dialog serves both questions.
void CTowerChallengePartySelect::Confirm(const std::string& question, tAnswer::eWish wish) {
    PushScene("menu_towerchallenge_confirm", /*animated=*/false,
              CTowerChallengeConfirm::CInitParam::Create(this, {question, {wish}}));
}

// Writes the floor's data into the shared quest data before the request scene is pushed. The stage
// id is cleared so that none is left over from an earlier quest; the challenge id names this
// battle.
void CTowerChallengePartySelect::Start() {
    if (!CEventTrait::IsOpenOrToHome(tWorldParam::Find(step_->worldId))) return;
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.worldId = step_->worldId.str();
    quest.stageId.clear();
    quest.cost = step_->cost;
    quest.challengeId = step_->id;
    PushScene("menu_towerchallenge_battle_t", /*animated=*/false, CNetParam::create(nullptr, [this] {
                  // From here on ReInitialize counts a return as passing, so the list is neither
                  // rebuilt nor animated during the fade. The flag is not reset, because this
                  // screen is left when the fade ends. The touch mask keeps further taps out until
                  // then.
                  isStarting_ = true;
                  TouchMask(true);
                  gFadeOut([] { CSceneManager::SafePopPush("glmenu", "battle_towerchallenge"); });
              }));
}

const CSceneFactoryMethod kScenes[] = {
    {"menu_towerchallenge_partyselect", SceneOf<CTowerChallengePartySelect>,
     [](const std::string& stepId) -> Ref* {
         return CPartySelectParam::create(tChallengeEventParam::Find(stepId.c_str()));
     }},
    {"menu_towerchallenge_confirm", SceneOf<CTowerChallengeConfirm>},
};

}  // namespace
}  // namespace nsTowerChallenge
