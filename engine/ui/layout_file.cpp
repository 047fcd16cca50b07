#include "engine/ui/layout_file.h"

#include <rapidjson/document.h>

#include "engine/base/missing.h"
#include "engine/platform/files.h"
#include "engine/render/sprite_frame.h"
#include "engine/scene/engine.h"
#include "engine/ui/layout_keys.h"
#include "engine/ui/widgets.h"

namespace {

using rapidjson::Value;

constexpr const char* kDefaults = "UI/defaults.json";
constexpr size_t kMaxDepth = 50;
constexpr int kMaxNodes = 5000;

const Value* find(const Value& object, const std::string& key) {
    auto member = object.FindMember(key.c_str());
    return member == object.MemberEnd() ? nullptr : &member->value;
}

std::string getText(const Value* value) { return value && value->IsString() ? value->GetString() : ""; }

// An object and the file that it stands in, where the parts that it uses are looked up.
struct Layer {
    const Value* object;
    std::string file;
};

// What is said about one widget, by weight: its own words, those of the part that it uses, the defaults of
// its kind.
struct Layers : std::vector<Layer> {
    const Value* find(const std::string& key) const {
        for (auto& layer : *this) {
            if (const Value* value = ::find(*layer.object, key)) return value;
        }
        return nullptr;
    }
    int getNumber(const char* key, int otherwise) const {
        const Value* value = find(key);
        return value && value->IsInt() ? value->GetInt() : otherwise;
    }
};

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
    Layers collectLayers(const Layer& own);
    Node* build(const Layer& own, Size room, size_t depth) { return build(collectLayers(own), room, depth); }
    Node* build(const Layers& layers, Size room, size_t depth);
    void addChild(Node& parent, const Layer& child, size_t depth);
    void reportUnknownKeys(Node& node, const Layers& layers);
    void report(const Node* node, const std::string& what) {
        missing::report("layout", path_ + ": " + (node ? node->getName() + "." : "") + what);
    }

    std::string path_;
    std::string number_;  // of the copy that is being built
    std::map<std::string, rapidjson::Document> files_;
    const Value* defaults_ = nullptr;
    int nodes_ = 0;
};

// An object, or null.
const Value* Builder::load(const std::string& path) {
    auto [entry, isNew] = files_.try_emplace(path);
    rapidjson::Document& document = entry->second;
    if (isNew) {
        constexpr unsigned kFlags = rapidjson::kParseIterativeFlag | rapidjson::kParseCommentsFlag |
                                    rapidjson::kParseTrailingCommasFlag;
        std::string text = FileUtils::get().getStringFromFile(path);
        document.Parse<kFlags>(text.c_str());
        if (document.HasParseError() && text.size() > 1)
            report(nullptr, path + " is broken at byte " + std::to_string(document.GetErrorOffset()));
        if (!document.HasParseError() && document.IsObject()) addSheets(find(document, "sheets"));
    }
    return !document.HasParseError() && document.IsObject() ? &document : nullptr;
}

void Builder::addSheets(const Value* names) {
    if (!names || !names->IsArray()) return;
    for (auto& name : names->GetArray()) {
        if (!SpriteFrameCache::get().addSheet(getText(&name))) report(nullptr, "sheet " + getText(&name));
    }
}

Layers Builder::collectLayers(const Layer& own) {
    Layers layers;
    Layer next = own;
    while (next.object && next.object->IsObject() && layers.size() < kMaxDepth) {
        layers.push_back(next);
        std::string part = getText(find(*next.object, "use"));
        if (part.empty()) break;
        if (part.ends_with(".json")) {
            next = {load(part), part};
        } else {
            const Value* file = load(next.file);
            const Value* parts = file ? find(*file, "parts") : nullptr;
            next.object = parts && parts->IsObject() ? find(*parts, part) : nullptr;
        }
        if (!next.object) report(nullptr, "use " + part);
    }
    return layers;
}

