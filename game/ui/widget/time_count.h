// Countdowns: invisible nodes on a text, which they write anew every second of the server's clock until the
// goal is reached. A text has one: the next takes the place of the last, as when a list fills its rows again.
//
//     CTimeHH02MM::create(text, egg.hatchTime, [this] { ShowHatched(); });
#pragma once

#include <functional>
#include <string>

#include "engine/ui/widgets.h"
#include "game/app/base/time/time.h"

struct tFriendData;

class CTimeCount : public Node {
public:
    using EndFunction = std::function<void()>;

    bool init(TextBMFont* text, Time goal, EndFunction onEnd);
    using Node::init;
    virtual const char* GetClassName() const { return "CTimeCount"; }

    void ReSet(Time goal) { goal_ = goal; }
    // Counts again, also after the end. An empty function leaves the old one.
    void ReStart(Time goal, EndFunction onEnd = nullptr);
    Time GetGoalTime() const { return goal_; }
    bool isEndTime() const { return remaining_ <= 0; }

    void update(float time) override;
    void Update(Time now);

protected:
    virtual void Initialize() {}
    virtual void LocalUpdate() = 0;
    // Tags may colour the text.
    void Show(const std::string& markup);
    // From now on the text's first colon blinks once a second.
    void BlinkColon();

    Time remaining_ = 0;  // below 0 after the goal
    Time rest_ = 0;       // the same, but it stops at the last second before the goal

private:
    void ColonAction();

    TextBMFont* text_ = nullptr;  // the parent, which owns this node
    RefPtr<Node> blink_;
    Time goal_ = 0, lastNow_ = 0;
    EndFunction onEnd_;
};

template <class Count>
class TTimeCount : public CTimeCount {
public:
    // Null without a text.
    static Count* create(TextBMFont* text, Time goal, EndFunction onEnd = nullptr) {
        return makeRef<Count>(text, goal, std::move(onEnd));
    }
};

// "2 days left", "5 hrs left", "10 mins left"; red in the last twelve hours.
class CTimeEventRemain : public TTimeCount<CTimeEventRemain> {
public:
    const char* GetClassName() const override { return "CTimeEventRemain"; }

protected:
    void LocalUpdate() override;
};

// "5 hrs left", without colours.
class CTimeLeft : public TTimeCount<CTimeLeft> {
public:
    const char* GetClassName() const override { return "CTimeLeft"; }

protected:
    void LocalUpdate() override;
};

// "01:05" in hours and minutes, the seconds alone in the last minute, and at the goal that the egg has
// hatched.
class CTimeHH02MM : public TTimeCount<CTimeHH02MM> {
public:
    const char* GetClassName() const override { return "CTimeHH02MM"; }

protected:
    void LocalUpdate() override;
};

// The same with a blinking colon.
class CTimeHH02MMCount : public CTimeHH02MM {
public:
    static CTimeHH02MMCount* create(TextBMFont* text, Time goal, EndFunction onEnd = nullptr) {
        return makeRef<CTimeHH02MMCount>(text, goal, std::move(onEnd));
    }
    const char* GetClassName() const override { return "CTimeHH02MMCount"; }

protected:
    void Initialize() override { BlinkColon(); }
};

// " 1:02:05", and at the goal that the egg has hatched.
class CTimeHH02MM02SS : public TTimeCount<CTimeHH02MM02SS> {
public:
    const char* GetClassName() const override { return "CTimeHH02MM02SS"; }

protected:
    void LocalUpdate() override;
};

// "75:09" in minutes and seconds, down to "00:00".
class CRaidBossCountDown : public TTimeCount<CRaidBossCountDown> {
public:
    const char* GetClassName() const override { return "CRaidBossCountDown"; }

protected:
    void LocalUpdate() override;
};

// " 5:09", at most " 9:59"; stops at " 0:01".
class CTimeMM02SS : public TTimeCount<CTimeMM02SS> {
public:
    const char* GetClassName() const override { return "CTimeMM02SS"; }

protected:
    void LocalUpdate() override;
};

// Until the next breed energy, in minutes and seconds; in words when all of it is there.
class CTime02MM02SS : public TTimeCount<CTime02MM02SS> {
public:
    const char* GetClassName() const override { return "CTime02MM02SS"; }

protected:
    void LocalUpdate() override;
};

// Seconds, at most 99.
class CTimeSS : public TTimeCount<CTimeSS> {
public:
    const char* GetClassName() const override { return "CTimeSS"; }

protected:
    void LocalUpdate() override;
};

// How long ago a time lies, written once: "5 mins ago".
class CTimeLogin : public TTimeCount<CTimeLogin> {
public:
    const char* GetClassName() const override { return "CTimeLogin"; }
    // On a friend's panel, which hides for famous players.
    static void FriendSetUp(Widget* panel, const tFriendData& friendData, EndFunction onEnd);

protected:
    void Initialize() override;
    void LocalUpdate() override {}
};

// Turns frames of any length into ticks, sixty a second and at most four a frame.
struct CTime60 {
    void Init(float time) { counted = elapsed = time; }
    int Update(float time);

    float counted = 0, elapsed = 0;
};
