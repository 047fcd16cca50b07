/*
 * Turns the keys of a layout file into calls on widgets. One ordered list of settings holds for
 * each key the kind of node it fits, the type of its value and the call to make; an index finds
 * the places of a name in that list. applyLayoutKeys looks up the names it is given, keeps the
 * settings that fit the node, sorts them by place and runs them, so the order of the list, not
 * that of the file, decides what is set first. A separate table makes nodes from the names of
 * kinds.
 */
#include "engine/ui/layout_keys.h"

#include "engine/ui/layout_values.h"

using namespace layout_value;

namespace {

// A key: its name, and a function whose parameters tell for which kind of node and with which type of value.
struct Setting {
    // Template deduction doesn't look through a lambda, so the plus turns it into a plain function
    // pointer, from which the other constructor reads Kind and Given. This works only for lambdas
    // without captures.
    template <class Function>
    Setting(const char* name, Function function) : Setting(name, +function) {}

    // The function's signature decides everything: `(Slider&, int)` makes a setting that fits only
    // sliders and reads its value with the `read` for int. A new type of value therefore needs its
    // own `read`.
    template <class Kind, class Given>
    Setting(const char* name, void (*function)(Kind&, Given))
        : name(name),
          fits([](Node& node) { return dynamic_cast<Kind*>(&node) != nullptr; }),
          set([function](Node& node, In in) {
              // Starts empty because the reader for strings appends to what is there. When reading
              // fails, the node isn't touched.
              Given value{};
              if (!read(in, value)) return false;
              function(dynamic_cast<Kind&>(node), value);
              return true;
          }) {}

