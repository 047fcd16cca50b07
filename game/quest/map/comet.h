// A comet that crosses the map again and again, each time on a new way.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/node.h"

class CComet : public Node {
public:
    // Asked for every flight.
    struct tMoveParam {
        std::function<Vec2()> start;
        std::function<Vec2(float startY)> end;
        std::function<float()> duration, delay;
        uint8_t opacity = 0;  // which it fades to on its way
    };

    static CComet* create() { return makeRef<CComet>(); }
    virtual const char* GetClassName() const { return "CComet"; }

    void SetMoveParam(tMoveParam param) { param_ = std::move(param); }
    // An effect animation, by its name.
    void Play(const std::string& name);
    void Start();
    // It has arrived.
    bool IsNeedRePlay() const;
    void update(float time) override;

private:
    RefPtr<Node> effect_;
    tMoveParam param_;
};
