// The plain list of the player's aliens, and those from which another screen wants one, or some, picked.
#include "game/app/base/text/texts.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/list/list_screen.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"

namespace {

// Leaves taps and long taps as the base has them, so both lead to the detail.
class CCharaListList : public CMenuCharaListBase {
public:
    bool Initialize(Ref*) { return Init("UI/charalist_top_2.json", {tListDesign::kPlain}, kMarksAsSeen); }
};

// Puts one into a place of a deck. Whoever has opened it sends the decks.
class CCharaListDeckSelect : public CMenuCharaListBase {
public:
    // The parameter is stored before Init, which needs the deck's number for the marks. Members of
    // that deck are marked but not refused, since kDeck lacks kStates; picking one is how two
    // places are swapped.
    bool Initialize(Ref* param) {
        given_ = nsCharaListHelper::CDeckSelectParam::Of(param);
        if (!given_) return false;
        Init("UI/deck_select_chara_2.json", {tListDesign::kDeck, int(given_->deck)}, 0,
             [this] { SetTutorial(); });
        // Decks count from 0 in the data and from 1 on the screen.
        SetText("txt_deck", FormatText(gDeckEditText_DeckNumber, given_->deck + 1));
        gFadeInNext(nullptr);
        return true;
    }

private:
    void TapUniq(const tUserCharaOne& chara) override {
        if (!design_.IsPermitTap(chara)) return;
        ChangeDeckMembar(chara.slotId);
        gPlaySE(Se::Decide);
        FadeAnimeOut([] { CSceneManager::SafePop(); });
    }

    // One that is in the deck already changes places.
    void ChangeDeckMembar(int slotId) {
        // Changes the player's deck directly. A deck or place out of range leaves everything as it
        // was, though the screen still closes.
        auto& decks = tUserDeck::Instance().decks;
        if (given_->deck >= decks.size() || given_->place >= decks[given_->deck].slotIds.size()) return;
        tUserDeckData& deck = decks[given_->deck];
        // With 4, 7, 9 in the deck and place 0 given, choosing 9 first writes 4 into place 2 and
        // then 9 into place 0, which gives 9, 7, 4. The old member must be moved before its place
        // is overwritten, or it would be lost. Choosing the one already in that place changes
        // nothing.
        if (int other = deck.IsSetSlotNo(slotId); other >= 0)
            deck.slotIds[other] = deck.slotIds[given_->place];
        deck.slotIds[given_->place] = slotId;
    }

    void LongTapUniq(const tUserCharaOne& chara) override {
        // The function may be kept and called later, so it holds the screen and a copy of the
        // alien. beforeDetail answers true when it takes over the opening; without it, or when it
        // answers false, the detail opens at once.
        auto open = [held = RefPtr(this), chara] { held->PushCharaDetail(chara); };
        if (!given_->beforeDetail || !given_->beforeDetail(open)) open();
    }

    // Leads the player to the alien with the highest gtValue among those listed that may be
    // tapped; of equals, the earlier in the list wins. It runs as Init's onShown, when the grid
    // has its entries. If none qualifies, there is no lesson.
    void SetTutorial() {
        std::shared_ptr<const tUserCharaOne> newest;
        for (auto& entry : list_->Entries())
            if (design_.IsPermitTap(*entry.UserChara()) &&
                (!newest || entry.UserChara()->gtValue > newest->gtValue))
                newest = entry.UserChara();
        if (!newest) return;
        // The lambdas hold the alien by shared_ptr, and the last one goes through TapUniq, so the
        // lesson changes the deck just as a real tap does.
        CTutorialTrait::Lead(CTutorialUtil::kOrganisation,
                             {{.text = tStringParam::ValueConvertByBR("Tutorial_PartyEdit_02"),
                               .target = [this, newest] { return list_->FocusPanel(newest->slotId); },
                               .then = [this, newest] { TapUniq(*newest); }}});
    }

    // Set whenever Initialize succeeds; the other methods use it unchecked.
    RefPtr<nsCharaListHelper::CDeckSelectParam> given_;
};

// Leaves the choice in tUserBreed.
class CCharaListBreedSelect : public CMenuCharaListBase {
public:
    bool Initialize(Ref*) {
        Init("UI/breed_select_alien_list_2.json", {tListDesign::kBreed}, kMarksAsSeen);
        constexpr int kFramesToLook = 45;  // at the list, before the finger comes
        // Each question counts as a frame, even while touches are masked. The answer is yes from
        // the 45th on, as soon as there is no mask.
        auto hasLooked = [this, frames = 0]() mutable { return ++frames >= kFramesToLook && !IsTouchMask(); };
        CTutorialTrait::Lead(CTutorialUtil::kFirstBreeding,
                             {{.ready = hasLooked,
                               .target = [this] { return list_->FocusPanel(CTutorialUtil::TaughtAlien()); },
                               .then = [this] { PopBreedSelect(CTutorialUtil::TaughtAlien()); }}});
        return true;
    }

private:
    // kBreed refuses parents and those that can only be sold. Locked aliens and deck members may
    // be chosen.
    void TapUniq(const tUserCharaOne& chara) override {
        if (design_.IsPermitTap(chara)) PopBreedSelect(chara.slotId);
    }

