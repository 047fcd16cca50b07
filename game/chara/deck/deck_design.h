// The player's decks, a page each, with their members as they will fight. Screens that lead into a battle put
// it into one of their panels:
//
//     decks_.Init(GetRoot(), GetWidget("panel_node"), {.deck = 0, .onMoveStart = [this] { ... }},
//                 stage->fieldEffectIds);
#pragma once

#include "game/chara/deck/field_effect_ui.h"
#include "game/data/lists/deck_util.h"
#include "game/data/rules/quest/event_rules.h"
#include "game/ui/widget/page_dots.h"

class CCharaSpine;
class UIIndexView;

class CDeckSelectDesign {
public:
    enum eDesignType : unsigned {
        kPower = 1,
        kCheckBoxes = 2,
        kMoveButtons = 4,
        kFieldEffects = 8,
        kOwnDetail = 16,  // a long tap opens the whole detail of a member, not that of the colosseum
        kDetailMovesBars = 32,
    };
    struct tInitArgument {
        int deck = 0;
        // Runs whenever another page comes into view, and once for the first.
        std::function<void()> onMoveStart;
        unsigned design = kCheckBoxes | kMoveButtons | kFieldEffects | kOwnDetail | kDetailMovesBars;
    };

    CDeckSelectDesign();
    virtual ~CDeckSelectDesign();

    // The pages go into the node; without one the layout has them itself. Members that have a bonus in the
    // world are marked.
    void Init(Widget* layout, Node* node, tInitArgument argument, const std::string& fieldEffectIds,
              const std::string& bonusWorldId = "");
    void Init(Widget* layout, Node* node, tInitArgument argument, const tColosseumParam* season);
    // Shows the player's state as it is now, and turns to the deck unless that is -1.
    void ReInitialize(int deck = -1);

    // The number of the deck in view.
    int GetCurrentIndex() const { return current_; }
    void MoveIndex(int deck, bool animated);
    void SetCurrentDeckNo(int deck) { decks_.SetCurrentDeckNo(deck); }
    std::vector<std::string> GetNowDeckCharaIDs() const;
    const CCharaDeckUtil& GetCharaDeckUtil() const { return decks_; }
    bool IsEnableDesignType(unsigned bits) const { return (argument_.design & bits) == bits; }
    bool IsEnableFieldEffects() const {
        return IsEnableDesignType(kFieldEffects) && !fieldEffects_.IsEmpty();
    }
    void ResetCharaSpine();

protected:
    // The first deck that has a page, and how many have.
    virtual std::pair<int, int> ChooseDecks(int initial) const;

private:
    void InitCommon(Widget* layout, Node* node, tInitArgument argument);
    void CreateScrollView(int pages);
    void InitCheckBox();
    void InitDeckChangeButton();
    void CallBackMoveStart();
    void MoveStart_Common();
    void UpdateAllDeckParams();
    void UpdateViewDeckData();
    void InitDeckCharaSpine(Widget* page, Widget* frame, int slot, const tUserCharaOne& chara);
    void InitSpDamageChara(Widget* page, int slot, const tUserCharaOne* chara);
    void CallBackChara(int slot);

    CCharaDeckUtil decks_;
    CFieldEffectUI fieldEffects_;
    CEventTrait::tBonusMap<float> bonuses_;
    tInitArgument argument_;
    int first_ = 0, current_ = 0;

    RefPtr<Widget> root_;
    UIIndexView* pager_ = nullptr;  // these are in the root
    std::vector<Widget*> pages_;
    CPageDots dots_;
    std::vector<CCharaSpine*> figures_;
};

// The one deck that it is made with.
class CDeckSelectDesignOnly : public CDeckSelectDesign {
    std::pair<int, int> ChooseDecks(int initial) const override { return {initial, 1}; }
};
