// Texts that may be absent.
#pragma once

#include <concepts>
#include <string>
#include <string_view>

// A text of a master record. One that the table leaves out reads as "" wherever a text is wanted, and is
// false in a condition:
//
//     SetText(panel, "txt_name", chara->name);
//     if (chara->evoId) ...
//     worldId = stage->worldId.str();  // assigning to a std::string must say which form it means
//
// It takes the place of the text's address in the record's bytes.
class RecordText {
public:
    RecordText() = default;
    constexpr explicit RecordText(const char* text) : text_(text) {}
    RecordText& operator=(const char* text) { return *this = RecordText(text); }

    const char* c_str() const { return text_ ? text_ : ""; }
    std::string str() const { return c_str(); }
    bool empty() const { return !*c_str(); }
    const char* OrNull() const { return text_; }

    operator const char*() const { return c_str(); }
    operator std::string() const { return c_str(); }
    operator std::string_view() const { return c_str(); }
    // A template, so that it doesn't go on to become a number.
    template <std::same_as<bool> Bool>
    operator Bool() const {
        return text_ != nullptr;
    }

    // By their characters.
    bool operator==(const RecordText& other) const { return *this == other.c_str(); }
    bool operator==(const char* other) const { return std::string_view(c_str()) == (other ? other : ""); }
    bool operator==(const std::string& other) const { return other == c_str(); }
    bool operator==(std::nullptr_t) const { return !text_; }

    friend std::string operator+(std::string left, const RecordText& right) { return left += right.c_str(); }
    friend std::string operator+(const RecordText& left, const std::string& right) {
        return left.c_str() + right;
    }
    friend std::string operator+(const char* left, const RecordText& right) { return left + right.str(); }
    friend std::string operator+(const RecordText& left, const char* right) { return left.str() + right; }
    friend std::string operator+(const RecordText& left, const RecordText& right) {
        return left + right.c_str();
    }

private:
    const char* text_;
};

// For a parameter that takes a text in any form, and null for none.
struct TextView : std::string_view {
    TextView(const char* text) : std::string_view(text ? text : "") {}
    TextView(const RecordText& text) : std::string_view(text.c_str()) {}
    TextView(const std::string& text) : std::string_view(text) {}
    TextView(std::string_view text) : std::string_view(text) {}

    std::string str() const { return {data(), size()}; }
};

// For a parameter where no text means something else than an empty one.
class TextOrNull {
public:
    TextOrNull(const char* text) : text_(text) {}
    TextOrNull(const RecordText& text) : text_(text.OrNull()) {}

    operator const char*() const { return text_; }

private:
    const char* text_;
};
