/*
 * Shows the pickup counters and the menu's button in a strip that slides in from above, and lets
 * the player step through the game speeds. Show and Hide set the goal of one slide; Progress
 * advances it and derives from it both the strip's place and the fading panel's opacity. Counters
 * take new values as targets, and their texts follow in Progress. If a layout fails to load, init
 * still succeeds and later calls pass over the null widgets.
 */
#include "game/battle/ui/header.h"

#include <algorithm>

#include "engine/action/easing.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/ui/layout/find.h"

namespace nsBattle::nsUI {
namespace {

using namespace CAppUIUtil;

// Overshoots 1 and swings back to it. With a period of 0.3, t = 0.15 gives about 1.35, so a strip
// 100 high hangs 35 below its home. At t = 1 the formula can miss 1 by a hair, so the ends are
// returned as they are.
float ElasticOut(float t, float period) {
    if (t == 0 || t == 1) return t;
    return std::pow(2.0f, -10 * t) * std::sin((t - period / 4) * 2 * kPi / period) + 1;
}

}  // namespace

// --- The header ---

bool CHeader::init() {
    root_ = CAppTool::pWidgetLayout("UI/battle_header_3.json", 0);
    if (!root_) return true;
    gold_.text = GetText(root_, "btl_txt_gld_num");
    egg_.text = GetText(root_, "btl_txt_egg_num");
    item_.text = GetText(root_, "btl_txt_gacha_num");
    strip_ = GetLayout(root_, "panel_animation");
    fading_ = GetLayout(root_, "panel_fade");
    menu_ = GetButton(root_, "btl_button_menu");
    if (menu_) menu_->setClickFunction([this](Widget*) { callIfSet(menuClicked_); });
    if (fading_) CAppTool::SetCascadeOpacityEnabled(fading_, true);
    addChild(root_);
    return true;
}

void CHeader::onEnter() {
    // The home is read once, since after a slide the strip may stand elsewhere. placed_ is set
    // before Progress(0), which needs it to lift the strip out of sight by its own height.
    if (std::exchange(placed_, true)) return;
    auto place = [parent = dynamic_cast<Layout*>(getParent())](Layout* panel, const char* mark) {
        if (Widget* widget = panel && parent ? FindWidget(parent, mark) : nullptr)
            panel->setPosition(widget->getPosition());
    };
    place(strip_, "panel_animation_node");
    place(fading_, "panel_fade_node");
    if (strip_) home_ = strip_->getPosition();
    Progress(0);
}

void CHeader::Slide(float to, float period, float speed) {
    // Starts from where the last slide has got to, so turning back midway does not make now jump.
    // The speed is progress per unit of time: 1.5 takes two thirds of a unit, whatever the
    // distance.
    slide_ = {.now = slide_.now,
              .from = std::clamp(slide_.now, 0.0f, 1.0f),
              .to = to,
              .period = period,
              .speed = speed};
}

void CHeader::Show(int mode) {
    if (menu_) menu_->setVisible(mode != kWithoutMenu);
    Slide(1, 0.3f, 1.5f);
}

void CHeader::Hide() { Slide(0, 1, 1.875f); }

void CHeader::Progress(float time) {
    if (time > 0)
        for (tCounter* counter : {&gold_, &egg_, &item_}) counter->Step();

    slide_.progress = std::min(1.0f, slide_.progress + time * slide_.speed);
    slide_.now = slide_.from + (slide_.to - slide_.from) * slide_.progress;
    if (strip_ && placed_) {
        float height = strip_->getContentSize().height;
        strip_->setPosition(home_ + Vec2{0, height - height * ElasticOut(slide_.now, slide_.period)});
    }
    // Full opacity comes at half of the slide: now = 0.25 gives 0.5, eased to 0.875, hence 223.
    auto opacity = static_cast<uint8_t>(ease(kCubicOut, std::clamp(2 * slide_.now, 0.0f, 1.0f)) * 255);
    if (fading_ && fading_->getOpacity() != opacity) fading_->setOpacity(opacity);
}

void CHeader::Fix() {
    for (tCounter* counter : {&gold_, &egg_, &item_}) counter->shown = counter->target;
}

void CHeader::SetElementRelationEnabled(bool enabled) {
    if (ImageView* picture = fading_ ? GetImage(fading_, "btl_img_zok") : nullptr)
        picture->setVisible(enabled);
}

void CHeader::tCounter::Set(int value, bool animated) {
    target = value;
    if (!animated) shown = value;
}

void CHeader::tCounter::Step() {
    // The two comparisons make +1, -1 or 0. written starts empty, so the first step writes even a
    // 0; later ones touch the text only when the number has changed.
    shown += (shown < target) - (shown > target);
    if (text && std::exchange(written, shown) != shown) text->setString(std::to_string(shown));
}

// --- The speed ---

bool CGameSpeed::init() {
    root_ = CAppTool::pWidgetLayout("UI/battle_play_speed.json", 0);
    if (!root_) return true;
    for (auto* name : {"btl_button_speed_1", "btl_button_speed_2", "btl_button_speed_3"}) {
        auto* button = GetOrNull<Button>(root_, name);
        if (!button) continue;
        buttons_.push_back(button);
        button->setClickFunction([this](Widget*) {
            gPlaySE("se_003_tap");
            // The size is read at the tap, when the list is complete: with three buttons, level 2
            // leads back to 0.
            Level((level_ + 1) % buttons_.size());
        });
    }
    addChild(root_);
    return true;
}

void CGameSpeed::Show() {
    if (root_) root_->setVisible(true);
}

void CGameSpeed::Hide() {
    if (root_) root_->setVisible(false);
}

void CGameSpeed::Level(unsigned level) {
    // Setting the level already held, 0 at first, does not call the listener.
    if (std::exchange(level_, level) == level) return;
    for (size_t i = 0; i < buttons_.size(); ++i) buttons_[i]->setVisible(i == level);
    changed_(level);
}

}  // namespace nsBattle::nsUI
