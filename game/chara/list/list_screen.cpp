/*
 * Runs a screen with a list of aliens, from the player's data to the grid. RefreshDeck fills all_
 * from tUserChara, and InitCharaList sorts it, narrows and turns a copy, and hands that to list_,
 * so all_ has to be filled first. Sorting, filtering and turning come back to InitCharaList alone,
 * while a changed box needs RefreshDeck before it. The selecting screen adds picks_, which the
 * grid reads through a pointer, so each change to the picks ends in ShowPicks to bring the panels
 * up to date.
 */
#include "game/chara/list/list_screen.h"

#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/fade.h"
#include "game/data/device/save_data.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/status.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/routes/params/chara/list_update.h"
#include "game/ui/layout/look.h"

bool CMenuCharaListBase::Init(const char* layoutPath, tListDesign design, unsigned options, Done onShown) {
    design_ = design;
    options_ = options;
    isAscending_ = tSaveData::Instance().GetSortOrder() == 1;
    CMenuDialogBase::Initialize(this, layoutPath);
    choices_.Init(options & kBare ? nullptr : GetRoot(), [this] { InitCharaList(); });
    if (!(options & kBare)) {
        OnTap("button_sort3", Se::Tap, [this] {
            isAscending_ = !isAscending_;
            tSaveData::Instance().SetSortOrder(isAscending_);
            ShowOrder();
            InitCharaList();
        });
        ShowOrder();
        addChild(nsMenu::nsGlobal::CTemporaryBackground::create(nsMenu::nsGlobal::tBackgroundType::Aliens));
    }
    OnBack(
        [this] {
            // An open choice of sorting or filter uses up the key first; the screen is left by the
            // next one. The sound is played here because OnBack gets Se::None.
            if (choices_.KeyBack()) return;
            gPlaySE(Se::Cancel);
            PopScene();
        },
        Se::None);
    RefreshDeck();
    CreateCharaList();
    // Hidden first, so that AnimeIn finds it not on show and takes the List mode.
    Show(false);
    AnimeIn(std::move(onShown));
    return true;
}

void CMenuCharaListBase::ReInitialize(Ref* param) {
    // Without word of a change the entries stay as they are, and with them the panels drawn from
    // them.
    auto* update = CUpdateListParam::Of(param);
    if (!update || !update->isChanged) return;
    RefreshDeck();
    InitCharaList();
}

void CMenuCharaListBase::onExit() {
    if (options_ & kMarksAsSeen) tSaveData::Instance().SetLookCardListEmpty();
}

void CMenuCharaListBase::AnimeIn(Done done) {
    AnimeMode(IsShow() ? nAnimeMode::None : nAnimeMode::List);
    CMenuDialogBase::AnimeIn(std::move(done));
}

void CMenuCharaListBase::AnimeOut(Done done) { ListAnimeOut(std::move(done)); }

void CMenuCharaListBase::RefreshDeck() {
    all_.clear();
    // New nodes are made even for aliens that were listed before. The grid compares their statuses
    // by address, so this is what gets a changed alien drawn again.
    for (auto& chara : tUserChara::Instance().charas) all_.emplace_back(chara, chara->FindParam());
    SetText("txt_top_2", FormatText("%d/%d", all_.size(), tUserStatus::Instance().charaMax));
}

void CMenuCharaListBase::CreateCharaList() {
    // Turns a handler into one that takes a slot id. The alien is looked up at the moment of the
    // tap, so one that has gone is ignored, and the call through the member pointer still reaches
    // a subclass's override.
    auto route = [this](void (CMenuCharaListBase::*handler)(const tUserCharaOne&)) {
        return [this, handler](int slotId) {
            if (auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId)) (this->*handler)(*chara);
        };
    };
    CCharaListOperator::tSetup setup{.design = design_,
                                     .onTap = route(&CMenuCharaListBase::TapUniq),
                                     .onLongTap = route(&CMenuCharaListBase::LongTapUniq)};
    // Before the grid is made, since the panel file and the picks are taken from the setup then.
    SetUpList(setup);
    if (list_) list_->removeFromParent();
    addChild(list_ = CCharaListOperator::create(GetRoot(), std::move(setup)));
    InitCharaList();
}

