// How widgets look: their pictures, their tints, and the looks of buttons.
//
// "Auto": a picture's name with a slash is a file, any other a frame of a sheet that is loaded.
#pragma once

#include "game/ui/layout/find.h"

namespace CAppUIUtil {

// --- Pictures. A missing one leaves the old one. ---
// A sheet, when given, is loaded first.
void SetTextureWithPList(ImageView* image, const std::string& frame, const std::string& sheet = "");
void SetTextureWithFile(ImageView* image, const std::string& path);
void SetImage(ImageView* image, const std::string& name, PictureSource source);
ImageView* SetImage(Widget* root, Key key, const std::string& name, PictureSource source);
inline void SetImageWithPList(ImageView* image, const std::string& frame) {
    SetTextureWithPList(image, frame);
}
inline void SetImageWithFile(ImageView* image, const std::string& path) { SetTextureWithFile(image, path); }
void SetImageAuto(ImageView* image, const std::string& name);
ImageView* SetImageAuto(Widget* root, Key key, const std::string& name);

// For the normal look alone, or for all three. `fitInsets` gives the new pictures the old borders.
void SetTextureWithPList(Button* button, const std::string& frame, const std::string& sheet, bool normalOnly,
                         bool fitInsets);
void SetTextureWithFile(Button* button, const std::string& path, bool normalOnly, bool fitInsets);
void SetButtonImageAuto(Button* button, const std::string& name, bool normalOnly = true,
                        bool fitInsets = false);
Button* SetButtonImageAuto(Widget* root, std::string_view button, const std::string& name);
Button* SetButtonImageWithPList(Widget* root, std::string_view button, const std::string& frame,
                                const std::string& sheet = "");
Button* SetButtonImageWithFile(Widget* root, std::string_view button, const std::string& path);

// The sprite behind a widget; null without a picture.
template <class Kind>
Sprite* GetSprite(Kind* widget) {
    return widget ? widget->getSprite() : nullptr;
}

// --- Colours ---
// A number from 0 to 14; the table is in look.cpp. 6 and 7 are those of captions on bright and dark buttons.
using nColorType = int;
void SetWidgetColor(Widget* widget, nColorType color);
Widget* SetColor(Widget* root, std::string_view name, Color3 color);
// Gives a node's own colour and opacity to its children again, where they follow it.
void ResetColorAndOpacity(Node* node);
void ResetColorAndOpacity(Widget* root, std::string_view name);

// --- Buttons ---
enum class nButtonState { Normal, Focused, Inactive, Hidden };
// A hidden button stays so until somebody shows it.
void SetButtonState(Button* button, nButtonState state);
void SetButtonState(Button* button, bool active);
Button* SetButtonState(Widget* root, Key key, nButtonState state);
// Enabled and white, or disabled and grey.
void SetButtonStateGray(Button* button, bool enabled);
// Bright or dark, with its captions.
void SetButtonBright(Button* button, bool bright);
// One button of a row gets the look, the others the opposite.
void ToggleButtonBright(Widget* root, Button* selected, bool bright);
// What lies on the button shrinks with it while it is pressed.
void SetCascadeButtonZoom(Button* button);
// A glow in the shape of the button, added beside it.
Sprite* CreateOverViewSprite(Button* button, int zOffset);

// Takes the tree apart: all nodes become children of the widget, those of one type together, so that they are
// drawn in few steps. Nobody moves on the screen, as long as nothing in between was turned or scaled.
void ReorderChildrenByType(Widget* widget);

}  // namespace CAppUIUtil
