/*
 * Keeps the stack of open scenes and carries out the changes to it. A Safe function blocks touches
 * and hands a closure to Defer, or to Leave when scenes are removed, and the root's next update
 * runs it. The closure calls one of the immediate functions, which alter the stack and then tell
 * the scenes through AfterChange. Leave may first let the top scene play its ending and run
 * "release_auto", which shows the collected scenes and then resumes the waiting change. Residents
 * are also held by name, so they outlive their place on the stack.
 */
#include "game/app/scene/scene_manager.h"

#include <optional>
#include <ranges>

#include "engine/base/missing.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/back_key_lock.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/z_orders.h"
#include "game/app/stage/input.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/net/network_manager.h"

namespace {

// Asked before touches are blocked: a request for an unknown name returns without leaving a block
// that no change would lift.
bool isKnown(const std::string& name) {
    if (CSceneFactory::IsExist(name)) return true;
    missing::report("scene", name);
    return false;
}

// The second tap of a double tap belongs to the screen of the first, not to the one that this has opened: for
// a moment the same place takes no touch there. Lies in front of everything.
class CDoubleTapGuard : public Node {
public:
    bool init() override {
        TouchListener* listener = TouchListener::create();
        listener->onBegan = [this](Touch* touch, Event* event) {
            const std::string screen = CSceneManager::CurrentScreenName();
            // Both limits must hold. After a tap at (100, 100), a touch at (130, 140) is 50 away;
            // 0.2 seconds later it counts as the second, and is stopped if the screen has changed
            // since the first began.
            const bool isSecond = sinceTap_ < kSeconds && touch->getLocation().distance(tap_) < kFinger;
            if (isSecond && screen != screen_) {
                event->stop();
                return false;
            }
            screen_ = screen;
            return true;
        };
        listener->onEnded = [this](Touch* touch, Event*) {
            tap_ = touch->getLocation();
            sinceTap_ = 0;
        };
        addListener(listener);
        scheduleUpdate();
        return true;
    }
    // By the frames' clock: it stands still while a screen takes long to open.
    void update(float) override { sinceTap_ += Engine::get().getTrueFrameTime(); }

private:
    static constexpr float kSeconds = 0.3f, kFinger = 80;
    std::string screen_;
    Vec2 tap_;
    // Starts at the limit, so that the very first touch is not taken for a second one.
    float sinceTap_ = kSeconds;
};

}  // namespace

CSceneManager::CSceneManager() = default;
CSceneManager::~CSceneManager() = default;

bool CSceneManager::Initialize(CStable* root) {
    root_ = root;
    touchBlock_ = Node::create();
    if (!touchBlock_) return false;
    CAppTool::SetAndroidBackDelegate(root, keyBackClicked);
    CAppTool::toModal(touchBlock_.get());
    BlockTouches(false);
    root->addChild(touchBlock_.get(), nsZOrder::kTouchBlock);
    root->addChild(makeRef<CDoubleTapGuard>(), nsZOrder::kDoubleTapGuard);
    return true;
}

void CSceneManager::First(const std::string& name) {
    Scene* scene = Scene::create();
    scene->addChild(mpInstance->root_.get());
    Engine::get().runScene(scene);
    // Runs at once instead of waiting for an update. On the empty stack kReplace removes nothing
    // and just adds the scene.
    _State(name, nullptr, kReplace);
}

// --- Changes, from the next update on ---

void CSceneManager::SafePush(const std::string& name, Ref* param) {
    if (!isKnown(name)) return;
    mpInstance->BlockTouches(true);
    // The closure holds a reference to the parameter, which keeps it alive until the change runs.
    mpInstance->Defer([name, param = RefPtr<Ref>(param)] { _State(name, param.get(), kPush); });
}

void CSceneManager::SafeReplace(const std::string& name, Ref* param, bool endFirst) {
    if (!isKnown(name)) return;
    mpInstance->Leave(nullptr, endFirst, false,
                      [name, param = RefPtr<Ref>(param)] { _State(name, param.get(), kReplace); });
}

