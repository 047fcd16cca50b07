// "menu_spaceship_deck": the player's parties, a page each. A tap on a member lets him choose another,
// holding it shows its detail. The party that is shown when he leaves is the one that fights.
#include "game/app/base/flow/call.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/chara/detail/simple_detail.h"
#include "game/chara/helper.h"
#include "game/data/device/save_data.h"
#include "game/data/lists/deck_util.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/menu_roots.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/list/index_view.h"
#include "game/ui/touch/long_tap.h"
#include "game/ui/widget/page_dots.h"

namespace {

// Shows the player's parties as pages and sends them to the server when they differ from what it
// knows. Initialize copies the current members as the known state, builds the pages and shows the
// first one a little later. Each ShowPage ends in CheckDeckUpdate, which compares the live decks
// and the shown page with the known state and sets isDeckChanged. TryUpdateDeck sends only if that
// flag is set, and renews the known state in the request's callback. On return from another scene
// ReInitialize reads the members anew and shows the page again.
constexpr int kPlaces = CCharaDeckUtil::kSlots;

// The slot ids are copied, so a later edit of the decks does not reach a list taken earlier and
// the two can be compared.
std::vector<std::array<int, kPlaces>> membersNow() {
    std::vector<std::array<int, kPlaces>> members;
    for (const tUserDeckData& deck : tUserDeck::Instance().decks) members.push_back(deck.slotIds);
    return members;
}

class CDeck : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*);
    void ReInitialize(Ref*);

private:
    // A place without a holder or member stays null, so the loops over members test for it. The
    // nodes belong to the panels they were added to; these are bare pointers.
    struct tPage {
        std::array<CCharaDetailSimple*, kPlaces> members{};
        Widget* models = nullptr;
    };

    void OnClonedPanel(Layout* panel, int deck);
    void CreatePageIndicator();
    void ShowPage(int deck);
    void CheckDeckUpdate();
    // Sends the decks if they have changed, and answers whether. Then the function runs when the request has
    // gone.
    bool TryUpdateDeck(std::function<void()> then);
    void OnTapChara(int place);
    void OnLongTapChara(int slotId);
    void OnFinishedEdit(bool toHome);
    void SetTutorial();

    std::vector<tPage> pages_;
    CPageDots dots_;
    // Stays -1 until the first page has been shown; before that, ReInitialize leaves the pages
    // alone.
    int shown_ = -1;
    // As the server knows them.
    std::vector<std::array<int, kPlaces>> knownMembers_;
    int knownDeck_ = 0;
    bool hasTaughtPick_ = false;
};

bool CDeck::Initialize(Ref*) {
    knownMembers_ = membersNow();
    knownDeck_ = CGameTool::MenuData::UseCharaDeck();
    nsMenu::nsGlobal::gShowHomePlanet();
    CMenuDialogBase::Initialize(this, "UI/deck_chara_2.json");
    AnimeMode(nAnimeMode::None);
    Show(true);
    OnBack([this] { OnFinishedEdit(false); });
    gFadeInNext(nullptr);

    // Sized before the view is made, because OnClonedPanel writes to pages_[deck]. It is no longer
    // than knownMembers_, which is read there with the same index.
    pages_.resize(std::min<size_t>(knownMembers_.size(), CCharaDeckUtil::kDecks));
    if (pages_.empty()) return true;
    auto fill = [this](Layout* panel, int deck) { OnClonedPanel(panel, deck); };
    UIIndexView* view = CGameTool::IndexView::CreateByPanel(GetLayout("panel_deck"), pages_.size(), fill,
                                                            false, ScrollView::Direction::Horizontal);
    if (!view) return true;
    // A remembered deck 5 with three pages gives 2. The upper bound needs at least one page, which
    // the return above ensures.
    int first = std::clamp<int>(knownDeck_, 0, pages_.size() - 1);
    view->setClippingEnabled(true);
    view->setChildFocusDistance(20);
    view->SetInitialIndex(first);
    view->addEventListenerIndexMoveStart([this](UIIndexView* moved) {
        if (moved->GetCurrentIndex() == shown_) return;
        gPlaySE("se_004_swipe");
        ShowPage(moved->GetCurrentIndex());
    });
    for (auto [name, step] : {std::pair{"button_yazi_1", -1}, {"button_yazi_2", 1}}) {
        Widget* arrow = OnTap(name, Se::None, [view, step = step] {
            view->MoveToIndex(view->GetCurrentIndex() + step, /*animated=*/true, /*fire=*/true);
        });
        CAppActionUtil::CursorLRMove(arrow, step < 0);
    }
    CreatePageIndicator();
    // The models find their places once the pages have.
    scheduleOnce("first page", [this, first](float) {
        ShowPage(first);
        // Comes after ShowPage, because the tutorial finds the member it points at through shown_.
        SetTutorial();
    });
    return true;
}

void CDeck::OnClonedPanel(Layout* panel, int deck) {
    panel->setName(FormatText("deck_%d", deck));
    pages_[deck].models = CAppUIUtil::GetWidget(panel, "panel_spinemng");
    for (int place = 0; place < kPlaces; ++place) {
        // Holders are numbered from 1, places from 0. In the member's name the deck still counts
        // from 0: place 0 of deck 2 is panel_character_12.
        Layout* holder = CAppUIUtil::GetLayout(panel, place + 1);
        CCharaDetailSimple* member =
            holder ? CCharaDetailSimple::create(knownMembers_[deck][place]) : nullptr;
        if (!member) continue;
        holder->addChild(member, 0, FormatText("panel_character_%d%d", place + 1, deck));
        pages_[deck].members[place] = member;
        // The hold asks the member for its slot id only when it happens, since ReInitialize may
        // have given it another one.
        CAppUIUtil::LongTapEvent2(
            0.5f, member->GetTapMemberChangePanel(), [this, place] { OnTapChara(place); },
            [this, member] { OnLongTapChara(member->GetSlotId()); });
    }
}

