// The scenes that talk to the server. One shows the connecting indicator, waits until the client is free and
// the server wants to hear of the same action again, sends it, and then makes way for the next scene or for
// the one below. What went wrong ends in a dialog; each policy offers its own way out
// (game/app/scene/scene_names.h: OnError).
//
// game/app/scene/scene_names.cpp lists them all: name, action, policy, next scene.
#pragma once

#include "game/app/scene/scene_base.h"
#include "game/net/net_param.h"

class CCommonDialog;
struct RequestScene;

class CNetworkSceneBase : public CSceneBase {
public:
    CNetworkSceneBase();

    bool Initialize(Ref* param) override;
    void Terminate() override;
    void update(float time) override;

    // Leaves in place of the scene manager's pop.
    void SetPopFunction(std::function<void(Ref*)> function) { pop_ = std::move(function); }

protected:
    // --- How the request has ended ---
    virtual void NetworkSuccess() = 0;
    virtual void ServerErrorDialogIn();

    // --- Ways out ---
    virtual void CallbackReleaseButton_ToTitle();
    virtual void CallbackReleaseButton_GiveUp();
    // The caller's function that runs before this scene leaves for the title, or leaves a question to him.
    virtual CNetParam::nType LastFunction() const { return CNetParam::kExtra; }

    enum class Second { None, ToTitle, GiveUp };  // the button beside "Retry"
    CCommonDialog* CreateErrorDialog(Second second);
    CCommonDialog* CreateDialog(const std::string& text, const char* caption, std::function<void()> function);
    void MessageDialogOut();
    CCommonDialog* GetDialog() const { return dialog_.get(); }
    // The server's refusals: the second button comes with the second one.
    void RefusalDialogIn(Second second);

    // Runs one of the caller's functions and goes on, or back.
    void CallbackOnce(CNetParam::nType type);
    void ToNext(bool handOwnerBack);
    void ToPrevious();
    void ScenePop(Ref* param);
    CNetParam* GetParam() const { return param_.get(); }
    void ReleaseParam() { param_ = nullptr; }

private:
    void CleanUniqueParam();
    void Send(bool retry);
    void LetOthersAsk();
    void Callback();
    void HandleError();
    void LeaveToCaller();
    void FarewellDialogIn();
    void Retry();
    void ToDownload();
    void ToAppStore();
    void ToRedirectUrl();

    const RequestScene* row_ = nullptr;
    RefPtr<CNetParam> param_;
    RefPtr<CCommonDialog> dialog_;
    std::function<void(Ref*)> pop_;
    unsigned failures_ = 0;
    float elapsed_ = 0;
    bool waiting_ = false, gone_ = false;
};

class CNetworkSceneErrorToTitle : public CNetworkSceneBase {
protected:
    void NetworkSuccess() override { ToNext(false); }
};

class CNetworkSceneGiveUpError : public CNetworkSceneBase {
protected:
    void NetworkSuccess() override { ToNext(false); }
    void ServerErrorDialogIn() override { RefusalDialogIn(Second::GiveUp); }
    void CallbackReleaseButton_GiveUp() override;
};

class CNetworkSceneAllowTheError : public CNetworkSceneBase {
protected:
    void NetworkSuccess() override;
    void ServerErrorDialogIn() override;
};

class CNetworkSceneFade : public CNetworkSceneBase {
protected:
    void NetworkSuccess() override;
    void ServerErrorDialogIn() override;
    void CallbackReleaseButton_GiveUp() override;
    CNetParam::nType LastFunction() const override { return CNetParam::kFailure; }
};
