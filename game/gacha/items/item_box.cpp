// The player's items on two tabs, sorted and narrowed as he likes; a tap on one opens a window about it.
#include "game/app/base/text/texts.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/lists/item_sort.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"
#include "game/gacha/items/item_dialogs.h"
#include "game/menu/bars/background.h"
#include "game/menu/list/unit_selection.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/item_panel.h"
#include "game/ui/widget/tab_row.h"

namespace {

// In the order of the buttons given to `tabs_` in `Initialize`, as `Current()` is compared with
// these.
enum eTabs { kUseTab, kAwakeTab };
// Compared with `tItemParam::type`. `CollectRecords` shifts by them, so the filter gets 2 for use
// items and 4 for awake items.
enum ItemType { kUseItem = 1, kAwakeItem = 2 };
// Of the filter's buttons 1 to 4.
constexpr eElement kFilterElements[] = {kElementMachine, kElementInsect, kElementBeast, kElementMystery};
// Bits 1 to 4, an element's bit being `1u << element`. Bit 0 of a saved mask makes no difference
// to `UpdateButtons`.
constexpr uint32_t kAllElements = 0b11110;
constexpr int kSortKinds = 3;

// Both types have their own record of what was looked at, kept by `libNo`. An item of any other
// type counts as not seen.
bool wasSeen(const tItemParam& item) {
    const tSaveData& save = tSaveData::Instance();
    if (item.type == kUseItem) return save.IsLookUseItemList(item.libNo);
    return item.type == kAwakeItem && save.IsLookAwakeItemList(item.libNo);
}

// `CollectRecords` fills `entries_` from the player's items according to tab, filter and sort, and
// the panels are built from it. A change of tab, filter or sort kind goes through `Refresh`; a
// change of direction only reverses the entries. The choices start from the saved ones and are
// saved again when the player changes them.
class CItemTop : public CMenuDialogBaseNode, private CUnitSelection {
public:
    bool Initialize(Ref*);
    void ReInitialize(Ref*);
    void onExit() override;

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/itemlist_01_2.json" : "UI/item_icon_2.json";
    }
    unsigned CollectRecords(Time) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;
    void Refresh();
    void UpdateButtons();

    CCommonDialog* OpenDialog(const char* layout, bool backKeyCloses);
    void ItemDetail(const tItemParam& item);
    void SortDialogSetUp();
    void NarrowDownDialogSetUp();
    void KeyBack();
    void BackButtonCallback();

    // Already narrowed and sorted: a panel's index is an index into this.
    std::vector<CItemSort::tSortNode> entries_;
    CTabRow tabs_;
    // The mask the list was built with. While the filter dialog is open, the saved mask may
    // already differ from it.
    uint32_t elements_ = tSaveData::Instance().GetItemElement();
    int sortKind_ = static_cast<int>(tSaveData::Instance().GetItemSortType());
    bool ascending_ = tSaveData::Instance().GetItemSortOrder() != 0;
    // Weak, so that `KeyBack` can tell when the dialog is gone. Only the dialog opened last is
    // known here.
    WeakPtr<CCommonDialog> dialog_;
    bool backKeyCloses_ = false;  // the dialog
};

bool CItemTop::Initialize(Ref*) {
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Items);
    CMenuDialogBase::Initialize(this, "UI/item_tab_2.json");
    if (ImageView* window = GetImage("img_window")) CUnitSelection::Initialize(window);
    // Silent here and for the back key, because `BackButtonCallback` and `KeyBack` play the sound
    // themselves; it would be heard twice otherwise.
    OnTap("button_back", Se::None, [this] { BackButtonCallback(); });
    OnBackKey([this] { KeyBack(); }, Se::None);
    // Bound before the first `Refresh`, which asks for the current tab.
    tabs_.Bind(GetRoot(), {"button_sort_1", "button_sort_2"}, [this](unsigned) { Refresh(); });
    OnTap("button_sort3", Se::Tap, [this] { NarrowDownDialogSetUp(); });
    OnTap("button_sort4", Se::Tap, [this] { SortDialogSetUp(); });
    OnTap("button_sort5", Se::Tap, [this] {
        ascending_ = !ascending_;
        tSaveData::Instance().SetItemSortOrder(ascending_);
        // The other direction is the same list backwards, so nothing has to be collected or sorted
        // again.
        std::ranges::reverse(entries_);
        UpdateButtons();
        RefreshProductPanel();
    });
    Refresh();
    ScaleAnimeIn();
    return true;
}

