/*
 * Finds the sound names for a named effect set. The sets point into one flat list with a start and
 * a count, so a lookup copies no names and its answer stays valid while the program runs.
 */
#include "game/app/sound/sound_sets.h"

namespace {

// The table below counts positions in this list, so new names belong at the end; one put in the
// middle would shift later sets.
const char* const kNames[] = {"se_400_attack_breath",
                              "se_401_attack_smoke",
                              "se_402_attack_soundwave",
                              "se_403_attack_impact",
                              "se_404_attack_muzzleflash",
                              "se_405_attack_flash",
                              "se_003_tap",
                              "se_501_shield",
                              "se_600_cutin",
                              "se_500_deathblow",
                              "se_601_lockon",
                              "se_602_time_countdown",
                              "se_603_timeup",
                              "se_432_death_boss",
                              "se_433_death_boss_disappear",
                              "se_430_death_general",
                              "se_431_death_general",
                              "se_421_hit_add"};

}  // namespace

// impact01 starts at 3 and takes 3 names, places 3 to 5, which is why atk_tap goes on at 6.
const std::map<std::string, CSESetData::tOne> CSESetData::kSetMap = {
    {"breath01", {0, 0, kNames + 0, 1}},      {"smoke01", {1, 1, kNames + 1, 1}},
    {"swave01", {2, 2, kNames + 2, 1}},       {"impact01", {3, 3, kNames + 3, 3}},
    {"atk_tap", {4, 4, kNames + 6, 1}},       {"shield_on", {5, 5, kNames + 7, 1}},
    {"sp_atk_cutin", {6, 6, kNames + 8, 1}},  {"sp_atk_se01", {7, 6, kNames + 9, 1}},
    {"lockon", {8, 4, kNames + 10, 1}},       {"cnt_down", {9, 4, kNames + 11, 1}},
    {"timeup", {10, 4, kNames + 12, 1}},      {"boss_dead01", {11, 7, kNames + 13, 1}},
    {"boss_dead02", {12, 7, kNames + 14, 1}}, {"chara_dead", {13, 7, kNames + 15, 1}},
    {"zako_dead", {14, 7, kNames + 16, 1}},   {"zako_atk", {15, 7, kNames + 17, 1}},
};

const CSESetData::tOne* CSESetData::GetData(const char* set) {
    // A null pointer must not become a std::string, so it goes straight to end().
    auto found = set ? kSetMap.find(set) : kSetMap.end();
    return found == kSetMap.end() ? nullptr : &found->second;
}
