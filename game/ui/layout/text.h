// Putting texts into widgets, also those with colour tags.
#pragma once

#include "game/app/base/text/color_tags.h"
#include "game/ui/layout/find.h"

namespace CAppUIUtil {

// --- Markup ---
// Colours the letters of the text. Tints and actions of its earlier letters end.
void SetTextTag(TextBMFont* text, const std::string& markup);

// --- Plain texts. False when the widget is no text. ---
bool SetText(Widget* widget, const std::string& text);
bool SetText(Widget* widget, const std::string& prefix, int number);
bool SetText(Widget* widget, const std::string& prefix, unsigned number);
// Shows the text widget with this text; an empty one hides it.
TextBMFont* SetText(Widget* root, Key key, const std::string& text, bool withTags = false);
TextBMFont* SetTextOrNULL(Widget* root, Key key, const std::string& text, bool withTags = false);
// "Lv.12", or `maxText` from the highest level on.
void SetLevelText(Widget* widget, const std::string& maxText, int level, int maxLevel, bool withPrefix);

// The format has one place for a number, such as "%03d".
void SetTextNumber(TextBMFont* text, const std::string& format, int number);
void SetTextNumber(TextBMFont* text, int number);
TextBMFont* SetTextNumber(Widget* root, Key key, const std::string& format, int number);

// --- Bars ---
// From 0 to 100; the caption shows it as "99.50%".
void SetLoadingBar(LoadingBar* bar, float percent, TextBMFont* caption = nullptr);
void SetLoadingBar(Widget* root, std::string_view name, float percent);

}  // namespace CAppUIUtil
