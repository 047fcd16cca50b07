/*
 * Reads JSON files, lays one value over another and looks up texts without failing on other types.
 */
#include "server/json.h"

#include <fstream>
#include <iostream>

bool readJson(const std::filesystem::path& path, picojson::value& value) {
    std::ifstream file(path);
    if (!file) return false;
    std::string error = picojson::parse(value, file);
    if (error.empty()) return true;
    std::cerr << path.string() << ": " << error << std::endl;
    std::exit(1);
}

void merge(picojson::value& into, const picojson::value& changes) {
    if (!into.is<picojson::object>() || !changes.is<picojson::object>()) {
        into = changes;
        return;
    }
    // A name that is new starts as null, which is no object, so the change is taken over whole.
    for (const auto& [name, value] : changes.get<picojson::object>())
        merge(into.get<picojson::object>()[name], value);
}

std::string textAt(const picojson::value& object, const std::string& name) {
    // Looking up a member is allowed on objects alone.
    if (!object.is<picojson::object>()) return "";
    const picojson::value& text = object.get(name);
    return text.is<std::string>() ? text.get<std::string>() : "";
}
