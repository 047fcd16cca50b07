/*
 * Lays the phone's web view over a marked panel of a game dialog and takes both away together.
 * init builds the dialog with its way back and switches the screenshot button off; LoadURL then
 * measures the panel and opens a page object over it; the destructor undoes both. Scripts of the
 * page reach that object through one static delegate pointer, which a new page takes over. The
 * setters and LoadURL use the dialog, so init has to run first.
 */
#include "game/menu/web/web_view.h"

#include "engine/platform/view.h"
#include "game/app/base/text/text_format.h"
#include "game/app/platform/native_web_view.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/z_orders.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/app/sound/sound.h"
#include "game/data/user/status.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/look.h"

// One page, open as long as this lives.
class CWebViewUIImpl : public CNativeWebViewDelegate {
public:
    // The area is in device pixels, y from the top.
    CWebViewUIImpl(const std::string& url, Vec2 topLeft, Vec2 bottomRight,
                   std::function<void(const std::string&)> onMessage)
        : onMessage_(std::move(onMessage)) {
        CNativeWebView::s_pWebViewDelegate = this;
        view_ = CNativeWebView::create();
        // The view wants a corner and a size: corners (40, 200) and (680, 1100) give x 40, y 200,
        // width 640 and height 900.
        view_->setRect(static_cast<int>(topLeft.x), static_cast<int>(topLeft.y),
                       static_cast<int>(bottomRight.x - topLeft.x),
                       static_cast<int>(bottomRight.y - topLeft.y));
        view_->setVisibility(true);
        view_->loadUrl(url);
    }
    ~CWebViewUIImpl() override {
        // Another page may hold the shared pointer by now; clearing it then would cut that page
        // off from its messages.
        if (CNativeWebView::s_pWebViewDelegate == this) CNativeWebView::s_pWebViewDelegate = nullptr;
        view_->loadUrl("");
        view_->destroy();
    }

    void callbackFromJS(CNativeWebView*, const std::string& message) override { onMessage_(message); }

private:
    RefPtr<CNativeWebView> view_;
    Callback<void(const std::string&)> onMessage_;
};

// Defined here, where CWebViewUIImpl is complete: the header only declares it, and the unique_ptr
// needs the whole type to delete a page.
CWebViewUI::CWebViewUI() = default;

bool CWebViewUI::init() {
    InitializeEmptyLayout();
    dialog_ = CreateCommonDialog("UI/UI_webview.json", CCommonDialog::kAttach);
    dialog_->setLocalZOrder(nsZOrder::kHelpPage);
    auto goBack = [] {
        gPlaySE("se_002_cancel");
        CSceneManager::SafePop(nullptr, true);
    };
    dialog_->ButtonEvent2("button_back", goBack);
    Keyback(goBack);
    if (auto* twitter = nsSNSProfileData::CTwitterManager::mpInstance)
        twitter->SetEnable_ScreenshotButton(false);
    dialog_->Show(true);
    return true;
}

CWebViewUI::~CWebViewUI() {
    if (auto* twitter = nsSNSProfileData::CTwitterManager::mpInstance)
        twitter->SetEnable_ScreenshotButton(true);
    page_ = nullptr;
    dialog_->removeFromParent();
    tUserStatus::Instance().webViewParam.clear();  // it named one notice, for one showing
}

void CWebViewUI::SetTitle(const std::string& title) { dialog_->Name("txt_title", title); }

void CWebViewUI::SetTopic(const std::string& picture) {
    CAppUIUtil::SetImageAuto(dialog_->GetRoot(), "img_topic", FormatText("UI/web/%s.png", picture));
}

void CWebViewUI::LoadURL(const std::string& url, std::function<void(const std::string&)> onMessage) {
    page_ = nullptr;  // the phone has one view, which the next page takes over
    Widget* mask = dialog_->Enable("panel_mask", true);
    // The previous page is already closed at this point, so a layout without the panel leaves the
    // frame empty.
    if (!mask) return;
    // World y points up, so maxY is the top edge: (minX, maxY) becomes the top left corner and
    // (maxX, minY) the bottom right one.
    Rect area = mask->getWorldBox();
    page_ = std::make_unique<CWebViewUIImpl>(url, View::get()->toView({area.minX(), area.maxY()}),
                                             View::get()->toView({area.maxX(), area.minY()}),
                                             std::move(onMessage));
}

namespace {
const CSceneFactoryMethod kScene("webview_ui_test",
                                 ISceneFactoryMethod<TMenuDialogBaseEasyScene<CWebViewUI>>);
}
