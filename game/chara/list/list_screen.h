// What every screen that lists the player's aliens stands on: the grid, the count, the three buttons that
// sort, narrow and turn it round, and the way to an alien's detail. The plain list is no more than
//
//     bool Initialize(Ref*) { return Init("UI/charalist_top_2.json", {tListDesign::kPlain}); }
#pragma once

#include "game/chara/list/list_view.h"
#include "game/chara/list/sort_windows.h"
#include "game/menu/bars/background.h"
#include "game/menu/dialog_node.h"

class CMenuCharaListBase : public CMenuDialogBaseNode {
public:
    virtual void ReInitialize(Ref* param);
    void onExit() override;

    using CMenuDialogBaseNode::AnimeIn;
    using CMenuDialogBaseNode::AnimeOut;
    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;

protected:
    enum eOption : unsigned {
        kMarksAsSeen = 1,  // when it is left, no alien is new any more
        kBare = 2,         // no buttons to sort and narrow, and no background of its own
    };
    bool Init(const char* layoutPath, tListDesign design, unsigned options = 0, Done onShown = nullptr);

    // Only for aliens that exist. Both open the detail.
    virtual void TapUniq(const tUserCharaOne& chara) { PushCharaDetail(chara); }
    virtual void LongTapUniq(const tUserCharaOne& chara) { PushCharaDetail(chara); }
    // What the grid is made with, and a last word on its entries before they are turned round.
    virtual void SetUpList(CCharaListOperator::tSetup& setup) {}
    virtual void SortSpecial(CCharaListOperator::tEntries& entries) {}

    void PushCharaDetail(const tUserCharaOne& chara);
    // Through a fade. The next screen has to fade in.
    void LeaveForDetail(std::function<void()> open);
    // Anew, for another kind of panel.
    void CreateCharaList();
    void RefreshDeck();

    tListDesign design_;
    CCharaListOperator* list_ = nullptr;

private:
    void InitCharaList();
    void ShowOrder();

    CCharaListOperator::tEntries all_;
    CSortRefOperator choices_;
    unsigned options_ = 0;
    bool isAscending_ = false;
};

// A list from which several are picked in order, with a board "img_total" that counts them, "button_1" to go
// on and "button_2" to begin again.
class CCharaListSelectBase : public CMenuCharaListBase {
public:
    void ReInitialize(Ref* param) override;

protected:
    // `param` is that of nsChara::Select::Push.
    bool Init(const char* layoutPath, tListDesign design, Ref* param);
    void TapUniq(const tUserCharaOne& chara) override;
    void SetUpList(CCharaListOperator::tSetup& setup) override { setup.picks = &picks_; }

    // With at least one.
    virtual void Decide() = 0;
    virtual void ShowPicks();

    CCharaPicks picks_;
};
