// What "lua/chara_sp/NAME.lua" can do, through `gInstance`.
#include "game/battle/script/special_attack.h"

#include "game/app/script/lua_module.h"
#include "game/battle/lua/modules.h"

namespace {

using nsBattle::nsScript::CSpecialAttack;

// Packs the values after `kind` into the one struct that the attack's luaPlay expects. The two
// shorter forms below end up here, so a change to that struct has to be followed in this one
// place.
void Play(CSpecialAttack* attack, int kind, const char* name, float x, float y, float rotation, float scaleX,
          float scaleY, int target, int layer, int flip, int tracking, int scaleMode) {
    // The initialiser goes by position, so its order must match the struct's fields. Several
    // neighbours are plain ints: two of them swapped would still compile.
    attack->luaPlay(kind,
                    {name, {x, y}, rotation, {scaleX, scaleY}, target, layer, flip, tracking, scaleMode});
}

void PlayAtOwnersScale(CSpecialAttack* attack, int kind, const char* name, float x, float y, float rotation,
                       float scaleX, float scaleY, int target, int layer, int flip, int tracking) {
    Play(attack, kind, name, x, y, rotation, scaleX, scaleY, target, layer, flip, tracking,
         CSpecialAttack::SCALE_OWNER);
}

// Scripts give this form a number that means nothing.
void PlayUnscaled(CSpecialAttack* attack, int kind, const char* name, float x, float y, float rotation, float,
                  int target, int layer, int flip, int tracking) {
    // The ignored float must stay in the signature, or the ints behind it would be read one place
    // too early. Both scales become 1.
    PlayAtOwnersScale(attack, kind, name, x, y, rotation, 1, 1, target, layer, flip, tracking);
}

void PassBy(CSpecialAttack* attack) { attack->luaSpaceship(0, CSpecialAttack::ON); }

// luaPlay stands here three times, for 12, 11 and 10 script values, and luaSpaceship twice, once
// without values.
const nsLua::Function kFunctions[] = {
    {"luaWait", nsLua::Call<&CSpecialAttack::luaWait>},
    {"luaPlay", nsLua::Call<Play>},
    {"luaPlay", nsLua::Call<PlayAtOwnersScale>},
    {"luaPlay", nsLua::Call<PlayUnscaled>},
    {"luaPlaySE", nsLua::Call<&CSpecialAttack::luaPlaySE>},
    {"luaTrigger", nsLua::Call<&CSpecialAttack::luaTrigger>},
    {"luaSpaceship", nsLua::Call<&CSpecialAttack::luaSpaceship>},
    {"luaSpaceship", nsLua::Call<PassBy>},
    {"luaShake", nsLua::Call<&CSpecialAttack::luaShake>},
    {"luaMotion", nsLua::Call<&CSpecialAttack::luaMotion>},
};

}  // namespace

int tolua_vexaSpecialAttack_open(lua_State* lua) { return nsLua::Open(lua, kFunctions); }
