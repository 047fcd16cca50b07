/*
 * Makes a readable class name from the type information once per type and keeps it.
 */
#include "game/app/base/class_name.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>
#include <string>
#include <typeindex>

const char* ClassNameOf(const std::type_info& type) {
    // Never destroyed, and a map doesn't move its entries, so the returned pointers stay valid.
    static auto& names = *new std::map<std::type_index, std::string>;
    std::string& name = names[type];
    if (name.empty()) {
        char* whole = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
        name = whole ? whole : type.name();
        std::free(whole);
        // Arguments go first: `a::B<c::D>` becomes `a::B`, then `B`. The other way round would
        // leave `D>`.
        name = name.substr(0, name.find('<'));
        name = name.substr(name.rfind(':') + 1);
    }
    return name.c_str();
}