void CMenuCharaListBase::InitCharaList() {
    CCharaSort::Sort(all_, choices_.Key());
    bool narrows = choices_.IsFiltered() && !(options_ & kBare);
    CCharaListOperator::tEntries shown =
        narrows ? CCharaSort::CreateNarrowDownList(all_, choices_.Filter()) : all_;
    // The sort itself knows one direction; the other is its reverse. SortSpecial comes after this,
    // so an order that a subclass imposes holds in both directions, and before the check for an
    // empty list, because it may remove entries.
    if (isAscending_) std::ranges::reverse(shown);
    SortSpecial(shown);
    ShowWidget("txt_empty", shown.empty());
    list_->Show(std::move(shown), choices_.Key());
}

void CMenuCharaListBase::ShowOrder() {
    SetText("txt_sort_3", isAscending_ ? gCommonText_Asc : gCommonText_Des);
}

void CMenuCharaListBase::PushCharaDetail(const tUserCharaOne& chara) {
    bool movesMenuBars = design_.bits != tListDesign::kBreed;  // breeding keeps them away throughout
    // The capture copies the alien: the function runs after the fade, when the reference may no
    // longer hold.
    LeaveForDetail([=] { CGameTool::Scene::PushCharaDetail(chara, movesMenuBars, /*isInList=*/true); });
}

void CMenuCharaListBase::LeaveForDetail(std::function<void()> open) {
    gPlaySE(Se::Decide);
    FadeAnimeOut(std::move(open));
}

// --- Picking several ---

bool CCharaListSelectBase::Init(const char* layoutPath, tListDesign design, Ref* param) {
    using namespace nsChara::Select;
    // Before the base's Init, which already draws panels with their numbers from picks_. Without a
    // parameter the limit stays 0, so the list counts as full and nothing can be picked.
    if (auto* given = CTransfarParam<tInitEntity>::Of(param))
        picks_ = CCharaPicks(given->slotIds, given->limit);
    CMenuCharaListBase::Init(layoutPath, design);
    OnTap(1, Se::Decide, [this] { Decide(); });
    OnTap(2, Se::Cancel, [this] {
        picks_.Clear();
        ShowPicks();
    });
    ShowPicks();
    return true;
}

void CCharaListSelectBase::ReInitialize(Ref* param) {
    // Over a copy, because Remove changes the list under way. A pick is dropped when its alien has
    // gone or may no longer be tapped, for instance after it was locked in the detail.
    for (int slotId : std::vector(picks_.SlotIds())) {
        auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
        if (!chara || !design_.IsPermitTap(*chara)) picks_.Remove(slotId);
    }
    CMenuCharaListBase::ReInitialize(param);
    ShowPicks();
}

void CCharaListSelectBase::TapUniq(const tUserCharaOne& chara) {
    // Removing is tried first and asks for no permission. With 4, 7, 9 picked, a tap on 7 makes 9
    // the second. A refused alien or a full list changes nothing and makes no sound.
    if (picks_.Remove(chara.slotId)) {
        gPlaySE(Se::Cancel);
    } else if (design_.IsPermitTap(chara) && picks_.Add(chara.slotId)) {
        gPlaySE(Se::Tap);
    }
    ShowPicks();
}

void CCharaListSelectBase::ShowPicks() {
    // All panels in view, not just the tapped one: a removal renumbers the later picks, and
    // reaching or leaving the limit greys or frees the rest.
    list_->Refresh();
    SetText("txt_buy_num", FormatText("%d/%d", picks_.SlotIds().size(), picks_.Limit()));
    for (int button : {1, 2}) CAppUIUtil::SetButtonStateGray(GetButton(button), !picks_.SlotIds().empty());
}
