// Marks the planets on which the boss of the running raid can be met. A tap on the mark explains the raid.
#pragma once

#include <string>
#include <vector>

#include "game/app/base/time/time.h"

class Widget;
struct tRaidBossParam;
struct tWorldParam;

class CQuestRaidIcon {
public:
    explicit CQuestRaidIcon(Time now);
    // Shows or hides "img_raidboss" in the layout, and answers the boss of that planet, or null.
    const tRaidBossParam* InitUI(Widget* layout, const tWorldParam* world, Time now) const;

private:
    std::vector<std::string> ids_;  // of bosses, or of planets
};
