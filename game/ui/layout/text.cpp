#include "game/ui/layout/text.h"

#include <algorithm>

#include "engine/action/actions.h"
#include "engine/base/utf8.h"
#include "game/app/base/text/text_format.h"
#include "game/ui/layout/string_trait.h"

namespace CAppUIUtil {

namespace {

constexpr std::pair<std::string_view, Color3> kColors[] = {
    {"WHITE", {255, 255, 255}},  {"YELLOW", {255, 250, 158}}, {"RED", {255, 83, 127}},
    {"ORANGE", {255, 143, 117}}, {"PINK", {245, 143, 179}},   {"BLUE", {162, 248, 250}},
    {"PURPLE", {195, 143, 252}}, {"GREEN", {167, 250, 173}},  {"DARKPURPLE", {76, 16, 157}},
};

Color3 readColor(const std::string& name) {
    for (auto& [known, color] : kColors) {
        if (name == known) return color;
    }
    if (name.size() != 6) return Color3::kWhite;
    auto part = [&](size_t at) {
        return static_cast<uint8_t>(std::strtol(name.substr(at, 2).c_str(), nullptr, 16));
    };
    return {part(0), part(2), part(4)};
}

}  // namespace

tColorTags Analyze(const std::string& markup) {
    tColorTags result;
    bool tagged = markup.starts_with('$');
    int place = 0;
    for (std::string piece : CStringTrait::Split(markup, "$")) {
        tColorTags::tTag tag{place, 0, Color3::kWhite, false};
        bool isRun = false;
        if (std::exchange(tagged, true)) {
            size_t brace = piece.starts_with("c{") ? piece.find('}') : std::string::npos;
            if (brace != std::string::npos) {
                tag.color = readColor(piece.substr(2, brace - 2));
                piece.erase(0, brace + 1);
                isRun = true;
            } else if (piece[0] == 'f') {
                piece.erase(0, 1);
                tag.blink = isRun = true;
            } else if (piece[0] == 'c' && !piece.starts_with("c{")) {
                piece.erase(0, 1);
            }
        }
        tag.count = static_cast<int>(utf8::length(piece));
        if (isRun) result.tags.push_back(tag);
        result.text += piece;
        place += tag.count;
    }
    return result;
}

void SetTextTag(TextBMFont* text, const std::string& markup) {
    if (!text) return;
    tColorTags analyzed = Analyze(markup);
    text->setString("");  // drops the letters
    text->setString(analyzed.text);
    for (auto& tag : analyzed.tags) {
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
    percent = std::clamp(percent, 0.0f, 100.0f);
    bar->setPercent(percent);
    if (caption) caption->setString(FormatText("%5.2f%%", percent));
}

void SetLoadingBar(Widget* root, std::string_view name, float percent) {
    SetLoadingBar(GetLoadingBar(root, name), percent);
}

}  // namespace CAppUIUtil
