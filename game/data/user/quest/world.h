#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/app/base/text/record_text.h"
#include "game/data/user/fields.h"
#include "game/data/user/section.h"

// How far the player has got in a world: a bit for each stage.
struct tWorldData {
    std::string worldId;
    uint32_t openBits = 0;
    uint32_t playBits = 0;
    uint32_t clearBits = 0;
    uint32_t tlValue = 0;  // an opened area closes again
    std::array<uint32_t, 3> completeBits{};

    static const Fields<tWorldData> kFields;

    bool IsOpen(unsigned stage) const;
    bool IsClear(unsigned stage) const;
    bool IsNew() const { return clearBits == 0; }
    bool IsAllClear() const;
    bool IsCompleteClear(unsigned stage) const;  // with all three achievements
};

struct tWorldListData : UserSection<tWorldListData> {
    Records<tWorldData> worlds;

    std::shared_ptr<tWorldData> WorldData(TextView worldId) const;
    void Reset() { worlds.clear(); }
    // The planets of the story, and the worlds of events, that the player has.
    static void NormalQuestMap(Records<tWorldData>* list);
    static void EventQuestMap(Records<tWorldData>* list);
};
