#pragma once

#include "game/app/base/time/time.h"
#include "game/data/user/profile.h"
#include "game/data/user/section.h"

// The player at this device: the profile, and everything about them that is a single value.
struct tUserStatus : tProfileData, UserSection<tUserStatus> {
    std::string userId = "----";  // "----" until the server has given one
    uint32_t questClearCount = 0;
    uint32_t qscValue = 0;  // stages cleared
    uint32_t hcValue = 0;   // eggs hatched
    uint32_t ltValue = 0;   // kinds of aliens
    uint32_t sltValue = 0;
    uint32_t sspValue = 0;
    std::string spaceshipClassId;
    uint32_t leaderSlotId = 0;  // the character lent to others as a helper

    // Points that recover with time: their number at the time beside them. CGameTool::MenuData knows the
    // present one.
    int stamina = 0;
    int staminaMax = 0;
    uint32_t staminaTime = 0;
    int breedEnergy = 0;
    int breedEnergyMax = 0;
    uint32_t breedEnergyTime = 0;
    int battlePoint = 0;
    int battlePointMax = 0;
    uint32_t battlePointTime = 0;

    uint32_t exp = 0;
    uint32_t deckNo = 0;  // the deck in use
    int charaNum = 0;
    int charaMax = 0;  // base and bought places together
    int charaBaseMax = 0;
    int charaBuyMax = 0;
    int friendMax = 0;  // likewise
    int friendBaseMax = 0;
    int friendBuyMax = 0;
    uint32_t lastLoginTime = 2147483647;
    uint32_t totalBuyGem = 0;
    bool flagNoa = false;
    bool flagFb = false;
    bool flagInv = false;
    bool flagQrc = false;
    int dpCount = 0;
    std::vector<int> dpList;  // grows with every status reply
    int snsLoginKind = 100;   // 101 after Twitter was linked or left
    std::string challengeEventId;
    uint32_t challengeWins = 0;    // in a row
    uint32_t productGoldTime = 0;  // when the piggy bank was last emptied

    // Moving to another device.
    std::string transferCode;
    uint32_t transferLimitTime = 0;
    uint32_t transferRequestTime = 0;  // no new code before this time
    int transferState = 0;
    std::string transferCheckId;  // typed in
    std::string transferCheckCode;

    std::string entrySerialCode;  // typed in
    std::string entrySerialKind;
    bool rentEnable = false;
    int rentGold = 0;
    int rentCount = 0;
    uint32_t starlightTime = 0;
    std::string starlightRewardId;
    int starlightRewardNum = 0;
    int starlightSendCount = 0;
    uint32_t visitorTime = 0;
    int visitorNormalCount = 0;
    int visitorSnsCount = 0;
    uint32_t snsLink = 0;  // bit 0 Facebook, bit 1 Twitter
    uint32_t newestInfoTime = 0;
    uint32_t followBonusTime = 0;
    int tldValue = 0;
    bool isGetShipDialog = false;
    bool isStartTutorial = false;
    uint32_t tutorialProgress = 0;  // a bit for each finished step
    uint32_t tutorialFlag = 0;      // the bit of the step just finished
    int resourceVersion = 1;
    int networkInterval = 3;
    uint32_t serverTime = 0;  // of the last reply
    std::string webViewParam;
    std::string colosseumId;
    uint32_t colosseumDeckNo = 0;
    std::string colosseumEventId;

    bool IsNeedAgeVerification() const { return false; }
    // A new day of logins has begun since the time.
    bool IsNeedReLogin(Time time) const;
    bool IsNewInformation() const;  // a notice that the player hasn't looked at
    int ResourceVersion() const { return resourceVersion; }
    int NetworkInterval() const;  // seconds, from 1 to 5
    bool IsSNSLink() const { return snsLink != 0; }
    bool IsSNSLink_Facebook() const { return snsLink & 1; }
    bool IsSNSLink_Twitter() const { return snsLink & 2; }
    int SlotExtendLimit() const;
    bool IsExcessCardExtendLimit() const { return SlotExtendLimit() < charaNum; }
    bool IsFriendBuyLimit() const;
    int GoldUnitMax() const;
    static const char* GetSexIconPath(eSex sex);
};
