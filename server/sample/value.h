// A piece of JSON that is short to read and to change.
//
//     Value gift = {{"id", "itm0003"}, {"nu", 5}, {"acq", digits(now)}};
//     gift["nu"] += 1;
//     for (Value& item : player["item"]["li"]) ...
//
// The game wants an `int` as a number and an unsigned one as a text of digits. A number that is written over
// a text stays a text, so only a new field needs `digits`; `number` reads either. What isn't there reads as
// 0,
// "" or an empty list, and is left out when the value is written as a text.
#pragma once

#include <concepts>
#include <functional>
#include <list>
#include <map>
#include <optional>
#include <string>

namespace server {

class Value {
public:
    using Members = std::map<std::string, Value>;

    Value();
    Value(bool flag);
    Value(double number);
    template <std::integral Number>
    Value(Number number) : Value(static_cast<double>(number)) {}
    Value(const char* text);
    Value(std::string text);
    Value(std::initializer_list<std::pair<const std::string, Value>> members);
    static Value list(std::list<Value> entries = {});

    Value(const Value&);
    Value(Value&&) noexcept;
    ~Value();
    Value& operator=(Value other);

    explicit operator bool() const { return kind_ != Kind::Nothing; }
    bool isText() const { return kind_ == Kind::Text; }
    bool isList() const { return kind_ == Kind::List; }
    bool isObject() const { return kind_ == Kind::Object; }
    long number() const { return static_cast<long>(real()); }
    double real() const;
    std::string text() const;  // of a number, too
    // A number equals the text of its digits.
    bool operator==(const Value& other) const;
    Value& operator+=(long more) { return *this = number() + more; }
    Value& operator-=(long less) { return *this = number() - less; }
    Value& operator|=(long bits) { return *this = number() | bits; }

    // --- As an object ---
    Value& operator[](const std::string& name);
    const Value& operator[](const std::string& name) const;
    Members& members() { return members_; }
    const Members& members() const { return members_; }
    // Objects are merged member by member. An object is merged into a list by the ids of its entries:
    // {"itm0003": {"nu": 5}}. Anything else takes the place of what was there.
    void merge(const Value& changes);

    // --- As a list. An entry stays where it is while others come and go. ---
    size_t size() const { return entries_.size(); }
    const Value& at(size_t index) const;
    std::list<Value>::iterator begin() { return entries_.begin(); }
    std::list<Value>::iterator end() { return entries_.end(); }
    std::list<Value>::const_iterator begin() const { return entries_.begin(); }
    std::list<Value>::const_iterator end() const { return entries_.end(); }
    Value& add(Value entry);
    Value& addFirst(Value entry);
    // The first entry whose member has that value; null without one.
    Value* find(const std::string& member, const Value& wanted);
    const Value* find(const std::string& member, const Value& wanted) const;
    Value& findOrAdd(const std::string& member, const Value& wanted);
    // Both answer how many entries went.
    size_t remove(const std::string& member, Value unwanted);
    size_t removeIf(const std::function<bool(const Value&)>& unwanted);

    std::string json(bool indented = false) const;
    // No value for what is no JSON; `error` then says why.
    static std::optional<Value> parse(const std::string& json, std::string* error = nullptr);

private:
    enum class Kind { Nothing, Flag, Number, Text, List, Object };
    void write(std::string& out, int depth, bool indented) const;

    Kind kind_ = Kind::Nothing;
    double number_ = 0;
    std::string text_;
    std::list<Value> entries_;
    Members members_;
};

// An unsigned number as it travels.
inline Value digits(long number) { return std::to_string(number); }

}  // namespace server
