// Both bars. They live in the scene "glmenu", which stays on the stack under the menu screens; outside the
// menus there is no manager, and callers test for that.
#pragma once

#include "game/menu/bars/menu_bar.h"
#include "game/menu/bars/status_bar.h"
#include "game/menu/routes/params/title/global_menu.h"

class CGlobalMenuManager : public Node {
public:
    using CInitParam = CGlobalMenuParam;
    static constexpr int kTag = 904097;

    static CGlobalMenuManager* pInstance();
    static CGlobalMenuManager* create(Ref* param);
    virtual bool Initialize(Ref* param);

    void SetVisibleTop(bool show, bool animate);
    void SetVisibleButtom(bool show, bool animate);
    void SetVisible(bool show, bool animate) { RequestVisible(show, animate); }
    void RequestVisible(bool show, bool animate);
    void RequestVisible(bool top, bool bottom, bool animate);
    enum class eChangeAnime { HideAll, ShowAll, ShowTop };
    static void ChangeAnime(eChangeAnime change);
    // For the end of an entrance: `done`, and then both bars come.
    static std::function<void()> ThenShowAll(std::function<void()> done);

    void RefreshAll(bool force);
    Node* ButtomButton(unsigned index) const { return menu_ ? menu_->GetButton(index) : nullptr; }
    // After every change of scene.
    void UpdateMenuButton();
    void UpdateBadge(const std::string& scene);
    void UpdateTelop(const std::string& scene);

private:
    void LoadJson();

    RefPtr<CGlobalMenuForMenu> menu_;
    RefPtr<CGlobalMenuForStatus> status_;
};
