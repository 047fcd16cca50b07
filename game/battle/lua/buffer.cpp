// What "lua/buffer/NAME.lua" can show on the buffer's bearer, through `gInstance`.
#include "game/battle/script/buffer.h"

#include "game/app/script/lua_module.h"
#include "game/battle/lua/modules.h"

namespace {

using nsBattle::nsScript::CBuffer;

const nsLua::Function kFunctions[] = {
    {"luaPlay", nsLua::Call<&CBuffer::luaPlay>},
    {"luaStop", nsLua::Call<&CBuffer::luaStop>},
    {"luaSetColor", nsLua::Call<&CBuffer::luaSetColor>},
};

}  // namespace

int tolua_vexaBuffer_open(lua_State* lua) { return nsLua::Open(lua, kFunctions); }