    // Must outlive the tables, since `places` keeps views of it; the string literals below do.
    const char* name;
    // Asked before `set`, whose cast to a reference throws for a node of the wrong kind.
    bool (*fits)(Node&);
    std::function<bool(Node&, In)> set;  // false when the value makes no sense
};

using Settings = std::vector<Setting>;

Settings orderKeys() {
    return {
        {"tag", [](Node& node, int tag) { node.setTag(tag); }},
        {"z", [](Node& node, int z) { node.setLocalZOrder(z); }},
        {"global_z", [](Node& node, float z) { node.setGlobalZOrder(z); }},
    };
}

// `pic` comes before `rect` and `flip_pic`, as both do nothing to an image without a sprite. It
// stands here twice, for images and for pressable widgets, and once more among the bars; the
// node's kind picks the right one.
Settings pictureKeys() {
    return {
        {"pic", [](ImageView& image, PictureName pic) { image.loadTexture(pic.name, pic.source); }},
        {"rect", [](ImageView& image, Rect rect) { image.setTextureRect(rect); }},
        {"flip_pic",
         [](ImageView& image, std::string axes) {
             // The key still counts as understood then and isn't reported.
             if (!image.getSprite()) return;
             // Both axes are set each time: "xy" flips both, "x" flips one and resets the other,
             // and a text with neither letter resets both.
             image.getSprite()->setFlippedX(axes.find('x') != std::string::npos);
             image.getSprite()->setFlippedY(axes.find('y') != std::string::npos);
         }},
        {"pic", [](PressWidget& button, PictureName pic) { button.loadTextureNormal(pic.name, pic.source); }},
        {"pic_pressed",
         [](PressWidget& button, PictureName pic) { button.loadTexturePressed(pic.name, pic.source); }},
        {"pic_disabled",
         [](PressWidget& button, PictureName pic) { button.loadTextureDisabled(pic.name, pic.source); }},
        {"zoom", [](PressWidget& button, bool zooms) { button.setPressedZoomEnabled(zooms); }},
        {"title", [](Button& button, std::string title) { button.setTitleText(title); }},
        {"cross", [](CheckBox& box, PictureName pic) { box.loadCross(pic.name, pic.source); }},
        {"selected", [](CheckBox& box, bool selected) { box.setSelected(selected); }},
    };
}

// `percent` stands here twice with different types: a bar takes 12.5, while a slider takes whole
// numbers and has 12.5 reported as wrong. Each ball picture passes a name for one state and empty
// names for the other two.
Settings barKeys() {
    return {
        {"pic", [](LoadingBar& bar, PictureName pic) { bar.loadTexture(pic.name, pic.source); }},
        {"percent", [](LoadingBar& bar, float percent) { bar.setPercent(percent); }},
        {"from_right",
         [](LoadingBar& bar, bool right) {
             bar.setDirection(right ? LoadingBar::Direction::Right : LoadingBar::Direction::Left);
         }},
        {"track", [](Slider& slider, PictureName pic) { slider.loadBar(pic.name, pic.source); }},
        {"progress", [](Slider& slider, PictureName pic) { slider.loadProgressBar(pic.name, pic.source); }},
        {"ball", [](Slider& slider, PictureName pic) { slider.loadBall(pic.name, "", "", pic.source); }},
        {"ball_pressed",
         [](Slider& slider, PictureName pic) { slider.loadBall("", pic.name, "", pic.source); }},
        {"ball_disabled",
         [](Slider& slider, PictureName pic) { slider.loadBall("", "", pic.name, pic.source); }},
        {"ball_scale", [](Slider& slider, Scale scale) { slider.setBallScale(scale.x, scale.y); }},
        {"ball_length", [](Slider& slider, float factor) { slider.setBallLength(factor); }},
        {"percent", [](Slider& slider, int percent) { slider.setPercent(percent); }},
    };
}

Settings sliceKeys() {
    return {
        {"slice",
         [](PictureWidget& widget, Borders borders) {
             // The borders are distances from the edges, the insets are the rectangle between
             // them: a picture of 60 by 40 with a border of 10 all round gives {10, 10, 40, 20}.
             Size size = widget.getPictureSize();
             widget.setInsets({borders.left, borders.top, size.width - borders.left - borders.right,
                               size.height - borders.top - borders.bottom});
             // Comes last, so that the nine-slice nodes made by this call start with the new
             // insets.
             widget.setNineSliceEnabled(true);
         }},
    };
}

// Text widgets and text fields share some names but take them through different calls: `string` is
// a field's placeholder, and a field's `font_size` must be a whole number.
Settings textKeys() {
    return {
        {"font", [](TextWidget& text, std::string font) { text.setFont(font); }},
        {"font_size", [](TextWidget& text, float size) { text.setFontSize(size); }},
        // The text hangs on its left end, its middle or its right end.
        {"align",
         [](TextWidget& text, HAlign align) {
             // setAlignment takes both axes at once, so the vertical one is read back and kept.
             // That lets `align` and `valign` stand alone or together.
             text.setAlignment(align, text.getLabel()->getVerticalAlignment());
             // Half the enum's value is the anchor: 0, 1 and 2 give 0, 0.5 and 1. An `anchor` key
             // comes later in the list and wins over this.
             text.setAnchorPoint({static_cast<float>(align) / 2, text.getAnchorPoint().y});
         }},
        {"valign",
         [](TextWidget& text, VAlign align) {
             text.setAlignment(text.getLabel()->getHorizontalAlignment(), align);
             // Turned round, because y grows upward: a value of 0 gives 1, the top edge, and 2
             // gives 0, the bottom.
             text.setAnchorPoint({text.getAnchorPoint().x, 1 - static_cast<float>(align) / 2});
         }},
        {"width", [](TextWidget& text, float width) { text.setLineWidth(width); }},
        {"fit", [](TextWidget& text, float width) { text.setFitWidth(width); }},
        {"spacing", [](TextWidget& text, float points) { text.setLineSpacing(points); }},
        {"string", [](TextWidget& text, std::string string) { text.setString(string); }},
        {"string", [](TextField& field, std::string string) { field.setPlaceHolder(string); }},
        {"font", [](TextField& field, std::string font) { field.setFontName(font); }},
        {"font_size", [](TextField& field, int size) { field.setFontSize(size); }},
        {"max", [](TextField& field, int characters) { field.setMaxLength(characters); }},
    };
}

// `size` makes a picture widget stretch its pictures and keep that size from then on, whatever is
// loaded later.
Settings placeKeys() {
    return {
        {"size", [](Node& node, Size size) { node.setContentSize(size); }},
        {"anchor", [](Node& node, Vec2 anchor) { node.setAnchorPoint(anchor); }},
        {"scale", [](Node& node, Scale scale) { node.setScale(scale.x, scale.y); }},
        {"flip",
         [](Widget& widget, std::string axes) {
             widget.setFlippedX(axes.find('x') != std::string::npos);
             widget.setFlippedY(axes.find('y') != std::string::npos);
         }},
        {"rotation", [](Node& node, float degrees) { node.setRotation(degrees); }},
        {"pos", [](Node& node, Vec2 position) { node.setPosition(position); }},
    };
}

// Later entries refine earlier ones: `cascade` sets both switches before `cascade_color` or
// `cascade_opacity` changes one of them, and `opacity` overrules the alpha of `color`.
Settings stateKeys() {
    return {
        {"cascade",
         [](Node& node, bool cascades) {
             node.setCascadeColorEnabled(cascades);
             node.setCascadeOpacityEnabled(cascades);
         }},
        {"cascade_color", [](Node& node, bool cascades) { node.setCascadeColorEnabled(cascades); }},
        {"cascade_opacity", [](Node& node, bool cascades) { node.setCascadeOpacityEnabled(cascades); }},
        {"color",
         [](Node& node, Color4 color) {
             node.setColor({color.r, color.g, color.b});
             // "#ff0000" reads as alpha 255 and so leaves the opacity as it was, while "#ff000080"
             // also sets it to 128.
             if (color.a < 255) node.setOpacity(color.a);
         }},
        {"opacity", [](Node& node, uint8_t opacity) { node.setOpacity(opacity); }},
        {"hidden", [](Node& node, bool hidden) { node.setVisible(!hidden); }},
        {"disabled", [](Widget& widget, bool disabled) { widget.setEnabled(!disabled); }},
        {"dark", [](Widget& widget, bool dark) { widget.setBright(!dark); }},
        {"focused", [](Widget& widget, bool focused) { widget.setFocused(focused); }},
        {"touch", [](Widget& widget, bool touch) { widget.setTouchEnabled(touch); }},
        {"swallow", [](Widget& widget, bool swallow) { widget.setSwallowTouches(swallow); }},
    };
}

// `inner` needs the final `size`, because setInnerSize raises the container to at least the size
// that the view has at that time.
Settings panelKeys() {
    return {
        {"background",
         [](Layout& panel, Color4 color) {
             panel.setBackground(Layout::Background::Solid);
             panel.setBackgroundColor({color.r, color.g, color.b});
             panel.setBackgroundOpacity(color.a);
         }},
        {"clip", [](Layout& panel, bool clips) { panel.setClippingEnabled(clips); }},
        {"direction", [](ScrollView& view, ScrollView::Direction way) { view.setDirection(way); }},
        {"inner", [](ScrollView& view, Size size) { view.setInnerSize(size); }},
        {"bounce", [](ScrollView& view, bool bounces) { view.setBounceEnabled(bounces); }},
        {"speed", [](ScrollView& view, float speed) { view.setAutoScrollMaxSpeed(speed); }},
        {"deceleration", [](ScrollView& view, float much) { view.setAutoScrollDeceleration(much); }},
        {"focus_distance", [](ScrollView& view, float points) { view.setChildFocusDistance(points); }},
    };
}

// In the order in which they are set. Pictures and texts come before the size: they have one of their own.
const Settings& keys() {
    // Built once and then left alone: an index in this list is both a setting's rank and the
    // handle that `places` stores. A group that depends on another one belongs behind it.
    static const Settings all = [] {
        Settings joined;
        for (auto group :
             {orderKeys, pictureKeys, barKeys, sliceKeys, textKeys, placeKeys, stateKeys, panelKeys})
            std::ranges::move(group(), std::back_inserter(joined));
        return joined;
    }();
    return all;
}

// Where in `keys` a name stands: once for each kind of widget that takes it in its own way.
const std::multimap<std::string_view, size_t>& places() {
    // One name can lead to several indexes, as `pic` does to three. The views stay good because
    // `keys` keeps its settings until the program ends.
    static const std::multimap<std::string_view, size_t> all = [] {
        std::multimap<std::string_view, size_t> places;
        for (size_t i = 0; i < keys().size(); ++i) places.emplace(keys()[i].name, i);
        return places;
    }();
    return all;
}

// The entries need one common function pointer type, so the lambdas that make subclasses name
// Node* as their result.
const std::map<std::string_view, Node* (*)()>& kinds() {
    static const std::map<std::string_view, Node* (*)()> all = {
        {"node", [] { return Node::create(); }},
        {"panel", []() -> Node* { return Layout::create(); }},
        {"image", []() -> Node* { return ImageView::create(); }},
        {"button", []() -> Node* { return Button::create(); }},
        {"checkbox", []() -> Node* { return CheckBox::create(); }},
        {"text", []() -> Node* { return TextBMFont::create(); }},
        {"plain_text", []() -> Node* { return Text::create(); }},
        {"text_atlas", []() -> Node* { return TextAtlas::create(); }},
        {"field", []() -> Node* { return TextField::create(); }},
        {"bar", []() -> Node* { return LoadingBar::create(); }},
        {"slider", []() -> Node* { return Slider::create(); }},
        {"scroll", []() -> Node* { return ScrollView::create(); }},
        {"page_view", []() -> Node* { return PageView::create(); }},
    };
    return all;
}

}  // namespace

