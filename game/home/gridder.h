// Places on the home where characters can stand. The designer draws rectangles; they become points on a grid,
// which are handed out at random and taken back.
#pragma once

#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/base/math.h"
#include "game/home/home_module.h"

class Node;

class CHomeGridder : public CHomeModule {
public:
    using CHomeModule::CHomeModule;
    void BuildView(Layout* root, Time now) override;

    // A free place of the region ("panel_self_regions" and the like), taken from now on; empty when all are
    // taken.
    std::string Reserve(const std::string& region);
    void Cancel(const std::string& key);
    // The place in the world, a little beside its point, so that nobody stands in rows. Unknown ones are (0,
    // 0).
    Vec2 Query(const std::string& key) const;
    // Who stands lower on the screen looks nearer.
    float ConvertToZScale(Vec2 place) const;

private:
    void Install(Node* region);
    std::vector<Vec2> Split(Node* rectangle) const;

    Size cell_{32, 32};
    float farScale_ = 0.7f, nearScale_ = 0.7f;
    float lowest_ = 0, highest_ = 0;
    std::unordered_map<std::string, Vec2> points_;
    std::unordered_set<std::string> free_;
    std::unordered_map<std::string, std::vector<std::string>> regions_;
};
