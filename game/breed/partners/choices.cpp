/*
 * Sort and refine are dialogs whose buttons work on given_, the value they were opened with, while
 * order opens no dialog and answers with the opposite value. Sort answers at the first tap on
 * another type; refine gathers any number of changes and answers only on button_ok. A result
 * travels in a CResultParam, from which the list screen tells which of the three has answered. The
 * static GetItemName methods give the words for a value, and the list screen writes them on its
 * own buttons too.
 */
#include "game/breed/partners/choices.h"

#include "game/breed/partners/partner_order.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {
namespace {

// By sort type.
constexpr struct {
    // A row's index is its sort type, so the rows must stand in the order of eSortType.
    const char *button, *text;
} kSortButtons[kSortTypes] = {
    {"button_rarity", "Breed.Opponent.Sort.Rarity"},
    {"button_element", "Breed.Opponent.Sort.Element"},
    {"button_cost", "Breed.Opponent.Sort.Cost"},
    {"button_progress", "Breed.Opponent.Sort.Progress"},
};

// A set bit leaves its kind out. Rarities count from 0, so button_rare_03 has bit 12 + 2 = 14.
constexpr std::pair<const char*, uint32_t> kSwitches[] = {
    {"button_realfriend", tRefine::Bit(tRefine::kFriendType, tFriend::Real)},
    {"button_friend", tRefine::Bit(tRefine::kFriendType, tFriend::Normal)},
    {"button_machine", tRefine::Bit(tRefine::kElement, kElementMachine)},
    {"button_insect", tRefine::Bit(tRefine::kElement, kElementInsect)},
    {"button_animal", tRefine::Bit(tRefine::kElement, kElementBeast)},
    {"button_mystery", tRefine::Bit(tRefine::kElement, kElementMystery)},
    {"button_rare_01", tRefine::Bit(tRefine::kRarity, 0)},
    {"button_rare_02", tRefine::Bit(tRefine::kRarity, 1)},
    {"button_rare_03", tRefine::Bit(tRefine::kRarity, 2)},
    {"button_rare_04", tRefine::Bit(tRefine::kRarity, 3)},
    {"button_rare_05", tRefine::Bit(tRefine::kRarity, 4)},
    {"button_rare_06", tRefine::Bit(tRefine::kRarity, 5)},
    {"button_rare_07", tRefine::Bit(tRefine::kRarity, 6)},
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_breed_opponent_sort", SceneOf<CBreedOpponentSort>},
    {"menu_breed_opponent_order", SceneOf<CBreedOpponentOrder>},
    {"menu_breed_opponent_refine", SceneOf<CBreedOpponentRefine>},
};

}  // namespace

// --- Sort ---

std::string CBreedOpponentSort::GetItemName(unsigned sortType) {
    // The list screen passes the saved value straight in, so the range is checked before it
    // indexes the table.
    return sortType < kSortTypes ? tStringParam::ValueConvertByBR(kSortButtons[sortType].text) : "";
}

void CBreedOpponentSort::SetUp() {
    for (unsigned type = 0; type < kSortTypes; ++type) {
        Widget* button = GetUnit()->OnTap(kSortButtons[type].button, Se::Decide, [this, type] {
            // Marks the new choice first, as the scene pops only from the callback that Answer
            // hands to Close.
            OnSwitchedButton(type);
            Answer(type);
        });
        CAppUIUtil::SetText(button, "txt_1", GetItemName(type));
    }
    // Button and back key both pop without a CResultParam, so the saved sort type stays.
    auto cancel = [this] { PopScene(); };
    GetUnit()->OnTap("button_back", Se::Cancel, [this, cancel] { Close(cancel); });
    BackKeyCloses(cancel);
    OnSwitchedButton(given_);
}

// Sort type 2 turns off button_cost alone; a value of 4 or more leaves all four enabled.
void CBreedOpponentSort::OnSwitchedButton(unsigned sortType) {
    for (unsigned type = 0; type < kSortTypes; ++type) {
        Button* button = CAppUIUtil::GetButton(GetDialogRoot(), kSortButtons[type].button);
        if (!button) continue;
        button->setEnabled(type != sortType);
        button->setBright(type != sortType);
    }
}

// --- Order ---

std::string CBreedOpponentOrder::GetItemName(unsigned orderType) {
    if (orderType > kDescending) return "";
    return tStringParam::ValueConvertByBR(orderType == kAscending ? "Breed.Opponent.Order.Ascending"
                                                                  : "Breed.Opponent.Order.Descending");
}

CMenuDialog::Unit CBreedOpponentOrder::CreateDialogUnit(Ref* param) {
    // Without a param, or with a value other than kAscending, the answer is kAscending.
    const unsigned next = CInitParam::Is(param) && Receive(param) == kAscending ? kDescending : kAscending;
    // Scheduled, so that this method has returned its empty unit before the scene pops.
    scheduleOnce("delay", [this, next](float) { PopScene(false, CResultParam::create(next)); });
    return {};
}

// --- Refine ---

std::string CBreedOpponentRefine::GetItemName(unsigned word) {
    return tStringParam::ValueConvertByBR(tRefine::IsRefined(word) ? "Breed.Opponent.Refine.Refined"
                                                                   : "Breed.Opponent.Refine.Unrefined");
}

void CBreedOpponentRefine::SetUp() {
    CCommonDialog& dialog = *GetUnit();
    // The exclusive or flips one bit and leaves the others alone.
    for (auto [name, bit] : kSwitches) dialog.OnTap(name, Se::Tap, [this, bit] { Change(given_ ^ bit); });
    // Lists everything offered, while button_reset leaves all of it out: from 0 that gives
    // 0x7F1E3. Bits outside kOffered survive both.
    dialog.OnTap("button_all", Se::Decide, [this] { Change(given_ & ~tRefine::kOffered); });
    dialog.OnTap("button_reset", Se::Cancel, [this] { Change(given_ | tRefine::kOffered); });
    dialog.OnTap("button_ok", Se::Decide, [this] { Answer(given_); });
    Change(given_);
}

// A switch that is not bright is lit: its kind is listed.
void CBreedOpponentRefine::Change(unsigned word) {
    given_ = word;
    for (auto [name, bit] : kSwitches)
        if (Button* button = CAppUIUtil::GetButton(GetDialogRoot(), name)) button->setBright(word & bit);
}

}  // namespace nsMenu::nsBreed
