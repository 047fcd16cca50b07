// The guide character speaks in a balloon: one speech at a time, with an arrow that follows what it speaks
// of.
//
// A speech enters, holds for five seconds and leaves; a more urgent one interrupts it. The smaller the
// number, the more urgent.
#pragma once

#include <deque>
#include <functional>

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class FiniteTimeAction;

class CHomeCommentary : public CHomeModule {
public:
    using tPriority = unsigned;
    using Function = std::function<void()>;

    // The balloon's layout; null is the usual one.
    explicit CHomeCommentary(CMenuDialogBaseNode* owner, const char* layoutPath = nullptr);
    ~CHomeCommentary() override { CHomeCommentary::Terminate(); }

    void Terminate() override;
    void BuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;

    // From now on only speeches of this priority or more urgent ones are heard.
    virtual void Reserve(tPriority priority);
    // False when it is refused by a reservation.
    virtual bool Start(tPriority priority, const std::string& text, Widget* target = nullptr,
                       Function enter = nullptr, Function hold = nullptr, Function exit = nullptr);
    virtual void Stop(tPriority priority);
    virtual void Stop();     // fades out; its exit function does not run
    virtual void Discard();  // gone at once
    virtual bool Empty() const { return !speech_ && phases_.empty(); }

    // A place on a part of a widget that a speech can point at.
    static Layout* QueryLocator(Widget* widget, const std::string& name);

protected:
    virtual float ToDelayTime(tPriority priority) const { return 0; }

private:
    struct Speech {
        tPriority priority;
        std::string text;
        RefPtr<Widget> target;
        Function enter, hold, exit;
    };
    using Phase = std::function<void()>;

    void Enter(const Speech& speech);
    void Hold(const Speech& speech);
    void Exit(const Function& exit);
    void RunPhase(FiniteTimeAction* action);
    void PhaseDone();
    void StopAllActions();
    void StartArrowAction(Widget* target);
    void StopArrowAction();
    void BuildIcon();

    const std::string layoutPath_;
    tPriority limit_ = ~0u;
    std::shared_ptr<Speech> speech_;
    std::deque<Phase> phases_;
    bool ready_ = false;

    RefPtr<Widget> balloon_, arrow_;
    RefPtr<TextBMFont> message_;
    RefPtr<ImageView> icon_;
    Vec2 iconHome_;
};
