// Missions that only the game can know to be done, such as looking at a page.
#pragma once

#include <functional>

class CMenuDialogBaseNode;

// Tells the server of the mission unless that is cleared already or the player has none, and then acts.
// Nothing happens when the request fails, or when the mission has no step.
void ReportMissionThen(CMenuDialogBaseNode* from, int term, int type, std::function<void()> act);
