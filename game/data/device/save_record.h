// "nsv.bin" byte for byte. What is unused keeps its value when an older file is read and written again.
#pragma once

#include <cstddef>
#include <cstdint>

// Lays out the save file as plain memory, which CSaveData copies in and out whole, so the order
// and size of fields are the file format. The initial values serve as defaults for new data and
// for Clear. Sets are arrays of 32-bit words with one bit per number. The unused fields hold every
// later field at its offset, and the assertions below check the total size and several offsets.
struct tSaveRecord {
    char version[8] = "161021";  // another one makes the file worthless
    uint32_t resourceVersion = 0;
    uint32_t isPolicyAccepted = 0;

    uint32_t charaSort = 1;
    uint32_t libraryCharaSort = 20;
    uint32_t charaElements = 65535;
    uint32_t charaStates = 4294967295;
    uint32_t charaRarities = 65535;
    uint32_t charaOrder = 0;
    uint32_t libraryCharaOrder = 0;
    uint32_t itemSort = 0;
    uint32_t itemElements = 4294967295;
    uint32_t itemOrder = 0;
    uint32_t questTab = 0;
    uint32_t friendSort = 0;

    float seVolume = 1;
    float bgmVolume = 1;
    uint32_t tutorials[2] = {};
    // Bits 1 to 3 are set: music, sound effects and push notifications start on, kElementRelation
    // in bit 4 starts off.
    uint32_t options = 0b1110;
    uint8_t unused84[128] = {};

    // 32 words of 32 bits give 1024 places; slot 1030 shares place 6 with slot 6.
    uint32_t seenCharas[32] = {};
    uint32_t seenLibraryCharas[32] = {};  // numbers 0 to 1023
    uint8_t unused468[64] = {};
    uint32_t seenShips[16] = {};
    // 256 places, the last one shared by all higher numbers.
    uint32_t seenUseItems[8] = {};
    uint32_t seenAwakeItems[8] = {};
    uint32_t seenMissions[4] = {};

    uint32_t stageNum = 0;
    uint32_t challengeWins = 0;
    uint32_t informationTime = 0;
    uint32_t friendListTime = 0;
    uint32_t grandprixTime = 0;
    uint32_t gemAgeTime = 0;
    uint32_t updateNoticeTime = 0;
    uint32_t twitterInviteDay = 0;
    // Brings the next field to 712, a multiple of 8, as a 64-bit number needs.
    uint8_t unused708[4] = {};
    uint64_t eventMissionTime = 0;
    uint32_t lastDeckSlot = 0;
    uint8_t twitterToken[64] = {};  // enciphered, as the next one
    uint8_t twitterSecret[64] = {};
    uint8_t unused852[4] = {};
    uint64_t twitterInvited[10] = {};  // today; 0 is free
    uint8_t unused936[4] = {1, 1};

    uint32_t battleCharas[3][3] = {};
    uint8_t unused976[96] = {};
    uint64_t helperUserId = 0;
    uint32_t helperCharaId = 0;
    uint32_t helperCharaLevel = 0;
    uint32_t graphicsLevel = 0;
    uint32_t breedTargetSex = 3;
    uint8_t unused1096[4] = {};
    uint8_t openGroupInfo = 0;
    uint8_t unused1101[3] = {};
    uint64_t friendIds[120] = {};  // all bits set end the list
    uint32_t friendOrder = 0;
    uint32_t homeBackgroundStage = 0;
    uint32_t lastSellType = 0;
    uint8_t unused2076[28] = {};
    uint32_t gemAge = 0;
    uint32_t seenLibraryShips[16] = {};
    uint32_t seenLibraryCharas2[64] = {};  // numbers 1024 to 3071
    // Ends at 2428 + 3709 = 6137; the three single bytes that follow bring breedPartnerRefine to
    // 6140, a multiple of 4.
    uint8_t unused2428[3709] = {};

    uint8_t breedPartnerView = 0;
    uint8_t breedPartnerSort = 0;
    uint8_t breedPartnerOrder = 0;
    uint32_t breedPartnerRefine = 0;
    uint8_t unused6144[7] = {};
    uint8_t shopLineupTicks = 0;
    uint64_t shopVisitTime = 0;
    uint32_t isGdprAccepted = 0;
    uint8_t unused6164[4068] = {};
};

// A new field must take its bytes from an unused one: a uint32_t in front of unused6164 would
// leave that 4064 bytes, and the size stays 10232.
static_assert(sizeof(tSaveRecord) == 10232);
static_assert(offsetof(tSaveRecord, seenCharas) == 212 && offsetof(tSaveRecord, seenShips) == 532);
static_assert(offsetof(tSaveRecord, eventMissionTime) == 712 && offsetof(tSaveRecord, twitterInvited) == 856);
static_assert(offsetof(tSaveRecord, battleCharas) == 940 && offsetof(tSaveRecord, friendIds) == 1104);
static_assert(offsetof(tSaveRecord, gemAge) == 2104 && offsetof(tSaveRecord, breedPartnerView) == 6137);
static_assert(offsetof(tSaveRecord, shopVisitTime) == 6152);