void CSceneManager::SafePop(Ref* param, bool endFirst) {
    mpInstance->Leave(nullptr, endFirst, false,
                      [param = RefPtr<Ref>(param)] { _PopStable(param.get(), true); });
}

void CSceneManager::SafePopOnly(Ref* param, bool endFirst) {
    mpInstance->Leave(nullptr, endFirst, false,
                      [param = RefPtr<Ref>(param)] { _PopStable(param.get(), false); });
}

void CSceneManager::SafePopRepeat(const std::string& name, Ref* param, bool endFirst) {
    // The raw pointer is read only during this call; the closure carries its own copy of the name.
    mpInstance->Leave(name.c_str(), endFirst, false,
                      [name, param = RefPtr<Ref>(param)] { _PopRepeatStable(name, param.get(), true); });
}

void CSceneManager::SafePopPush(const char* popTo, const std::string& name, Ref* param, bool endFirst,
                                bool clearReleases) {
    if (!isKnown(name)) return;
    // Copied, as the caller's text may be gone by the next update. The optional keeps null, which
    // means one scene, apart from a name.
    auto back = popTo ? std::optional<std::string>(popTo) : std::nullopt;
    mpInstance->Leave(popTo, endFirst, clearReleases, [back, name, param = RefPtr<Ref>(param)] {
        _PopPush(back ? back->c_str() : nullptr, name, param.get());
    });
}

void CSceneManager::Defer(Change change) {
    CAppCall::RegistOnce([change = std::move(change)] {
        // Lifted before the change and not after it, so that a block which the change itself sets,
        // as CloseFailed does, stays in force.
        mpInstance->BlockTouches(false);
        change();
    });
}

// Without scenes to release and without an ending, the change is simply deferred. Otherwise it
// waits in up to two stages: the top scene's ending first, then "release_auto", whose last step
// calls afterReleases_, and that defers the change itself.
void CSceneManager::Leave(const char* popTo, bool endFirst, bool clearReleases, Change change) {
    BlockTouches(true);
    if (clearReleases) {
        releases_.clear();
        afterReleases_ = nullptr;
    } else {
        CollectReleases(popTo);
    }
    RefPtr<CSceneBase> top = Top();
    if (releases_.empty() && !endFirst) return Defer(std::move(change));

    Change goOn = [change = std::move(change)] { mpInstance->Defer(change); };
    if (!releases_.empty()) {
        afterReleases_ = std::move(goOn);
        // Uses RegistOnce and not Defer, so touches stay blocked while "release_auto" is pushed.
        goOn = [] { CAppCall::RegistOnce([] { _State("release_auto", nullptr, kPush); }); };
    }
    // A scene that answers true has taken over goOn and must call it, or the change never happens.
    // In all other cases it goes on here.
    if (!(endFirst && top && top->EndDelegate(goOn))) goOn();
}

// Asks the scenes that are about to go, from the top down, what they want shown. With the stack
// menu, shop, item and popTo "menu", item and then shop are asked; with null only item is. A popTo
// that is not on the stack makes it ask them all, just as the pop will remove them all.
void CSceneManager::CollectReleases(const char* popTo) {
    for (size_t i = stack_.size(); i-- > 0;) {
        if (popTo && stack_[i]->GetSceneName() == popTo) return;
        std::string name = stack_[i]->EndScene();
        if (!name.empty() && isKnown(name)) releases_.push_back(name);
        if (!popTo) return;
    }
}

// Hands the list over and leaves it empty, so that no scene is shown twice.
std::deque<std::string> CSceneManager::GetReleaseAuto() { return std::exchange(mpInstance->releases_, {}); }

void CSceneManager::SafePopReleaseAuto() {
    mpInstance->BlockTouches(true);
    mpInstance->Defer([] {
        // The scene below is not shown again here, since the waiting change decides what comes
        // next.
        _PopStable(nullptr, false);
        callOnce(mpInstance->afterReleases_);
    });
}

// --- Changes at once ---

