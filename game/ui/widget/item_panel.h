// Items with their pictures and how many the player has.
#pragma once

#include <string>
#include <string_view>

class ImageView;
class TextBMFont;
class Widget;
struct tItemParam;

namespace CGameTool {

namespace ItemPanel {

// "x12"; with colour tags a count of 0 is red.
std::string GetTextFormat(int count, bool coloured);
void SetCount(TextBMFont* text, int count);
void SetCount(Widget* widget, std::string_view text, int count);

}  // namespace ItemPanel

// What is missing, item or widget, is left out.
void InitItemPanel_NumText(int count, TextBMFont* text);
void InitItemPanel(const tItemParam* item, ImageView* image, TextBMFont* text);
// The text lies in the image.
void InitItemPanel(Widget* widget, const tItemParam* item, std::string_view image, std::string_view text);
void InitItemPanel(Widget* widget, std::string_view panel, const tItemParam* item, std::string_view image,
                   std::string_view text);

namespace ItemDetail {

// Name, description, picture and count, in the widgets that every such panel has.
void SetItemDetail(Widget* widget, const std::string& itemId);

}  // namespace ItemDetail

}  // namespace CGameTool
