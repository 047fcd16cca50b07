// What friends share comes by spaceship, one thing after the other: it flies in from the left, hovers until
// it is tapped, and leaves to the right.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class CHomeRecommender;
struct tShareItemOne;

class CHomeShare : public CHomeModule {
public:
    CHomeShare(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeRecommender> recommender)
        : CHomeModule(owner), recommender_(std::move(recommender)) {}

    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override;

private:
    void Forward();
    void BuildSpaceship(const tShareItemOne& item);
    void Enter(const tShareItemOne& item);
    void Exit();
    void Recommend();
    // Just outside the screen: -1 on the left, 1 on the right.
    Vec2 Outside(int side) const;

    const std::shared_ptr<CHomeRecommender> recommender_;
    Widget *node_ = nullptr, *reward_ = nullptr;
    ImageView* ship_ = nullptr;  // null unless all three are there
    Vec2 home_;
    float middle_ = 0;
    std::string giver_;
    enum class Ship { None, Offered, Collected, Leaving } state_ = Ship::None;
};