void CSceneManager::_State(const std::string& name, Ref* param, Way way) {
    auto resident = mpInstance->residents_.find(name);
    bool isNew = resident == mpInstance->residents_.end();
    RefPtr<CSceneBase> scene = isNew ? CSceneFactory::Create(name) : resident->second.get();
    if (!scene) return;
    if (isNew) {
        if (scene->hasFlag(CSceneBase::kResident)) mpInstance->residents_[name] = scene;
        mpInstance->root_->addChild(scene.get());
    }
    if (way == kPush)
        mpInstance->_PushStable(scene.get());
    else
        mpInstance->_ReplaceStable(scene.get());
    // By now the scene is on the stack, so its Initialize already finds itself as the current
    // scene and visible.
    scene->Show(true);
    if (!isNew)
        scene->ReInitialize(param);
    else if (!scene->Initialize(param))
        mpInstance->CloseFailed(scene.get());
    mpInstance->AfterChange();
}

// A banner may name a screen that can't do without its parameter. Nothing of it is there that would close it.
void CSceneManager::CloseFailed(CSceneBase* scene) {
    BlockTouches(true);
    // Deferred, so that _State can finish with this scene first. The reference keeps the scene
    // alive for the comparison, even if it has left the stack by then.
    Defer([held = RefPtr(scene)] {
        if (mpInstance->Top() != held.get()) return;  // it has led on by itself
        _PopStable(nullptr, true);
        gFadeIn();  // who opens a screen behind a fade leaves that to the screen
    });
}

void CSceneManager::_PopStable(Ref* param, bool showBelow) {
    if (!mpInstance->Top()) return;
    mpInstance->RemoveTop();
    if (showBelow && mpInstance->Top()) mpInstance->ShowTopAgain(param);
}

// The scenes in between are removed without being shown or reinitialized; only the one that ends
// on top is, once and with the parameter.
void CSceneManager::_PopRepeatStable(const std::string& name, Ref* param, bool show) {
    while (mpInstance->Top() && !IsCurrentScene(name)) _PopStable(nullptr, false);
    if (show && mpInstance->Top()) mpInstance->ShowTopAgain(param);
}

// With the stack menu, shop, item, popTo "menu" and the name "quest", the result is menu, quest.
// The scene laid bare in between gets no ReInitialize.
void CSceneManager::_PopPush(const char* popTo, const std::string& name, Ref* param) {
    if (popTo)
        _PopRepeatStable(popTo, nullptr, false);
    else
        _PopStable(nullptr, false);
    _State(name, param, kPush);
}

void CSceneManager::_PushStable(CSceneBase* scene) {
    CSceneBase* top = Top();
    // The old top is hidden only if neither side objects: the new scene is no overlay and the old
    // one does not stay visible.
    if (top && !scene->hasFlag(CSceneBase::kOverlay) && !top->hasFlag(CSceneBase::kStaysVisible))
        top->Show(false);
    stack_.push_back(scene);
}

void CSceneManager::_ReplaceStable(CSceneBase* scene) {
    // A top with kNotReplaced stays on the stack below the new scene and, unlike in a push, is not
    // hidden.
    if (Top() && !Top()->hasFlag(CSceneBase::kNotReplaced)) RemoveTop();
    stack_.push_back(scene);
}

void CSceneManager::RemoveTop() {
    // Needs a stack that is not empty; both callers check that. The reference keeps the scene
    // alive until the end of this function.
    RefPtr<CSceneBase> scene = Top();
    if (scene->hasFlag(CSceneBase::kResident)) {
        // A resident gets no Terminate and remains a child of the root, ready to be shown again.
        scene->Show(false);
    } else {
        scene->Terminate();
        scene->removeFromParent();
    }
    stack_.pop_back();
}

void CSceneManager::ShowTopAgain(Ref* param) {
    RefPtr<CSceneBase> top = Top();
    top->Show(true);
    // Runs even if the scene was visible all along, for example below an overlay, where Show does
    // nothing.
    top->ReInitialize(param);
    AfterChange();
}

