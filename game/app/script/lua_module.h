// Offers functions and classes of the game to scripts: one line each. For sources only.
//
//     const nsLua::Function kFunctions[] = {
//         {"luaWait", nsLua::Call<&CWave::luaWait>},
//         {"luaPlay", nsLua::Call<&CWave::luaPlay>},
//         {"luaPlay", nsLua::Call<+[](CWave* wave, int kind, const char* name) { return wave->luaPlay(kind,
//         name, 0); }>},
//     };
//     int tolua_vexaWave_open(lua_State* lua) { return nsLua::Open(lua, kFunctions); }
//
// Arguments are numbers, enumerators, booleans, texts and pointers; a call that doesn't fit is an error in
// the script. Of several functions with one name the last that fits is called. Numbers are cut off toward
// zero, unsigned ones keep their low bits. A text may be null.
//
// A pointer is a handle: the address that the script got from the game, of exactly the type that the function
// takes. A function whose first handle is null is not called; the script gets 0 or nil.
//
// A class that scripts can make objects of names itself, so that pointers to it are objects and no handles:
//
//     class CBaseLua {
//     public:
//         static constexpr const char* kScriptName = "CBaseLua";
//         void setParam(CRewardParam* reward);
//     };
//     int tolua_vexaReward_open(lua_State* lua) { return nsLua::Open(lua, {},
//     {nsLua::MakeClass<CBaseLua>(kMethods)}); }
#pragma once

#include <tolua++.h>

#include <array>
#include <initializer_list>
#include <span>
#include <tuple>
#include <type_traits>