    void PopBreedSelect(int slotId) {
        gPlaySE(Se::Decide);
        // When another scene is already current, the choice stays untouched and nothing is popped,
        // so a second call during the change can't close a scene too many.
        if (!CSceneManager::IsCurrentScene("menu_charalist_breedselect")) return;
        tUserBreed::Instance().sendSlotId = slotId;
        PopScene(false);
    }
};

// Those that can awaken a given one.
class CCharaListAwakeSelect : public CMenuCharaListBase {
public:
    bool Initialize(Ref* param) {
        // Has to be set before Init, which builds the list and thereby calls SortSpecial, where
        // target_ is read.
        target_ = nsChara::List::CInitParamAwakeSelect::Of(param);
        if (!target_) return false;
        // kBare leaves out the button for the order, but the order saved by the other lists still
        // applies.
        Init("UI/chara_compose_select_alien_list.json", {tListDesign::kAwake}, kMarksAsSeen | kBare);
        OnTap("button_question", Se::Decide,
              [] { CTutorialUtil::CreateTutorial(CTutorialUtil::kAwakening); });
        CTutorialTrait::Try(CTutorialUtil::kAwakening, nullptr);
        gFadeInNext(nullptr);
        return true;
    }

private:
    // Takes out the target itself and whatever IsAwakeMaterial rejects for its record. If the
    // record isn't found, just the target goes. The entries are a copy, so the next sorting starts
    // from the full list again.
    void SortSpecial(CCharaListOperator::tEntries& entries) override {
        auto* record = tCharaParam::Find(target_->charaId.c_str());
        std::erase_if(entries, [&](auto& entry) {
            const tUserCharaOne& chara = *entry.UserChara();
            return chara.slotId == target_->slotId || (record && !nsChara::IsAwakeMaterial(chara, *record));
        });
    }

    void TapUniq(const tUserCharaOne& chara) override {
        // An alien that suits as material can still be refused here: kAwake turns down locked
        // ones, parents and members of any deck. These stay in the list, greyed.
        if (!design_.IsPermitTap(chara)) return;
        gPlaySE(Se::Decide);
        // Both slots are stored before the next scene is opened: the one to awaken, and the one
        // chosen for it.
        tUserChara::Instance().sendSlotId = target_->slotId;
        tUserChara::Instance().sendSubSlotId = chara.slotId;
        PushScene("menu_charaawake_check", false);
    }

    // Replaces the base's way to the detail with the one for awakening. The alien is copied
    // because the call comes after the fade.
    void LongTapUniq(const tUserCharaOne& chara) override {
        LeaveForDetail([chara] { CGameTool::Scene::PushCharaDetail_AwakeSelect(chara); });
    }

    RefPtr<nsChara::List::CInitParamAwakeSelect> target_;
};

// Picks several for whichever screen asks. The limit and the first picks come in through the
// parameter, and the result goes back in the order of picking. Of the rules in IsPermitTap,
// kGeneric applies just the one against aliens that can only be sold.
class CGenericCharaSelect : public CCharaListSelectBase {
public:
    bool Initialize(Ref* param) {
        return Init("UI/towerchallenge_chara_selection.json", {tListDesign::kGeneric}, param);
    }

    void ReInitialize(Ref* param) override {
        CCharaListSelectBase::ReInitialize(param);
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowTop);
    }

private:
    // The picks go back as a parameter of the pop and aren't stored in the player's data.
    void Decide() override { PopScene(true, nsChara::Select::CResultParam::create(picks_.SlotIds())); }
};

const CSceneFactoryMethod kList("menu_charalist", SceneOf<CCharaListList>);
const CSceneFactoryMethod kDeck("menu_charalist_deckselect", SceneOf<CCharaListDeckSelect>);
// PopBreedSelect compares the current scene with this name. If one of the two is changed alone,
// choosing an alien no longer does anything but play its sound.
const CSceneFactoryMethod kBreed("menu_charalist_breedselect", SceneOf<CCharaListBreedSelect>);
const CSceneFactoryMethod kAwake("menu_charalist_awakeselect", SceneOf<CCharaListAwakeSelect>);
const CSceneFactoryMethod kGeneric("menu_genericcharaselect", SceneOf<CGenericCharaSelect>);

}  // namespace
