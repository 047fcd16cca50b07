// The games of ./run. Each has a folder of its own, "games/1" and on, with the files of the device and those
// of the server. The highest number is the one that is played; none is ever removed.
#pragma once

#include <string>

// The folder of the game that was played last, or of one more. Ends with a slash.
std::string gameFolder(const std::string& home, bool another);

// A game is open in one window at a time: two would overwrite what the other has earned. False when it is
// open already. The system unlocks it at the end of the program, whatever that is.
bool lockGame(const std::string& folder);
