// The middle of the raid's top: the player's boss, or the places where one can be found. A part lays itself
// into its panel of the owner's layout, and hides that of the other one.
#pragma once

#include "game/data/user/quest/raid.h"
#include "game/menu/dialog_node.h"

class CRaidBossModel;
struct tWorldParam;

namespace nsRaidTopParts {

// The boss with its wounds, its time, its size and its rescuers, in "panel_boss".
class CDiscover : public Node {
public:
    enum eScene { kRaidTop, kPartySelect };

    static CDiscover* create(Widget* layout, const tRaidMyStageData& stage, const tWorldParam* world,
                             eScene scene) {
        return makeRef<CDiscover>(layout, stage, world, scene);
    }
    bool init(Widget* layout, const tRaidMyStageData& stage, const tWorldParam* world, eScene scene);
    void update(float time) override;

private:
    void InitBossSpine(Widget* layout, const tRaidBossData& boss, int element, eScene scene);
    void InitBossStatus(Widget* layout, const tRaidBossData& boss);
    void InitTicker(Widget* panel, unsigned size);
    void CompBossSize(Widget* layout, const tRaidBossData& boss, eScene scene);
    void InitParticles(int element);

    CRaidBossModel* model_ = nullptr;  // these are children
    std::array<Node*, 2> tickers_{};
    float tickerWidth_ = 0;
};

// The event's story and a planet for each of its bosses, in "panel_worldselect".
class CUnDiscover : public Node {
public:
    static CUnDiscover* create(CMenuDialogBaseNode* screen, const tWorldParam* world) {
        return makeRef<CUnDiscover>(screen, world);
    }
    bool init(CMenuDialogBaseNode* screen, const tWorldParam* world);
};

}  // namespace nsRaidTopParts
