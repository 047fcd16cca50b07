// A regular expression (POSIX extended, so [[:digit:]] and its like work) that must match a whole text.
#pragma once

#include <memory>
#include <string>
#include <string_view>

class Pattern {
public:
    // A broken expression matches nothing: patterns are partly made of names from data.
    explicit Pattern(std::string_view expression);
    ~Pattern();

    bool matches(const std::string& text) const;

private:
    struct Compiled;
    std::unique_ptr<Compiled> compiled_;
};
