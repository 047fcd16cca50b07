// What the device keeps for the player: settings, small pieces of progress that the server doesn't hold, and
// what was seen already. Setters only mark the data as changed; it is written when the scene changes or the
// player leaves the game.
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "game/app/base/singleton.h"
#include "game/app/base/time/time.h"
#include "game/data/device/look_data.h"
#include "game/data/device/save_record.h"

class tSaveData {
public:
    // Those of CSaveData; before start-up has made it, defaults that nobody keeps.
    static tSaveData& Instance();

    uint32_t GetResourceVersion() const { return record_.resourceVersion; }
    void SetResourceVersion(uint32_t version) { Set(record_.resourceVersion, version); }
    bool IsAgreeToPolicy() const { return record_.isPolicyAccepted; }
    void SetAgreeToPolicy() { Set(record_.isPolicyAccepted, 1); }
    bool IsAgreeToGDPR() const { return record_.isGdprAccepted; }
    void SetAgreeToGDPR() { Set(record_.isGdprAccepted, 1); }

    // --- Options ---
    enum nOption { kMusic = 1, kSoundEffects, kPushNotifications, kElementRelation };
    bool IsOptionFlag(unsigned option) const { return Has(&record_.options, 32, option); }
    void SetOptionFlag(unsigned option) { OptionFlag(option, true); }
    void UnsetOptionFlag(unsigned option) { OptionFlag(option, false); }
    void OptionFlag(unsigned option, bool on) { Mark(&record_.options, 32, option, on); }
    float GetMasterSEVolume() const { return record_.seVolume; }
    void SetMasterSEVolume(float volume) { Set(record_.seVolume, volume); }
    float GetMasterBGMVolume() const { return record_.bgmVolume; }
    void SetMasterBGMVolume(float volume) { Set(record_.bgmVolume, volume); }
    uint32_t GetGraphicsLevel() const { return record_.graphicsLevel; }
    void SetGraphicsLevel(uint32_t level) { Set(record_.graphicsLevel, level); }
    bool IsTutorialFlag(unsigned flag) const { return Has(record_.tutorials, 64, flag); }
    void SetTutorialFlag(unsigned flag) { Mark(record_.tutorials, 64, flag); }

    // --- How lists are sorted and narrowed ---
    uint32_t GetCardSortType() const { return record_.charaSort; }
    void SetCardSortType(uint32_t type) { Set(record_.charaSort, type); }
    uint32_t GetSortOrder() const { return record_.charaOrder; }
    void SetSortOrder(uint32_t order) { Set(record_.charaOrder, order); }
    uint32_t GetElement() const { return record_.charaElements; }
    void SetElement(uint32_t elements) { Set(record_.charaElements, elements); }
    uint32_t GetStatus() const { return record_.charaStates; }
    void SetStatus(uint32_t states) { Set(record_.charaStates, states); }
    uint32_t GetRare() const { return record_.charaRarities; }
    void SetRare(uint32_t rarities) { Set(record_.charaRarities, rarities); }
    void SetRefParam(uint32_t elements, uint32_t states, uint32_t rarities);
    uint32_t GetLibCardSortType() const { return record_.libraryCharaSort; }
    void SetLibCardSortType(uint32_t type) { Set(record_.libraryCharaSort, type); }
    uint32_t GetLibCharaSortOrder() const { return record_.libraryCharaOrder; }
    void SetLibCharaSortOrder(uint32_t order) { Set(record_.libraryCharaOrder, order); }
    uint32_t GetItemSortType() const { return record_.itemSort; }
    void SetItemSortType(uint32_t type) { Set(record_.itemSort, type); }
    uint32_t GetItemElement() const { return record_.itemElements; }
    void SetItemElement(uint32_t elements) { Set(record_.itemElements, elements); }
    uint32_t GetItemSortOrder() const { return record_.itemOrder; }
    void SetItemSortOrder(uint32_t order) { Set(record_.itemOrder, order); }
    uint32_t GetFriendSortType() const { return record_.friendSort; }
    void SetFriendSortType(uint32_t type) { Set(record_.friendSort, type); }
    uint32_t GetFriendSortOrderType() const { return record_.friendOrder; }
    void SetFriendSortOrderType(uint32_t order) { Set(record_.friendOrder, order); }
    uint8_t GetBreedOpponentViewType() const { return record_.breedPartnerView; }
    void SetBreedOpponentViewType(uint8_t type) { Set(record_.breedPartnerView, type); }
    uint8_t GetBreedOpponentSortType() const { return record_.breedPartnerSort; }
    void SetBreedOpponentSortType(uint8_t type) { Set(record_.breedPartnerSort, type); }
    uint8_t GetBreedOpponentOrderType() const { return record_.breedPartnerOrder; }
    void SetBreedOpponentOrderType(uint8_t order) { Set(record_.breedPartnerOrder, order); }
    uint32_t GetBreedOpponentRefineType() const { return record_.breedPartnerRefine; }
    void SetBreedOpponentRefineType(uint32_t type) { Set(record_.breedPartnerRefine, type); }

