/*
 * Works out stamina, battle points and breeding energy from a stored value and its time stamp, so
 * nothing has to tick in between. Three helpers pass these with limit and interval to the recovery
 * function that the public calls choose. Battle points first go through ApplyBP, since a colosseum
 * event can replace the stored ones. Breeding counts and waits are derived from the energy,
 * hatching waits from the game's clock.
 */
#include "game/data/rules/player_points.h"

#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/base/time/dates.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/recovery.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/status.h"

namespace CGameTool::MenuData {
namespace {

// Intervals and limits that are missing from the table count as 1.
int Constant(const char* name) { return std::max(1u, tConstParam::Value(name, 1)); }

// The recovery functions with the player's points.
template <class Function>
auto Stamina(Function function) {
    const tUserStatus& status = tUserStatus::Instance();
    // A function that comes as a parameter has lost its default arguments, so the last 0 is
    // written out; GetBeforeUserAp calls directly and can omit it.
    return function(status.stamina, MaxAp(), Constant("recoverAP"), status.staminaTime, 0);
}

template <class Function>
auto BattlePoints(Function function, const tWorldParam* world) {
    // The zero is cast to the function's own result type, because both returns of an auto function
    // must agree.
    if (!world) return decltype(function(0, 0, 0, 0, 0))(0);
    auto [stamp, value] = ApplyBP(world, NowTime());
    return function(value, MaxBp(), Constant("recoverBP"), stamp, 0);
}

template <class Function>
auto BreedEnergy(Function function) {
    const tUserStatus& status = tUserStatus::Instance();
    return function(status.breedEnergy, status.breedEnergyMax, Constant("breedEnergyRecoveryTime"),
                    status.breedEnergyTime, 0);
}

const tWorldParam* WorldOf(const tColosseumParam* colosseum) {
    return colosseum ? colosseum->GetWorldParam() : nullptr;
}

}  // namespace

// Ranks of 0 and below become 1, so no curve is asked for an entry under 1.
int FixRank(int rank) { return rank < 2 ? 1 : std::min(rank, Constant("rankMax")); }
bool IsRankMax(int rank) { return rank >= Constant("rankMax"); }

int MaxAp(int rank) {
    // The first two curves span 100 ranks each, and every curve counts from 1: rank 150 is entry
    // 50 of the second.
    rank = FixRank(rank);
    if (rank <= 100) return tCurveParam::Find("cv_user_stamina_0000", rank);
    if (rank <= 200) return tCurveParam::Find("cv_user_stamina_0001", rank - 100);
    return tCurveParam::Find("cv_user_stamina_0002", rank - 200);
}
int MaxAp() { return MaxAp(tUserStatus::Instance().level); }
int NowAp() { return Stamina(CAppTool::NowAp); }
bool IsRecoverableAp() { return NowAp() < MaxAp(); }
Time ApRemainSec() { return Stamina(CAppTool::ApRemainSec); }
Time MaxApRemainSec() { return Stamina(CAppTool::MaxApRemainSec); }

int GetBeforeUserAp() {
    auto& before = CMenuTemp::Instance().StatusMemory();
    return CAppTool::NowAp(before.stamina, MaxAp(before.level), Constant("recoverAP"), before.staminaTime);
}

int MaxBp() { return tUserStatus::Instance().battlePointMax; }

std::pair<Time, int> ApplyBP(const tWorldParam* world, Time now) {
    const tUserStatus& status = tUserStatus::Instance();
    if (world && world->eventType == tWorldParam::kColosseum) {
        Time start = EventStartTime(world->eventId, now);
        // Points stamped before the event began are replaced: stamp 4000, start 5000 and now 6000
        // give the default as of 5000. The stored status stays as it is.
        if (status.battlePointTime < start && start <= now)
            return {start, tConstParam::Value("defaultBP", 0)};
    }
    return {status.battlePointTime, status.battlePoint};
}

int NowBp(const tWorldParam* world) { return BattlePoints(CAppTool::NowAp, world); }
Time BpRemainSec(const tWorldParam* world) { return BattlePoints(CAppTool::ApRemainSec, world); }
Time MaxBpRemainSec(const tWorldParam* world) { return BattlePoints(CAppTool::MaxApRemainSec, world); }
int NowBp(const tColosseumParam* colosseum) { return NowBp(WorldOf(colosseum)); }
Time BpRemainSec(const tColosseumParam* colosseum) { return BpRemainSec(WorldOf(colosseum)); }
Time MaxBpRemainSec(const tColosseumParam* colosseum) { return MaxBpRemainSec(WorldOf(colosseum)); }

int MaxBreedEnergy() { return tUserStatus::Instance().breedEnergyMax; }
int NowBreedEnergy() { return BreedEnergy(CAppTool::NowAp); }
// Rounds down: 250 energy at 100 a time is 2. Constant is at least 1, so this can't divide by 0.
int BreedCount(int energy) { return energy / Constant("breedEnergyLimit"); }
int MaxBreedCount() { return BreedCount(MaxBreedEnergy()); }
int NowBreedCount() { return BreedCount(NowBreedEnergy()); }
bool IsRecoverableBreedCount() { return NowBreedEnergy() < MaxBreedEnergy(); }

Time BreedCountRemainSec() {
    if (!IsRecoverableBreedCount()) return 0;
    const tUserStatus& status = tUserStatus::Instance();
    Time wanted = Time(Constant("breedEnergyLimit")) * (NowBreedCount() + 1);
    // Counted from the stored energy and its stamp, which keeps the progress towards the next
    // point: 30 stored, none ready yet, limit 100 and 10 seconds a point end 700 seconds after the
    // stamp.
    return status.breedEnergyTime + Constant("breedEnergyRecoveryTime") * (wanted - status.breedEnergy) -
           NowTime();
}

// Counts the point that is on its way in full.
Time BreedCountMaxRemainSec() {
    return Time(std::max(0, MaxBreedEnergy() - NowBreedEnergy())) * Constant("breedEnergyRecoveryTime");
}

tBreedData CalcNowBreedData() {
    int limit = tConstParam::Value("breedEnergyLimit", 1);
    int max = MaxBreedEnergy();
    // The limit is read without Constant here, so 0 has to be caught before the divisions.
    if (limit <= 0 || max <= 0) return {0, 0, false};
    int energy = NowBreedEnergy();
    bool isFull = energy >= max;
    // With limit 40, energy 50 is one try and 25 percent. At 120 of 120 the remainder is 0, hence
    // the fixed 100.
    return {energy / limit, isFull ? 100 : energy % limit * 100.0f / limit, isFull};
}

bool IsExpandBreedMachine() { return MaxBreedEnergy() < Time(5) * Constant("breedEnergyLimit"); }

std::string WhenBreedingComesBack(unsigned missing) {
    return CAppTool::StringConvertByBR(
        FormatText(tStringParam::ValueMulti("gShopMenu_Dialog_RecoveryBreed", missing),
                   tStringParam::Value("gShopMenu_ProductBreed"),
                   CAppTool::RemainingTimeBySecond(BreedCountRemainSec(), CAppTool::kAsMinutesAndSeconds)));
}

Time GetHatchRemainTime(Time hatchTime) { return NumHatchNeedGem(hatchTime) * Time(60); }
// Adding 59 rounds up to whole minutes: 61 seconds are 2, 1 second is 1, a past time is 0.
int NumHatchNeedGem(Time hatchTime) { return std::max<Time>(0, hatchTime - NowTime() + 59) / 60; }

std::string HatchRemainTimeStr(Time hatchTime) {
    int minutes = NumHatchNeedGem(hatchTime);
    std::string text;
    if (minutes >= 60) text = FormatText(gBreedText_RemainingHatchTime_Hour, minutes / 60);
    // 125 minutes show both parts, 120 only the hours, and 0 the minutes, so that some text is
    // left.
    if (minutes % 60 || minutes == 0) text += FormatText(gBreedText_RemainingHatchTime_Minute, minutes % 60);
    return text;
}

// Finds the shortest wait among the machines, not the sum. Eggs already due are skipped, so 0 can
// stand for no wait found.
Time GetAllHatchRemainTime() {
    Time next = 0;
    for (auto& machine : tUserBreedMachine::Instance().machines) {
        Time left = machine->hatchTime - NowTime();
        if (left > 0 && (next == 0 || left < next)) next = left;
    }
    return next;
}

}  // namespace CGameTool::MenuData
