#pragma once

#include <picojson.h>

#include <filesystem>

// False when there is no such file. A file that is no JSON ends the program and says so: going on without it
// would only surprise somebody later.
bool readJson(const std::filesystem::path& path, picojson::value& value);

// Objects are merged member by member; anything else takes the place of what was there.
void merge(picojson::value& into, const picojson::value& changes);

// An empty text for what isn't there or is no text.
std::string textAt(const picojson::value& object, const std::string& name);
