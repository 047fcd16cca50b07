// What is left of a web page without styles and scripts.
#pragma once

#include <string>
#include <vector>

namespace web_view {

struct Paragraph {
    enum class Kind { Text, Heading, Link };
    Kind kind = Kind::Text;
    std::string text;
    std::string address;  // of a link; a whole one

    bool operator==(const Paragraph&) const = default;
};

// A link inside a sentence becomes a paragraph between its two halves. `address` is where the page came from.
std::vector<Paragraph> readPage(const std::string& html, const std::string& address);

}  // namespace web_view