void CSceneManager::AfterChange() {
    // Goes over a copy, because a scene may change the stack in its TopChanged; the copy also
    // keeps the scenes alive meanwhile.
    for (auto& scene : std::vector(stack_)) scene->TopChanged();
    // What has changed since the last scene, or could not be written then, reaches its file.
    if (CSaveData::mpInstance) CSaveData::mpInstance->Write(false);
    if (CSystemData::mpInstance) CSystemData::mpInstance->Write(false);
}

// --- Questions ---

CSceneBase* CSceneManager::SearchScene(const std::string& name) {
    for (auto& scene : mpInstance->stack_)
        if (scene->GetSceneName() == name) return scene.get();
    return nullptr;
}

void CSceneManager::SetSceneVisible(const std::string& name, bool visible) {
    if (CSceneBase* scene = SearchScene(name)) scene->Show(visible);
}

bool CSceneManager::GetSceneVisible(const std::string& name) {
    CSceneBase* scene = SearchScene(name);
    return scene && scene->IsShow();
}

std::string CSceneManager::CurrentSceneName() {
    CSceneBase* top = mpInstance->Top();
    return top ? top->GetSceneName() : "*unknown*";
}

// Overlays are passed over, so for the double tap guard a request that opens over a screen is no
// change of screen. Empty when there are only overlays or nothing.
std::string CSceneManager::CurrentScreenName() {
    for (auto& scene : std::views::reverse(mpInstance->stack_))
        if (!scene->hasFlag(CSceneBase::kOverlay)) return scene->GetSceneName();
    return "";
}

bool CSceneManager::IsCurrentScene(const std::string& name) { return CurrentSceneName() == name; }

bool CSceneManager::_IsCurrentName(const std::string& name, const char* stop) {
    if (!stop) return IsCurrentScene(name);
    auto& stack = mpInstance->stack_;
    for (auto scene = stack.rbegin(); scene != stack.rend(); ++scene) {
        // `stop` is tested first, so a name equal to it gives false. With menu, shop, item and
        // stop "shop", "item" gives true and "menu" false.
        if ((*scene)->GetSceneName() == stop) return false;
        if ((*scene)->GetSceneName() == name) return true;
    }
    return false;
}

std::vector<std::string> CSceneManager::CollectSceneNames() {
    std::vector<std::string> names;
    for (auto& scene : mpInstance->stack_) names.push_back(scene->GetSceneName());
    return names;
}

std::string CSceneManager::PrintS() {
    std::string lines;
    for (auto& name : CollectSceneNames()) lines += "     > " + name + "\n";
    return lines;
}

// --- The back key ---

bool CSceneManager::IsBackKeyBlocked() const {
    auto covers = [](const CFade* fade) { return fade && fade->IsFadeOut(); };
    bool waitsForServer = CNetworkManager::mpInstance && CNetworkManager::mpInstance->IsBusy();
    // The empty stack is tested first and counts as blocked, which lets both callers use Top()
    // without a check of their own.
    return !Top() || touchBlock_->isVisible() || covers(CFadeST::mpInstance) ||
           covers(CFadeNearST::mpInstance) || waitsForServer || CBackKeyLock::IsHeld();
}

bool CSceneManager::IsEnableKeyback() {
    return !mpInstance->IsBackKeyBlocked() && mpInstance->Top()->IsEnableKeyback();
}

void CSceneManager::keyBackClicked() {
    if (mpInstance->IsBackKeyBlocked()) return;
    // Held because the handler may take this very scene off the stack.
    RefPtr<CSceneBase> top = mpInstance->Top();
    top->KeyBackClicked();
}

// --- Beside the scenes ---

void CSceneManager::AddToStable(Node* node) { mpInstance->root_->addChild(node); }
void CSceneManager::AddToStable(Node* node, int zOrder) { mpInstance->root_->addChild(node, zOrder); }

void CSceneManager::SetResidentSceneVisible(const std::string& name, bool visible) {
    // Reaches children that are not on the stack as well. It sets only the visibility: unlike
    // Show, it leaves position and updates alone.
    for (auto& child : mpInstance->root_->getChildren())
        if (child->getName() == name) child->setVisible(visible);
}
