// What the guide can say in a battle; the script finds the list as `gInstance`.
#include "game/app/script/lua_module.h"
#include "game/battle/lua/modules.h"
#include "game/battle/ui/commentary_lines.h"

namespace {

const nsLua::Function kFunctions[] = {
    {"luaSet", nsLua::Call<&CCommentaryLines::luaSet>},
    {"luaBitOr", nsLua::Call<+[](unsigned a, unsigned b) { return a | b; }>},
};

}  // namespace

int tolua_vexaCommentary_open(lua_State* lua) { return nsLua::Open(lua, kFunctions); }
