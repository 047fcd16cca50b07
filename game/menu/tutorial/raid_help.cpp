/*
 * Chains the raid's pages: closing page 0 opens page 1, then 2, and page 3 equals kPages and ends
 * it.
 */
#include "game/menu/tutorial/raid_help.h"

#include "game/menu/tutorial/tutorial_trait.h"

namespace {

constexpr unsigned kPages = 3;

void showFrom(unsigned page) {
    if (page == kPages) return;
    CTutorialUtil::CreateTutorial(CTutorialUtil::eTutorialNo(CTutorialUtil::kRaid + page),
                                  [page] { showFrom(page + 1); });
}

}  // namespace

void CRaidTrait::CreateHelp() { showFrom(0); }
