// Stars that fall on the home: one every few hours, more during a campaign. A tap on any collects them all.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class CHomeGridder;
class CHomeRecommender;

class CHomeStarlight : public CHomeModule {
public:
    CHomeStarlight(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeRecommender> recommender,
                   std::shared_ptr<CHomeGridder> gridder)
        : CHomeModule(owner), recommender_(std::move(recommender)), gridder_(std::move(gridder)) {}

    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override { lastTime_ = 0; }
    void UpdateView(Layout* root, Time now) override;

private:
    // A star is drawn among the characters; what takes its taps, and its reward, lie in front of them all.
    struct tUnit {
        Widget *node, *effect, *touch, *region, *reward;
        std::string gridKey;
    };

    void ShowStars(size_t count);
    void Enter(tUnit& unit);
    void Exit(tUnit& unit);
    void Collect();

    const std::shared_ptr<CHomeRecommender> recommender_;
    const std::shared_ptr<CHomeGridder> gridder_;
    std::vector<tUnit> units_;
    size_t shown_ = 0;  // the first ones
    Time lastTime_ = 0;
    bool isCollected_ = false;
};
