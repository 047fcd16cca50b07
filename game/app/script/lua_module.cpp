/*
 * Registers functions and classes with tolua++ and serves the calls that scripts make to them.
 * Each registered closure carries its name and whatever stood under that name before, so a call
 * that doesn't fit is handed down this chain until one fits or the script gets an error. Objects
 * that scripts make sit in a small holder on the heap: deleting empties the holder, collection
 * frees it.
 */
#include "game/app/script/lua_module.h"

#include <cmath>
#include <cstdio>

namespace nsLua {
namespace {

// In the table on top of the stack. A function knows its name and the one of the same name before it.
void Add(lua_State* lua, const char* name, lua_CFunction function) {
    // Three copies of the name: the first is the key for the last rawset, the second becomes
    // upvalue 1, and the third is swapped by rawget for the table's present value, nil if there is
    // none, as upvalue 2.
    lua_pushstring(lua, name);
    lua_pushstring(lua, name);
    lua_pushstring(lua, name);
    lua_rawget(lua, -4);
    lua_pushcclosure(lua, function, 2);
    lua_rawset(lua, -3);
}

// The registry keeps an object alive under its address.
void Keep(lua_State* lua, Object* object, int index) {
    lua_pushlightuserdata(lua, object);
    index ? lua_pushvalue(lua, index) : lua_pushnil(lua);
    lua_rawset(lua, LUA_REGISTRYINDEX);
}

void Destroy(Object* object) {
    // The address is cleared before the object goes, so collecting a holder that was already
    // deleted destroys nothing twice.
    if (void* address = std::exchange(object->address, nullptr)) object->destroy(address);
}

int Delete(lua_State* lua) {
    Object* object = ToObject(lua, 1);
    if (!object || !object->address) return RefuseSelf(lua);
    Destroy(object);
    Keep(lua, object, 0);
    return 0;
}

int Collect(lua_State* lua) {
    Object* object = ToObject(lua, 1);
    Destroy(object);
    delete object;
    return 0;
}

}  // namespace

int Open(lua_State* lua, std::span<const Function> functions, std::initializer_list<Class> classes) {
    tolua_open(lua);
    for (const Class& type : classes) tolua_usertype(lua, type.name);
    tolua_module(lua, nullptr, 0);
    tolua_beginmodule(lua, nullptr);
    for (const Function& function : functions) Add(lua, function.name, function.call);
    for (const Class& type : classes) {
        tolua_cclass(lua, type.name, type.name, type.base, Collect);
        tolua_beginmodule(lua, type.name);
        if (type.make) {
            Add(lua, "new", type.keep);
            Add(lua, "new_local", type.make);
            Add(lua, ".call", type.make);
            Add(lua, "delete", Delete);
        }
        for (const Function& function : type.functions) Add(lua, function.name, function.call);
        tolua_endmodule(lua);
    }
    tolua_endmodule(lua);
    return 1;
}

int64_t ToInteger(lua_Number number) {
    // The bound lies just below 2^63, past which the cast would be undefined: 1e19 gives 0, -2.7
    // gives -2.
    return std::abs(number) < 9.2e18 ? static_cast<int64_t>(number)
                                     : 0;  // which is 0 for what is no number, too
}

bool IsHandle(lua_State* lua, int index, tolua_Error* error) {
    if (lua_islightuserdata(lua, index) || lua_isnil(lua, index)) return true;
    *error = {index, 0, "userdata"};
    return false;
}

Object* ToObject(lua_State* lua, int index) {
    return static_cast<Object*>(tolua_tousertype(lua, index, nullptr));
}

int PushObject(lua_State* lua, Object object, const char* type, bool keep) {
    auto* place = new Object(object);
    tolua_pushusertype(lua, place, type);
    // Without this, tolua++ would not run Collect for the userdata, and holder and object would
    // leak.
    tolua_register_gc(lua, lua_gettop(lua));
    if (keep) Keep(lua, place, lua_gettop(lua));
    return 1;
}

int Refuse(lua_State* lua, tolua_Error* error) {
    if (lua_isnil(lua, lua_upvalueindex(2))) {
        // Not on the stack, where it would stand in the place of an argument that is missing.
        char message[128];
        std::snprintf(message, sizeof(message), "#ferror in function '%s'.",
                      lua_tostring(lua, lua_upvalueindex(1)));
        tolua_error(lua, message, error);
    }
    // Reached only with an earlier function, since tolua_error doesn't return. For the arguments
    // (5, "a") the stack becomes function, 5, "a": the top is 3, so 2 arguments are passed.
    // Afterwards only the results are left, and the top is their count.
    lua_pushvalue(lua, lua_upvalueindex(2));
    lua_insert(lua, 1);
    lua_call(lua, lua_gettop(lua) - 1, LUA_MULTRET);
    return lua_gettop(lua);
}

int RefuseSelf(lua_State* lua) {
    lua_pushfstring(lua, "invalid 'self' in function '%s'", lua_tostring(lua, lua_upvalueindex(1)));
    tolua_error(lua, lua_tostring(lua, -1), nullptr);
    return 0;
}

}  // namespace nsLua
