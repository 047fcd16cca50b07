// How the parts of a planet turn on the world map, filled in by a script of the downloaded resources.
#pragma once

#include "engine/base/ref.h"

class CPlanetParam : public Ref {
public:
    using RotateData = std::pair<unsigned, unsigned>;  // whether it turns back, milliseconds for a turn

    static CPlanetParam* create();
    bool init();
    const char* GetClassName() const { return "CPlanetParam"; }

    const std::map<std::string, RotateData>& GetRotateData() const { return parts_; }

    // Called by the script. A null name is ignored.
    void SetRotateData(const char* part, unsigned reverse, unsigned period);

private:
    std::map<std::string, RotateData> parts_;
};
