/*
 * Answers questions about the player's status by holding its fields against saved data, master
 * data and the login-day rule.
 */
#include "game/data/user/status.h"

#include "game/data/device/save_data.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/login_day.h"

bool tUserStatus::IsNeedReLogin(Time time) const { return !CGameTool::IsLoginSameDay(time); }

bool tUserStatus::IsNewInformation() const {
    // A notice from exactly the time of the last look counts as seen.
    return tSaveData::Instance().GetInformationLook() < newestInfoTime;
}

// Keeps the stored value within its range: 0 gives 1, 9 gives 5.
int tUserStatus::NetworkInterval() const { return std::clamp(networkInterval, 1, 5); }

int tUserStatus::SlotExtendLimit() const { return tConstParam::Value("SlotExtendLimit", 1); }

// `tFriend::IsExtension` asks whether the next places would still fit.
bool tUserStatus::IsFriendBuyLimit() const {
    return friendBuyMax >= static_cast<int>(tConstParam::Value("friendFramePurchaseMax", 1));
}

int tUserStatus::GoldUnitMax() const { return tSpaceshipClassParam::GoldUnitMax(spaceshipClassId.c_str()); }

const char* tUserStatus::GetSexIconPath(eSex sex) {
    // Any value besides 0 and 1 gets the third picture, so the result is never null.
    return sex == 0 ? "icn_sex01.png" : sex == 1 ? "icn_sex02.png" : "chara/chr_htn_icon.png";
}
