// What stands on the stages of a map: badges and ships. All are copies of one layout, in which each kind
// hides what belongs to the others.
#pragma once

#include "engine/ui/widgets.h"

class CAsyncLoadTextureWidget;
class CMapPieceSeed;
struct tCampaignParam;
struct tFriendData;
struct tProfileData;
struct tStageParam;
struct tUserStatus;

class CMapPieceBase : public Layout {
public:
    // False without a layout.
    bool init(Widget* root);
    using Layout::init;
    Widget* GetRoot() const { return root_; }

protected:
    enum eGroup : unsigned {
        kShip = 0x10000,
        kCampaign = 0x20000,
        kMarks = 0x40000,
        kReward = 0x80000,
        kEffects = 0x100000,
    };
    // Shows or hides the widgets of these groups.
    void SetEnabel_UIBit(bool show, unsigned groups);
    virtual void HideWidget() {}

private:
    Widget* root_ = nullptr;  // a child
};

// The layout itself. It is never shown.
class CMapPieceSeed : public CMapPieceBase {
public:
    static CMapPieceSeed* create();
    Widget* CloneJson() const { return GetRoot()->clone(); }
    // A pilot's frame, for friends who stand behind another one.
    Widget* CloneHideFriend() const;
};

// Over a stage's icon: a campaign, the reward for the first clear, and later that it is cleared.
class CMapPieceStageOne : public CMapPieceBase {
public:
    // Null without a seed.
    static CMapPieceStageOne* CreateWithSeed(const CMapPieceSeed* seed);
    void SetState(const tStageParam* stage, bool cleared, bool complete, const tCampaignParam* campaign);

    // The picture that announces a reward; empty for one that isn't worth it.
    static std::string CheckReward(const char* id, int number);

private:
    void HideWidget() override { SetEnabel_UIBit(false, kShip | kMarks); }
    void SetCampaign(const tCampaignParam* campaign, const tStageParam& stage);
    void SetReward(const tStageParam& stage, bool cleared);

    ImageView* clearLabel_ = nullptr;  // in the layout
};

// A player's ship with the pilot's picture; it bobs and rocks.
class CMapPieceSpaceship : public CMapPieceBase {
public:
    // Null without a seed.
    static CMapPieceSpaceship* CreateWithSeed(const CMapPieceSeed* seed);
    bool init(Widget* root);
    using CMapPieceBase::init;

    void SetData(const tUserStatus& player);
    void SetData(const tFriendData& player);
    // One more friend on this stage: an empty frame behind the first one, up to a limit.
    void AddFriend(const CMapPieceSeed* seed);

private:
    void HideWidget() override { SetEnabel_UIBit(false, ~kShip); }
    void Action_Idle();
    void SetPilot(const tProfileData& profile);
    void SetupFriendFormat(Widget* face) const;

    ImageView *ship_ = nullptr, *face_ = nullptr;  // in the layout
    float faceScale_ = 1;
    unsigned extraFriends_ = 0;
};
