/*
 * Brings shared items in one at a time, as a small state machine that RebuildView starts and the
 * ends of its flights move on. The front entry of shareItems makes the ship fly in and hover; a
 * tap copies that item's identifiers into tShop and starts the collecting, whose callback just
 * records Collected. The next RebuildView sends the ship off, and the end of that flight calls
 * Forward again, so a waiting item follows without another trigger.
 */
#include "game/home/modules/share.h"

#include "engine/action/actions.h"
#include "game/app/stage/screen.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/user/goods/shop.h"
#include "game/home/recommender.h"
#include "game/home/rising_reward.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"
#include "game/ui/widget/item_panel.h"

using CAppUIUtil::FindWidget;

namespace {

class CHomeShareResult : public CRisingReward {
public:
    CHomeShareResult() : CRisingReward("se_010_get_star") {}
    void FillPanel(Widget*) override {}  // the ship has done that: by now its item is no longer listed
};
const CSceneFactoryMethod kScene("menu_homeshareresult", SceneOf<CHomeShareResult>);

}  // namespace

void CHomeShare::BuildView(Layout* root, Time) {
    reward_ = FindWidget(root, "panel_share_reward");
    node_ = FindWidget(root, "panel_spaceship_node");
    // Both are hidden before the check below, so a layout that has just one of them does not leave
    // it on view.
    for (Widget* widget : {reward_, node_})
        if (widget) widget->setVisible(false);
    if (!node_ || !reward_) return;
    ship_ = CAppUIUtil::GetImage(node_, "img_spaceship");
    home_ = node_->getPosition();
    // In the coordinates of the node's parent, like home_, because Outside mixes the two in one
    // position.
    middle_ = node_->getParent()->toLocal(CAppTool::WinCenter()).x;
}

void CHomeShare::RebuildView(Layout*, Time) {
    if (!ship_) return;
    // A ship that takes touches has arrived, so its line is asked for again. During the flight in,
    // touches are off and hover will ask by itself.
    if (state_ == Ship::Offered && ship_->isTouchEnabled())
        Recommend();
    else if (!tShop::Instance().shareItems.empty() || state_ != Ship::None)
        recommender_->Reserve("share");
    Forward();
}

void CHomeShare::Forward() {
    const auto& items = tShop::Instance().shareItems;
    // Offered and Leaving match neither branch, so a rebuild in the middle of a visit changes
    // nothing.
    if (state_ == Ship::None && !items.empty())
        Enter(items.front());
    else if (state_ == Ship::Collected)
        Exit();
}

Vec2 CHomeShare::Outside(int side) const {
    // With a screen 960 wide and a ship of 200 the offset is 580: a ship anchored at its centre is
    // then just past the edge.
    return {middle_ + side * (CAppTool::WinSize().width + ship_->getContentSize().width) / 2, home_.y};
}

void CHomeShare::BuildSpaceship(const tShareItemOne& item) {
    if (auto* record = tSpaceshipParam::Find(item.shText.c_str()))
        for (const char* image : {"img_spaceship", "img_spaceship_shadow"})
            CAppUIUtil::SetImage(node_, image, record->GetImagePath(), PictureSource::File);
    // The item is copied into the closure: the reference points into shareItems, which may have
    // changed by the time of the tap.
    auto take = [this, item] {
        reward_->setPosition(home_);
        CGameTool::ItemPanel::SetCount(reward_, "txt_share_reward", item.count);
        nsHomeReward::ShowItem(reward_, "img_share_reward", item.itemId);
        tShop::Instance().sendShareId = item.shareId;
        tShop::Instance().sendShareRt = item.rtValue;
        nsHomeReward::Collect(GetParent(), "homeshare_t", {reward_}, [this] { state_ = Ship::Collected; });
    };
    SetLongTapEvent(ship_, take, nullptr);
}

void CHomeShare::Enter(const tShareItemOne& item) {
    state_ = Ship::Offered;
    BuildSpaceship(item);
    ship_->setTouchEnabled(false);
    // Exit stops the hovering at whatever height it has reached. Starting from zero again keeps
    // that offset from adding up over several visits.
    ship_->setPosition(0, 0);
    giver_ = item.name;
    auto hover = [this] {
        Recommend();
        ship_->setTouchEnabled(true);
        auto by = [](float height) { return Ease::create(kCubicInOut, MoveBy::create(1.6f, {0, height})); };
        // 12 up and 12 down, so every round of 3.2 seconds ends where it began.
        ship_->runAction(RepeatForever::create(Sequence::create({by(12), by(-12)})));
    };
    node_->setPosition(Outside(-1));
    node_->setVisible(true);
    node_->runAction(
        Sequence::create({Ease::create(kCubicOut, MoveTo::create(1.5f, home_)), Call::create(hover)}));
}

void CHomeShare::Recommend() {
    Layout* locator = CHomeCommentary::QueryLocator(node_, node_->getName() + "@cursor");
    recommender_->Accept("share", locator, {{"${フレンド}", giver_}});
}

void CHomeShare::Exit() {
    state_ = Ship::Leaving;
    ship_->setTouchEnabled(false);
    ship_->stopAllActions();
    auto gone = [this] {
        node_->setVisible(false);
        // With another item waiting the line is not stopped, since the next ship's hover asks for
        // a new one.
        if (tShop::Instance().shareItems.empty()) recommender_->Stop("share");
        // Must come before Forward, which enters the next item from None alone.
        state_ = Ship::None;
        Forward();
    };
    node_->runAction(
        Sequence::create({Ease::create(kCubicIn, MoveTo::create(1, Outside(1))), Call::create(gone)}));
}
