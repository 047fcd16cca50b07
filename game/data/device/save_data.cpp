/*
 * Holds one fixed-size record in memory and moves it whole to and from its file. Setters change
 * record_ and call Changed, which raises a flag in the CSaveData instance; nothing reaches the
 * file until Write finds that flag or is forced. Flags and most sets of seen things are bit sets
 * handled by Has and Mark. The tLookData lists have files and changed flags of their own, so their
 * Read, Write and Unlink run apart from those of the record.
 */
#include "game/data/device/save_data.h"

#include "game/app/base/io/files.h"
#include "game/app/base/numbers.h"
#include "game/app/base/time/dates.h"
#include "game/data/device/secret.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/rules/login_day.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/goods/item.h"

tSaveData& tSaveData::Instance() {
    // Shared by all callers until CSaveData exists. What is set on it is not carried over to the
    // real data.
    static tSaveData nobodys;
    return CSaveData::mpInstance ? CSaveData::mpInstance->Data() : nobodys;
}

void tSaveData::Changed() {
    if (CSaveData::mpInstance) CSaveData::mpInstance->Updated();
}

// The size counts bits, not words. Number 37 is bit 5 of word 1; a number at or past the size is
// simply not in the set.
bool tSaveData::Has(const uint32_t* set, unsigned size, unsigned number) {
    return number < size && set[number / 32] >> number % 32 & 1;
}

void tSaveData::Mark(uint32_t* set, unsigned size, unsigned number, bool on) {
    if (number >= size) return;
    uint32_t bit = 1u << number % 32;
    on ? set[number / 32] |= bit : set[number / 32] &= ~bit;
    Changed();
}

void tSaveData::MarkHeldItems(uint32_t* set, int itemType) {
    for (auto& [id, item] : tItemList::Instance().items) {
        auto* record = tItemParam::Find(id.c_str());
        // Items without a master record are skipped, and library numbers above 255 all mark place
        // 255.
        if (record && record->type == itemType) Mark(set, 256, ItemPlace(record->libNo));
    }
    Changed();
}

void tSaveData::SetRefParam(uint32_t elements, uint32_t states, uint32_t rarities) {
    SetElement(elements);
    SetStatus(states);
    SetRare(rarities);
}

void tSaveData::SetLookCardListAll() {
    for (auto& chara : tUserChara::Instance().charas) SetLookCardList(chara->slotId);
    Changed();
}

void tSaveData::SetLookCardListEmpty() {
    // The set has to be emptied first, since SetLookCardListAll only adds bits.
    std::fill(std::begin(record_.seenCharas), std::end(record_.seenCharas), 0);
    SetLookCardListAll();
}

bool tSaveData::IsLookLibCardList(unsigned number) const {
    // The subtraction is unsigned: 1030 becomes 6 in the second set, while 5 wraps round to a huge
    // number that Has refuses. So a number is in one set at most, and from 3072 on in neither.
    return Has(record_.seenLibraryCharas, 1024, number) ||
           Has(record_.seenLibraryCharas2, 2048, number - 1024);
}

void tSaveData::SetLookLibCardList(unsigned number) {
    // One of the two calls does nothing, by the same wrap as in IsLookLibCardList.
    Mark(record_.seenLibraryCharas, 1024, number);
    Mark(record_.seenLibraryCharas2, 2048, number - 1024);
}

void tSaveData::SetGemAge(uint32_t ageClass) {
    Set(record_.gemAgeTime, CAppTool::DeviceTime());
    Set(record_.gemAge, ageClass);
}

bool tSaveData::IsRecheckGemAge() const {
    // A time of 0 means that no age was given or that ResetGemAge took it back, so it is asked for
    // again.
    return record_.gemAgeTime == 0 || !CAppTool::IsSameMonth(record_.gemAgeTime);
}

void tSaveData::MyBtlChara(unsigned index, uint32_t a, uint32_t b, uint32_t c) {
    if (index >= 3) return;
    const uint32_t values[] = {a, b, c};
    std::copy_n(values, 3, record_.battleCharas[index]);
    Changed();
}

void tSaveData::MyBtlChara(unsigned index, uint32_t* a, uint32_t* b, uint32_t* c) const {
    if (index >= 3) return;
    if (a) *a = record_.battleCharas[index][0];
    if (b) *b = record_.battleCharas[index][1];
    if (c) *c = record_.battleCharas[index][2];
}

void tSaveData::SetHelper(const char* userId, uint32_t charaId, uint32_t charaLevel) {
    Set(record_.helperUserId, CAppTool::str2u64(userId));
    Set(record_.helperCharaId, charaId);
    Set(record_.helperCharaLevel, charaLevel);
}

std::string tSaveData::GetHelper_UserId() const { return CAppTool::Num2Str64(record_.helperUserId, false); }

bool tSaveData::IsExsitFriendId(uint64_t id) const {
    for (uint64_t known : record_.friendIds) {
        // Only a full list of 120 lacks this end mark; then the loop stops by itself.
        if (known == UINT64_MAX) return false;
        if (known == id) return true;
    }
    return false;
}

