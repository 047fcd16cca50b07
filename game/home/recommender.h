// Chooses what the guide character says on the home. Modules offer recommendations by key, with the widget
// that they speak of; when nothing is being said, one of the most urgent offers is taken, by weight.
#pragma once

#include "game/home/commentary.h"

struct tRecommendParam;

class CHomeRecommender : public CHomeCommentary {
public:
    using CHomeCommentary::CHomeCommentary;

    void RebuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;

    using CHomeCommentary::Reserve;
    using CHomeCommentary::Stop;
    // An offer is on its way: nothing is said until it comes. Unknown keys are ignored everywhere.
    virtual void Reserve(const std::string& key);
    virtual void Accept(const std::string& key, Widget* target = nullptr, Function enter = nullptr,
                        Function hold = nullptr, Function exit = nullptr);
    // With players' names in place of the text's placeholders.
    virtual void Accept(const std::string& key, Widget* target, std::map<std::string, std::string> names);
    virtual bool Cancel(const std::string& key);
    virtual void Stop(const std::string& key);
    void Stop() override;
    void Discard() override;

protected:
    float ToDelayTime(tPriority priority) const override;

private:
    struct Offer {
        const tRecommendParam* record;
        std::string text;
        RefPtr<Widget> target;
        Function enter, hold, exit;
    };
    void Offered(const tRecommendParam* record, Offer offer);
    void Forget();

    std::multimap<tPriority, const tRecommendParam*> reservations_;
    std::multimap<tPriority, Offer> offers_;
};