bool isLayoutKind(std::string_view kind) { return kinds().contains(kind); }

// The name must match exactly, so "Panel" is unknown.
Node* createByLayoutKind(std::string_view kind) {
    auto found = kinds().find(kind);
    return found == kinds().end() ? nullptr : found->second();
}

// Works in two passes: the first matches names with settings that fit this node, the second runs
// them by rank. An image with `anchor`, `pic` and `size` gets them as pic, size, anchor. A refused
// value doesn't stop the rest. The pointers in `values` must not be null.
std::vector<std::string> applyLayoutKeys(Node& node, const LayoutValues& values, const std::string& number) {
    std::vector<std::pair<size_t, const Value*>> found;
    std::vector<std::string> wrong;
    for (auto& [name, value] : values) {
        const size_t before = found.size();
        auto [place, end] = places().equal_range(name);
        for (; place != end; ++place)
            if (keys()[place->second].fits(node)) found.emplace_back(place->second, value);
        // Nothing was added, so the name is unknown or belongs to another kind of widget, such as
        // `title` on an image.
        if (found.size() == before) wrong.emplace_back(name);
    }
    // Pairs compare by place first. Each name occurs once in `values` and each place has one name,
    // so no two places are equal and the pointers don't affect the order.
    std::ranges::sort(found);
    for (auto [place, value] : found)
        if (!keys()[place].set(node, {*value, number})) wrong.push_back(keys()[place].name);
    return wrong;
}

Vec2 readLayoutPoint(const Value* value) {
    Vec2 point;
    // `read` may have filled x before it failed on y, as for [3, "a"], so a failure answers a
    // fresh point instead of this one.
    return value && read({*value, ""}, point) ? point : Vec2{};
}
