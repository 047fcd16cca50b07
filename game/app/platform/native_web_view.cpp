/*
 * Ties the web view of the Android side to an object of the game through a number. A page's
 * message comes back with that number, is looked up in the map and goes on to the delegate.
 */
#include "game/app/platform/native_web_view.h"

namespace {
std::map<int64_t, CNativeWebView*> gViews;  // those that a page can still talk to
}

CNativeWebView::CNativeWebView() {
    static int64_t last = 0;
    number_ = ++last;
    // Numbers start at 1 and are not used again, so a late message can't reach a newer view.
    gViews[number_] = this;
}

// After destroy() the entry is gone already, and erasing a missing key does nothing.
CNativeWebView::~CNativeWebView() { gViews.erase(number_); }

RefPtr<CNativeWebView> CNativeWebView::create() {
    CJavaAccessor::CreateWebView();
    auto view = RefPtr<CNativeWebView>::adopt(new CNativeWebView);
    CJavaAccessor::SetJavascriptIfWebView(view->number_);
    return view;
}

void CNativeWebView::destroy() {
    gViews.erase(number_);
    CJavaAccessor::DestroyWebView();
}

void CNativeWebView::handleCalledFromJS(const std::string& message) {
    if (s_pWebViewDelegate) s_pWebViewDelegate->callbackFromJS(this, message);
}

void CNativeWebView::calledFromJS(int64_t number, const std::string& message) {
    auto found = gViews.find(number);
    if (found == gViews.end()) return;
    // Holds a reference for the length of the call, so that the view outlives a delegate that lets
    // go of it.
    RefPtr<CNativeWebView> view(found->second);  // the page may close it
    view->handleCalledFromJS(message);
}
