// Missions that only the game can know to be done, such as looking at a page.
#pragma once

#include <functional>

class CMenuDialogBaseNode;

// Tells the server of the mission, if there is one left to do, and then acts. Nothing happens when the
// request fails.
void ReportMissionThen(CMenuDialogBaseNode* from, int term, int type, std::function<void()> act);
