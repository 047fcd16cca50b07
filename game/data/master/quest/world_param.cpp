/*
 * Converts world ids and supplies what the quest screens show of a world: pictures, start time,
 * opening condition and bonus characters. The bonuses are parsed from one text field and matched
 * with the characters selected for the current time.
 */
#include "game/data/master/quest/world_param.h"

#include "game/app/base/numbers.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/event/accompany_bonus.h"
#include "game/data/master/quest/unlock_condition.h"
#include "game/data/picture.h"
#include "game/data/rules/quest/event_terms.h"

bool tWorldParam::IsValid(const char* id) { return HasPrefix(id, "wrd"); }
unsigned tWorldParam::IdToNo(const char* id) { return LastDigits(id, 6); }
std::string tWorldParam::NoToId(unsigned number) { return FormatText("wrd%06u", number); }
unsigned tWorldParam::IdToTag(const char* id) { return NumberBehindPrefix(id); }

// The reverse of tStageParam::WorldIdOf: "wrd000101" and stage 3 give "wrd00010103" and then
// "stg00010103".
std::string tWorldParam::ToStageId(const char* worldId, unsigned stage) {
    std::string id = FormatText("%s%02u", worldId, stage);
    size_t prefix = id.find("wrd");
    if (prefix != std::string::npos) id.replace(prefix, 3, "stg");
    return id;
}

std::string tWorldParam::GetImagePath(const tWorldParam* world) {
    // A null world is allowed and passes a null name on.
    return PicturePath("banner/quest/%s.png", world ? world->resourceId : nullptr,
                       "banner/quest/ban_00000_010_loading_b.png");
}

std::string tWorldParam::GetPlanetImagePath() const { return FormatText("UI/planet/plt%02d.png", type); }

Time tWorldParam::FindStartTime(Time now) const { return CGameTool::MenuData::EventStartTime(eventId, now); }

std::string tWorldParam::UserConditionMessage() const {
    // Unlike a stage, which gives an empty text here, a world without a known condition shows
    // "Error".
    return UnlockMessage(userCondition, userConditionValue, "Error");
}

std::vector<tWorldParam::tAccompanyBonusChara> tWorldParam::TryConvertAccompanyBonusCharas() const {
    std::vector<tAccompanyBonusChara> bonuses;
    const std::vector<const tCharaParam*> charas = tCharaParam::Select(CGameTool::NowTime());
    // The field holds entries such as "a:20|b:30", a key and a value each. A null field is read as
    // an empty text.
    for (auto& entry : CAppTool::split(eventBonusChara ? eventBonusChara : "", "|")) {
        auto parts = CAppTool::split(entry, ":");
        // An entry without exactly two parts gets the value 0 and is left out, like one whose
        // value is 0.
        int value = parts.size() == 2 ? CAppTool::StringConvertToInt(parts[1]) : 0;
        if (value) nsAccompanyBonus::TryConvertCharasInsert(parts[0], value, charas, &bonuses);
    }
    return bonuses;
}