// Collects the items again, because a sale opened from here can have changed them. The scale
// animation is left out when the node is already showing.
void CItemTop::ReInitialize(Ref*) {
    Refresh();
    AnimeMode(IsShow() ? nAnimeMode::None : nAnimeMode::Scale);
}

// Marked as seen only on leaving, so the "img_new" badges last through each refresh of the visit
// and are gone at the next one.
void CItemTop::onExit() {
    tSaveData& save = tSaveData::Instance();
    save.SetLookUseItemListAll();
    save.SetLookAwakeItemListAll();
}

// --- The list ---

unsigned CItemTop::CollectRecords(Time) {
    entries_.clear();
    for (auto& [id, owned] : tItemList::Instance().items)
        entries_.emplace_back(tItemParam::Find(id.c_str()), owned);
    ItemType type = tabs_.Current() == kUseTab ? kUseItem : kAwakeItem;
    // The type goes in as a bit as well: on the awake tab `1u << 2`, which is 4.
    entries_ = CItemSort::CreateNarrowDownList(entries_, {.type = 1u << type, .element = elements_});
    CItemSort::Sort(entries_, sortKind_);
    // `Sort` leaves the list in the order that is labelled descending; ascending is that list
    // reversed.
    if (ascending_) std::ranges::reverse(entries_);
    return entries_.size();
}

void CItemTop::BuildProductPanel(Layout* panel, unsigned index) {
    const tItemParam* item = entries_[index].ItemParam();
    CAppUIUtil::Show(panel, "img_new", !wasSeen(*item));
    CAppUIUtil::SetText(panel, "txt_name", item->name);
    CGameTool::InitItemPanel_NumText(entries_[index].Owned()->num, CAppUIUtil::GetText(panel, "txt_num"));
    // The tap keeps the item's record instead of the index, so it still means the same item after
    // `entries_` has been reordered.
    CAppUIUtil::OnTap(CImageTrait::SetData(panel, "img_icon", item->GetIconPath()), Se::Tap,
                      [this, item] { ItemDetail(*item); });
}

void CItemTop::Refresh() {
    // `CollectRecords` runs first, as an argument, so `entries_` is already filled when the panels
    // are built from it and when the next line checks whether it is empty.
    CreateProductView(GetRoot(), CollectRecords(CGameTool::NowTime()));
    ShowWidget("txt_empty", entries_.empty());
    UpdateButtons();
}

void CItemTop::UpdateButtons() {
    // Only a full set counts as unfiltered: 0b11110 does, 0b11010 lacks an element and makes the
    // button show the filter as active.
    bool showsAll = (elements_ & kAllElements) == kAllElements;
    if (Button* filter = GetButton("button_sort3")) {
        // Elements can be chosen on the awake tab only.
        filter->setVisible(tabs_.Current() == kAwakeTab);
        filter->setBright(showsAll);
        CAppUIUtil::SetButtonText(filter, showsAll ? gCharaList_NoRefine : gCharaList_Refine);
    }
    CAppUIUtil::SetButtonText(GetButton("button_sort4"),
                              CItemSort::tSortListType::GetSortTypeName(sortKind_));
    CAppUIUtil::SetButtonText(GetButton("button_sort5"), ascending_ ? gCommonText_Asc : gCommonText_Des);
}

// --- The dialogs ---

CCommonDialog* CItemTop::OpenDialog(const char* layout, bool backKeyCloses) {
    CCommonDialog* dialog = CCommonDialog::create(layout, CCommonDialog::kAutoRelease);
    addChild(dialog);
    // `dialog_` and `backKeyCloses_` are set together, since `KeyBack` applies the flag to
    // whichever dialog is stored here.
    dialog_ = dialog;
    backKeyCloses_ = backKeyCloses;
    return dialog;
}

