#pragma once

#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/profile.h"
#include "game/data/user/section.h"

struct tBreedData {
    std::string charaId;
    std::string eiValue;
    int slotId = 0;
    uint32_t weight = 0;

    static const Fields<tBreedData> kFields;
};

// A partner found by the search.
struct tBreedTargetResult : tProfileData {
    std::string userId;
    std::string charaId;
    uint32_t charaLevel = 0;
    int siValue = 0;

    static const Fields<tBreedTargetResult> kFields;
    void clear() { *this = {}; }
};

// The search for a partner and what came of it.
struct tUserBreed : UserSection<tUserBreed> {
    uint32_t stateValue = 2;
    uint32_t seconds = 0;
    std::vector<tBreedData> breedList;
    std::vector<tBreedTargetResult> targets;
    int matchState = 100;  // 0 once a match has succeeded

    double sendLatitude = 0;
    double sendLongitude = 0;
    int sendSlotId = 0;
    int sendPrice = 0;
    int sendSex = 0;  // of the partner
    int sendFinish = 1;
    int sendRecommend = 0;

    void clear();
};

// A machine in which two characters breed.
struct tUserBreedMachineData {
    enum eMachineId : uint32_t {};

    uint32_t machineId = 0;
    uint32_t status = 0;  // 0 empty, 2 ready for the change of generation
    int parentSlotId = -1;
    int childSlotId = -1;
    std::string childEggId;
    uint32_t ashValue = 0;
    uint32_t hatchTime = 0;
    std::string uqValue;
    uint32_t thValue = 0;

    static const Fields<tUserBreedMachineData> kFields;
};

struct tUserBreedMachine : UserSection<tUserBreedMachine> {
    Records<tUserBreedMachineData> machines;
    uint32_t sendIndex = 0;  // of the machine that the next request is about

    std::shared_ptr<tUserBreedMachineData> Find(uint32_t machineId) const;
    std::shared_ptr<tUserBreedMachineData> Find_ParentSlotId(int slotId) const;
    std::shared_ptr<tUserBreedMachineData> FindStatusGeneration() const;
    bool IsParent(int slotId) const { return Find_ParentSlotId(slotId) != nullptr; }
    bool IsFull() const;
    uint32_t getMachineId() const;
    // Ids 2 to 5 are the machines 1 to 4; 0 for any other id.
    static int ToMachine(uint32_t machineId);
    void clear() { machines.clear(); }
};
