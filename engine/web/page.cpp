#include "engine/web/page.h"

#include <curl/curl.h>
#include <gumbo.h>

#include <regex>

namespace web_view {
namespace {

// The rest is cut off: tags that stay open inside each other cost the square of their number.
constexpr size_t kLongestPage = 128 << 10;

// Addresses of schemes that only the game knows stay as they are.
std::string resolve(const std::string& link, const std::string& base) {
    size_t mark = link.find_first_of(":/?#");
    if (mark != std::string::npos && link[mark] == ':') return link;
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    char* whole = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, base.c_str(), 0) ||
        curl_url_set(url.get(), CURLUPART_URL, link.c_str(), 0) ||
        curl_url_get(url.get(), CURLUPART_URL, &whole, 0))
        return link;
    return std::unique_ptr<char, decltype(&curl_free)>(whole, curl_free).get();
}

bool isOneOf(GumboTag tag, std::initializer_list<GumboTag> tags) {
    return std::find(tags.begin(), tags.end(), tag) != tags.end();
}

// Bold and its like are not shown, and the parser would open each again in every block that follows. Under
// other names they are tags like any other.
std::string withoutFormats(const std::string& html) {
    static const std::regex formats("<(/?)(?=(b|big|code|em|font|i|nobr|s|small|strike|strong|tt|u)[\\s/>])",
                                    std::regex::icase | std::regex::optimize);
    return std::regex_replace(html, formats, "<$1x-");
}

class Reader {
public:
    explicit Reader(const std::string& address) : address_(address) {}

    std::vector<Paragraph> read(const GumboNode& root) {
        take(root, 0);
        endParagraph();
        return std::move(paragraphs_);
    }

private:
    static constexpr int kDeepest = 200;  // a page may nest as it likes; the stack can't

    void take(const GumboNode& node, int depth) {
        if (node.type == GUMBO_NODE_TEXT || node.type == GUMBO_NODE_WHITESPACE)
            return addText(node.v.text.text);
        if (node.type != GUMBO_NODE_ELEMENT || depth > kDeepest) return;
        const GumboElement& element = node.v.element;
        if (isOneOf(element.tag, {GUMBO_TAG_HEAD, GUMBO_TAG_SCRIPT, GUMBO_TAG_STYLE})) return;

        const GumboAttribute* link =
            element.tag == GUMBO_TAG_A ? gumbo_get_attribute(&element.attributes, "href") : nullptr;
        bool isHeading = element.tag >= GUMBO_TAG_H1 && element.tag <= GUMBO_TAG_H6;
        bool standsAlone =
            link || isHeading ||
            isOneOf(element.tag, {GUMBO_TAG_P, GUMBO_TAG_DIV, GUMBO_TAG_LI, GUMBO_TAG_TR, GUMBO_TAG_BR});
        if (standsAlone) endParagraph();
        const Paragraph outer{open_.kind, "", open_.address};
        if (link) open_ = {Paragraph::Kind::Link, "", resolve(link->value, address_)};
        if (isHeading && open_.kind == Paragraph::Kind::Text) open_.kind = Paragraph::Kind::Heading;
        for (unsigned i = 0; i < element.children.length; ++i)
            take(*static_cast<const GumboNode*>(element.children.data[i]), depth + 1);
        if (!standsAlone) return;
        endParagraph();
        open_ = outer;
    }

    void addText(std::string_view text) {
        for (char letter : text) {
            if (!std::strchr(" \t\r\n\f", letter))
                open_.text += letter;
            else if (!open_.text.empty() && open_.text.back() != ' ')
                open_.text += ' ';
        }
    }

    void endParagraph() {
        if (open_.text.ends_with(' ')) open_.text.pop_back();
        if (!open_.text.empty()) paragraphs_.push_back(open_);
        open_.text.clear();
    }

    const std::string& address_;
    Paragraph open_;
    std::vector<Paragraph> paragraphs_;
};

}  // namespace

std::vector<Paragraph> readPage(const std::string& html, const std::string& address) {
    GumboOptions options = kGumboDefaultOptions;
    options.max_errors = 0;  // nobody reads them, and each would copy the stack of open tags
    const std::string text = withoutFormats(html.substr(0, kLongestPage));
    GumboOutput* page = gumbo_parse_with_options(&options, text.data(), text.size());
    std::vector<Paragraph> paragraphs = Reader(address).read(*page->root);
    gumbo_destroy_output(&options, page);
    return paragraphs;
}

}  // namespace web_view