void tSaveData::SetFriendIds(const std::vector<uint64_t>& ids) {
    // Filling first puts the end mark behind a shorter list and removes the old ids there.
    std::fill(std::begin(record_.friendIds), std::end(record_.friendIds), UINT64_MAX);
    std::copy_n(ids.begin(), std::min(ids.size(), std::size(record_.friendIds)), record_.friendIds);
    Changed();
}

void tSaveData::TwitterInviteTime(Time now) {
    Time day = record_.twitterInviteDay;
    // A clock that stands still or goes back changes nothing, so setting it back frees no
    // invitations.
    if (day >= now || CGameTool::IsLoginSameDay(now, day)) return;
    Set(record_.twitterInviteDay, now);
    std::fill(std::begin(record_.twitterInvited), std::end(record_.twitterInvited), 0);
}

void tSaveData::TwitterInviteAdd(uint64_t id) {
    // Places fill from the front, so the number left gives the first free one: 7 left means index
    // 10 - 7 = 3. With none left the id is dropped.
    if (int possible = GetPossibleTwitterInvite()) Set(record_.twitterInvited[10 - possible], id);
}

int tSaveData::GetPossibleTwitterInvite() const {
    // Counts from the first 0 to the end, which is right only while no gap lies between used
    // places.
    return std::end(record_.twitterInvited) -
           std::find(std::begin(record_.twitterInvited), std::end(record_.twitterInvited), 0u);
}

bool tSaveData::IsTwitterInviteFinished(uint64_t id) const {
    return std::count(std::begin(record_.twitterInvited), std::end(record_.twitterInvited), id) > 0;
}

bool tSaveData::IsExsitTwitterToken() const { return !secret::isEmpty(record_.twitterToken, 64); }
std::string tSaveData::GetTwitterToken() const { return secret::read(record_.twitterToken, 64); }
std::string tSaveData::GetTwitterTokenSecret() const { return secret::read(record_.twitterSecret, 64); }

void tSaveData::SetTwitterToken(const std::string& token) {
    secret::write(record_.twitterToken, 64, token);
    Changed();
}

void tSaveData::SetTwitterTokenSecret(const std::string& secret) {
    secret::write(record_.twitterSecret, 64, secret);
    Changed();
}

void tSaveData::ResetTwitterToken() {
    // Zeros are what secret::isEmpty takes for no token.
    memset(record_.twitterToken, 0, 64);
    memset(record_.twitterSecret, 0, 64);
    Changed();
}

namespace {

constexpr const char* kFileName = "nsv.bin";
const tSaveRecord kDefaults;

}  // namespace

CSaveData::CSaveData() {
    const struct {
        const char *name, *file, *version;
    } lists[] = {
        {"gacha", "ngacha.lkb", "170125"},
        {"shop", "nshop.lkb", "170125"},
        {"breed_event", "nbreed_event.lkb", "170202"},
        {"breed_campaign", "nbreed_campaign.lkb", "170202"},
        {"quest", "nquest.lkb", "170206"},
        {"banner", "nbanner.lkb", "170316"},
        {"loginbonus", "nloginbonus.lkb", "170509"},
    };
    for (auto& list : lists) lists_.emplace(list.name, tLookData(list.file, list.version));
}

bool CSaveData::Read() {
    uint32_t size = 0;
    auto file = CAppTool::pReadStrage(kFileName, &size);
    // Seven bytes, as the closing zero is compared too.
    constexpr size_t kVersionSize = sizeof "161021";
    if (!file || size < kVersionSize || size > sizeof(tSaveRecord)) return false;
    // Checked before the copy, so that a refused file leaves the data untouched.
    if (memcmp(file.get(), kDefaults.version, kVersionSize)) return false;
    // A shorter file fills only the front of the record; the fields behind it keep the values they
    // have in memory. The next Write stores the full size.
    memcpy(&data_.record_, file.get(), size);
    changed_ = false;
    return true;
}

bool CSaveData::Write(bool force) {
    if (!force && !changed_) return false;
    changed_ = !CAppTool::WriteStrage(kFileName, &data_.record_, sizeof(tSaveRecord), true);
    return !changed_;
}

void CSaveData::Clear(bool write) {
    data_.record_ = kDefaults;
    // Without write, the defaults still reach the file with the next Write, forced or not.
    changed_ = true;
    if (write) Write(true);
}

void CSaveData::Unlink() { CAppTool::UnlinkStrage(kFileName); }

template <>
void CSaveData::Read<tLookData>() {
    for (auto& [name, list] : lists_) list.Read();
}

template <>
void CSaveData::Write<tLookData>() {
    for (auto& [name, list] : lists_) list.Write(false);
}

template <>
void CSaveData::Unlink<tLookData>() {
    for (auto& [name, list] : lists_) {
        list.Unlink();
        // This order matters: Clear writes an empty list even without force, so a file exists
        // again after Unlink. The other way round there would be none.
        list.Clear(false);
    }
}
