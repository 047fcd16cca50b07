// ./run --show: plays the game by itself, without a display.
#pragma once

#include <string>
#include <vector>

// The options that it understands.
std::string helpForShow();
// Runs them in their order. Answers the exit code.
int show(const std::vector<std::string>& words);
