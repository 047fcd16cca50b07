/*
 * Changes how widgets look: pictures, colours, button states and effects. Pictures come from a
 * file or from a frame of a loaded sheet; the Auto forms choose by the name, and the button forms
 * meet in setButtonImage, which can also adapt the insets. ReorderChildrenByType stands apart: it
 * turns the tree below a widget into a flat list of children.
 */
#include "game/ui/layout/look.h"

#include <typeinfo>

namespace CAppUIUtil {

namespace {

// Colours are chosen by position, so a new one belongs at the end. A trailing number is the index
// of the first colour in its group: {0, 0, 0} is 3, and dark is 7.
constexpr Color3 kColors[] = {
    {255, 0, 0},
    {0, 255, 0},
    {0, 0, 255},  // 0
    {0, 0, 0},
    {255, 255, 255},
    {100, 100, 100},  // 3
    {255, 255, 255} /* bright */,
    {204, 204, 204} /* dark */,  // 6
    {255, 250, 158},
    {255, 3, 127},
    {255, 83, 127},
    {245, 143, 179},  // 8
    {162, 248, 250},
    {195, 143, 252},
    {167, 250, 173},  // 12
};
// Must match the places of bright and dark in kColors.
constexpr nColorType kBrightCaption = 6, kDarkCaption = 7;

PictureSource sourceOf(const std::string& name) {
    // "chara/a.png" is a file, "a.png" a frame.
    return name.find('/') == std::string::npos ? PictureSource::Frame : PictureSource::File;
}

void setButtonImage(Button* button, const std::string& name, PictureSource source, bool normalOnly,
                    bool fitInsets) {
    if (!button || name.empty()) return;
    // Taken before loading, since the new picture brings its own size.
    Size before = button->getPictureSize();
    Rect insets = button->getInsets();
    if (normalOnly)
        button->loadTextureNormal(name, source);
    else
        button->loadTextures(name, name, name, source);
    if (!fitInsets || insets == Rect()) return;
    Size now = button->getPictureSize();
    // The middle part grows by as much as the picture, so the borders keep their width: from a
    // picture 100 wide to one of 120, an insets width of 60 becomes 80, and 40 remain for the two
    // sides.
    insets.width += now.width - before.width;
    insets.height += now.height - before.height;
    button->setInsets(insets);
}

}  // namespace

// --- Pictures ---

void SetTextureWithPList(ImageView* image, const std::string& frame, const std::string& sheet) {
    if (!image || frame.empty()) return;
    // The sheet must be there before its frame is asked for.
    if (!sheet.empty()) SpriteFrameCache::get().addSheet(sheet);
    image->loadTexture(frame, PictureSource::Frame);
}

void SetTextureWithFile(ImageView* image, const std::string& path) {
    SetImage(image, path, PictureSource::File);
}

void SetImage(ImageView* image, const std::string& name, PictureSource source) {
    if (image) image->loadTexture(name, source);
}

ImageView* SetImage(Widget* root, Key key, const std::string& name, PictureSource source) {
    ImageView* image = GetImage(root, key);
    SetImage(image, name, source);
    return image;
}

void SetImageAuto(ImageView* image, const std::string& name) { SetImage(image, name, sourceOf(name)); }

ImageView* SetImageAuto(Widget* root, Key key, const std::string& name) {
    return SetImage(root, key, name, sourceOf(name));
}

void SetTextureWithPList(Button* button, const std::string& frame, const std::string& sheet, bool normalOnly,
                         bool fitInsets) {
    // Checked here as well as in setButtonImage, so that no sheet is loaded in vain.
    if (!button || frame.empty()) return;
    if (!sheet.empty()) SpriteFrameCache::get().addSheet(sheet);
    setButtonImage(button, frame, PictureSource::Frame, normalOnly, fitInsets);
}

void SetTextureWithFile(Button* button, const std::string& path, bool normalOnly, bool fitInsets) {
    setButtonImage(button, path, PictureSource::File, normalOnly, fitInsets);
}

void SetButtonImageAuto(Button* button, const std::string& name, bool normalOnly, bool fitInsets) {
    setButtonImage(button, name, sourceOf(name), normalOnly, fitInsets);
}

Button* SetButtonImageAuto(Widget* root, std::string_view buttonName, const std::string& name) {
    Button* button = GetButton(root, buttonName);
    SetButtonImageAuto(button, name);
    return button;
}

Button* SetButtonImageWithPList(Widget* root, std::string_view buttonName, const std::string& frame,
                                const std::string& sheet) {
    Button* button = GetButton(root, buttonName);
    SetTextureWithPList(button, frame, sheet, /*normalOnly=*/true, /*fitInsets=*/false);
    return button;
}

Button* SetButtonImageWithFile(Widget* root, std::string_view buttonName, const std::string& path) {
    Button* button = GetButton(root, buttonName);
    SetTextureWithFile(button, path, /*normalOnly=*/true, /*fitInsets=*/false);
    return button;
}

// --- Colours ---

void SetWidgetColor(Widget* widget, nColorType color) {
    // An index outside the table leaves the colour as it is.
    if (widget && color >= 0 && color < static_cast<int>(std::size(kColors)))
        widget->setColor(kColors[color]);
}

Widget* SetColor(Widget* root, std::string_view name, Color3 color) {
    Widget* widget = GetWidget(root, name);
    if (widget) widget->setColor(color);
    return widget;
}

void ResetColorAndOpacity(Node* node) {
    if (!node) return;
    node->setColor(node->getColor());
    node->setOpacity(node->getOpacity());
}

void ResetColorAndOpacity(Widget* root, std::string_view name) {
    ResetColorAndOpacity(GetWidget(root, name));
}

// --- Buttons ---

void SetButtonState(Button* button, nButtonState state) {
    if (!button) return;
    // Focus and brightness stay as they were. The other states don't touch visibility, so a hidden
    // button has to be made visible separately.
    if (state == nButtonState::Hidden) {
        button->setEnabled(false);
        button->setVisible(false);
        return;
    }
    button->setFocused(state == nButtonState::Focused);
    button->setBright(state != nButtonState::Inactive);
    button->setEnabled(state != nButtonState::Inactive);
}

void SetButtonState(Button* button, bool active) {
    SetButtonState(button, active ? nButtonState::Normal : nButtonState::Inactive);
}

Button* SetButtonState(Widget* root, Key key, nButtonState state) {
    Button* button = GetButton(root, key);
    SetButtonState(button, state);
    return button;
}

void SetButtonStateGray(Button* button, bool enabled) {
    if (!button) return;
    button->setEnabled(enabled);
    button->setColor(enabled ? Color3::kWhite : Color3::kGray);
}

void SetButtonBright(Button* button, bool bright) {
    if (!button) return;
    button->setBright(bright);
    // Only texts directly on the button are recoloured: other children become null in the cast,
    // which SetWidgetColor ignores.
    for (auto& child : button->getChildren())
        SetWidgetColor(dynamic_cast<TextBMFont*>(child.get()), bright ? kBrightCaption : kDarkCaption);
}

void ToggleButtonBright(Widget* root, Button* selected, bool bright) {
    // With bright true only the selected button is bright; with false it alone is dark. A null
    // selection makes all of them dark or all bright.
    foreach(root, [=](Widget* widget, int) {
        if (auto* button = dynamic_cast<Button*>(widget))
            SetButtonBright(button, (button == selected) == bright);
    });
}

// Scales only the renderers of the children; the children's own positions and sizes stay and serve
// as the basis of each step.
void SetCascadeButtonZoom(Button* button) {
    if (!button) return;
    auto follow = [button](float) {
        if (!button->getRenderer()) return;
        float scale = button->getZoomScale();
        for (auto& child : button->getChildren()) {
            auto* widget = dynamic_cast<Widget*>(child.get());
            Node* picture = widget ? widget->getRenderer() : nullptr;
            // At rest there is nothing to do, but a picture still scaled from an earlier step is
            // set back.
            if (!picture || (scale == 1 && picture->getScale() == 1)) continue;
            auto [width, height] = widget->getContentSize();
            Vec2 way = widget->getPosition() - button->getAnchorPointInPoints();
            picture->setScale(scale);
            // Moves the picture away from the button's anchor as it grows: for a child of 40 by 20
            // that lies (30, 0) from the anchor, scale 1.1 puts it at (23, 10) instead of (20,
            // 10).
            picture->setPosition(Vec2{width / 2, height / 2} + way * (scale - 1));
        }
    };
    button->schedule("cascade_zoom", follow, 0.025f);
}

Sprite* CreateOverViewSprite(Button* button, int zOffset) {
    Sprite* model = GetSprite(button);
    // The glow becomes the button's sibling, so a button without a parent gets none.
    if (!model || !button->getParent()) return nullptr;
    Sprite* glow = Sprite::createWithTexture(model->getTexture(), model->getTextureRect(),
                                             model->isTextureRectRotated());
    if (!glow) return nullptr;
    glow->setPosition(button->getPosition());
    glow->setBlendFunc(BlendFunc::kAdditive);
    // Fitted to the width alone: a sprite 50 wide on a button of 100 gets scale 2. The check
    // avoids a division by zero.
    if (float width = glow->getContentSize().width; width > 0)
        glow->setScale(button->getContentSize().width / width);
    button->getParent()->addChild(glow, button->getLocalZOrder() + zOffset);
    return glow;
}

// --- Taking apart ---

void ReorderChildrenByType(Widget* widget) {
    if (!widget) return;
    // Keeps the nodes alive while they have no parent. Nodes of one type stay in the order in
    // which they were collected.
    std::multimap<std::string_view, std::pair<RefPtr<Node>, Vec2>> nodes;  // by type, with their places
    auto collect = [&](auto& self, Node& parent) -> void {
        // A copy, since removeChild changes the list.
        Node::Children children = parent.getChildren();
        for (auto& child : children) {
            // Deepest first: the world positions of a child's own children come out right only
            // while it is still attached.
            self(self, *child);
            Vec2 world = parent.toWorld(child->getPosition());
            const Node& node = *child;
            parent.removeChild(child.get(), false);
            nodes.emplace(typeid(node).name(), std::pair(child, world));
        }
    };
    collect(collect, *widget);
    for (auto& [type, entry] : nodes) {
        // Only the place carries over; the scale and rotation of former parents no longer apply.
        entry.first->setPosition(widget->toLocal(entry.second));
        widget->addChild(entry.first.get());
    }
}

}  // namespace CAppUIUtil
