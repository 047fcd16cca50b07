// A screen without content of its own that opens one dialog after the other: a step each time the player
// comes back.
#pragma once

#include <deque>

#include "game/app/base/time/time.h"
#include "game/menu/dialog_node.h"

class CColorModalWindow;

class CMenuScheduler : public CMenuDialogBaseNode {
public:
    using Step = std::function<void(Time now)>;
    using Steps = std::deque<Step>;

    // With a background the screen stays dark between two dialogs.
    explicit CMenuScheduler(bool withBackground);
    ~CMenuScheduler() override;
    bool init() override;

    virtual bool Initialize(Ref* param);
    virtual void ReInitialize(Ref* param);
    virtual void Terminate();
    void update(float time) override;

    // Runs in place of leaving, when no step is left.
    virtual void SetEmptyEventListener(std::function<void()> function) { onEmpty_ = std::move(function); }

    using CMenuDialogBaseNode::AnimeIn;
    using CMenuDialogBaseNode::AnimeOut;
    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;

protected:
    virtual Steps CreateSchedule(Ref* param) = 0;
    virtual void BuildBackground(Node* node);
    virtual void ShowBackground(CColorModalWindow* window);
    virtual void BuildView(Layout* layout, Time now) {}
    virtual void RebuildView(Layout* layout, Time now) {}
    virtual void UpdateView(Layout* layout, Time now);

private:
    RefPtr<CColorModalWindow> background_;
    Steps steps_;
    std::function<void()> onEmpty_;
    bool armed_ = false;
};
