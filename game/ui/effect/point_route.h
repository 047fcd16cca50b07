// Nodes that wander: along a queue of lines and curves, or on random journeys through a grid of points.
#pragma once

#include <vector>

#include "engine/scene/node.h"

class CPointRouteNode : public Node {
public:
    struct tMoveParam {
        enum { kLine, kQuadraticCurve, kCubicCurve } kind = kLine;
        Vec2 start, end;
        Vec2 control1, control2;  // of the curves
        float duration = 0;
        enum { kAccelerate, kDecelerate, kBoth, kEven } easing = kEven;
    };

    static CPointRouteNode* create() { return makeRef<CPointRouteNode>(); }
    virtual const char* GetClassName() const { return "CPointRouteNode"; }

    void AddMoveParam(const tMoveParam& move) { moves_.push_back(move); }
    void Start(bool removeWhenDone);
    bool IsFinish() const { return state_ == eState::Finished; }
    void Terminate() { moves_.clear(); }
    void update(float time) override;

private:
    void Place(const tMoveParam& move);

    enum class eState { Idle, Moving, Finished } state_ = eState::Idle;
    std::vector<tMoveParam> moves_;
    size_t current_ = 0;
    float time_ = 0;  // in the current move
    bool removesItself_ = false;
};

class CPointRouteLayer : public Node {
public:
    static CPointRouteLayer* create() { return makeRef<CPointRouteLayer>(); }
    virtual const char* GetClassName() const { return "CPointRouteLayer"; }

    // A grid round the layer's origin.
    void AddPoint(Size size, unsigned rows, unsigned columns);
    struct tParam {
        int moves = 1;
        float shortest = 1, longest = 1;  // seconds for a move
    };
    // Sends the node through random points of the grid and then off the screen, where it goes for good. One
    // that has a parent stays there.
    void AddMoveNode(CPointRouteNode* node, const tParam& param);
    void Terminate() { points_.clear(); }

private:
    std::vector<Vec2> points_;
};

Vec2 gBezier(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, float t);
