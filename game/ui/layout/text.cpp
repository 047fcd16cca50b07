/*
 * Writes texts, numbers and percentages into text widgets and bars. The overloads with a root and
 * a key look the widget up and then work on what they found. A null widget is passed over, so the
 * caller need not check for one that a layout lacks.
 */
#include "game/ui/layout/text.h"

#include <algorithm>

#include "engine/action/actions.h"
#include "game/app/base/text/text_format.h"

namespace CAppUIUtil {

void SetTextTag(TextBMFont* text, const std::string& markup) {
    if (!text) return;
    tColorTags analyzed = Analyze(markup);
    text->setString("");  // drops the letters
    text->setString(analyzed.text);
    for (auto& tag : analyzed.tags) {
        // The tags count in the text that was just set, not in the markup. A place without a
        // letter sprite is skipped.
        for (int i = tag.start; i < tag.start + tag.count; ++i) {
            Sprite* letter = text->getLabel()->getLetter(i);
            if (!letter) continue;
            if (tag.blink) {
                letter->runAction(RepeatForever::create(Sequence::create(
                    {TintTo::create(0.1f, Color3::kYellow), TintTo::create(0.1f, Color3::kRed)})));
            } else {
                letter->setColor(tag.color);
            }
        }
    }
}

// --- Plain texts ---

bool SetText(Widget* widget, const std::string& text) {
    auto* shown = dynamic_cast<TextWidget*>(widget);
    // Both casts also fail on null, so a missing widget answers false like one of another kind.
    if (!dynamic_cast<TextBMFont*>(shown) && !dynamic_cast<Text*>(shown)) return false;
    shown->setString(text);
    return true;
}

bool SetText(Widget* widget, const std::string& prefix, int number) {
    return SetText(widget, prefix + std::to_string(number));
}

bool SetText(Widget* widget, const std::string& prefix, unsigned number) {
    return SetText(widget, prefix + std::to_string(number));
}

TextBMFont* SetTextOrNULL(Widget* root, Key key, const std::string& text, bool withTags) {
    TextBMFont* widget = GetText(root, key);
    if (!widget) return nullptr;
    widget->setVisible(!text.empty());
    // An empty text only hides the widget: the old string stays in it.
    if (text.empty()) return widget;
    if (withTags)
        SetTextTag(widget, text);
    else
        widget->setString(text);
    return widget;
}

TextBMFont* SetText(Widget* root, Key key, const std::string& text, bool withTags) {
    return SetTextOrNULL(root, key, text, withTags);
}

void SetLevelText(Widget* widget, const std::string& maxText, int level, int maxLevel, bool withPrefix) {
    // Level 12 of 50 gives "Lv.12" or "12"; level 50 and above give `maxText`, without the prefix.
    SetText(widget, level < maxLevel ? (withPrefix ? "Lv." : "") + std::to_string(level) : maxText);
}

void SetTextNumber(TextBMFont* text, const std::string& format, int number) {
    if (text) text->setString(FormatText(format.c_str(), number));
}

void SetTextNumber(TextBMFont* text, int number) { SetText(text, "", number); }

TextBMFont* SetTextNumber(Widget* root, Key key, const std::string& format, int number) {
    TextBMFont* text = GetText(root, key);
    SetTextNumber(text, format, number);
    return text;
}

// --- Bars ---

void SetLoadingBar(LoadingBar* bar, float percent, TextBMFont* caption) {
    if (!bar) return;
    // Bar and caption share the limited value: 120 is shown as 100 and "100.00%". Below 10 the
    // format pads with a space, as in " 5.00%".
    percent = std::clamp(percent, 0.0f, 100.0f);
    bar->setPercent(percent);
    if (caption) caption->setString(FormatText("%5.2f%%", percent));
}

void SetLoadingBar(Widget* root, std::string_view name, float percent) {
    SetLoadingBar(GetLoadingBar(root, name), percent);
}

}  // namespace CAppUIUtil
