/*
 * Keeps two layouts ready, one with a picture and one without, and shows whichever the current tip
 * needs. The first tip is drawn at random and the others follow in list order. The timer and a
 * touch share UpdateTips, so a touch also gives the new tip its full time.
 */
#include "game/title/tips_panel.h"

#include "game/app/base/dice.h"
#include "game/app/stage/screen.h"
#include "game/data/master/notice_param.h"
#include "game/data/master/string_param.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

bool CTipsNode::init() {
    tTipsParam::Find(&tips_);
    withPicture_ = CAppTool::pWidgetLayout("UI/dialog_tips_img.json", 1);
    withText_ = CAppTool::pWidgetLayout("UI/dialog_tips_txt.json", 1);
    // Stopping before the update and the touch panel are set up matters: with an empty list
    // UpdateTips would divide by zero.
    if (tips_.empty() || !withPicture_ || !withText_) return true;
    addChild(withPicture_.get());
    addChild(withText_.get());
    interval_ = static_cast<float>(tConstParam::Value("tipsUpdateTime", 3));
    index_ = CAppTool::RandU(static_cast<uint32_t>(tips_.size()));
    SetTips();
    TouchPanelSetUp();
    scheduleUpdate();
    return true;
}

void CTipsNode::update(float time) {
    sinceChange_ += time;
    if (sinceChange_ > interval_) UpdateTips();
}

void CTipsNode::UpdateTips() {
    // Wraps round at the end: with five tips, index 4 is followed by 0.
    index_ = (index_ + 1) % tips_.size();
    sinceChange_ = 0;
    SetTips();
}

void CTipsNode::SetTips() {
    const tTipsParam& tip = *tips_[index_];
    withPicture_->setVisible(tip.picture);
    withText_->setVisible(!tip.picture);
    Layout* shown = (tip.picture ? withPicture_ : withText_).get();
    if (tip.picture) CAppUIUtil::SetImageAuto(shown, "img_cut", tip.GetImagePath());
    CAppUIUtil::SetText(shown, "txt_main", tStringParam::StringConvertByBR(tip.text));
}

// One invisible panel serves both layouts. It belongs to this node and not to the picture's
// window, so it still takes touches when that layout is hidden.
void CTipsNode::TouchPanelSetUp() {
    Widget* window = CAppUIUtil::GetWidget(withPicture_.get(), "img_dialog");
    if (!window) return;
    Layout* panel = Layout::create();
    panel->setContentSize(window->getContentSize());
    panel->setAnchorPoint(window->getAnchorPoint());
    // The window's position is relative to its parent, so the parent converts it before the panel,
    // which hangs elsewhere, can use it.
    panel->setPosition(window->getParent()->toWorld(window->getPosition()));
    panel->setTouchEnabled(true);
    panel->setClickFunction([this](Widget*) { UpdateTips(); });
    addChild(panel, 1);
}
