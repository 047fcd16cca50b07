/*
 * Answers the menus' questions about the player from user data, items and master tables. The
 * figures of before come from the status memory and the save data, those of after from the live
 * status, so the two can be compared. SaveBtlBeforeCharaOne has to run before a battle changes the
 * characters, because GetBeforeCharaOne only reads back what it stored.
 */
#include "game/data/rules/menu_data.h"

#include "game/app/base/numbers.h"
#include "game/data/device/save_data.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"

namespace CGameTool::MenuData {
namespace {

const tUserStatus& Status() { return tUserStatus::Instance(); }
const CMenuTemp::tStatusMemory& Before() { return CMenuTemp::Instance().StatusMemory(); }

}  // namespace

int UseCharaDeck() { return Status().deckNo; }
void UseCharaDeck(int deck) { tUserStatus::Instance().deckNo = deck; }

// At the highest rank FixRank holds the next one at the maximum. Each curve counts from 1 again:
// rank 100 asks for 101, which is entry 1 of the second curve.
int NextExp(int rank) {
    int next = FixRank(rank + 1);
    if (next <= 100) return tCurveParam::Find("cv_user_exp_0000", next);
    if (next <= 200) return tCurveParam::Find("cv_user_exp_0001", next - 100);
    return tCurveParam::Find("cv_user_exp_0002", next - 200);
}

int MaxFriend(int rank) { return tCurveParam::Find("cv_user_friend_0000", FixRank(rank)); }

int NumGem() {
    return CAppTool::LimitedSum(tItemList::Instance().NumItem(nsItemId::kFreeGem),
                                tItemList::Instance().NumItem(nsItemId::kBoughtGem));
}
int NumGold() { return tItemList::Instance().NumItem(nsItemId::kGold); }
// An id that IsGem accepts gives free and bought gems together, so adding up the results for both
// ids would count them twice.
int NumMergedItem(const std::string& itemId) {
    return tItemParam::IsGem(itemId.c_str()) ? NumGem() : tItemList::Instance().NumItem(itemId);
}

int CardMaxMax() { return tConstParam::Value("cardMax", 0); }
int PresentMax() { return tConstParam::Value("presentMax", 0); }

std::string ItemNumStr(const std::string& itemId, int count) {
    return tItemParam::IsGold(itemId.c_str()) ? CAppTool::StringConvertByComma(count) : std::to_string(count);
}

bool IsParent(int slotId) { return tUserBreedMachine::Instance().IsParent(slotId); }
int GetSpaceShipNum() { return CMenuTemp::Instance().MySpaceShipNum(); }
bool UpdateGetTreeTime(Time now) { return CMenuTemp::Instance().UpdateGetTreeTime(now); }

int GetMissionClearNum(Time now) {
    auto& missions = tUserMission::Instance().missions;
    return std::count_if(missions.begin(), missions.end(), [&](auto& mission) {
        // The step is looked up first, because IsRecived needs it; a mission with no step at this
        // time doesn't count.
        auto* step = mission->FindMissionParam(now);
        return step && !mission->IsRecived(step) && mission->IsCleared();
    });
}

bool IsEnableFriendRequest(const Records<tFriendData>& players) {
    const tFriend& friends = tFriend::Instance();
    // A full friend list alone doesn't refuse: the buy limit must be reached too. An empty list of
    // players gives false below.
    if (Status().IsFriendBuyLimit() && friends.GetTakenPlaces() >= Status().friendMax) return false;
    return std::any_of(players.begin(), players.end(),
                       [&](auto& player) { return friends.IsEnableRequest(player->userId); });
}

void SaveBtlBeforeCharaOne(int deck) {
    tSaveData& save = tSaveData::Instance();
    save.SetLastDeckSlot(deck);
    unsigned slot = 0;
    for (auto& chara : tUserChara::Instance().GetUserCharas(tUserDeck::Instance().DeckData(deck).slotIds)) {
        tQuestCharaData values = chara ? tQuestCharaData(*chara) : tQuestCharaData();
        // Empty slots are written too, with default values, so the numbers match the deck's places
        // and nothing stays there from an earlier deck.
        save.MyBtlChara(slot++, values.slotId, values.level, values.exp);
    }
}

tQuestCharaData GetBeforeCharaOne(int slot) {
    tQuestCharaData chara;
    tSaveData::Instance().MyBtlChara(slot, &chara.slotId, &chara.level, &chara.exp);
    return chara;
}

int GetBeforeUserRank() { return Before().level; }
int GetBeforeUserExp() { return Before().exp; }
// Worked out from the old level, whereas GetAfterUserApMax reads the stored maximum.
int GetBeforeUserApMax() { return MaxAp(Before().level); }
int GetBeforeUserFriendMax() { return Before().friendMax; }
int GetBeforeUserAlienMax() { return Before().charaMax; }
int GetBeforeUserTotalBuyGem() { return Before().totalBuyGem; }
// Comes from the save data, not from the status memory like the figures above.
int GetBeforeChallengeWins() { return tSaveData::Instance().GetBeforeChallengeWins(); }
int GetAfterUserRank() { return Status().level; }
int GetAfterUserExp() { return Status().exp; }
int GetAfterUserAp() { return Status().stamina; }
int GetAfterUserApMax() { return Status().staminaMax; }
int GetAfterUserFriendMax() { return Status().friendMax; }
int GetAfterUserAlienMax() { return Status().charaMax; }
int GetAfterUserTotalBuyGem() { return Status().totalBuyGem; }
int GetAfterChallengeWins() { return Status().challengeWins; }

}  // namespace CGameTool::MenuData
