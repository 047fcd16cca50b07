/*
 * Draws an actor's hit points as a bar with numbers, a name, an element icon and two arrows.
 * Update copies the owner's values into the widgets, while Progress moves the bar and decides
 * whether the gauge is seen; Show and Hide merely set what the next Progress reads. Optional parts
 * that a layout lacks stay null and are passed over.
 */
#include "game/battle/ui/hit_point.h"

#include "game/app/stage/screen.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/rules/utility.h"
#include "game/battle/script/buffer.h"
#include "game/data/rules/labels.h"
#include "game/ui/layout/image_trait.h"

namespace nsBattle::nsUI {
namespace {

using CAppUIUtil::GetOrNull;  // the small gauge and the raid's have different parts
using nsScript::CBuffer;

void SetNumber(TextBMFont* text, int number) {
    // An unchanged number leaves the text alone, as Update comes once a frame.
    if (text && text->getString() != std::to_string(number)) text->setString(std::to_string(number));
}

}  // namespace

bool CHitPoint::initWithJson(const std::string& path) {
    root_ = CAppTool::pWidgetLayout(path, 0);
    if (!root_) return false;
    front_ = CAppUIUtil::GetImage(root_, "btl_bar_2");
    bar_.Bind(front_, CAppUIUtil::GetImage(root_, "btl_bar_1"));
    raised_ = GetOrNull<ImageView>(root_, "btl_yaz1");
    lowered_ = GetOrNull<ImageView>(root_, "btl_yaz2");
    element_ = GetOrNull<ImageView>(root_, "btl_icon_zokusei");
    now_ = GetOrNull<TextBMFont>(root_, "txt_hp2");
    maximum_ = GetOrNull<TextBMFont>(root_, "txt_hp1");
    name_ = GetOrNull<TextBMFont>(root_, "txt_name");
    addChild(root_);
    return true;
}

void CHitPoint::SetOwner(nsCharacter::CTargetable* owner) {
    owner_ = owner;
    // Without an owner the last name and icon stay, and Update does nothing.
    if (!owner) return;
    if (name_) name_->setString(owner->Name());
    if (element_) CImageTrait::LoadData(element_, CGameTool::ElementBattleIconStr(owner->Element()));
}

void CHitPoint::Color(Color3 color) {
    color_ = color;
    if (front_) front_->setColor(color);
}

void CHitPoint::SetElementRelationEnabled(bool enabled) {
    if (element_) element_->setVisible(enabled);
}

void CHitPoint::Show() {
    timeLeft_ = 3;
    hidden_ = false;
}

void CHitPoint::Progress(float time) {
    timeLeft_ = std::max(0.0f, timeLeft_ - time);
    // One reason is enough: time left, no hiding by itself, or a buffer on the owner. Hide
    // overrules them all until the next Show.
    bool hasReason = timeLeft_ > 0 || !hidesItself_ || (owner_ && !owner_->BufferList().empty());
    if (root_) root_->setVisible(hasReason && !hidden_);
    bar_.Progress(time);
}

void CHitPoint::Update() {
    const nsCharacter::CTargetable* owner = GetOwner();
    if (!owner) return;
    Percent(nsUtility::gPercent(owner->HitPoint(), owner->HitPointMax()));
    SetNumber(now_, owner->HitPoint());
    SetNumber(maximum_, std::max(1, owner->HitPointMax()));

    // It keeps its size and its direction, whatever those of its owner.
    Vec2 scale{std::abs(owner->getScaleX()), std::abs(owner->getScaleY())};
    if (tracks_ && scale.x > 0 && scale.y > 0) {
        setPosition(0, owner->HitRect().maxY() / scale.x);
        // The signed x undoes a mirrored owner: at a scale of -2 the gauge takes -0.5, and the
        // product is 1. A scale of 0 is kept out above, since it would divide by zero.
        setScale(1 / owner->getScaleX(), 1 / scale.y);
    }
    auto has = [&](int type) {
        return std::ranges::any_of(owner->BufferList(),
                                   [type](auto& buffer) { return buffer->Type() == type; });
    };
    // The arrows are independent: with buffers of both kinds, both are seen.
    if (raised_) raised_->setVisible(has(CBuffer::kRaises));
    if (lowered_) lowered_->setVisible(has(CBuffer::kLowers));
}

}  // namespace nsBattle::nsUI
