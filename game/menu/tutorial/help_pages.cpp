/*
 * Chains help pages by recursion: closing one opens the next number with one page fewer, until
 * none is left.
 */
#include "game/menu/tutorial/help_pages.h"

#include "game/menu/tutorial/raid_help.h"
#include "game/menu/tutorial/tutorial_trait.h"

void CTutorialUtil::CreateHelp(eTutorialNo first, unsigned pages) {
    if (pages > 0) CreateTutorial(first, [=] { CreateHelp(eTutorialNo(first + 1), pages - 1); });
}

void CRaidTrait::CreateHelp() { CTutorialUtil::CreateHelp(CTutorialUtil::kRaid); }