void CItemTop::ItemDetail(const tItemParam& item) {
    // The price decides on the window: an item that can't be sold gets the plain one, where
    // "button_1" closes. In the other, "button_1" leads to where the item is found and "button_2"
    // closes.
    bool sellable = item.sellPrice > 0;
    CCommonDialog* dialog = OpenDialog(sellable ? nsItemDialog::kMaterialLayout : nsItemDialog::kPlainLayout,
                                       /*backKeyCloses=*/sellable);
    // A copy for the callbacks, which run long after this method has returned.
    std::string id = item.id;
    CGameTool::ItemDetail::SetItemDetail(dialog->GetRoot(), id);
    dialog->CloseOnTap(sellable ? "button_2" : "button_1", Se::Cancel);
    if (sellable) {
        dialog->CloseOnTap("button_1", Se::Tap, [id] { CGameTool::Scene::PushItemObtain(id, nullptr); });
        // The sale scene is pushed only when the dialog has finished closing. By then
        // `BindSellButton` has put the id into the player's state for it.
        nsItemDialog::BindSellButton(dialog->GetRoot(), id,
                                     [this, dialog] { dialog->AnimeOut([this] { PushScene("itemsell"); }); });
    }
    dialog->AnimeIn();
}

void CItemTop::SortDialogSetUp() {
    CCommonDialog* dialog = OpenDialog("UI/dialog_common_sort_three.json", /*backKeyCloses=*/true);
    for (int kind = 0; kind < kSortKinds; ++kind) {
        // Buttons count from 1, kinds from 0: button 3 chooses kind 2. The list is rebuilt before
        // the dialog starts to close.
        Widget* button = dialog->OnTap(kind + 1, Se::Tap, [this, dialog, kind] {
            sortKind_ = kind;
            tSaveData::Instance().SetItemSortType(kind);
            Refresh();
            dialog->AnimeOut();
        });
        if (!button) continue;
        CAppUIUtil::SetButtonText(static_cast<Button*>(button),
                                  CItemSort::tSortListType::GetSortTypeName(kind));
        CTabRow::Mark(button, kind == sortKind_);
    }
    dialog->CloseOnTap("button_4", Se::Cancel);
    dialog->AnimeIn();
}

// Each tap is saved at once; the list follows when the dialog has closed.
void CItemTop::NarrowDownDialogSetUp() {
    // The back key must not close this one: only "button_5" carries the saved mask over into
    // `elements_`, and without that step the list would no longer match the saved filter.
    CCommonDialog* dialog = OpenDialog("UI/item_material_sort_02.json", /*backKeyCloses=*/false);
    for (int i = 0; i < std::ssize(kFilterElements); ++i) {
        Button* button = CAppUIUtil::GetButton(dialog->GetRoot(), i + 1);
        if (!button) continue;
        uint32_t bit = 1u << kFilterElements[i];
        // A chosen element's button is the one that isn't bright, here and after each tap.
        button->setBright(!(elements_ & bit));
        CAppUIUtil::OnTap(button, Se::Tap, [button, bit] {
            tSaveData& save = tSaveData::Instance();
            // Flips one bit: tapping the element of bit 2 turns 0b11110 into 0b11010, and a second
            // tap restores it.
            save.SetItemElement(save.GetItemElement() ^ bit);
            button->setBright(!(save.GetItemElement() & bit));
        });
    }
    dialog->CloseOnTap("button_5", Se::Decide, [this] {
        uint32_t chosen = tSaveData::Instance().GetItemElement();
        // Takes the new mask over and compares it with the old one in one step. Taps that cancel
        // each other out leave the list alone.
        if (std::exchange(elements_, chosen) != chosen) Refresh();
    });
    dialog->AnimeIn();
}

// --- Leaving ---

void CItemTop::KeyBack() {
    // Without a visible dialog the key leaves the scene. With one it either closes the dialog or,
    // if `backKeyCloses_` is false, does nothing at all.
    if (!dialog_ || !dialog_->isVisible()) return BackButtonCallback();
    if (!backKeyCloses_) return;
    gPlaySE(Se::Cancel);
    dialog_->AnimeOut();
}

void CItemTop::BackButtonCallback() {
    nsMenu::nsGlobal::gShowHomePlanet();
    gPlaySE(Se::Cancel);
    AnimeMode(nAnimeMode::None);
    PopScene();
}

const CSceneFactoryMethod kScene("menu_item_top", SceneOf<CItemTop>);

}  // namespace
