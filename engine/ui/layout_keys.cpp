#include "engine/ui/layout_keys.h"

#include <rapidjson/document.h>

#include <cmath>

#include "engine/ui/scroll_view.h"
#include "engine/ui/widgets.h"

namespace {

using rapidjson::Value;

// --- Values ---

struct In {
    const Value& value;
    const std::string& number;
};

struct PictureName {
    std::string name;
    PictureSource source;
};

// One factor, or one for each direction.
struct Scale {
    float x, y;
};

// Distances from the edges of a picture, within which it doesn't stretch.
struct Borders {
    float left, top, right, bottom;
};

bool read(In in, bool& result) {
    result = in.value.IsTrue();
    return in.value.IsBool();
}

bool read(In in, int& result) {
    if (!in.value.IsInt()) return false;
    result = in.value.GetInt();
    return true;
}

bool read(In in, float& result) {
    if (!in.value.IsNumber()) return false;
    result = in.value.GetFloat();
    return std::isfinite(result);
}

bool read(In in, uint8_t& result) {
    if (!in.value.IsUint() || in.value.GetUint() > 255) return false;
    result = static_cast<uint8_t>(in.value.GetUint());
    return true;
}

bool readNumbers(In in, std::initializer_list<float*> results) {
    if (!in.value.IsArray() || in.value.Size() != results.size()) return false;
    rapidjson::SizeType i = 0;
    for (float* result : results) {
        if (!read({in.value[i++], in.number}, *result)) return false;
    }
    return true;
}

bool read(In in, Vec2& result) { return readNumbers(in, {&result.x, &result.y}); }

bool read(In in, Size& result) { return readNumbers(in, {&result.width, &result.height}); }

bool read(In in, Rect& result) {
    return readNumbers(in, {&result.x, &result.y, &result.width, &result.height});
}

bool read(In in, Scale& result) {
    if (!read(in, result.x)) return readNumbers(in, {&result.x, &result.y});
    result.y = result.x;
    return true;
}

bool read(In in, Borders& result) {
    if (read(in, result.left)) {
        result.top = result.right = result.bottom = result.left;
        return true;
    }
    return readNumbers(in, {&result.left, &result.top, &result.right, &result.bottom});
}

bool read(In in, std::string& result) {
    if (!in.value.IsString()) return false;
    for (char c : std::string_view(in.value.GetString(), in.value.GetStringLength())) {
        if (c == '*' && !in.number.empty())
            result += in.number;
        else
            result += c;
    }
    return true;
}

bool read(In in, PictureName& result) {
    if (!read(in, result.name)) return false;
    bool file = result.name.find('/') != std::string::npos;
    result.source = file ? PictureSource::File : PictureSource::Frame;
    return true;
}

// "#rgb", "#rrggbb" or "#rrggbbaa".
bool read(In in, Color4& result) {
    std::string text;
    if (!read(in, text) || text.size() < 4 || text[0] != '#') return false;
    if (text.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string::npos) return false;
    std::string digits = text.substr(1);
    if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
    if (digits.size() == 6) digits += "ff";
    if (digits.size() != 8) return false;
    unsigned long all = std::stoul(digits, nullptr, 16);
    auto part = [all](int shift) { return static_cast<uint8_t>(all >> shift); };
    result = {part(24), part(16), part(8), part(0)};
    return true;
}

template <class Choice>
bool readChoice(In in, Choice& result, std::initializer_list<std::pair<const char*, Choice>> choices) {
    std::string text;
    if (!read(in, text)) return false;
    for (auto& [name, choice] : choices) {
        if (text != name) continue;
        result = choice;
        return true;
    }
    return false;
}

bool read(In in, HAlign& result) {
    return readChoice(in, result,
                      {{"left", HAlign::Left}, {"center", HAlign::Center}, {"right", HAlign::Right}});
}

bool read(In in, VAlign& result) {
    return readChoice(in, result,
                      {{"top", VAlign::Top}, {"center", VAlign::Center}, {"bottom", VAlign::Bottom}});
}

bool read(In in, ScrollView::Direction& result) {
    using Direction = ScrollView::Direction;
    return readChoice(in, result,
                      {{"none", Direction::None},
                       {"vertical", Direction::Vertical},
                       {"horizontal", Direction::Horizontal},
                       {"both", Direction::Both}});
}

// --- Keys ---

using AnyFunction = void (*)();

struct Setting {
    const char* name;
    bool (*fits)(Node&);
    AnyFunction function;                  // of the kind and the type of value that `call` knows
    bool (*call)(AnyFunction, Node&, In);  // false when the value makes no sense

