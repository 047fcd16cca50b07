/*
 * Runs the two windows over a list of aliens: one picks the key it is sorted by, the other narrows
 * it by status, element and rarity. CSortRefOperator holds a CSortOperator and gives it a callback
 * that saves the new key, so both kinds of change end in the same onChanged_. The narrowing window
 * works on edited_, a copy of filter_, and Decide takes the copy over, saves it and tells the
 * listener if it differs. The handlers capture this, so an operator must stay where it is while
 * its widgets can be tapped.
 */
#include "game/chara/list/sort_windows.h"

#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

namespace {

using Sort = CCharaSort::tSortListType;
// Marks a row without a key in that kind of list; OpenWindow passes over it.
constexpr int kNoKey = -1;

// What each key is called, orders by and writes under an icon stands in game/data/lists/chara_sort.cpp.
constexpr struct {
    const char* button;
    int keys[2];  // in a list of aliens, in the library
} kSortButtons[] = {
    {"button_zokusei", {Sort::Element, Sort::BookElement}},
    {"button_get", {Sort::GetTime, kNoKey}},
    {"button_rea", {Sort::Rare, Sort::BookRare}},
    {"button_lv", {Sort::Level, kNoKey}},
    {"button_attack", {Sort::Strength, Sort::BookStrength}},
    {"button_hp", {Sort::Hp, Sort::BookHp}},
    {"button_koutai", {Sort::Luck, kNoKey}},
    {"button_id", {Sort::Id, Sort::BookId}},
    {"button_make", {Sort::Saving, Sort::BookSaving}},
    {"button_size", {Sort::Size, Sort::BookSize}},
    {"button_yaruki", {Sort::Motivation, Sort::BookMotivation}},
    {"button_move", {Sort::Move, Sort::BookMove}},
    {"button_syozoku", {Sort::Assign, Sort::BookAssign}},
    {"button_sellvalue", {Sort::SellValue, kNoKey}},
};
// Indexed by eType, like the key pairs above: kCharaList is 0, kLibrary 1.
constexpr const char* kSortLayouts[] = {"UI/charalist_dialog_sort_3.json",
                                        "UI/charalist_collect_dialog_sort_2.json"};

constexpr std::pair<const char*, eElement> kElementButtons[] = {{"button_animal", kElementBeast},
                                                                {"button_mushi", kElementInsect},
                                                                {"button_meka", kElementMachine},
                                                                {"button_nazo", kElementMystery}};
constexpr unsigned kRarities = 9;

using tFilter = CSortRefOperator::tFilter;
// kAll has more bits set than there are buttons, and IsFiltered asks for exactly these values, so
// Decide has to bring a full choice back to kAll.
constexpr tFilter kAll{.status = ~0u, .element = 0xffff, .rare = 0xffff}, kNone{0, 0, 0};

bool isSame(const tFilter& a, const tFilter& b) {
    return a.status == b.status && a.element == b.element && a.rare == b.rare;
}

}  // namespace

void CSortOperator::Init(Widget* layout, int key, eType type, std::function<void()> onChanged) {
    layout_ = layout;
    type_ = type;
    onChanged_ = std::move(onChanged);
    SetKey(key);
    if (layout) OnTap(layout, "button_sort2", Se::Tap, [this] { OpenWindow(); });
}

// Neither saves nor calls onChanged_, so Init can use it for the first key too.
void CSortOperator::SetKey(int key) {
    key_ = key;
    if (layout_) SetText(layout_, "txt_sort_2", Sort::GetSortTypeName(key));
}

void CSortOperator::OpenWindow() {
    Layout* root = window_.Open(kSortLayouts[type_])->GetRoot();
    window_.Choice(1, Se::Cancel);
    for (auto& row : kSortButtons) {
        int key = row.keys[type_];
        if (key == kNoKey) continue;
        Widget* button = OnTap(root, row.button, Se::Tap, [this, root, key] {
            // Tapping the key in force leaves the window open.
            if (key == key_) return;
            for (auto& other : kSortButtons)
                if (Widget* shown = FindWidget(root, other.button))
                    shown->setBright(other.keys[type_] != key);
            // key_ keeps its old value until Close runs this. SetKey goes first because the
            // listener reads Key().
            window_.Close(WithSound(Se::Decide, [this, key] {
                SetKey(key);
                onChanged_();
            }));
        });
        if (!button) continue;
        button->setBright(key != key_);
        SetText(getTypedWidget(button), Sort::GetSortTypeName(key));
    }
}

