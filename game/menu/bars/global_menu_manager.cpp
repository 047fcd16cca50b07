/*
 * Owns the two menu bars and passes requests for visibility, refreshing, badges and ticker on to
 * them. Outside code reaches the manager through pInstance, which searches the scene "glmenu" on
 * each call. When the top scene changes, TopChanged has the menu bar brought up to date with the
 * name of the current scene.
 */
#include "game/menu/bars/global_menu_manager.h"

#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/z_orders.h"

CGlobalMenuManager* CGlobalMenuManager::pInstance() {
    CSceneBase* scene = CSceneManager::mpInstance ? CSceneManager::SearchScene("glmenu") : nullptr;
    return scene ? dynamic_cast<CGlobalMenuManager*>(scene->getChildByTag(kTag)) : nullptr;
}

CGlobalMenuManager* CGlobalMenuManager::create(Ref* param) {
    auto* manager = makeRef<CGlobalMenuManager>();
    manager->Initialize(param);
    return manager;
}

bool CGlobalMenuManager::Initialize(Ref* param) {
    setTag(kTag);
    // A null parameter or one of another type gives null here, and the bars then start visible.
    auto* given = dynamic_cast<CInitParam*>(param);
    // The bars must exist before visibility is set, since the setters skip a missing bar and the
    // request would be lost.
    LoadJson();
    RequestVisible(!given || !given->startHidden, false);
    return true;
}

void CGlobalMenuManager::LoadJson() {
    // Clearing first lets the bars be built again without leaving the old pair on the screen.
    removeAllChildren();
    menu_ = makeRef<CGlobalMenuForMenu>();
    status_ = makeRef<CGlobalMenuForStatus>();
    addChild(menu_.get());
    addChild(status_.get());
}

void CGlobalMenuManager::SetVisibleTop(bool show, bool animate) {
    if (status_) status_->SetShown(show, animate);
}

void CGlobalMenuManager::SetVisibleButtom(bool show, bool animate) {
    if (menu_) menu_->SetShown(show, animate);
}

void CGlobalMenuManager::RequestVisible(bool show, bool animate) { RequestVisible(show, show, animate); }

void CGlobalMenuManager::RequestVisible(bool top, bool bottom, bool animate) {
    SetVisibleButtom(bottom, animate);
    SetVisibleTop(top, animate);
}

void CGlobalMenuManager::ChangeAnime(eChangeAnime change) {
    CGlobalMenuManager* manager = pInstance();
    if (!manager) return;
    // HideAll gives top and bottom false, ShowAll both true, and ShowTop true for the status bar
    // alone.
    manager->RequestVisible(change != eChangeAnime::HideAll, change == eChangeAnime::ShowAll, true);
}

// The manager is looked up when the returned function runs, not when it is made, so it may be kept
// past the end of the menus. An empty `done` is skipped and the bars still come.
std::function<void()> CGlobalMenuManager::ThenShowAll(std::function<void()> done) {
    return [done = std::move(done)] {
        callIfSet(done);
        ChangeAnime(eChangeAnime::ShowAll);
    };
}

void CGlobalMenuManager::RefreshAll(bool force) {
    if (status_) status_->RefreshAll(force);
    if (menu_) menu_->RefreshAll(force);
}

void CGlobalMenuManager::UpdateMenuButton() {
    if (!menu_) return;
    menu_->UpdateMenuButton();
    UpdateTelop(CSceneManager::CurrentSceneName());
    UpdateBadge(CSceneManager::CurrentSceneName());
}

void CGlobalMenuManager::UpdateBadge(const std::string& scene) {
    if (menu_) menu_->UpdateBadge(scene);
}

void CGlobalMenuManager::UpdateTelop(const std::string& scene) {
    if (menu_) menu_->UpdateTelop(scene);
}

namespace {

class CMenuGlobalMenuScene : public CSceneBase {
public:
    bool Initialize(Ref* param) override {
        // Creation finishes before the manager becomes a child, so pInstance cannot find it yet
        // while its own Initialize runs.
        addChild(CGlobalMenuManager::create(param));
        setLocalZOrder(nsZOrder::kBars);
        return CSceneManager::SearchScene("glmenu") == this;  // a banner's second one would be a dead end
    }
    void TopChanged() override {
        // Goes through the search, so it is the manager of the scene found under the name that is
        // updated.
        if (auto* manager = CGlobalMenuManager::pInstance()) manager->UpdateMenuButton();
    }
};

const CSceneFactoryMethod kScene("glmenu", ISceneFactoryMethod<CMenuGlobalMenuScene>);

}  // namespace
