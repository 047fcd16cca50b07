// A screen after a quest that shows its news step by step and is closed by a tap.
//
//     void BuildView(Layout* layout, Time now) override {
//         BuildTitleView(layout);
//         BuildInteractiveView();
//         AddSkipStep();
//         AddCount([this](float time) { ...one frame...; return isOver; }, [this] { ...the final values...
//         }); AddStep([this] { PlayEffect("rf001_002", panel, [this] { Ready(); }); }); AddCloseStep();
//     }
#pragma once

#include "game/app/base/flow/step_queue.h"
#include "game/app/base/time/time.h"
#include "game/menu/dialog_node.h"

class CAppXae;
class CColorModalWindow;
struct tQuestGameData;

class CResultModule : public CMenuDialogBaseNode {
public:
    virtual bool Initialize(Ref* param);
    // Back from a screen that it has opened it is simply there again.
    virtual void ReInitialize(Ref* param);
    using CMenuDialogBaseNode::AnimeIn;
    using CMenuDialogBaseNode::AnimeOut;
    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;
    void update(float time) override { UpdateView(GetRoot(), CGameTool::NowTime()); }

    // The world's name, and that of the stage, step or season.
    static std::pair<std::string, std::string> CreateTitleCaption(const tQuestGameData& quest);

protected:
    virtual const char* GetJsonPath() const = 0;
    virtual void BuildView(Layout* layout, Time now) = 0;
    virtual void RebuildView(Layout* layout, Time now) {}
    virtual void UpdateView(Layout* layout, Time now);

    void BuildTitleView(Layout* layout);
    // Lays a window over the screen that takes all taps, and opens the screen. Then the first step runs.
    void BuildInteractiveView();

    // --- Steps. Each says when it is done; the next one runs in the frame after. ---
    void AddStep(std::function<void()> step) { steps_.Add(std::move(step)); }
    void Ready() { ready_ = true; }
    // `frame` runs until it answers true or the player skips; then `finish` shows the true final values.
    void AddCount(std::function<bool(float time)> frame, Done finish);
    // From this step on a tap skips, closes the screen, or reaches the layout.
    void AddSkipStep();
    void AddCloseStep();
    void AddReleaseStep();

    // Until the end of the count that the tap was meant for.
    bool IsSkipped() const { return skipped_; }
    void EndSkip() { skipped_ = false; }

    // It plays once and leaves. `done` also runs when the effect or the parent is missing.
    CAppXae* PlayEffect(const std::string& name, Node* parent, Done done = nullptr);

private:
    void OnWindowTap(Done function);

    CColorModalWindow* window_ = nullptr;  // a child
    CStepQueue steps_;
    bool ready_ = false, skipped_ = false, returning_ = false;
};
