// Menus for developers: columns of buttons over everything else. One menu opens another and comes back when
// that one is left. No finished game makes the manager; without it nothing is shown.
//
//     auto* menu = CDebugMenuBase::create(nullptr);
//     menu->RegistButton("fill stamina", [] { ... });
#pragma once

#include <deque>
#include <functional>
#include <string>

#include "engine/ui/scroll_view.h"
#include "game/app/base/singleton.h"

class CDebugMenuBase : public Ref {
public:
    // Takes the place of the parent, if there is one, until "[BACK]" is touched.
    static CDebugMenuBase* create(CDebugMenuBase* parent) { return makeRef<CDebugMenuBase>(parent); }
    bool init(CDebugMenuBase* parent);

    void RegistButton(const std::string& text, std::function<void()> onTouch);
    void updateButtonText(const std::string& button, const std::string& text);
    void Show(bool show);
    bool IsShow() const { return view_->isVisible(); }
    ScrollView* GetView() const { return view_.get(); }

private:
    void GoBack();

    RefPtr<ScrollView> view_;
    RefPtr<CDebugMenuBase> parent_;
};

class CDebugMenuManager : public Node, public TSingleton<CDebugMenuManager> {
public:
    static CDebugMenuManager* Create() { return makeRef<CDebugMenuManager>(); }
    bool init() override;
    void update(float time) override;

    // Holds the menu while it is there. One that was left goes in the next frame.
    void Regist(CDebugMenuBase* menu);
    void Remove(CDebugMenuBase* menu) { left_.push_back(menu); }
    void Show(bool show) { setVisible(show); }
    // False without a manager.
    static bool IsShow() { return mpInstance && mpInstance->isVisible(); }

private:
    std::vector<RefPtr<CDebugMenuBase>> menus_;
    std::deque<RefPtr<CDebugMenuBase>> left_;
};
