// A page of the game's web server in a frame of the game: a title, a way back, and the place over which the
// phone lays the page. Closing it is the way back's business, the back key's too.
#pragma once

#include "game/menu/dialog_node.h"

class CWebViewUIImpl;

class CWebViewUI : public CMenuDialogBaseNode {
public:
    static CWebViewUI* create() { return makeRef<CWebViewUI>(); }
    CWebViewUI();
    ~CWebViewUI() override;
    bool init() override;

    void SetTitle(const std::string& title);
    // The picture beside the title, from "UI/web/".
    void SetTopic(const std::string& picture);
    // The function gets what the scripts of the page say.
    void LoadURL(const std::string& url, std::function<void(const std::string&)> onMessage = nullptr);

private:
    RefPtr<CCommonDialog> dialog_;
    std::unique_ptr<CWebViewUIImpl> page_;
};
