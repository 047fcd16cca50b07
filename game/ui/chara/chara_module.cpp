// What the scripts of a character can do with its model. Both get it in their `init`; the script that stays
// has a function for each action, without arguments: act_idle, act_run, act_win, act_atk, act_damage,
// act_dead, act_guard, act_spatk, act_reborn.
#include "game/app/script/lua_module.h"
#include "game/app/sound/sound.h"
#include "game/ui/chara/scripted_chara.h"

namespace nsCharaLua {

using Chara = CScriptedChara;
using nsLua::Call;

// An effect's place on its bone: for x, y, rotation and scale two ends, or one value that stands for both.
using Ends = std::array<float, 8>;
using Values = std::array<float, 4>;

Chara::tBonePlace Place(const Ends& n) { return {{n[0], n[1]}, {n[2], n[3]}, {n[4], n[5]}, {n[6], n[7]}}; }
Chara::tBonePlace Place(const Values& n) { return {{n[0], n[0]}, {n[1], n[1]}, {n[2], n[2]}, {n[3], n[3]}}; }

// Plays when the skeleton tells the event `key`, on the layer of effects.
template <class Numbers>
void addAtkEff(Chara* chara, const char* key, const char* bone, const char* file, Numbers place,
               bool follow) {
    chara->AddSpineEffect(key, bone, file, Place(place), {.layer = true, .follow = follow});
}
void addLoopingAtkEff(Chara* chara, const char* key, const char* bone, const char* file, Ends place,
                      bool follow, bool loop) {
    chara->AddSpineEffect(key, bone, file, Place(place), {.layer = true, .follow = follow, .loop = loop});
}

// The same on the model itself.
template <class Numbers>
void addDecEff(Chara* chara, const char* key, const char* bone, const char* file, Numbers place, bool behind,
               bool follow) {
    chara->AddSpineEffect(key, bone, file, Place(place), {.behind = behind, .follow = follow});
}
void addLoopingDecEff(Chara* chara, const char* key, const char* bone, const char* file, Ends place,
                      bool behind, bool follow, bool loop) {
    chara->AddSpineEffect(key, bone, file, Place(place), {.behind = behind, .follow = follow, .loop = loop});
}

void addAbnEff(Chara* chara, const char* bone, Ends place, bool follow) {
    chara->SpineAbnormalEffect(bone, Place(place), follow);
}

void addPtclEff(Chara* chara, const char* key, const char* bone, const char* file, Ends place, bool behind,
                bool follow) {
    chara->AddSpineParticle(key, bone, file, Place(place), {.behind = behind, .follow = follow});
}

void After(Chara* chara, float delay, std::function<void()> function) {
    delay > 0 ? chara->AddDelayFunc(delay, std::move(function)) : function();
}

void playPtclEff(Chara* chara, const char* key, bool autoRelease, float delay) {
    if (key)
        After(chara, delay,
              [=, key = std::string(key)] { chara->PlaySpineParticle(key.c_str(), autoRelease); });
}

void playCharaSE(Chara* chara, const char* name, float delay) {
    if (name) After(chara, delay, [name = std::string(name)] { gPlaySE(name, false, 1); });
}

const nsLua::Function kFunctions[] = {
    // How it is built
    {"setCharaScale", Call<&Chara::SetScriptScale>},
    {"getCharaScale", Call<&Chara::GetNodeScale>},
    {"setHitSize", Call<+[](Chara* chara, float width, float height) {
         chara->hitSize = {width, height};
     }>},
    {"setCutInOffset", Call<+[](Chara* chara, float x, float y) {
         chara->cutInOffset = {x, y};
     }>},
    {"setDeadOpacity", Call<&Chara::SetDeadOpacity>},

    // How it attacks
    {"setAtkMotionNum", Call<&Chara::AttackAnimeNum>},
    {"setAtkRect", Call<+[](Chara* chara, float x, float y, float width, float height) {
         chara->attackRect = {x, y, width, height};
     }>},
    {"setAtkHitTiming", Call<+[](Chara* chara, float seconds) { chara->attackHitTiming = seconds; }>},
    {"setAtkDuration", Call<+[](Chara* chara, float seconds) { chara->attackDuration = seconds; }>},
    {"setSpAtkDuration", Call<+[](Chara* chara, float seconds) { chara->spAttackDuration = seconds; }>},

    // What is seen on its bones
    {"addAtkEff", Call<&addLoopingAtkEff>},
    {"addAtkEff", Call<&addAtkEff<Ends>>},
    {"addAtkEff", Call<&addAtkEff<Values>>},
    {"addDecEff", Call<&addLoopingDecEff>},
    {"addDecEff", Call<&addDecEff<Ends>>},
    {"addDecEff", Call<&addDecEff<Values>>},
    {"addAbnEff", Call<&addAbnEff>},
    {"addPtclEff", Call<&addPtclEff>},

    // At once, or so many seconds later if it is still at the same action
    {"playPtclEff", Call<&playPtclEff>},
    {"stopPtclEff", Call<&Chara::StopSpineParticle>},
    {"playCharaSE", Call<&playCharaSE>},
};

}  // namespace nsCharaLua

int tolua_vexaChara_open(lua_State* lua) { return nsLua::Open(lua, nsCharaLua::kFunctions); }
