// What scripts can call: one module for each kind of script, opened on its state by whoever runs it. How a
// module is written, tells game/app/script/lua_module.h. That of the models is
// game/ui/chara/chara_module.cpp.
#pragma once

struct lua_State;

int tolua_vexaAbility_open(lua_State* lua);
int tolua_vexaBattle_open(lua_State* lua);
int tolua_vexaBuffer_open(lua_State* lua);
int tolua_vexaCommentary_open(lua_State* lua);
int tolua_vexaObjectController_open(lua_State* lua);
int tolua_vexaPlanet_open(lua_State* lua);
int tolua_vexaReward_open(lua_State* lua);
int tolua_vexaSpecialAttack_open(lua_State* lua);
int tolua_vexaWave_open(lua_State* lua);
