/*
 * Fetches a page over HTTP and lays its paragraphs out as a column of text widgets. `load` drops
 * the request before it, checks the address and sends a new request; the answer goes through
 * `readPage` to `show`, which replaces all children. A tap on a link asks `navigate` first and
 * comes back to `load` if that declines.
 */
#include "engine/web/page_node.h"

#include "engine/platform/http_client.h"
#include "engine/web/web_view.h"

namespace {

using web_view::Paragraph;

// Left and right of the text, and below the last paragraph.
constexpr float kMargin = 24;

struct Style {
    float size, roomAbove;
    Color3 color;
};

// By the kind of the paragraph.
constexpr Style kStyles[] = {{25, 14, {216, 226, 250}}, {32, 36, {255, 214, 102}}, {26, 20, {120, 205, 255}}};

// In the form of a page, so that `show` needs no case of its own for a failure.
const std::vector<Paragraph> kFailure = {{Paragraph::Kind::Text, "This page can't be shown right now."}};

}  // namespace

PageNode::PageNode() = default;

// The completion holds a bare pointer to this node, so it must not outlive it.
PageNode::~PageNode() { forgetRequest(); }

bool PageNode::init() {
    if (!ScrollView::init()) return false;
    setName("web_page");
    setBackground(Background::Solid);
    setBackgroundColor({22, 28, 56});
    setClippingEnabled(true);
    setTouchEnabled(true);
    return true;
}

void PageNode::forgetRequest() {
    if (request_) request_->setCompletion(nullptr);
    request_ = nullptr;
}

void PageNode::load(const std::string& address) {
    // First of all, so that a late answer for the old address can't replace what is shown from
    // here on.
    forgetRequest();
    if (address.empty()) return show({});
    // A page is not to lead to files of this machine.
    if (!address.starts_with("http://") && !address.starts_with("https://")) return show(kFailure);
    request_ = HttpRequest::create(address);
    // The address is copied for the answer that comes later: `readPage` completes relative links
    // with it.
    request_->setCompletion([this, address](HttpResponse* response) {
        const std::vector<char>& body = response->getBody();
        show(response->getStatusCode() == 200 ? web_view::readPage({body.begin(), body.end()}, address)
                                              : kFailure);
    });
    HttpClient::get().send(request_.get());
}

void PageNode::show(const std::vector<Paragraph>& paragraphs) {
    removeAllChildren();
    float depth = 0;
    for (const Paragraph& paragraph : paragraphs) {
        // The kind is the index, so the order of `kStyles` has to follow the enum.
        const Style& style = kStyles[static_cast<int>(paragraph.kind)];
        TextBMFont* text = TextBMFont::create(paragraph.text);
        text->setName("paragraph");
        text->setFontSize(style.size);
        text->setColor(style.color);
        text->setAlignment(HAlign::Left);
        text->setLineSpacing(9);
        // The width comes before the height is read below, since wrapping decides the height. It
        // is the width of the view at this moment.
        text->setLineWidth(getContentSize().width - 2 * kMargin);
        text->setAnchorPoint({0, 1});
        depth += style.roomAbove;
        // The inner height isn't known yet, so places count down from 0: a heading 40 high stands
        // at -36 and ends at depth 76, and a text after it stands at -90.
        text->setPosition({kMargin, -depth});
        depth += text->getContentSize().height;
        addChild(text);
        if (paragraph.kind != Paragraph::Kind::Link) continue;
        text->setTouchEnabled(true);
        text->setClickFunction([this, address = paragraph.address](Widget* link) {
            // Either way may take the link or the whole page off the screen.
            RefPtr<Node> held[] = {this, link};
            // For an address that isn't http or https, `load` calls `show` at once, which removes
            // the tapped widget.
            if (!web_view::navigate(address.c_str())) load(address);
        });
    }
    setInnerSize({getContentSize().width, depth + kMargin});
    // Moves everything up by the inner height: with 500, the heading at -36 comes to 464, 36 below
    // the top.
    for (auto& text : getChildren()) text->setPosition(text->getPosition() + Vec2{0, getInnerSize().height});
    jumpToTop();
}