namespace nsLua {

struct Function {
    const char* name;
    lua_CFunction call;
};

// Scripts make an object with `CBaseLua(...)` or `CBaseLua:new_local(...)`, which goes when nobody needs it,
// or with `CBaseLua:new(...)`, which stays until `object:delete()` or the end of the script's host.
struct Class {
    const char* name;
    const char* base;          // empty for none
    lua_CFunction make, keep;  // null: scripts can't make one
    std::span<const Function> functions;
};

// A module of functions and classes; bases come first. Answers 1.
int Open(lua_State* lua, std::span<const Function> functions, std::initializer_list<Class> classes = {});

// What follows is how calls are turned into those of the game.

template <class T>
concept ScriptClass = requires {
    T::kScriptName;
};

// What the userdata of an object points to. Keeps its place when the script has deleted the object.
struct Object {
    void* address;
    void (*destroy)(void*);
};

int64_t ToInteger(lua_Number number);
bool IsHandle(lua_State* lua, int index, tolua_Error* error);
Object* ToObject(lua_State* lua, int index);
int PushObject(lua_State* lua, Object object, const char* type, bool keep);
// Another function of the same name gets the call, else it is an error in the script.
int Refuse(lua_State* lua, tolua_Error* error);
int RefuseSelf(lua_State* lua);

// How many arguments of the script make one of the game's function; an array takes several of the same kind.
template <class T>
struct Width : std::integral_constant<int, 1> {};
template <class T, size_t N>
struct Width<std::array<T, N>> : std::integral_constant<int, N> {
    using Item = T;
};

template <class T>
bool Fits(lua_State* lua, int index, tolua_Error* error) {
    if constexpr (Width<T>::value > 1) {
        for (int i = 0; i < Width<T>::value; ++i)
            if (!Fits<typename Width<T>::Item>(lua, index + i, error)) return false;
        return true;
    } else if constexpr (std::is_same_v<T, bool>)
        return tolua_isboolean(lua, index, 0, error);
    else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
        return tolua_isnumber(lua, index, 0, error);
    else if constexpr (std::is_same_v<T, const char*>)
        return tolua_isstring(lua, index, 0, error);
    else if constexpr (ScriptClass<std::remove_pointer_t<T>>)
        return tolua_isusertype(lua, index, std::remove_pointer_t<T>::kScriptName, 0, error);
    else
        return IsHandle(lua, index, error);
}

template <class T>
T Get(lua_State* lua, int index) {
    if constexpr (Width<T>::value > 1) {
        T items;
        for (auto& item : items) item = Get<typename Width<T>::Item>(lua, index++);
        return items;
    } else if constexpr (std::is_same_v<T, bool>) {
        return lua_toboolean(lua, index);
    } else if constexpr (std::is_floating_point_v<T>) {
        return static_cast<T>(lua_tonumber(lua, index));
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
        return static_cast<T>(ToInteger(lua_tonumber(lua, index)));
    } else if constexpr (std::is_same_v<T, const char*>) {
        return lua_tostring(lua, index);
    } else if constexpr (ScriptClass<std::remove_pointer_t<T>>) {
        Object* object = ToObject(lua, index);
        return object ? static_cast<T>(object->address) : nullptr;
    } else {
        return static_cast<T>(lua_touserdata(lua, index));
    }
}

template <class T>
int Push(lua_State* lua, T value) {
    if constexpr (std::is_same_v<T, bool>)
        lua_pushboolean(lua, value);
    else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
        lua_pushnumber(lua, static_cast<lua_Number>(value));
    else if constexpr (std::is_same_v<T, const char*>)
        lua_pushstring(lua, value);
    else
        tolua_pushuserdata(lua, value);
    return 1;
}

// Where the arguments of a function begin among those of the script; the last place is behind them.
template <class... A>
constexpr std::array<int, sizeof...(A) + 1> Places(int first) {
    std::array<int, sizeof...(A) + 1> places{first};
    int widths[] = {Width<A>::value..., 0};
    for (size_t i = 0; i < sizeof...(A); ++i) places[i + 1] = places[i] + widths[i];
    return places;
}

template <class F>
struct Form;
template <class R, class... A>
struct Form<R (*)(A...)> {
    template <auto F, size_t... I>
    static int Run(lua_State* lua, std::index_sequence<I...>) {
        constexpr auto kPlaces = Places<A...>(1);
        tolua_Error error;
        if (!(Fits<A>(lua, kPlaces[I], &error) && ...) || !tolua_isnoobj(lua, kPlaces.back(), &error))
            return Refuse(lua, &error);
        std::tuple<A...> arguments{Get<A>(lua, kPlaces[I])...};
        if constexpr (sizeof...(A) > 0) {
            using First = std::tuple_element_t<0, std::tuple<A...>>;
            if constexpr (std::is_pointer_v<First> && !std::is_same_v<First, const char*>) {
                if (!std::get<0>(arguments)) {
                    if constexpr (ScriptClass<std::remove_pointer_t<First>>) return RefuseSelf(lua);
                    if constexpr (std::is_void_v<R>)
                        return 0;
                    else
                        return Push(lua, R());
                }
            }
        }
        if constexpr (std::is_void_v<R>) {
            std::apply(F, arguments);
            return 0;
        } else {
            return Push(lua, std::apply(F, arguments));
        }
    }
    template <auto F>
    static int Run(lua_State* lua) {
        return Run<F>(lua, std::index_sequence_for<A...>());
    }
};
template <class T, class R, class... A>
struct Form<R (T::*)(A...)> : Form<R (*)(T*, A...)> {};
template <class T, class R, class... A>
struct Form<R (T::*)(A...) const> : Form<R (*)(T*, A...)> {};

template <auto F>
int Call(lua_State* lua) {
    return Form<decltype(F)>::template Run<F>(lua);
}

template <class T, bool kKeep, class... A>
int MakeObject(lua_State* lua) {
    return [lua]<size_t... I>(std::index_sequence<I...>) {
        tolua_Error error;
        if (!tolua_isusertable(lua, 1, T::kScriptName, 0, &error) || !(Fits<A>(lua, I + 2, &error) && ...) ||
            !tolua_isnoobj(lua, sizeof...(A) + 2, &error))
            return Refuse(lua, &error);
        Object object{new T(Get<A>(lua, I + 2)...), [](void* address) { delete static_cast<T*>(address); }};
        return PushObject(lua, object, T::kScriptName, kKeep);
    }
    (std::index_sequence_for<A...>());
}

// A are the arguments that scripts make one with.
template <class T, class... A>
Class MakeClass(std::span<const Function> functions, const char* base = "") {
    return {T::kScriptName, base, MakeObject<T, false, A...>, MakeObject<T, true, A...>, functions};
}

}  // namespace nsLua
