// What the menus work out from master data and the player's state and keep between screens. Nothing of it is
// stored.
#pragma once

#include <array>
#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "game/data/user/event_window.h"
#include "game/data/user/goods/piggy_bank.h"
#include "game/data/user/quest/quest.h"

struct tDeckData;

class CMenuTemp {
public:
    // The player's status as it was before a battle or a purchase.
    struct tStatusMemory {
        int level = 0;
        int exp = 0;
        int stamina = 0;
        int friendMax = 0;
        int charaMax = 0;
        int totalBuyGem = 0;
        Time staminaTime = 0;
    };
    struct tRaidBoss {
        int popNumber = 0;
        int hitPoint = 0;
    };

    static CMenuTemp& Instance();

    void Clear();
    void ClearByNetwork() { piggyBank.ResetByNetwork(); }

    // --- Events, by the id of their master record. An event that is unknown, disabled or named by the
    // emergency notice is never open, and its times are 0. ---
    const tEventWindow* EventCacheOne(const char* id);
    bool IsEnableEvent(const std::function<bool(const tEventWindow&, Time)>& test, const char* id, Time now);
    bool IsEnableEvent(const char* id, Time now);
    bool IsEnableBeforeEvent(const char* id, Time now);
    bool IsEnableAfterEvent(const char* id, Time now);
    bool IsGuerillaEvent(const char* id);  // opens at certain times of day
    bool IsMonthlyEvent(const char* id);
    Time EventStartTime(const char* id, Time now);
    Time EventLimitTime(const char* id);
    Time EventLimitAfterTime(const char* id);
    // Until it closes; 0 while it is closed.
    Time EventLimitSec(const char* id, Time now);

    // --- Before a quest ---
    void MemoryMyUserStatus();
    const tStatusMemory& StatusMemory() const { return statusMemory; }
    void MemoryRaidBoss();
    int RaidBossPopNumber() const { return raidBoss.popNumber; }
    int RaidBossHitPoint() const { return raidBoss.hitPoint; }
    // Who goes into the quest; empty slots are left out.
    void SetQuestCharaData(std::span<const std::shared_ptr<tUserCharaOne>> charas);
    void SetQuestCharaData(int deck);  // by its number
    void SetQuestCharaData(const tDeckData& deck);
    const std::vector<tQuestCharaData>& GetQuestCharaData() const { return questCharaData; }

    int MySpaceShipNum();

    // The family tree gives its reward only so often.
    bool IsGetFamilyTree(Time now) const;
    bool UpdateGetTreeTime(Time now);
    Time GetFamilyTreeLimitTime(Time now) const;

    uint32_t GetDiridiImageProgress() const { return diridiImageProgress; }
    void SetDiridiImageProgress(uint32_t progress) { diridiImageProgress = progress; }
    bool IsWebViewState() const { return webViewState; }
    void SetWebViewState(bool state) { webViewState = state; }

    tPiggyBank piggyBank;

    // The lesson that waits at home until the player has what it needs (game/home/home_top.cpp).
    uint32_t waitingLesson = 0;

private:
    tStatusMemory statusMemory;
    tRaidBoss raidBoss;
    std::map<std::string, tEventWindow> eventCache;
    std::array<uint32_t, 4> shipBitsCopy{};
    int shipCount = 0;
    Time treeTime = 0;
    uint32_t diridiImageProgress = 0;
    bool webViewState = true;
    std::vector<tQuestCharaData> questCharaData;
};