void CSortRefOperator::Init(Widget* layout, std::function<void()> onChanged) {
    const tSaveData& save = tSaveData::Instance();
    layout_ = layout;
    onChanged_ = std::move(onChanged);
    filter_ = {.status = save.GetStatus(), .element = save.GetElement(), .rare = save.GetRare()};
    sort_.Init(layout, save.GetCardSortType(), CSortOperator::kCharaList, [this] {
        tSaveData::Instance().SetCardSortType(Key());
        onChanged_();
    });
    if (!layout) return;
    OnTap(layout, "button_sort1", Se::Tap, [this] { OpenWindow(); });
    ShowLabel();
}

bool CSortRefOperator::IsFiltered() const { return !isSame(filter_, kAll); }

bool CSortRefOperator::KeyBack() {
    if (!window_.IsShow()) return sort_.KeyBack();
    gPlaySE(Se::Decide);
    // The back key accepts the edited choices, just as the window's own button does; it doesn't
    // drop them.
    window_.Close([this] { Decide(); });
    return true;
}

void CSortRefOperator::ShowLabel() {
    SetText(layout_, "txt_sort_1", IsFiltered() ? gCharaList_Refine : gCharaList_NoRefine);
    if (Widget* button = GetWidget(layout_, "button_sort1")) button->setBright(!IsFiltered());
}

void CSortRefOperator::OpenWindow() {
    Layout* root = window_.Open("UI/charalist_dialog_narrow_2.json")->GetRoot();
    edited_ = filter_;
    toggles_ = {{GetWidget(root, "button_ari1"), &tFilter::status, tFilter::kParents},
                {GetWidget(root, "button_nasi1"), &tFilter::status, tFilter::kOthers}};
    for (auto [name, element] : kElementButtons)
        toggles_.push_back({GetWidget(root, name), &tFilter::element, 1u << element});
    // Rarity counts from 0 in the bits and from 1 in the names: 0 is "button_rea1" with bit 1, 8
    // is "button_rea9" with bit 256.
    for (unsigned rare = 0; rare < kRarities; ++rare)
        toggles_.push_back(
            {FindWidget(root, FormatText("button_rea%d", rare + 1)), &tFilter::rare, 1u << rare});

    for (const tToggle& toggle : toggles_) {
        // Takes set and bit by value, as Decide empties toggles_.
        OnTap(toggle.button.get(), Se::Tap, [this, set = toggle.set, bit = toggle.bit] {
            edited_.*set ^= bit;
            // kAll's status is ~0, with bits no button stands for. Without the mask they would
            // outlast the tap; with it, switching kParents off leaves nothing but kOthers.
            if (set == &tFilter::status) edited_.status &= tFilter::kParents | tFilter::kOthers;
            ShowToggles();
        });
    }
    auto setAll = [this](tFilter all) {
        return [this, all] {
            edited_ = all;
            ShowToggles();
        };
    };
    OnTap(root, "button_allon", Se::Decide, setAll(kAll));
    OnTap(root, "button_alloff", Se::Cancel, setAll(kNone));
    window_.Choice(1, Se::Decide, [this] { Decide(); });
    ShowToggles();
}

// A choice that is on has its button not bright, the same way round as the key in force in the
// sort window.
void CSortRefOperator::ShowToggles() {
    for (const tToggle& toggle : toggles_)
        if (toggle.button) toggle.button->setBright(!(edited_.*toggle.set & toggle.bit));
}

// Call it once for each opened window: with toggles_ already empty, all_of holds and the filter
// would turn into kAll.
void CSortRefOperator::Decide() {
    // A button the layout lacks counts as on, or a full choice could never be reached.
    auto isOn = [this](const tToggle& toggle) { return !toggle.button || edited_.*toggle.set & toggle.bit; };
    // From kNone, lighting all nine rarities gives 0x1ff, which isSame would tell apart from
    // 0xffff.
    if (std::ranges::all_of(toggles_, isOn)) edited_ = kAll;  // also when they were lit one by one
    toggles_.clear();
    if (isSame(edited_, filter_)) return;
    filter_ = edited_;
    // The order is element, status, rare, not that of the struct. All three are uint32_t, so the
    // compiler won't notice a mix-up.
    tSaveData::Instance().SetRefParam(filter_.element, filter_.status, filter_.rare);
    ShowLabel();
    onChanged_();
}