    bool set(Node& node, In in) const { return call(function, node, in); }
};

template <class Kind>
bool isKind(Node& node) {
    return dynamic_cast<Kind*>(&node) != nullptr;
}

template <class Kind, class Value>
bool readAndSet(AnyFunction function, Node& node, In in) {
    std::decay_t<Value> value{};
    if (!read(in, value)) return false;
    reinterpret_cast<void (*)(Kind&, Value)>(function)(dynamic_cast<Kind&>(node), value);
    return true;
}

template <class Kind, class Value>
Setting key(const char* name, void (*set)(Kind&, Value)) {
    return {name, isKind<Kind>, reinterpret_cast<AnyFunction>(set), readAndSet<Kind, Value>};
}

// In the order in which they are set.
const std::vector<Setting>& keys() {
    static const std::vector<Setting> all = {
        key(
            "tag", +[](Node& node, int tag) { node.setTag(tag); }),
        key(
            "z", +[](Node& node, int z) { node.setLocalZOrder(z); }),
        key(
            "global_z", +[](Node& node, float z) { node.setGlobalZOrder(z); }),

        // Pictures and texts come before the size: they have one of their own.
        key(
            "pic", +[](ImageView& image, PictureName pic) { image.loadTexture(pic.name, pic.source); }),
        key(
            "rect", +[](ImageView& image, Rect rect) { image.setTextureRect(rect); }),
        key(
            "flip_pic",
            +[](ImageView& image, std::string axes) {
                if (!image.getSprite()) return;
                image.getSprite()->setFlippedX(axes.find('x') != std::string::npos);
                image.getSprite()->setFlippedY(axes.find('y') != std::string::npos);
            }),
        key(
            "pic",
            +[](PressWidget& button, PictureName pic) { button.loadTextureNormal(pic.name, pic.source); }),
        key(
            "pic_pressed",
            +[](PressWidget& button, PictureName pic) { button.loadTexturePressed(pic.name, pic.source); }),
        key(
            "pic_disabled",
            +[](PressWidget& button, PictureName pic) { button.loadTextureDisabled(pic.name, pic.source); }),
        key(
            "zoom", +[](PressWidget& button, bool zooms) { button.setPressedZoomEnabled(zooms); }),
        key(
            "title", +[](Button& button, std::string title) { button.setTitleText(title); }),
        key(
            "cross", +[](CheckBox& box, PictureName pic) { box.loadCross(pic.name, pic.source); }),
        key(
            "selected", +[](CheckBox& box, bool selected) { box.setSelected(selected); }),
        key(
            "pic", +[](LoadingBar& bar, PictureName pic) { bar.loadTexture(pic.name, pic.source); }),
        key(
            "percent", +[](LoadingBar& bar, float percent) { bar.setPercent(percent); }),
        key(
            "from_right",
            +[](LoadingBar& bar, bool right) {
                bar.setDirection(right ? LoadingBar::Direction::Right : LoadingBar::Direction::Left);
            }),
        key(
            "track", +[](Slider& slider, PictureName pic) { slider.loadBar(pic.name, pic.source); }),
        key(
            "progress",
            +[](Slider& slider, PictureName pic) { slider.loadProgressBar(pic.name, pic.source); }),
        key(
            "ball", +[](Slider& slider, PictureName pic) { slider.loadBall(pic.name, "", "", pic.source); }),
        key(
            "ball_pressed",
            +[](Slider& slider, PictureName pic) { slider.loadBall("", pic.name, "", pic.source); }),
        key(
            "ball_disabled",
            +[](Slider& slider, PictureName pic) { slider.loadBall("", "", pic.name, pic.source); }),
        key(
            "ball_scale", +[](Slider& slider, Scale scale) { slider.setBallScale(scale.x, scale.y); }),
        key(
            "ball_length", +[](Slider& slider, float factor) { slider.setBallLength(factor); }),
        key(
            "percent", +[](Slider& slider, int percent) { slider.setPercent(percent); }),
        key(
            "slice",
            +[](PictureWidget& widget, Borders borders) {
                Size size = widget.getPictureSize();
                widget.setInsets({borders.left, borders.top, size.width - borders.left - borders.right,
                                  size.height - borders.top - borders.bottom});
                widget.setNineSliceEnabled(true);
            }),

        key(
            "font", +[](TextWidget& text, std::string font) { text.setFont(font); }),
        key(
            "font_size", +[](TextWidget& text, float size) { text.setFontSize(size); }),
        // The text hangs on its left end, its middle or its right end.
        key(
            "align",
            +[](TextWidget& text, HAlign align) {
                text.setAlignment(align, text.getLabel()->getVerticalAlignment());
                text.setAnchorPoint({static_cast<float>(align) / 2, text.getAnchorPoint().y});
            }),
        key(
            "valign",
            +[](TextWidget& text, VAlign align) {
                text.setAlignment(text.getLabel()->getHorizontalAlignment(), align);
                text.setAnchorPoint({text.getAnchorPoint().x, 1 - static_cast<float>(align) / 2});
            }),
        key(
            "width", +[](TextWidget& text, float width) { text.setLineWidth(width); }),
        key(
            "fit", +[](TextWidget& text, float width) { text.setFitWidth(width); }),
        key(
            "spacing", +[](TextWidget& text, float points) { text.setLineSpacing(points); }),
        key(
            "string", +[](TextWidget& text, std::string string) { text.setString(string); }),
        key(
            "string", +[](TextField& field, std::string string) { field.setPlaceHolder(string); }),
        key(
            "font", +[](TextField& field, std::string font) { field.setFontName(font); }),
        key(
            "font_size", +[](TextField& field, int size) { field.setFontSize(size); }),
        key(
            "max", +[](TextField& field, int characters) { field.setMaxLength(characters); }),

        key(
            "size", +[](Node& node, Size size) { node.setContentSize(size); }),
        key(
            "anchor", +[](Node& node, Vec2 anchor) { node.setAnchorPoint(anchor); }),
        key(
            "scale", +[](Node& node, Scale scale) { node.setScale(scale.x, scale.y); }),
        key(
            "flip",
            +[](Widget& widget, std::string axes) {
                widget.setFlippedX(axes.find('x') != std::string::npos);
                widget.setFlippedY(axes.find('y') != std::string::npos);
            }),
        key(
            "rotation", +[](Node& node, float degrees) { node.setRotation(degrees); }),
        key(
            "pos", +[](Node& node, Vec2 position) { node.setPosition(position); }),

        key(
            "cascade",
            +[](Node& node, bool cascades) {
                node.setCascadeColorEnabled(cascades);
                node.setCascadeOpacityEnabled(cascades);
            }),
        key(
            "cascade_color", +[](Node& node, bool cascades) { node.setCascadeColorEnabled(cascades); }),
        key(
            "cascade_opacity", +[](Node& node, bool cascades) { node.setCascadeOpacityEnabled(cascades); }),
        key(
            "color",
            +[](Node& node, Color4 color) {
                node.setColor({color.r, color.g, color.b});
                if (color.a < 255) node.setOpacity(color.a);
            }),
        key(
            "opacity", +[](Node& node, uint8_t opacity) { node.setOpacity(opacity); }),
        key(
            "hidden", +[](Node& node, bool hidden) { node.setVisible(!hidden); }),
        key(
            "disabled", +[](Widget& widget, bool disabled) { widget.setEnabled(!disabled); }),
        key(
            "dark", +[](Widget& widget, bool dark) { widget.setBright(!dark); }),
        key(
            "focused", +[](Widget& widget, bool focused) { widget.setFocused(focused); }),
        key(
            "touch", +[](Widget& widget, bool touch) { widget.setTouchEnabled(touch); }),
        key(
            "swallow", +[](Widget& widget, bool swallow) { widget.setSwallowTouches(swallow); }),

        key(
            "background",
            +[](Layout& panel, Color4 color) {
                panel.setBackground(Layout::Background::Solid);
                panel.setBackgroundColor({color.r, color.g, color.b});
                panel.setBackgroundOpacity(color.a);
            }),
        key(
            "clip", +[](Layout& panel, bool clips) { panel.setClippingEnabled(clips); }),
        key(
            "direction", +[](ScrollView& view, ScrollView::Direction way) { view.setDirection(way); }),
        key(
            "inner", +[](ScrollView& view, Size size) { view.setInnerSize(size); }),
        key(
            "bounce", +[](ScrollView& view, bool bounces) { view.setBounceEnabled(bounces); }),
        key(
            "speed", +[](ScrollView& view, float speed) { view.setAutoScrollMaxSpeed(speed); }),
        key(
            "deceleration", +[](ScrollView& view, float much) { view.setAutoScrollDeceleration(much); }),
        key(
            "focus_distance", +[](ScrollView& view, float points) { view.setChildFocusDistance(points); }),
    };
    return all;
}

const std::map<std::string, Node* (*)()>& kinds() {
    static const std::map<std::string, Node* (*)()> all = {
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

bool isLayoutKind(const std::string& kind) { return kinds().count(kind) != 0; }

Node* createByLayoutKind(const std::string& kind) {
    auto found = kinds().find(kind);
    return found == kinds().end() ? nullptr : found->second();
}

std::vector<std::string> applyLayoutKeys(Node& node, const LayoutLookUp& lookUp, const std::string& number) {
    std::vector<std::string> wrong;
    for (const Setting& key : keys()) {
        const Value* value = lookUp(key.name);
        if (value && key.fits(node) && !key.set(node, {*value, number})) wrong.push_back(key.name);
    }
    return wrong;
}

bool isLayoutKey(Node& node, const std::string& name) {
    for (const Setting& key : keys()) {
        if (name == key.name && key.fits(node)) return true;
    }
    return false;
}

Vec2 readLayoutPoint(const Value* value) {
    Vec2 point;
    return value && read({*value, ""}, point) ? point : Vec2{};
}
