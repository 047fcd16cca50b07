/*
 * Joins the player's characters and decks for the menus. Refresh copies the decks as pointers to
 * characters and builds the entries for sorting; later edits go through Put, which changes the
 * copy and the player's own deck together. Until Refresh has run with characters, lookups give
 * null and edits do nothing.
 */
#include "game/data/lists/deck_util.h"

#include "game/data/device/save_data.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"

void CCharaDeckUtil::Refresh(tUserChara* characters, tUserDeck* decks) {
    // Lowered first and raised as the last step, so a call without characters leaves the lookups
    // closed. Both pointers are kept, not copied, and must stay valid while ready_ is up.
    ready_ = false;
    characters_ = characters;
    userDecks_ = decks;
    if (!characters) return;

    decks_ = {};
    for (size_t i = 0; decks && i < std::min<size_t>(kDecks, decks->decks.size()); ++i) {
        decks_[i].exists = true;
        auto members = characters->GetUserCharas(decks->decks[i].slotIds);
        std::copy(members.begin(), members.end(), decks_[i].slots.begin());
    }
    entries_.clear();
    for (auto& chara : characters->charas) entries_.emplace_back(chara, chara->FindParam());
    CharaListSort();
    ready_ = true;
}

const CCharaDeckUtil::tDeckOne* CCharaDeckUtil::GetDeckData(int deck) const {
    // Numbers out of range are clamped: a negative one gives the first deck.
    return ready_ ? &decks_[std::clamp(deck, 0, kDecks - 1)] : nullptr;
}

std::shared_ptr<tUserCharaOne> CCharaDeckUtil::GetDeckCharaData(int deck, int slot) const {
    auto* found = GetDeckData(deck);
    return found ? found->slots[std::clamp(slot, 0, kSlots - 1)] : nullptr;
}

std::shared_ptr<tUserCharaOne> CCharaDeckUtil::GetCharaData(int slotId) const {
    return ready_ ? characters_->GetUserCharaBySlotId(slotId) : nullptr;
}

bool CCharaDeckUtil::IsSlot(int deck, int slot) const {
    // Edits refuse numbers out of range instead of clamping them, so that no other deck is changed
    // by mistake. The player must also have that deck.
    return ready_ && deck >= 0 && deck < kDecks && slot >= 0 && slot < kSlots && userDecks_ &&
           static_cast<size_t>(deck) < userDecks_->decks.size();
}

void CCharaDeckUtil::Put(int deck, int slot, const std::shared_ptr<tUserCharaOne>& chara) {
    decks_[deck].slots[slot] = chara;
    // -1 marks an empty slot. Put checks nothing itself; callers ask IsSlot first.
    userDecks_->decks[deck].slotIds[slot] = chara ? chara->slotId : -1;
}

void CCharaDeckUtil::SwapeDeckSlot(int deck, int a, int b) {
    if (!IsSlot(deck, a) || !IsSlot(deck, b)) return;
    // Kept aside because the first Put overwrites slot a.
    auto first = decks_[deck].slots[a];
    Put(deck, a, decks_[deck].slots[b]);
    Put(deck, b, first);
}

void CCharaDeckUtil::SetCharaInDeckSlot(int deck, int slot, int slotId) {
    auto chara = GetCharaData(slotId);
    // An unknown slotId changes nothing, so this can't empty a slot.
    if (chara && IsSlot(deck, slot)) Put(deck, slot, chara);
}

int CCharaDeckUtil::GetCurrentDeckNo() const { return ready_ ? CGameTool::MenuData::UseCharaDeck() : 0; }

void CCharaDeckUtil::SetCurrentDeckNo(int deck) {
    if (ready_) CGameTool::MenuData::UseCharaDeck(std::clamp(deck, 0, kDecks - 1));
}

void CCharaDeckUtil::OnDecksSent() {
    tUserDeck& section = tUserDeck::Instance();
    section.isDeckChanged = false;
    if (section.decks.empty()) return;
    // The check above keeps size() - 1 from wrapping around.
    size_t last = std::min<size_t>(tSaveData::Instance().GetLastDeckSlot(), section.decks.size() - 1);
    // The first slot holds the leader; when it is empty, the former leader stays.
    if (int leader = section.decks[last].slotIds[0]; leader >= 0)
        tUserStatus::Instance().leaderSlotId = leader;
}

void CCharaDeckUtil::SetSortPriority(int type) {
    sortType_ = std::clamp<int>(type, 0, CCharaSort::tSortListType::Last);
}

void CCharaDeckUtil::CreateNarrowDownList(std::vector<CCharaSort::tSortNode>* list,
                                          const CCharaSort::tNarrowDownType& filter) const {
    // The filter also stays set in CCharaSort for later NarrowDownCheck calls.
    if (list) *list = CCharaSort::CreateNarrowDownList(entries_, filter);
}
