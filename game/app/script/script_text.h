// The text of a script with the modules that it requires.
#pragma once

#include <functional>
#include <string>
#include <string_view>

// Puts modules in the place of the lines that require them, from the word to the end of the line; in
// comments, too. A module that is required twice comes twice, unless it is on its way already: it would never
// end. `read` answers the text of a module's file, as in "lua/common.lua".
std::string InlineModules(std::string_view script,
                          const std::function<std::string(const std::string& file)>& read);
