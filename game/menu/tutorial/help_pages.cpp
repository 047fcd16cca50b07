#include "game/menu/tutorial/help_pages.h"

#include "game/menu/tutorial/raid_help.h"
#include "game/menu/tutorial/tutorial_trait.h"

namespace {

void showPages(unsigned number, unsigned left) {
    if (left == 0) return;
    CTutorialUtil::CreateTutorial(CTutorialUtil::eTutorialNo(number),
                                  [=] { showPages(number + 1, left - 1); });
}

}  // namespace

void CTutorialUtil::CreateHelp(eTutorialNo first) { showPages(first, 3); }

void CRaidTrait::CreateHelp() { CTutorialUtil::CreateHelp(CTutorialUtil::kRaid); }