void CDeck::CreatePageIndicator() { dots_.Build(CAppUIUtil::GetCheckBox(GetRoot(), 1), pages_.size()); }

void CDeck::ShowPage(int deck) {
    shown_ = deck;
    ShowWidget("button_yazi_1", deck > 0);
    ShowWidget("button_yazi_2", deck + 1 < int(pages_.size()));
    SetText("txt_deck", FormatText(gDeckEditText_DeckNumber, deck + 1));
    dots_.Select(deck);
    // Only the shown page keeps its models; those of the others are deleted. The number passed
    // with a model falls from kPlaces for place 0 to 1 for the last.
    for (int i = 0; i < int(pages_.size()); ++i) {
        for (int place = 0; place < kPlaces; ++place) {
            if (CCharaDetailSimple* member = pages_[i].members[place])
                i == deck ? member->CreateSpine(pages_[i].models, kPlaces - place) : member->DeleteSpine();
        }
    }
    CheckDeckUpdate();
}

void CDeck::CheckDeckUpdate() {
    // Worked out afresh each time, so undoing a change clears the flag: with known deck 1, a swipe
    // to 2 sets it, and going back to 1 clears it if the members are the same.
    tUserDeck::Instance().isDeckChanged = shown_ != knownDeck_ || membersNow() != knownMembers_;
    CGameTool::MenuData::UseCharaDeck(shown_);
    tSaveData::Instance().SetLastDeckSlot(shown_);
    // A negative id in the first place leaves the former leader as he is.
    if (int leader = tUserDeck::Instance().DeckData(shown_).slotIds[0]; leader >= 0)
        tUserStatus::Instance().leaderSlotId = leader;
}

void CDeck::ReInitialize(Ref*) {
    nsMenu::nsGlobal::gShowHomePlanet();
    AnimeMode(nAnimeMode::None);
    gFadeInNext(nullptr);
    if (shown_ < 0) return;
    for (size_t deck = 0; deck < pages_.size(); ++deck) {
        for (int place = 0; place < kPlaces; ++place)
            if (auto* member = pages_[deck].members[place])
                member->ReInitialize(tUserDeck::Instance().DeckData(deck).slotIds[place]);
    }
    ShowPage(shown_);
    if (std::exchange(hasTaughtPick_, false)) {
        auto text = [](const char* key) { return tStringParam::ValueConvertByBR(key); };
        // The second step sets isDeckChanged by hand, after ShowPage has worked it out, so that
        // the last step sends the decks even if nothing differs.
        CTutorialTrait::Lead(
            CTutorialUtil::kOrganisation,
            {
                {.text = text("Tutorial_PartyEdit_03")},
                {.text = text("Tutorial_PartyEdit_04"),
                 .then = WithSound(Se::Decide, [] { tUserDeck::Instance().isDeckChanged = true; })},
                {.target = [this] { return GetWidget("button_back"); },
                 .then = WithSound(Se::Decide, [this] { OnFinishedEdit(true); })},
            });
    }
}

void CDeck::SetTutorial() {
    hasTaughtPick_ = CTutorialTrait::Lead(
        CTutorialUtil::kOrganisation, {
                                          {.text = tStringParam::ValueConvertByBR("Tutorial_PartyEdit_00")},
                                          {.text = tStringParam::ValueConvertByBR("Tutorial_PartyEdit_01"),
                                           .target = [this] { return pages_[shown_].members[0]; },
                                           .then = [this] { OnTapChara(0); }},
                                      });
}

bool CDeck::TryUpdateDeck(std::function<void()> then) {
    // On false the function has not run and will not; the caller must run it himself.
    if (!tUserDeck::Instance().isDeckChanged) return false;
    CSceneManager::SafePush("update_deck_t",
                            nsCharaHelper::CreateNetParamUpdateDeck(nullptr, [held = RefPtr(this), then] {
                                // What was sent becomes the known state, so the next
                                // CheckDeckUpdate finds no difference. The callback holds the
                                // scene so that it still exists by then.
                                held->knownMembers_ = membersNow();
                                held->knownDeck_ = held->shown_;
                                // A frame for the request to leave, and one for the screen below it to be
                                // shown again.
                                CAppCall::RegistOnce([then] { CAppCall::RegistOnce(then); });
                            }));
    return true;
}

void CDeck::OnTapChara(int place) {
    gPlaySE(Se::Tap);
    FadeAnimeOut([this, place] {
        // The select scene gets a way to send the decks, and decides itself when to use it.
        nsCharaListHelper::PushDeckSelectScene(
            shown_, place, [this](std::function<void()> open) { return TryUpdateDeck(std::move(open)); });
    });
}

void CDeck::OnLongTapChara(int slotId) {
    // Looks the character up by slot id when it opens, which may be after the request; if none is
    // found, nothing opens.
    auto open = [slotId] {
        if (auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId))
            CGameTool::Scene::PushCharaDetail_Self(*chara);
    };
    if (!TryUpdateDeck(open)) open();
}

void CDeck::OnFinishedEdit(bool toHome) {
    // Holds the scene, since it may run frames later, after the request.
    auto leave = [held = RefPtr(this), toHome] {
        if (toHome)
            nsMenu::nsGlobal::gChangeRoot(nsMenu::nsGlobal::kHome);
        else
            held->PopScene(false);
    };
    if (!TryUpdateDeck(leave)) leave();
}

const CSceneFactoryMethod kScene("menu_spaceship_deck", SceneOf<CDeck>);

}  // namespace
