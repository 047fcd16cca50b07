/*
 * Two dialog scenes that share a layout and a way of showing received rewards, and differ in their
 * texts. The table at the end makes them by scene name. Each SetUp hands its two texts to
 * ShowRewards, which fills the panels from given_ and sets up the button that closes the dialog
 * and leaves the scene.
 */
#include "game/social/rewards_dialog.h"

#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/widget/thing_panels.h"

namespace {

// The first reward stands in the middle.
constexpr const char* kPanels[] = {"panel_icon_2", "panel_icon_1", "panel_icon_3"};

class CRewardsDialog : public TMenuDialog<tReceivedRewards> {
protected:
    void ShowRewards(const std::string& upper, const std::string& lower) {
        Text("txt_upper", upper);
        Text("txt_lower", lower);
        // Goes over the panels, not the rewards, so that spare panels are hidden and a fourth
        // reward is passed over. Two rewards fill panel_icon_2 and panel_icon_1 and hide
        // panel_icon_3.
        for (size_t i = 0; i < std::size(kPanels); ++i) {
            Widget* panel = GetUnit()->Visible(kPanels[i], i < given_.size());
            if (i < given_.size())
                CThingPanel::SetReward(panel, given_[i].first, given_[i].second, "txt_icon");
        }
        Text("txt_button_ok", tStringParam::Value("gCommonText_OK"));
        // The scene is popped from the callback handed to Close, not by the tap itself.
        GetUnit()->OnTap("button_ok", Se::Decide, [this] { Close([this] { PopScene(); }); });
    }

private:
    const char* GetJsonPath() const override { return "UI/result_get_01_2.json"; }
};

class CFriendBondRewardConfirm : public CRewardsDialog {
    void SetUp() override { ShowRewards(gCommonText_GetItem_Bond, gCommonText_GetItem_Bond_Result); }
};

class CFriendTwitterFollowBonusConfirm : public CRewardsDialog {
    void SetUp() override {
        ShowRewards(tStringParam::Value("Friend.Twitter.Follow.Bonus.Get"),
                    tStringParam::Value("Item.Bonus.Received"));
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_friend_bondreward", SceneOf<CFriendBondRewardConfirm>},
    {"menu_friendtwitterfollowbonusconfirm", SceneOf<CFriendTwitterFollowBonusConfirm>},
};

}  // namespace
