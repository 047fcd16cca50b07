// The web view of a desktop: fetches a page and shows it as text that scrolls. A tap on a link opens it here,
// unless the navigation filter (web_view.h) deals with it.
#pragma once

#include "engine/ui/scroll_view.h"
#include "engine/web/page.h"

class HttpRequest;

class PageNode : public ScrollView {
public:
    static PageNode* create() { return makeRef<PageNode>(); }
    PageNode();
    ~PageNode() override;
    bool init() override;

    // An empty address empties the view.
    void load(const std::string& address);

private:
    void forgetRequest();
    void show(const std::vector<web_view::Paragraph>& paragraphs);

    RefPtr<HttpRequest> request_;
};
