// The stack of scenes, and how one screen leads to the next.
//
// Screens use the Safe functions: touches are blocked at once, and the change happens in the root's next
// update (see game/app/base/flow/call.h). Changes asked for in a row happen one after the other. The
// parameter goes to the scene that ends on top. `endFirst` lets the top scene play its closing animation
// before.
//
// A name that is not registered changes nothing.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/app/base/singleton.h"
#include "game/app/scene/scene_base.h"

class CStable;

class CSceneManager : public TSingleton<CSceneManager> {
public:
    CSceneManager();
    ~CSceneManager();
    bool Initialize(CStable* root);
    CStable* GetRoot() const { return root_.get(); }

    // Puts the root into the running scene of the engine and shows the first screen at once.
    static void First(const std::string& name);

    // --- Changes, from the next update on ---
    static void SafePush(const std::string& name, Ref* param = nullptr);
    static void SafeReplace(const std::string& name, Ref* param = nullptr, bool endFirst = false);
    // The scene below is shown again.
    static void SafePop(Ref* param = nullptr, bool endFirst = false);
    // The scene below stays as it is.
    static void SafePopOnly(Ref* param = nullptr, bool endFirst = false);
    // Pops until the named scene is on top; without such a scene nothing is left.
    static void SafePopRepeat(const std::string& name, Ref* param = nullptr, bool endFirst = false);
    // Pops one scene (null) or back to the named one, then pushes. `clearReleases` forgets the scenes that
    // others wanted shown before they go.
    static void SafePopPush(const char* popTo, const std::string& name, Ref* param = nullptr,
                            bool endFirst = false, bool clearReleases = false);

    // --- Changes at once ---
    enum Way { kReplace, kPush };
    static void _State(const std::string& name, Ref* param, Way way);
    static void _PopStable(Ref* param, bool showBelow);
    static void _PopRepeatStable(const std::string& name, Ref* param, bool show);
    static void _PopPush(const char* popTo, const std::string& name, Ref* param);

    // --- Questions ---
    // The lowest scene of that name, or null.
    static CSceneBase* SearchScene(const std::string& name);
    static void SetSceneVisible(const std::string& name, bool visible);
    static bool GetSceneVisible(const std::string& name);
    // "*unknown*" on an empty stack.
    static std::string CurrentSceneName();
    // The same without the requests that lie over it.
    static std::string CurrentScreenName();
    static bool IsCurrentScene(const std::string& name);
    // Whether the name lies above the first scene called `stop`; without `stop` whether it is on top.
    static bool _IsCurrentName(const std::string& name, const char* stop = nullptr);
    // The lowest first.
    static std::vector<std::string> CollectSceneNames();
    // The same for a developer's eyes, a line each.
    static std::string PrintS();
    // Whether the back key would be taken now.
    static bool IsEnableKeyback();
    static void keyBackClicked();

    // --- Beside the scenes ---
    static void AddToStable(Node* node);
    static void AddToStable(Node* node, int zOrder);
    // Of every child of the root with that name.
    static void SetResidentSceneVisible(const std::string& name, bool visible);

    // --- For the scene "release_auto", which shows what others wanted shown before they go ---
    static std::deque<std::string> GetReleaseAuto();
    static void SafePopReleaseAuto();

private:
    using Change = std::function<void()>;

    CSceneBase* Top() const { return stack_.empty() ? nullptr : stack_.back().get(); }
    void BlockTouches(bool block) { touchBlock_->setVisible(block); }
    bool IsBackKeyBlocked() const;

    // Registers a change for the next update, which lifts the touch block.
    void Defer(Change change);
    // Changes that remove scenes.
    void Leave(const char* popTo, bool endFirst, bool clearReleases, Change change);
    void CollectReleases(const char* popTo);

    void _PushStable(CSceneBase* scene);
    void _ReplaceStable(CSceneBase* scene);
    void CloseFailed(CSceneBase* scene);
    void RemoveTop();
    void ShowTopAgain(Ref* param);
    void AfterChange();

    RefPtr<CStable> root_;
    RefPtr<Node> touchBlock_;
    std::map<std::string, RefPtr<CSceneBase>> residents_;
    std::vector<RefPtr<CSceneBase>> stack_;
    std::deque<std::string> releases_;
    Change afterReleases_;
};
