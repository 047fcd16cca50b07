// Other players' aliens come to visit: for free at a time that the server announces, or when the player calls
// them. The home changes behind a cloud of light.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"
#include "game/menu/menu_adjuster.h"

class CHomeRecommender;

class CHomeVisitor : public CHomeModule {
public:
    CHomeVisitor(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeRecommender> recommender)
        : CHomeModule(owner), recommender_(std::move(recommender)) {}
    ~CHomeVisitor() override;

    void Initialize() override;
    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override;

    // Refreshes the home while the cloud hides it.
    void SetEventListener(std::function<void()> listener) { listener_ = std::move(listener); }
    // Asks whether to call visitors, or tells that the gold isn't enough.
    void ShowDialog();
    // The free visit is due at the next rebuild.
    void Accept();

    static int QueryCount();
    static bool IsFirst() { return QueryCount() == 0; }
    static int QueryCost();
    static bool IsFree();
    // Nothing can be touched meanwhile.
    bool IsRunning() const { return region_ && region_->isVisible(); }

private:
    void StartFreeVisit();
    void OnChange();
    void Block(bool on);

    const std::shared_ptr<CHomeRecommender> recommender_;
    RefPtr<Widget> canvas_;
    Widget* region_ = nullptr;
    std::optional<CMenuAdjuster> campaignLabel_;
    std::function<void()> listener_;
    bool awaitsFreeVisit_ = false, introducesVisitors_ = false;
};
