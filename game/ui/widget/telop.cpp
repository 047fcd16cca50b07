/*
 * Moves texts by actions on the widget itself, or enlarges a scroll view around them. The sizes
 * are measured when a function is called, so the text has to be set before, as the versions with
 * markup do. The moving versions stop the widget's earlier actions first, so that a second call
 * replaces the movement.
 */
#include "game/ui/widget/telop.h"

#include "engine/action/actions.h"
#include "engine/scene/engine.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"

namespace CAppUIUtil {

TextBMFont* CreateTelop(ScrollView* view, std::string_view name, float speed) {
    TextBMFont* text = GetText(view, name);
    if (!text) return nullptr;
    text->stopAllActions();
    // Measured as scaled: a text of 300 at scale 0.5 in a view of 100 sticks out by 50.
    float overflow = text->getContentSize().width * text->getScaleX() - view->getContentSize().width;
    if (overflow <= 0 || speed <= 0) {
        text->setPositionX(0);
        return text;
    }
    Vec2 start{overflow * text->getAnchorPoint().x, text->getPositionY()};
    // Place jumps back to the start of each round. An overflow of 50 at speed 25 takes 2 seconds,
    // with a rest of 1.5 at both ends.
    text->runAction(RepeatForever::create(
        Sequence::create({Place::create(start), Wait::create(1.5f),
                          MoveTo::create(overflow / speed, start - Vec2{overflow, 0}), Wait::create(1.5f)})));
    return text;
}

TextBMFont* CreateTelop(ScrollView* view, std::string_view name, const std::string& markup, float speed) {
    SetTextTag(GetText(view, name), markup);
    return CreateTelop(view, name, speed);
}

void CreateTelop2(Widget* parent, Widget* widget, std::function<void()> done) {
    if (!parent || !widget) return;
    float room = parent->getContentSize().width, width = widget->getContentSize().width;
    float y = widget->getPositionY();
    widget->stopAllActions();
    widget->setPositionX(room);

    Sequence::Steps steps = {Ease::create(kExponentialOut, MoveTo::create(1, {0, y}))};
    if (width * widget->getScaleX() > room * parent->getScaleX()) {
        // A tenth of the room each second: 600 in a room of 400 takes 5 seconds. The comparison
        // above uses scales and this doesn't, so the result can be negative and is raised to 0
        // below.
        float seconds = room > 0 ? (width - room) / (room / 10) : 0;
        steps.insert(steps.end(),
                     {Wait::create(1), MoveTo::create(std::max(seconds, 0.0f), {room - width, y}),
                      Wait::create(2.5f)});
    } else {
        steps.push_back(Wait::create(3));
    }
    float screen = Engine::get().getWindowSize().width;
    // Relative to wherever the widget stands by then, and further than the window is wide.
    steps.push_back(EaseIn::create(3, MoveBy::create(1, {-(screen + 10), 0})));
    if (done) steps.push_back(Call::create(std::move(done)));
    widget->runAction(Sequence::create(steps));
}

void CreateTelop2(Widget* parent, TextBMFont* text, const std::string& markup, std::function<void()> done) {
    SetTextTag(text, markup);
    CreateTelop2(parent, text, std::move(done));
}

void CreateTextScroll(ScrollView* view, Widget* text, Slider* slider) {
    if (!view || !text) return;
    Size inner = view->getInnerSize();
    // The gap above the text is kept, and allowed for below as well. With an inner height of 300,
    // a text at 280 and 400 high needs 440 and moves up to 420, again 20 below the top.
    float margin = inner.height - text->getPositionY();
    float needed = text->getContentSize().height * text->getScaleY() + 2 * margin;
    if (needed >= inner.height) {
        view->setInnerSize({inner.width, needed});
        text->setPositionY(text->getPositionY() + needed - inner.height);
        if (slider) AttachSlider(view, slider);
    } else if (slider && slider->getParent()) {
        // Hides the slider's parent, and with it whatever else is in there.
        slider->getParent()->setVisible(false);
    }
}

}  // namespace CAppUIUtil