Node* Builder::build(const Layers& said, Size room, size_t depth) {
    if (depth > kMaxDepth || nodes_ >= kMaxNodes) {
        report(nullptr, "too large");
        return nullptr;
    }
    ++nodes_;
    // {"button": "button_1"} gives kind and name at once; "name" is for those that use a part.
    std::string kind, name;
    for (auto& layer : said) {
        if (name.empty()) name = getText(find(*layer.object, "name"));
        for (auto& member : layer.object->GetObject()) {
            if (!isLayoutKind(member.name.GetString())) continue;
            if (kind.empty()) kind = member.name.GetString();
            if (name.empty()) name = getText(&member.value);
        }
    }
    Node* node = createByLayoutKind(kind);
    if (!node) {
        report(nullptr, (name.empty() ? "a widget" : name) + " has no kind");
        return nullptr;
    }
    if (size_t star = name.find('*'); star != std::string::npos && !number_.empty())
        name.replace(star, 1, number_);
    node->setName(name);

    Layers layers = said;
    const Value* ofKind = defaults_ ? find(*defaults_, kind) : nullptr;
    if (ofKind && ofKind->IsObject()) layers.push_back({ofKind, kDefaults});

    auto* panel = dynamic_cast<Layout*>(node);
    if (panel && !layers.find("size")) panel->setContentSize(room);
    auto lookUp = [&](const char* key) { return layers.find(key); };
    for (auto& wrong : applyLayoutKeys(*node, lookUp, number_)) report(node, wrong);
    if (!layers.find("pos")) {
        Vec2 anchor = node->getAnchorPoint();
        node->setPosition(anchor.x * room.width, anchor.y * room.height);
    }
    reportUnknownKeys(*node, said);

    if (const Value* caption = layers.find("caption"); caption && caption->IsString()) {
        rapidjson::Document text(rapidjson::kObjectType);
        text.AddMember("text", "caption", text.GetAllocator());
        text.AddMember("string", rapidjson::StringRef(caption->GetString()), text.GetAllocator());
        addChild(*node, {&text, path_}, depth);
    }
    for (auto layer = said.rbegin(); layer != said.rend(); ++layer) {
        const Value* children = find(*layer->object, "children");
        if (!children || !children->IsArray()) continue;
        for (auto& child : children->GetArray()) addChild(*node, {&child, layer->file}, depth);
    }
    return node;
}

void Builder::addChild(Node& parent, const Layer& own, size_t depth) {
    Layers layers = collectLayers(own);
    const Value* repeat = layers.find("repeat");
    int copies = repeat ? layers.getNumber("repeat", 0) : 1;
    int columns = std::max(layers.getNumber("columns", 0), 0);
    Vec2 step = readLayoutPoint(layers.find("step"));
    std::string outerNumber = number_;
    for (int i = 0; i < copies; ++i) {
        if (repeat) number_ = std::to_string(int64_t{layers.getNumber("from", 1)} + i);
        Node* child = build(layers, parent.getContentSize(), depth + 1);
        if (!child) break;
        int column = columns ? i % columns : i, row = columns ? i / columns : i;
        child->setPosition(child->getPosition() + Vec2{step.x * column, step.y * row});
        parent.addChild(child);
    }
    number_ = outerNumber;
}

void Builder::reportUnknownKeys(Node& node, const Layers& layers) {
    static const std::set<std::string> structure = {"name",    "use",    "parts", "sheets", "children",
                                                    "caption", "repeat", "from",  "step",   "columns"};
    for (auto& layer : layers) {
        for (auto& member : layer.object->GetObject()) {
            std::string key = member.name.GetString();
            if (!structure.count(key) && !isLayoutKind(key) && !isLayoutKey(node, key)) report(&node, key);
        }
    }
}

}  // namespace

Widget* loadLayoutFile(const std::string& path) {
    return loadLayoutFile(path, Engine::get().getWindowSize());
}

Widget* loadLayoutFile(const std::string& path, Size rootSize) {
    return dynamic_cast<Widget*>(Builder(path).buildRoot(rootSize));
}
