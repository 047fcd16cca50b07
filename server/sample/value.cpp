/*
 * Implements a JSON value as a kind plus one store for each sort of content. `parse` turns a text
 * into nested values through `converted`, and `write` turns them back. Looking for something that
 * isn't there gives the kind Nothing instead of an error, and `write` leaves such members out.
 * Assignment and comparison treat numbers and their digits as alike, which the rest of the server
 * relies on.
 */
#include "server/sample/value.h"

#include "engine/base/parse_json.h"

namespace server {
namespace {

// One shared empty value, so that reading can answer a reference. It is made at first use and thus
// ready for the globals of other files.
const Value& nothing() {
    static const Value value;
    return value;
}

Value converted(const picojson::value& json) {
    if (json.is<bool>()) return json.get<bool>();
    if (json.is<double>()) return json.get<double>();
    if (json.is<std::string>()) return json.get<std::string>();
    if (json.is<picojson::array>()) {
        Value list = Value::list();
        for (auto& entry : json.get<picojson::array>()) list.add(converted(entry));
        return list;
    }
    if (!json.is<picojson::object>()) return {};
    // The empty list of members makes this an object from the start; otherwise `{}` would turn
    // into nothing.
    Value object(std::initializer_list<Value::Members::value_type>{});
    for (auto& [name, member] : json.get<picojson::object>()) object[name] = converted(member);
    return object;
}

// What tells the entries of a list apart: the slot of a character, else the id of an item, a machine or a
// world.
Value& entryNamed(Value& list, const std::string& name) {
    // The keys are tried one after another over the whole list, so a match by "so" goes before one
    // by "id". A name that isn't found becomes a new entry with that "id".
    for (const char* key : {"so", "id", "mid", "wld"})
        if (Value* entry = list.find(key, name)) return *entry;
    return list.add({{"id", name}});
}

}  // namespace

Value::Value() = default;
Value::Value(bool flag) : kind_(Kind::Flag), number_(flag) {}
Value::Value(double number) : kind_(Kind::Number), number_(number) {}
Value::Value(const char* text) : Value(std::string(text)) {}
Value::Value(std::string text) : kind_(Kind::Text), text_(std::move(text)) {}
Value::Value(std::initializer_list<Members::value_type> members) : kind_(Kind::Object), members_(members) {}
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value::~Value() = default;

Value Value::list(std::list<Value> entries) {
    Value list;
    list.kind_ = Kind::List;
    list.entries_ = std::move(entries);
    return list;
}

// The copy in `other` lets a value be replaced by a part of itself. A number written over a text
// goes round once more as a text: 7 over "5" gives "7".
Value& Value::operator=(Value other) {
    if (isText() && other.kind_ == Kind::Number) return *this = other.text();
    kind_ = other.kind_;
    number_ = other.number_;
    text_.swap(other.text_);
    entries_.swap(other.entries_);
    members_.swap(other.members_);
    return *this;
}

double Value::real() const {
    double number = isText() ? std::atof(text_.c_str()) : number_;
    // The limit also turns infinity and NaN into 0.
    return std::abs(number) < 1e18 ? number : 0;  // whatever a request says fits a long
}

std::string Value::text() const {
    if (kind_ != Kind::Number && kind_ != Kind::Flag) return text_;
    // 5 gives "5", 2.5 gives "2.500000" and a true flag "1".
    return number_ == number() ? std::to_string(number()) : std::to_string(number_);
}

bool Value::operator==(const Value& other) const {
    // Nothing equals only nothing, not 0 or "". Otherwise a search for 0 would find entries that
    // lack the member.
    if (!*this || !other) return kind_ == other.kind_;
    bool isNested = isList() || isObject() || other.isList() || other.isObject();
    return isNested ? json() == other.json() : text() == other.text();
}

// Creates a missing member, so that it can be written to. The reference stays good while others
// are added.
Value& Value::operator[](const std::string& name) {
    // A member that was only looked for leaves no trace in the text.
    if (!*this) kind_ = Kind::Object;
    return members_[name];
}

const Value& Value::operator[](const std::string& name) const {
    auto found = members_.find(name);
    return found == members_.end() ? nothing() : found->second;
}

// Members of `changes` that are nothing are skipped, so merging can't delete. A list in `changes`
// replaces the old one whole; only an object reaches single entries.
void Value::merge(const Value& changes) {
    if (!changes.isObject() || !(isObject() || isList())) return void(*this = changes);
    for (auto& [name, change] : changes.members_)
        if (change) (isList() ? entryNamed(*this, name) : members_[name]).merge(change);
}

// Walks the list from its beginning. Past the end it answers nothing, so callers may read parallel
// lists of unequal length.
const Value& Value::at(size_t index) const { return index < size() ? *std::next(begin(), index) : nothing(); }

Value& Value::add(Value entry) {
    kind_ = Kind::List;
    return entries_.emplace_back(std::move(entry));
}

Value& Value::addFirst(Value entry) {
    kind_ = Kind::List;
    return entries_.emplace_front(std::move(entry));
}

const Value* Value::find(const std::string& member, const Value& wanted) const {
    for (const Value& entry : entries_)
        if (entry[member] == wanted) return &entry;
    return nullptr;
}

Value* Value::find(const std::string& member, const Value& wanted) {
    // The cast is allowed because this object isn't const here.
    return const_cast<Value*>(std::as_const(*this).find(member, wanted));
}

Value& Value::findOrAdd(const std::string& member, const Value& wanted) {
    Value* found = find(member, wanted);
    return found ? *found : add({{member, wanted}});
}

// `unwanted` is a copy because callers may pass a member of the very entry that goes, as the shop
// does when it draws its goods.
size_t Value::remove(const std::string& member, Value unwanted) {
    return removeIf([&](const Value& entry) { return entry[member] == unwanted; });
}

size_t Value::removeIf(const std::function<bool(const Value&)>& unwanted) {
    return entries_.remove_if(unwanted);
}

std::string Value::json(bool indented) const {
    std::string out;
    write(out, 0, indented);
    return out;
}

void Value::write(std::string& out, int depth, bool indented) const {
    if (isText()) return void(out += picojson::value(text_).serialize());
    if (kind_ == Kind::Flag) return void(out += number_ ? "true" : "false");
    if (!isList() && !isObject()) return void(out += *this ? text() : "null");
    const size_t begin = out.size();
    auto next = [&] {
        // More than the bracket since `begin` means that an entry came before.
        if (out.size() > begin + 1) out += ',';
        if (indented && depth < 3) out += "\n" + std::string(4 * (depth + 1), ' ');
    };
    out += isList() ? '[' : '{';
    for (const Value& entry : entries_) {
        next();
        entry.write(out, depth + 1, indented);
    }
    for (auto& [name, member] : members_) {
        // Whether a member leaves a trace shows only once it is written, so the text is cut back
        // to here, comma and line break included.
        const size_t without = out.size();
        next();
        out += picojson::value(name).serialize() + ":";
        const size_t value = out.size();
        member.write(out, depth + 1, indented);
        // An object with members that still came out as the two characters "{}" held only missing
        // ones. A truly empty object has no members and stays.
        bool wasOnlyLookedInto = !member.members_.empty() && out.size() == value + 2;
        if (!member || wasOnlyLookedInto) out.resize(without);
    }
    out += isList() ? ']' : '}';
}

std::optional<Value> Value::parse(const std::string& json, std::string* error) {
    picojson::value parsed;
    std::string complaint = parseJson(parsed, json);
    if (error) *error = complaint;
    if (!complaint.empty()) return std::nullopt;
    return converted(parsed);
}

}  // namespace server
