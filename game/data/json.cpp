/*
 * Answers typed reads on a picojson tree through untyped pointers, which keeps picojson out of the
 * header. Lookups and reads go through As, which gives null for a missing value as for one of
 * another type, so a chain of lookups runs on through empty views down to the default. JsonText
 * owns the tree they point into.
 */
#include "game/data/json.h"

#include <cstdlib>

#include "engine/base/parse_json.h"
#include "game/app/base/numbers.h"

namespace {

template <class T>
const T* As(const void* value) {
    auto json = static_cast<const picojson::value*>(value);
    return json && json->is<T>() ? &json->get<T>() : nullptr;
}

}  // namespace

Json Json::operator[](std::string_view member) const {
    auto object = As<picojson::object>(value_);
    if (!object) return {};
    auto found = object->find(std::string(member));
    return found == object->end() ? Json() : Json(&found->second);
}

Json Json::operator[](size_t index) const {
    auto array = As<picojson::array>(value_);
    return array && index < array->size() ? Json(&(*array)[index]) : Json();
}

size_t Json::size() const {
    auto array = As<picojson::array>(value_);
    return array ? array->size() : 0;
}

void Json::ForEachMember(const std::function<void(const std::string&, Json)>& visit) const {
    if (auto object = As<picojson::object>(value_))
        for (auto& [name, value] : *object) visit(name, Json(&value));
}

bool Json::IsObject() const { return As<picojson::object>(value_); }
bool Json::IsText() const { return As<std::string>(value_); }

int Json::Int(int otherwise) const {
    auto number = As<double>(value_);
    if (!number) return otherwise;
    // Clamped first because converting a double outside the range of int is undefined: 3e9 gives
    // 2147483647.
    return static_cast<int>(std::clamp<double>(*number, INT32_MIN, INT32_MAX));
}

uint32_t Json::U32(uint32_t otherwise) const {
    auto text = As<std::string>(value_);
    if (!text) return otherwise;
    // A text that doesn't begin with a number gives 0, not the default; "5000000000" gives
    // 4294967295.
    return static_cast<uint32_t>(std::min<long long>(std::strtoll(text->c_str(), nullptr, 10), UINT32_MAX));
}

uint64_t Json::U64(uint64_t otherwise) const {
    auto text = As<std::string>(value_);
    return text ? CAppTool::str2u64(text->c_str()) : otherwise;
}

bool Json::Flag(bool otherwise) const {
    if (auto flag = As<bool>(value_)) return *flag;
    return Int(otherwise) != 0;
}

std::string Json::Text(std::string otherwise) const {
    auto text = As<std::string>(value_);
    return text ? *text : otherwise;
}

uint32_t Json::Count() const {
    // The text form serves as the default of the number form: for "12" U32 gives 12, which Int
    // hands back since it finds no number. A number of -3 ends as 0.
    return std::max(0, Int(static_cast<int>(std::min<uint32_t>(U32(), INT32_MAX))));
}

struct JsonText::Content {
    picojson::value root;
};

JsonText::JsonText(std::string_view text) : content_(std::make_unique<Content>()) {
    // A non-empty answer is an error; the reset drops whatever was parsed before it.
    if (!parseJson(content_->root, text).empty()) content_->root = {};
}

JsonText::~JsonText() = default;

Json JsonText::Root() const { return Json(&content_->root); }