    // --- Where the player was last ---
    uint32_t GetQuestTab() const { return record_.questTab; }
    void SetLastQuestTab(uint32_t tab) { Set(record_.questTab, tab); }
    uint32_t GetStageNum() const { return record_.stageNum; }
    void SetStageNum(uint32_t number) { Set(record_.stageNum, number); }
    uint32_t GetHomeBgStageNum() const { return record_.homeBackgroundStage; }
    void SetHomeBgStageNum(uint32_t number) { Set(record_.homeBackgroundStage, number); }
    uint32_t GetLastDeckSlot() const { return record_.lastDeckSlot; }
    void SetLastDeckSlot(uint32_t slot) { Set(record_.lastDeckSlot, slot); }
    uint32_t GetLastLookSellType() const { return record_.lastSellType; }
    void SetLastLookSellType(uint32_t type) { Set(record_.lastSellType, type); }
    uint8_t GetOpenGroupInfo() const { return record_.openGroupInfo; }
    void SetOpenGroupInfo(uint8_t group) { Set(record_.openGroupInfo, group); }
    uint32_t GetBreedTargetSex() const { return record_.breedTargetSex; }
    void SetBreedTargetSex(uint32_t sex) { Set(record_.breedTargetSex, sex); }
    uint32_t GetBeforeChallengeWins() const { return record_.challengeWins; }
    void SetBeforeChallengeWins(uint32_t wins) { Set(record_.challengeWins, wins); }

    // --- What was seen. Numbers that have no place are never seen. ---
    // The slots of characters go round in their set: no slot is given twice, so the numbers outgrow it.
    bool IsLookCardList(unsigned slotId) const { return Has(record_.seenCharas, 1024, slotId % 1024); }
    void SetLookCardList(unsigned slotId) { Mark(record_.seenCharas, 1024, slotId % 1024); }
    void SetLookCardListAll();    // every character that the player holds
    void SetLookCardListEmpty();  // ... and no other
    bool IsLookLibCardList(unsigned number) const;
    void SetLookLibCardList(unsigned number);
    bool IsLookShipList(unsigned number) const { return Has(record_.seenShips, 512, number); }
    void SetLookShipList(unsigned number) { Mark(record_.seenShips, 512, number); }
    bool IsLookLibShipList(unsigned number) const { return Has(record_.seenLibraryShips, 512, number); }
    void SetLookLibShipList(unsigned number) { Mark(record_.seenLibraryShips, 512, number); }
    bool IsLookUseItemList(int number) const { return Has(record_.seenUseItems, 256, ItemPlace(number)); }
    void SetLookUseItemList(int number) { Mark(record_.seenUseItems, 256, ItemPlace(number)); }
    void SetLookUseItemListAll() { MarkHeldItems(record_.seenUseItems, 1); }
    bool IsLookAwakeItemList(int number) const { return Has(record_.seenAwakeItems, 256, ItemPlace(number)); }
    void SetLookAwakeItemList(int number) { Mark(record_.seenAwakeItems, 256, ItemPlace(number)); }
    void SetLookAwakeItemListAll() { MarkHeldItems(record_.seenAwakeItems, 2); }
    bool IsLookMissionList(unsigned type) const { return Has(record_.seenMissions, 128, type); }
    void SetLookMissionList(unsigned type) { Mark(record_.seenMissions, 128, type); }
    void OffLookMissionList(unsigned type) { Mark(record_.seenMissions, 128, type, false); }

    // --- When something was last looked at. These setters take the time that it is now. ---
    Time GetInformationLook() const { return record_.informationTime; }
    void SetInformationLook() { SetNow(record_.informationTime); }
    Time GetFriendListLook() const { return record_.friendListTime; }
    void SetFriendListLook() { SetNow(record_.friendListTime); }
    Time GetGrandprixVote() const { return record_.grandprixTime; }
    void SetGrandprixVote() { SetNow(record_.grandprixTime); }
    void ResetGrandprixVote() { Set(record_.grandprixTime, 0); }
    Time GetUpdataWatch() const { return record_.updateNoticeTime; }
    void SetUpdataWatch() { SetNow(record_.updateNoticeTime); }
    Time GetLookEventMissionList() const { return record_.eventMissionTime; }
    void SetLookEventMissionList() { SetNow(record_.eventMissionTime); }
    bool IsLookEventMissionList(uint64_t time) const { return record_.eventMissionTime > time; }

