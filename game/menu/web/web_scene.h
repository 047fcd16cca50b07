// Screens that show one web page: help, notices, terms of service and others, by their scene names
// (web_scene.cpp lists them).
//
// Pages of the game's own server open in the screen; a link to anywhere else closes it and opens the browser.
// A page closes the screen with a link to "razuzere:close", and leads to another one with "razuzere:" and the
// name of its scene, or of a request that leads there ("shopenter_t").
#pragma once

#include "game/app/scene/scene_helpers.h"
#include "game/app/scene/scene_param.h"
#include "game/menu/web/web_view.h"

class CWebSceneBase : public CSceneBase {
public:
    void Terminate() override;
    void KeyBackClicked() override { view_->KeybackClicked(); }
    bool IsEnableKeyback() const override { return view_ && view_->IsEnableKeyback(); }

protected:
    void InitializeCore();
    CWebViewUI* GetView() const { return view_.get(); }

private:
    void SetWebViewCallBack();
    // Whether the game deals with the address itself.
    bool Follow(const std::string& address);
    bool Leave(std::function<void()> then);

    RefPtr<CWebViewUI> view_;
    CPushGlobalmenu menuBar_;
    bool leaving_ = false;
};

// Any address, for whoever opens the screen with this parameter.
struct tWebPage {
    std::string url;
    std::function<void(const std::string&)> onMessage;
};
using CWebviewParam = TSceneParam<tWebPage>;

class CWebviewScene : public CSceneBase {
public:
    bool Initialize(Ref* param) override;
};
