// An independent part of the home screen: it finds its own widgets in the one layout, looks at the clock
// every frame, and opens its own requests and dialogs over the home.
//
// The home calls all its modules in one order: `Initialize` once, then `BuildView`, then `RebuildView`
// whenever the home is shown anew, and `UpdateView` in every frame while it is seen.
#pragma once

#include <functional>

#include "game/app/base/class_name.h"
#include "game/app/base/time/time.h"

class CAppXae;
class CMenuDialogBaseNode;
class Layout;
class Node;
class Widget;

class CHomeModule {
public:
    explicit CHomeModule(CMenuDialogBaseNode* owner) : owner_(owner) {}
    virtual ~CHomeModule() = default;

    virtual void Initialize() {}
    virtual void Terminate() {}
    virtual void BuildView(Layout* root, Time now) {}
    virtual void RebuildView(Layout* root, Time now) {}
    virtual void UpdateView(Layout* root, Time now) {}
    // Whether it has started a tutorial.
    virtual bool TryTutorial() { return false; }
    virtual const char* GetClassName() const { return ClassNameOf(typeid(*this)); }

    // Scenes and dialogs open through it. It outlives its modules.
    CMenuDialogBaseNode* GetParent() const { return owner_; }

protected:
    // Either function may be empty; a null widget is passed over.
    static void SetLongTapEvent(Widget* widget, std::function<void()> onTap, std::function<void()> onLongTap);
    // At the parent's origin, in the place of its effect of that name. The animation's number is its tag.
    static CAppXae* PlayEffect(Node* parent, const char* path, const char* name, int animation, bool loop);

private:
    CMenuDialogBaseNode* const owner_;
};
