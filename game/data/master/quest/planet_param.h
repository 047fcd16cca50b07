// How planets turn in lists and on the map, by the ids of their worlds, filled in by a script of the
// downloaded resources.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/base/ref.h"

class CPlanetParam : public Ref {
public:
    using RotateData =
        std::pair<unsigned, unsigned>;  // whether it turns the other way, milliseconds for a turn

    static CPlanetParam* create();
    bool init();
    const char* GetClassName() const { return "CPlanetParam"; }

    const std::map<std::string, RotateData>& GetRotateData() const { return parts_; }

    // Runs a script on the object: whoever offers the game's objects to scripts sets it.
    static inline std::function<void(const std::string& path, CPlanetParam* planet)> RunScript;

    // Called by the script. A null name is ignored.
    void SetRotateData(const char* part, unsigned reverse, unsigned period);

private:
    std::map<std::string, RotateData> parts_;
};
