#pragma once

#include <string>

// What the player must do to open a stage or world: clear a stage (condition 1, the value is its id) or reach
// a rank (condition 2). `otherwise` for any other condition and for an unknown stage.
std::string UnlockMessage(int condition, const char* value, const char* otherwise);
