// The banners of what is going on, as a carousel in the "panel_banner_node" of its owner's layout. A tap
// leads where the banner's link says. The home has one; so have the breeding screen and the shop, each with
// its own banners:
//
//     banner_ = std::make_unique<CHomeBanner>(this, CHomeBanner::kShop);
//     banner_->BuildView(GetRoot(), now);   // then RebuildView at every showing, UpdateView in every frame
//
// The carousel is 540 by 150 and lies with its lower left corner on the node.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class CHomeRecommender;
class UIIndexView;
struct tBannerParam;

class CHomeBanner : public CHomeModule {
public:
    enum tDisplayRange : unsigned { kHome = 1, kBreeding = 2, kShop = 4 };

    CHomeBanner(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeRecommender> recommender);
    CHomeBanner(CMenuDialogBaseNode* owner, unsigned displayRange);
    ~CHomeBanner() override;

    void BuildView(Layout* root, Time now) override;
    // The carousel stays as it is while the same banners are due.
    void RebuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;

    // Runs when an offer wall that a banner has opened is gone.
    void setCallback(std::function<void()> callback) { *onOffersClosed_ = std::move(callback); }

    // In the order in which they are shown.
    static std::vector<const tBannerParam*> CollectRecords(unsigned displayRange, Time now);

private:
    bool BuildMainWidget(Layout* layout, Time now);
    void BuildPage(Widget* page, const tBannerParam& banner, Time now);
    void OnTap(const std::string& bannerId);
    // False for a link that it does not know.
    bool Follow(const tBannerParam& banner);
    void OpenOfferWall();

    const std::shared_ptr<CHomeRecommender> recommender_;
    const unsigned displayRange_;
    std::vector<std::string> shown_;  // ids
    Layout* node_ = nullptr;
    UIIndexView* view_ = nullptr;
    float imageScale_ = 1;
    // The wall may outlive this module.
    std::shared_ptr<std::function<void()>> onOffersClosed_ = std::make_shared<std::function<void()>>();
};
