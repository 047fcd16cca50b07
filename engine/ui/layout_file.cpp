#include "engine/ui/layout_file.h"

#include <rapidjson/document.h>

#include <list>
#include <optional>

#include "engine/base/missing.h"
#include "engine/platform/files.h"
#include "engine/render/sprite_frame.h"
#include "engine/scene/engine.h"
#include "engine/ui/layout_keys.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/widgets.h"

namespace {

using rapidjson::Value;

constexpr const char* kDefaults = "UI/defaults.json";
constexpr const char* kSharedParts = "UI/parts.json";
constexpr float kCaptionMargin = 10;
constexpr size_t kMaxDepth = 50;
constexpr int kMaxNodes = 5000;

std::string_view nameOf(const Value::Member& member) {
    return {member.name.GetString(), member.name.GetStringLength()};
}

const Value* find(const Value& object, std::string_view key) {
    auto members = object.GetObject();
    auto member = std::ranges::find(members, key, nameOf);
    return member == members.end() ? nullptr : &member->value;
}

std::string getText(const Value* value) { return value && value->IsString() ? value->GetString() : ""; }

// An object and the file that it stands in, where the parts that it uses are looked up.
struct Layer {
    const Value* object;
    std::string file;
    // The "with" objects of those who use the part that this one lies in, the weightiest last.
    std::vector<Layer> changes = {};
};

// What is said about one widget, by weight: its own words, those of the part that it uses, the defaults of
// its kind.
struct Layers : std::vector<Layer> {
    const Value* find(std::string_view key) const {
        for (auto& layer : *this) {
            if (const Value* value = ::find(*layer.object, key)) return value;
        }
        return nullptr;
    }
    // The lower, the weightier; past the end when nobody says it.
    size_t getRank(std::string_view key) const {
        return std::ranges::find_if(*this, [&](auto& layer) { return ::find(*layer.object, key); }) - begin();
    }
    int getNumber(const char* key, int otherwise) const {
        const Value* value = find(key);
        return value && value->IsInt() ? value->GetInt() : otherwise;
    }
    // All that isn't for the builder itself.
    LayoutValues getValues() const {
        static const std::set<std::string_view> forBuilder = {
            "name", "use",  "parts",   "sheets", "children", "caption", "repeat",
            "from", "step", "columns", "with",   "at",       "fill"};
        LayoutValues values;
        for (auto& layer : *this) {
            for (auto& member : layer.object->GetObject()) {
                const std::string_view key = nameOf(member);
                if (!forBuilder.contains(key) && !isLayoutKind(key)) values.emplace(key, &member.value);
            }
        }
        return values;
    }
    // {"button": "button_1"} gives kind and name at once; "name" is for those that use a part.
    std::pair<std::string, std::string> getKindAndName() const {
        std::string kind, name;
        for (auto& layer : *this) {
            if (name.empty()) name = getText(::find(*layer.object, "name"));
            for (auto& member : layer.object->GetObject()) {
                if (!kind.empty() && !name.empty()) return {kind, name};
                if (!isLayoutKind(nameOf(member))) continue;
                if (kind.empty()) kind = nameOf(member);
                if (name.empty()) name = getText(&member.value);
            }
        }
        return {kind, name};
    }
    // What may change the children that the layer of this rank names: all that the weightier ones say.
    std::vector<Layer> getChanges(size_t rank) const {
        std::vector<Layer> changes;
        for (size_t i = rank; i-- > 0;) {
            const Value* with = ::find(*at(i).object, "with");
            if (with && with->IsObject()) changes.push_back({with, at(i).file});
        }
        const std::vector<Layer>& outer = at(std::min(rank, size() - 1)).changes;
        changes.insert(changes.end(), outer.begin(), outer.end());
        return changes;
    }
};

// "top_left" and the like as shares of the parent's size.
std::optional<Vec2> readSide(const Value* value) {
    static const std::map<std::string, Vec2> sides = {
        {"top_left", {0, 1}},    {"top", {0.5f, 1}},       {"top_right", {1, 1}},
        {"left", {0, 0.5f}},     {"middle", {0.5f, 0.5f}}, {"right", {1, 0.5f}},
        {"bottom_left", {0, 0}}, {"bottom", {0.5f, 0}},    {"bottom_right", {1, 0}}};
    auto side = sides.find(getText(value));
    return side == sides.end() ? std::nullopt : std::optional(side->second);
}

// One margin or [left, top, right, bottom]; null for a side leaves the widget's own size in that direction.
std::optional<Rect> readFill(const Value& value, Size own, Size room) {
    std::optional<float> margins[4];
    if (!value.IsNumber() && !(value.IsArray() && value.Size() == 4)) return std::nullopt;
    for (rapidjson::SizeType i = 0; i < 4; ++i) {
        const Value& margin = value.IsArray() ? value[i] : value;
        if (margin.IsNumber()) margins[i] = margin.GetFloat();
    }
    auto span = [](std::optional<float> low, std::optional<float> high, float size, float whole) {
        if (low && high) return std::pair(*low, std::max(whole - *low - *high, 0.0f));
        return std::pair(low ? *low : high ? whole - *high - size : (whole - size) / 2, size);
    };
    auto [x, width] = span(margins[0], margins[2], own.width, room.width);
    auto [y, height] = span(margins[3], margins[1], own.height, room.height);
    return Rect{x, y, width, height};
}

// Null for a missing one. Keeps what it has parsed, and begins anew after forty files: screens are made of
// the same ones again and again, and reading one costs much less than parsing it. A new text, as after a
// download, is parsed anew.
std::shared_ptr<const rapidjson::Document> parse(const std::string& path) {
    struct Parsed {
        std::string text;
        std::shared_ptr<const rapidjson::Document> document;
    };
    constexpr size_t kMost = 40;
    constexpr unsigned kFlags =
        rapidjson::kParseIterativeFlag | rapidjson::kParseCommentsFlag | rapidjson::kParseTrailingCommasFlag;
    static auto& files = *new std::map<std::string, Parsed>;
    if (files.size() == kMost && !files.contains(path)) files.clear();
    std::string text = FileUtils::get().getStringFromFile(path);
    if (text.size() <= 1) return nullptr;  // nothing but the zero at its end
    Parsed& file = files[path];
    if (!file.document || file.text != text) {
        auto document = std::make_shared<rapidjson::Document>();
        document->Parse<kFlags>(text.c_str());
        file = {std::move(text), document};
    }
    return file.document;
}

class Builder {
public:
    explicit Builder(const std::string& path) : path_(path) {
        if (FileUtils::get().isFileExist(kDefaults)) defaults_ = load(kDefaults);
    }

