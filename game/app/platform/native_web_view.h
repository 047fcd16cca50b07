// The one web view that the phone lays over the game.
#pragma once

#include <string>

#include "engine/base/ref.h"
#include "game/app/platform/java_accessor.h"

class CNativeWebView;

// Gets what a page's script says.
class CNativeWebViewDelegate {
public:
    virtual ~CNativeWebViewDelegate() = default;
    virtual void callbackFromJS(CNativeWebView* view, const std::string& message) {}
};

class CNativeWebView : public Ref {
public:
    static RefPtr<CNativeWebView> create();
    ~CNativeWebView() override;

    void loadUrl(const std::string& url) { CJavaAccessor::LoadUrlWebView(url); }
    void evaluateJS(const std::string& script) { CJavaAccessor::EvaluateJS_WebView(script); }
    void setVisibility(bool visible) { CJavaAccessor::SetVisibilityWebView(visible); }
    // Device pixels, y from the top.
    void setRect(int x, int y, int width, int height) { CJavaAccessor::SetRectWebView(x, y, width, height); }
    void destroy();

    void handleCalledFromJS(const std::string& message);
    // The phone names the view by the number that it was given. One that is gone hears nothing.
    static void calledFromJS(int64_t number, const std::string& message);

    // Of the dialog that opened the last page.
    static inline CNativeWebViewDelegate* s_pWebViewDelegate = nullptr;

private:
    CNativeWebView();
    int64_t number_;
};
