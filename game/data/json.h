// A value inside a parsed JSON text, read tolerantly: a member that is missing is an empty view, and a view
// that is empty or of another type answers the given default. A view is good as long as its JsonText.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Json {
public:
    Json() = default;

    Json operator[](std::string_view member) const;
    Json operator[](size_t index) const;
    // Elements of an array; 0 for everything else.
    size_t size() const;
    // The members of an object in byte order of their names.
    void ForEachMember(const std::function<void(const std::string& name, Json value)>& visit) const;

    // Whether there is a value at all.
    explicit operator bool() const { return value_ != nullptr; }
    bool IsObject() const;
    bool IsText() const;
    int Int(int otherwise = 0) const;            // a number, its fraction cut off
    uint32_t U32(uint32_t otherwise = 0) const;  // a text of decimal digits, as all unsigned numbers travel
    uint64_t U64(uint64_t otherwise = 0) const;  // likewise
    bool Flag(bool otherwise = false) const;     // true or false, or a number that is 0 or not
    std::string Text(std::string otherwise = {}) const;
    // The announced length of a list, in either form of number.
    uint32_t Count() const;

    class Iterator;
    Iterator begin() const;
    Iterator end() const;

private:
    friend class JsonText;
    explicit Json(const void* value) : value_(value) {}
    const void* value_ = nullptr;
};

class Json::Iterator {
public:
    Iterator(Json array, size_t index) : array_(array), index_(index) {}
    Json operator*() const { return array_[index_]; }
    Iterator& operator++() { return ++index_, *this; }
    bool operator!=(const Iterator& other) const { return index_ != other.index_; }

private:
    Json array_;
    size_t index_;
};

inline Json::Iterator Json::begin() const { return {*this, 0}; }
inline Json::Iterator Json::end() const { return {*this, size()}; }

// Parses a text and owns what is in it. The root of a text that is no JSON is an empty view.
class JsonText {
public:
    explicit JsonText(std::string_view text);
    ~JsonText();
    Json Root() const;

private:
    struct Content;
    std::unique_ptr<Content> content_;
};
