// The home: the hub that the other features open from. Its content is a list of independent modules
// (home_module.h) and a row of buttons, one for each feature.
#pragma once

#include <map>

#include "game/home/home_module.h"
#include "game/menu/abstract_top.h"
#include "game/menu/routes/params/home/home_top.h"

class Button;
class CHomeRecommender;

class CHomeTop : public CAbstractTop {
public:
    using CInitParam = CHomeParam;
    using tKind = CHomeParam::tKind;

    CHomeTop();
    ~CHomeTop() override;
    static CHomeTop* create(Ref* param);

    void Initialize(CInitParam* param);
    virtual void ReInitialize(Ref* param);
    virtual void Terminate();
    void update(float time) override;
    using CAbstractTop::AnimeIn;
    using CAbstractTop::AnimeOut;
    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;

    CHomeRecommender* GetRecommender() const { return recommender_.get(); }
    // The module of that class, or null.
    template <class Module>
    Module* Find() const {
        for (auto& module : modules_) {
            if (auto* found = dynamic_cast<Module*>(module.get())) return found;
        }
        return nullptr;
    }

private:
    struct Link;
    static const Link kLinks[];

    void CreateModules();
    void BuildView(Time now);
    void RebuildView(Time now);
    bool TryTutorial();
    void PlaceLinks();
    // After the last tutorial at home: the server hears of it, and the log-in bonuses begin.
    void FinishTutorials();
    // The number or sign at a corner of a button; an empty text hides it.
    void SetBadge(tKind kind, const char* text, const std::string& value);
    // Lets the guide speak of a button.
    void Recommend(tKind kind, const char* key);

    std::vector<std::shared_ptr<CHomeModule>> modules_;
    std::shared_ptr<CHomeRecommender> recommender_;
    std::vector<Button*> buttons_;  // children of the layout, in its order
    std::vector<Layout*> slots_;    // where the last ones of them stand
    std::map<tKind, Button*> byKind_;
    std::function<void()> pending_;  // runs when the home is shown again, once
    bool skips_ = false;             // the next showing leaves it as it is: it has just been refreshed
};
