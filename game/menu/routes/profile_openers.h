// Opening a player's profile. That of another player is fetched from the server first.
//
//     nsProfileDetail::PushScene(this, nsProfileDetail::kRaidTop, *helper);
//
// `from` is the menu screen that asks, or null. It gets a ResultParam back.
#pragma once

#include "game/menu/routes/params/social/profile.h"

class CMenuDialogBaseNode;
struct tFriendData;

namespace nsProfileDetail {

// What a profile or an operation on a friend hands to the screen below: whether something has changed.
class ResultParam : public Ref {
public:
    static ResultParam* create(bool update = false) { return makeRef<ResultParam>(update); }
    // Null for any other parameter.
    static ResultParam* Of(Ref* param) { return dynamic_cast<ResultParam*>(param); }
    static bool IsUpdate(Ref* param) { return Of(param) && Of(param)->GetUpdate(); }

    bool init(bool update) {
        update_ = update;
        return true;
    }
    bool GetUpdate() const { return update_; }

private:
    bool update_ = false;
};

// The screen that asks decides which buttons the profile has, and where its player is looked for.
struct tCaller {
    tProfileView::tLayoutType layoutType;
    tProfileView::tDataType dataType;
};
inline constexpr tCaller kRankingTop{tProfileView::kOther, tProfileView::kSearch};
inline constexpr tCaller kRaidTop = kRankingTop, kRaidDiscover = kRankingTop, kDexRankingView = kRankingTop;
inline constexpr tCaller kBreedOpponent = kRankingTop, kFriendTwitterFollowBonus = kRankingTop;
inline constexpr tCaller kFriendSearch{tProfileView::kStranger, tProfileView::kSearch};
inline constexpr tCaller kFriendAcceptList = kFriendSearch, kFriendRequestTwitter = kFriendSearch;
inline constexpr tCaller kRaidRescueRequest{tProfileView::kOther, tProfileView::kRaid};
inline constexpr tCaller kEventRanking{tProfileView::kOther, tProfileView::kRanking};
inline constexpr tCaller kColosseumRankingView = kEventRanking;
inline constexpr tCaller kFriendPreviewList{tProfileView::kFriend, tProfileView::kFriends};
inline constexpr tCaller kHomeRent{tProfileView::kLandlord, tProfileView::kVisitors};
inline constexpr tCaller kGlobalTelop{tProfileView::kOther, tProfileView::kTicker};

bool IsUserOwner(const std::string& userId);

void PushScene(CMenuDialogBaseNode* from, tCaller caller, const tFriendData& player);
void PushSceneOther(CMenuDialogBaseNode* from, tCaller caller, const std::string& userId);
// The player's own, without a request: to be edited, or as others see it.
void PushSceneOwner(CMenuDialogBaseNode* from, tProfileView::tLayoutType layoutType = tProfileView::kOwn);
// For a ranking in which the player stands, too.
void PushSceneOwnerOrOther(CMenuDialogBaseNode* from, tCaller caller, const tFriendData& player);
// For the ticker, in place of the open screen. The player is searched first: there may be no record of them.
void ReplaceScene(CMenuDialogBaseNode* from, const std::string& userId);

}  // namespace nsProfileDetail
