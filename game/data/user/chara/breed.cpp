/*
 * Maps the short keys of breeding data to struct members and answers questions about the player's
 * breeding machines. The lookups by id, parent slot and status all run through FindMachine(), as
 * does IsFull(), so the first match in list order wins and null means none. The partner search
 * keeps its state apart in tUserBreed.
 */
#include "game/data/user/chara/breed.h"

#include <algorithm>

const Fields<tBreedData> tBreedData::kFields = {{"id", &tBreedData::charaId},
                                                {"ei", &tBreedData::eiValue},
                                                {"so", &tBreedData::slotId},
                                                {"wei", &tBreedData::weight}};

// Most of these members come from tProfileData. Mind the two levels: "lv" is the inherited one of
// the profile, "clv" that of the character.
const Fields<tBreedTargetResult> tBreedTargetResult::kFields = {
    {"id", &tBreedTargetResult::userId},
    {"na", &tBreedTargetResult::name},
    {"sx", &tBreedTargetResult::sex},
    {"cm", &tBreedTargetResult::comment},
    {"lv", &tBreedTargetResult::level},
    {"shp", &tBreedTargetResult::spaceshipId},
    {"ict", &tBreedTargetResult::profileImage},
    {"tid", &tBreedTargetResult::twitterId},
    {"fid", &tBreedTargetResult::facebookId},
    {"emb", &tBreedTargetResult::emblemId},
    {"bgid", &tBreedTargetResult::backgroundId},
    {"ci", &tBreedTargetResult::charaId},
    {"clv", &tBreedTargetResult::charaLevel},
    {"si", &tBreedTargetResult::siValue},
};

// Resets the results and sendRecommend only; matchState and the other send values keep what they
// had. The 2 must stay equal to the default of stateValue in the header.
void tUserBreed::clear() {
    breedList.clear();
    targets.clear();
    stateValue = 2;
    seconds = 0;
    sendRecommend = 0;
}

const Fields<tUserBreedMachineData> tUserBreedMachineData::kFields = {
    {"mid", &tUserBreedMachineData::machineId},     {"st", &tUserBreedMachineData::status},
    {"psid", &tUserBreedMachineData::parentSlotId}, {"csid", &tUserBreedMachineData::childSlotId},
    {"ceid", &tUserBreedMachineData::childEggId},   {"ash", &tUserBreedMachineData::ashValue},
    {"ht", &tUserBreedMachineData::hatchTime},      {"uq", &tUserBreedMachineData::uqValue},
    {"th", &tUserBreedMachineData::thValue},
};

namespace {

template <class Test>
std::shared_ptr<tUserBreedMachineData> FindMachine(const tUserBreedMachine& section, Test test) {
    auto& machines = section.machines;
    auto found =
        std::find_if(machines.begin(), machines.end(), [&](auto& machine) { return test(*machine); });
    return found == machines.end() ? nullptr : *found;
}

}  // namespace

std::shared_ptr<tUserBreedMachineData> tUserBreedMachine::Find(uint32_t machineId) const {
    return FindMachine(*this, [&](auto& machine) { return machine.machineId == machineId; });
}

// An unset parentSlotId is -1, so asking for -1 finds the first machine without a parent, and
// IsParent(-1) is then true.
std::shared_ptr<tUserBreedMachineData> tUserBreedMachine::Find_ParentSlotId(int slotId) const {
    return FindMachine(*this, [&](auto& machine) { return machine.parentSlotId == slotId; });
}

std::shared_ptr<tUserBreedMachineData> tUserBreedMachine::FindStatusGeneration() const {
    return FindMachine(*this, [](auto& machine) { return machine.status == 2; });
}

// An empty list also counts as full, because no machine with status 0 is found in it.
bool tUserBreedMachine::IsFull() const {
    return !FindMachine(*this, [](auto& machine) { return machine.status == 0; });
}

// clear() doesn't reset sendIndex, so the range check also covers an index left over from a longer
// list.
uint32_t tUserBreedMachine::getMachineId() const {
    return sendIndex < machines.size() ? machines[sendIndex]->machineId : 0;
}

int tUserBreedMachine::ToMachine(uint32_t machineId) {
    return machineId >= 2 && machineId <= 5 ? static_cast<int>(machineId) - 1 : 0;
}
