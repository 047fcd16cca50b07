// How planets turn, told by "lua/planet/planetrotate.lua": its `init` gets the handle.
#include "game/data/master/quest/planet_param.h"

#include "game/app/script/lua.h"
#include "game/app/script/lua_module.h"
#include "game/battle/lua/modules.h"

namespace nsPlanetLua {

// Passes a script's data on to the planet named by setParam. Until that call the handle is null
// and setRotateData does nothing.
class CBaseLua {
public:
    static constexpr const char* kScriptName = "CBaseLua";

    void setParam(CPlanetParam* planet) { planet_ = planet; }
    void setRotateData(const char* part, unsigned reverse, unsigned period) {
        if (planet_) planet_->SetRotateData(part, reverse, period);
    }

private:
    CPlanetParam* planet_ = nullptr;
};

const nsLua::Function kMethods[] = {
    {"setParam", nsLua::Call<&CBaseLua::setParam>},
    {"setRotateData", nsLua::Call<&CBaseLua::setRotateData>},
};

// Runs during static initialisation and installs the hook, so that the planet data can start its
// script without depending on the Lua code. The constant itself carries no information.
const bool kIsOffered = [] {
    CPlanetParam::RunScript = [](const std::string& path, CPlanetParam* planet) {
        // The host is a temporary and is given up after this one call.
        CAppLua::create(path, tolua_vexaPlanet_open)->Func1("init", static_cast<void*>(planet));
    };
    return true;
}();

}  // namespace nsPlanetLua

int tolua_vexaPlanet_open(lua_State* lua) {
    return nsLua::Open(lua, {}, {nsLua::MakeClass<nsPlanetLua::CBaseLua>(nsPlanetLua::kMethods)});
}