    // --- The shop ---
    // Counts the openings of the variety shop, up to 255 and again from 0.
    uint8_t GetShopLineupTicks() const { return record_.shopLineupTicks; }
    void SetShopLineupTicks(uint8_t ticks) { Set(record_.shopLineupTicks, ticks); }
    Time GetShopLastVisitTime() const { return record_.shopVisitTime; }
    void SetShopLastVisitTime(Time time) { Set(record_.shopVisitTime, time); }
    // The age class of who buys gems must be given anew each month.
    uint32_t GetGemAge() const { return record_.gemAge; }
    void SetGemAge(uint32_t ageClass);
    void ResetGemAge() { Set(record_.gemAgeTime, 0); }
    bool IsRecheckGemAge() const;

    // --- Before a battle ---
    // Three values for each of the deck's three characters; other indices do nothing.
    void MyBtlChara(unsigned index, uint32_t a, uint32_t b, uint32_t c);
    void MyBtlChara(unsigned index, uint32_t* a, uint32_t* b, uint32_t* c) const;
    // The friend who helps in the next quest.
    void SetHelper(const char* userId, uint32_t charaId, uint32_t charaLevel);
    void ResetHelper() { SetHelper("0", 0, 0); }
    bool IsEnableHelper() const { return record_.helperUserId != 0; }
    std::string GetHelper_UserId() const;
    uint32_t GetHelper_CharaId() const { return record_.helperCharaId; }
    uint32_t GetHelper_CharaLv() const { return record_.helperCharaLevel; }

    // --- Friends ---
    // Who was in the friend list when it was last shown; 120 of them at most.
    bool IsExsitFriendId(uint64_t id) const;
    void SetFriendIds(const std::vector<uint64_t>& ids);
    // Ten invitations a day. TwitterInviteTime forgets those of another day.
    void TwitterInviteTime(Time now);
    void TwitterInviteAdd(uint64_t id);
    int GetPossibleTwitterInvite() const;
    bool IsTwitterInviteFinished(uint64_t id) const;
    bool IsExsitTwitterToken() const;
    std::string GetTwitterToken() const;
    void SetTwitterToken(const std::string& token);
    std::string GetTwitterTokenSecret() const;
    void SetTwitterTokenSecret(const std::string& secret);
    void ResetTwitterToken();

private:
    friend class CSaveData;

    static void Changed();
    template <class T>
    void Set(T& value, std::type_identity_t<T> next) {
        value = next;
        Changed();
    }
    template <class T>
    void SetNow(T& time) {
        Set(time, CGameTool::NowTime());
    }
    static bool Has(const uint32_t* set, unsigned size, unsigned number);
    static void Mark(uint32_t* set, unsigned size, unsigned number, bool on = true);
    // Items behind the last place share it.
    static unsigned ItemPlace(int number) { return std::clamp(number, 0, 255); }
    static void MarkHeldItems(uint32_t* set, int itemType);

    tSaveRecord record_;
};

// Owns the save data and the lists of what was seen, and knows their files.
class CSaveData : public TSingleton<CSaveData> {
public:
    CSaveData();

    tSaveData& Data() { return data_; }
    const tSaveData& Data() const { return data_; }
    void Updated() { changed_ = true; }

    // False when the file is missing or of another version; the data stays as it is then.
    bool Read();
    // Writes changed data, or any with `force`; answers whether it did. A failed write is tried again next
    // time.
    bool Write(bool force);
    // Back to the defaults.
    void Clear(bool write);
    void Unlink();

    // The lists: "gacha", "shop", "breed_event", "breed_campaign", "quest", "banner" and "loginbonus". Find
    // answers null for another name.
    template <class List>
    List* Find(const std::string& name) {
        auto place = lists_.find(name);
        return place == lists_.end() ? nullptr : &place->second;
    }
    template <class List>
    List& Refer(const std::string& name) {
        return lists_.at(name);
    }
    template <class List>
    void Read();
    // Those that have changed.
    template <class List>
    void Write();
    // Leaves empty files.
    template <class List>
    void Unlink();

private:
    tSaveData data_;
    bool changed_ = false;
    std::map<std::string, tLookData> lists_;
};

template <>
void CSaveData::Read<tLookData>();
template <>
void CSaveData::Write<tLookData>();
template <>
void CSaveData::Unlink<tLookData>();