    Node* buildRoot(Size size) {
        const Value* root = load(path_);
        return root ? build({root, path_}, size, 0) : nullptr;
    }

private:
    const Value* load(const std::string& path);
    void addSheets(const Value* names);
    Layer findPart(const std::string& name, const Layer& user);
    Layers collectLayers(const Layer& own);
    bool applyChanges(Layers& layers);
    std::string numbered(std::string name) const;
    void place(Node& node, const Layers& layers, Size room);
    void addCaption(Node& parent, const Layers& layers, size_t depth);
    Node* build(const Layer& own, Size room, size_t depth) { return build(collectLayers(own), room, depth); }
    Node* build(const Layers& layers, Size room, size_t depth);
    void addChild(Node& parent, const Layer& child, size_t depth);
    void reportIdleChanges(Node& node, const Layers& layers);
    void report(const Node* node, const std::string& what) {
        missing::report("layout", path_ + ": " + (node ? node->getName() + "." : "") + what);
    }

    std::string path_;
    std::string number_;  // of the copy that is being built
    std::map<std::string, std::shared_ptr<const rapidjson::Document>> files_;
    std::list<rapidjson::Document> madeUp_;  // what short forms stand for
    std::set<const Value*> changed_;         // entries of a "with" that have found their widget
    const Value* defaults_ = nullptr;
    int nodes_ = 0;
};

// An object, or null.
const Value* Builder::load(const std::string& path) {
    auto [entry, isNew] = files_.try_emplace(path);
    if (isNew) entry->second = parse(path);
    const rapidjson::Document* document = entry->second.get();
    if (isNew && document && document->HasParseError())
        report(nullptr, path + " is broken at byte " + std::to_string(document->GetErrorOffset()));
    if (!document || document->HasParseError() || !document->IsObject()) return nullptr;
    if (isNew) addSheets(find(*document, "sheets"));
    return document;
}

void Builder::addSheets(const Value* names) {
    if (!names || !names->IsArray()) return;
    for (auto& name : names->GetArray()) {
        if (!SpriteFrameCache::get().addSheet(getText(&name))) report(nullptr, "sheet " + getText(&name));
    }
}

Layer Builder::findPart(const std::string& name, const Layer& user) {
    if (name.ends_with(".json")) return {load(name), name};
    auto in = [&](const std::string& path, const std::string& part) -> Layer {
        const Value* file = load(path);
        const Value* parts = file ? find(*file, "parts") : nullptr;
        return {parts && parts->IsObject() ? find(*parts, part) : nullptr, path};
    };
    if (size_t mark = name.find('#'); mark != std::string::npos)
        return in(name.substr(0, mark), name.substr(mark + 1));
    // A part that uses its own name builds on the shared one.
    Layer own = in(user.file, name);
    return own.object && own.object != user.object ? own : in(kSharedParts, name);
}

Layers Builder::collectLayers(const Layer& own) {
    Layers layers;
    Layer next = own;
    while (next.object && next.object->IsObject() && layers.size() < kMaxDepth) {
        next.changes = own.changes;
        layers.push_back(next);
        std::string part = getText(find(*next.object, "use"));
        if (part.empty()) break;
        next = findPart(part, next);
        if (!next.object) report(nullptr, "use " + part);
    }
    return layers;
}

std::string Builder::numbered(std::string name) const {
    if (size_t star = name.find('*'); star != std::string::npos && !number_.empty())
        name.replace(star, 1, number_);
    return name;
}

// Lays what a "with" says about this widget over it. False when it is to be left out.
bool Builder::applyChanges(Layers& layers) {
    if (layers.empty()) return true;
    const std::vector<Layer> changes = layers.front().changes;
    for (auto with = changes.begin(); with != changes.end(); ++with) {
        const Value* change = find(*with->object, numbered(layers.getKindAndName().second));
        if (!change) continue;
        changed_.insert(change);
        if (change->IsString()) {
            rapidjson::Document& renaming = madeUp_.emplace_back(rapidjson::kObjectType);
            renaming.AddMember("name", rapidjson::StringRef(change->GetString()), renaming.GetAllocator());
            change = &renaming;
        }
        if (!change->IsObject()) return false;
        Layers more = collectLayers({change, with->file, {with + 1, changes.end()}});
        layers.insert(layers.begin(), more.begin(), more.end());
    }
    return true;
}

// Who names a place or a size overrules the "at" and the "fill" of the part that he uses.
void Builder::place(Node& node, const Layers& layers, Size room) {
    size_t posRank = layers.getRank("pos"), atRank = layers.getRank("at"), fillRank = layers.getRank("fill");
    Vec2 anchor = node.getAnchorPoint();
    if (!layers.find("pos")) node.setPosition(anchor.x * room.width, anchor.y * room.height);
    if (const Value* at = layers.find("at"); at && atRank <= posRank) {
        std::optional<Vec2> side = readSide(at);
        Vec2 offset = atRank == posRank ? readLayoutPoint(layers.find("pos")) : Vec2{};
        side ? node.setPosition(Vec2{side->x * room.width, side->y * room.height} + offset)
             : report(&node, "at");
    }
    const Value* fill = layers.find("fill");
    if (!fill || fillRank > layers.getRank("size")) return;
    bool upright = std::abs(node.getRotation()) == 90;
    auto turned = [&](Size size) { return upright ? Size{size.height, size.width} : size; };
    std::optional<Rect> rect = readFill(*fill, turned(node.getContentSize()), room);
    if (!rect) return report(&node, "fill");
    node.setContentSize(turned(rect->size()));
    // Its container has grown with the size that it had until now.
    if (auto* view = dynamic_cast<ScrollView*>(&node); view && !layers.find("inner"))
        view->setInnerSize(rect->size());
    if (fillRank <= std::min(posRank, atRank))
        node.setPosition(rect->x + anchor.x * rect->width, rect->y + anchor.y * rect->height);
}

// A text named "caption" in the middle, which never grows wider than its parent.
void Builder::addCaption(Node& parent, const Layers& layers, size_t depth) {
    const Value* caption = layers.find("caption");
    if (!caption || !caption->IsString()) return;
    rapidjson::Document& text = madeUp_.emplace_back(rapidjson::kObjectType);
    text.AddMember("text", "caption", text.GetAllocator());
    text.AddMember("string", rapidjson::StringRef(caption->GetString()), text.GetAllocator());
    text.AddMember("fit", parent.getContentSize().width - 2 * kCaptionMargin, text.GetAllocator());
    addChild(parent, {&text, path_, layers.getChanges(layers.size())}, depth);
}

Node* Builder::build(const Layers& said, Size room, size_t depth) {
    if (depth > kMaxDepth || nodes_ >= kMaxNodes) {
        report(nullptr, "too large");
        return nullptr;
    }
    ++nodes_;
    auto [kind, name] = said.getKindAndName();
    Node* node = createByLayoutKind(kind);
    if (!node) {
        report(nullptr, (name.empty() ? "a widget" : name) + " has no kind");
        return nullptr;
    }
    node->setName(numbered(name));

    Layers layers = said;
    const Value* ofKind = defaults_ ? find(*defaults_, kind) : nullptr;
    if (ofKind && ofKind->IsObject()) layers.push_back({ofKind, kDefaults});

    auto* panel = dynamic_cast<Layout*>(node);
    if (panel && !layers.find("size")) panel->setContentSize(room);
    for (auto& wrong : applyLayoutKeys(*node, layers.getValues(), number_)) report(node, wrong);
    place(*node, layers, room);

    addCaption(*node, said, depth);
    for (size_t rank = said.size(); rank-- > 0;) {
        const Value* children = find(*said[rank].object, "children");
        if (!children || !children->IsArray()) continue;
        std::vector<Layer> changes = said.getChanges(rank);
        for (auto& child : children->GetArray()) addChild(*node, {&child, said[rank].file, changes}, depth);
    }
    reportIdleChanges(*node, said);
    return node;
}

void Builder::addChild(Node& parent, const Layer& own, size_t depth) {
    Layers layers = collectLayers(own);
    const Value* repeat = layers.find("repeat");
    int copies = repeat ? layers.getNumber("repeat", 0) : 1;
    int columns = std::max(layers.getNumber("columns", 0), 0);
    Vec2 step = readLayoutPoint(layers.find("step"));
    std::string outerNumber = number_;
    for (int i = 0; i < std::min(copies, kMaxNodes); ++i) {
        if (repeat) number_ = std::to_string(int64_t{layers.getNumber("from", 1)} + i);
        Layers changed = layers;
        if (!applyChanges(changed)) continue;
        Node* child = build(changed, parent.getContentSize(), depth + 1);
        if (!child) break;
        int column = columns ? i % columns : i, row = columns ? i / columns : i;
        child->setPosition(child->getPosition() + Vec2{step.x * column, step.y * row});
        parent.addChild(child);
    }
    number_ = outerNumber;
}

// A name in the widget's own "with" that nothing inside has is misspelt.
void Builder::reportIdleChanges(Node& node, const Layers& layers) {
    const Value* with = find(*layers.front().object, "with");
    if (!with || !with->IsObject() || layers.front().file == kSharedParts) return;
    for (auto& change : with->GetObject()) {
        if (!changed_.contains(&change.value)) report(&node, std::string("with ") + change.name.GetString());
    }
}

}  // namespace

Widget* loadLayoutFile(const std::string& path) {
    return loadLayoutFile(path, Engine::get().getWindowSize());
}

Widget* loadLayoutFile(const std::string& path, Size rootSize) {
    return dynamic_cast<Widget*>(Builder(path).buildRoot(rootSize));
}
