// What "lua/battle_settings_MODE.lua" can set in its `settings`, through `gInstance`. An index outside its
// table sets nothing.
#include "game/battle/script/settings.h"

#include "game/app/script/lua_module.h"
#include "game/battle/lua/modules.h"

namespace {

using nsBattle::nsScript::tSettings;

// The one place where an index is checked. It is unsigned, so a negative number from a script
// becomes a huge one and fails the same test: -1 turns into 4294967295. The value's type comes
// from the table, which lets callers pass a braced list.
template <class Table>
void Set(Table& table, unsigned index, typename Table::value_type value) {
    if (index < table.size()) table[index] = value;
}

// Places and sizes are whole numbers.
Vec2 Point(int x, int y) { return {static_cast<float>(x), static_cast<float>(y)}; }
Size Extent(int width, int height) { return {static_cast<float>(width), static_cast<float>(height)}; }

// Makes one function for each simple setting, with the member chosen at compile time. The value is
// a float unless stated otherwise, as for the capacity.
template <auto Member, class Value = float>
void SetOne(tSettings* all, Value value) {
    all->*Member = value;
}
// The same for one entry of a table; Set ignores an index that does not fit.
template <auto Table, class Value = float>
void SetEntry(tSettings* all, int index, Value value) {
    Set(all->*Table, index, value);
}
void SetField(tSettings* all, int x, int y, int width, int height) {
    all->field = {Point(x, y), Extent(width, height)};
}
void SetLocation(tSettings* all, int member, int range, int x, int y) {
    // The outer index is checked here and the inner one by Set, so both must be in range. A member
    // equal to kMembers already sets nothing.
    if (member >= 0 && member < tSettings::kMembers) Set(all->location[member], range, Point(x, y));
}
void SetSpaceshipOffset(tSettings* all, int member, int x, int y) {
    Set(all->spaceshipOffset, member, Point(x, y));
}
void SetAttackRange(tSettings* all, int range, int width, int height) {
    // Scripts give only the extent; the origin of the range stays at zero.
    Set(all->attackRange, range, {Vec2{}, Extent(width, height)});
}
// The two times are stored as a pair in the order given, without sorting.
void SetHelperTime(tSettings* all, int type, float from, float to) {
    Set(all->helperAppearanceTime, type, {from, to});
}
void SetUserIconOffset(tSettings* all, int x, int y) { all->userIconOffset = Point(x, y); }
void SetZakoSize(tSettings* all, int type, int width, int height) {
    Set(all->zakoSize, type, Extent(width, height));
}
// Each channel is a byte, from 0 to 255.
void SetHighlightColor(tSettings* all, uint8_t red, uint8_t green, uint8_t blue, uint8_t alpha) {
    all->highlightColor = {red, green, blue, alpha};
}
void SetWanderingTime(tSettings* all, float from, float to) { all->wanderingTime = {from, to}; }

// Scripts know the settings by these names, so a member can be renamed without touching them, but
// an entry cannot. The template entries name their member directly; those with several numbers to
// combine have a function of their own.
const nsLua::Function kFunctions[] = {
    {"luaSetField", nsLua::Call<SetField>},
    {"luaSetLocation", nsLua::Call<SetLocation>},
    {"luaSetSpaceshipBasis", nsLua::Call<SetEntry<&tSettings::spaceshipBasis, int>>},
    {"luaSetSpaceshipOffset", nsLua::Call<SetSpaceshipOffset>},
    {"luaSetAttackRange", nsLua::Call<SetAttackRange>},
    {"luaSetSpecialAttackRange", nsLua::Call<SetEntry<&tSettings::specialAttackRange>>},
    {"luaSetHelperAppearanceTime", nsLua::Call<SetHelperTime>},
    {"luaSetCharacterScale", nsLua::Call<SetOne<&tSettings::characterScale>>},
    {"luaSetUserIconOffset", nsLua::Call<SetUserIconOffset>},
    {"luaSetUserIconScale", nsLua::Call<SetOne<&tSettings::userIconScale>>},
    {"luaSetKnockbackDistance", nsLua::Call<SetOne<&tSettings::knockbackDistance>>},
    {"luaSetDropTiming", nsLua::Call<SetEntry<&tSettings::dropTiming>>},
    {"luaSetWeight", nsLua::Call<SetEntry<&tSettings::weight>>},
    {"luaSetZakoSize", nsLua::Call<SetZakoSize>},
    {"luaSetZakoHitTiming", nsLua::Call<SetEntry<&tSettings::zakoHitTiming>>},
    {"luaSetHighlightColor", nsLua::Call<SetHighlightColor>},
    {"luaSetWanderingTime", nsLua::Call<SetWanderingTime>},
    {"luaSetTrackingTime", nsLua::Call<SetOne<&tSettings::trackingTime>>},
    {"luaSetCapacity", nsLua::Call<SetOne<&tSettings::capacity, int>>},
};

}  // namespace

// Opens plain functions and no class, as there is just one settings object to work on.
int tolua_vexaBattle_open(lua_State* lua) { return nsLua::Open(lua, kFunctions); }
