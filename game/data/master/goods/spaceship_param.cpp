/*
 * Looks up ships and ship classes in the loaded tables and turns their records into numbers,
 * picture paths and limits. The static getters that take an id search for the record first and
 * answer with a fallback when there is none. For pictures, they then hand over to the member of
 * the same name, so both ways build the same path.
 */
#include "game/data/master/goods/spaceship_param.h"

#include "game/app/base/text/texts.h"
#include "game/data/ids.h"
#include "game/data/master/string_param.h"
#include "game/data/picture.h"
#include "game/data/rules/quest/event_terms.h"

namespace {

constexpr const char* kMissingShip = "UI/spaceship/icn_shp_htn.png";
constexpr const char* kMissingMapShip = "UI/spaceship/shi00000_s.png";

}  // namespace

// Before the tables are loaded there is no store, and the list stays as it was.
void tSpaceshipParam::Find(Time now, std::vector<const tSpaceshipParam*>* list, bool withEvent) {
    if (auto* store = CResourceData::mpInstance)
        store->Select<tSpaceshipParam>(now, list, withEvent ? IsEnableData : IsEnableData2);
}

bool tSpaceshipParam::IsValid(const char* id) { return HasPrefix(id, "shi"); }
// 0 stands for an id without the prefix "shi". NoToId goes the other way and pads to four digits:
// 1 becomes "shi0001".
unsigned tSpaceshipParam::IdToNo(const char* id) { return IsValid(id) ? NumberBehindPrefix(id) : 0; }
std::string tSpaceshipParam::NoToId(unsigned number) { return FormatText("shi%04u", number); }

int tSpaceshipParam::GetShipType(const char* id) {
    auto* ship = Find(id);
    return ship ? ship->shipType : 0;
}

// Skips five characters of the resource name, so "shi00012" leaves "012" and gives 12. Null and
// shorter names give 0.
unsigned tSpaceshipParam::GetIndex() const {
    return resource && strlen(resource) > 5 ? atoi(resource + 5) : 0;
}
const char* tSpaceshipParam::GetUnit() const { return gCommonText_Unit_Spaceship; }

std::string tSpaceshipParam::GetImagePath() const {
    return PicturePath("UI/spaceship/%s_l.png", resource, kMissingShip);
}

std::string tSpaceshipParam::GetIconPath() const {
    return PicturePath("UI/spaceship/%s_icon.png", resource, kMissingShip);
}

std::string tSpaceshipParam::GetMapImagePath() const {
    return PicturePath("UI/spaceship/%s_s.png", resource, kMissingMapShip);
}

std::string tSpaceshipParam::GetImagePath(const char* id) {
    auto* ship = Find(id);
    return ship ? ship->GetImagePath() : kMissingShip;
}

std::string tSpaceshipParam::GetIconPath(const char* id) {
    auto* ship = Find(id);
    return ship ? ship->GetIconPath() : kMissingShip;
}

std::string tSpaceshipParam::GetMapImagePath(const char* id) {
    auto* ship = Find(id);
    return ship ? ship->GetMapImagePath() : kMissingMapShip;
}

std::string tSpaceshipParam::GetLoadingIconPath() { return kMissingShip; }
std::string tSpaceshipParam::GetLoadingDexPath() { return kMissingShip; }

bool tSpaceshipParam::IsEnableData(const tSpaceshipParam* record, Time now) {
    return IsEnableData2(record, now) && CGameTool::MenuData::IsEnableEvent(record->eventId, now);
}

// Looks at all records, since they needn't be in the order of their classes. With classes 1, 3 and
// 5, four ships reach 3. Null only if "ssc_0000" is missing and no class fits.
const tSpaceshipClassParam* tSpaceshipClassParam::FindClass(int ships) {
    auto* reached = Find("ssc_0000");
    for (auto* record : Select(0))
        if (record->shipClass <= ships && (!reached || record->shipClass > reached->shipClass))
            reached = record;
    return reached;
}

const tSpaceshipClassParam* tSpaceshipClassParam::FindAchieve(int achievement) {
    // The division drops the remainder: achievements 0 to 2 give class 1, and 3 to 5 give class 2.
    for (auto* record : Select(CGameTool::NowTime()))
        if (record->shipClass == achievement / 3 + 1) return record;
    return nullptr;
}

int tSpaceshipClassParam::GoldUnitMax(const char* id) {
    auto* record = Find(id);
    return record ? record->goldUnitMax : -1;
}

int tSpaceshipClassParam::GoldTankLimit(const char* id) {
    auto* record = Find(id);
    return record ? record->goldTankLimit : -1;
}

int tSpaceshipClassParam::MaxProductGold() { return tConstParam::Value("productGoldFrameLimit", 1); }

// Appends the classes that still lie below the limit; one that equals it is left out.
void tSpaceshipClassParam::FindMaxProductGoldFrameList(std::vector<const tSpaceshipClassParam*>* list) {
    for (auto* record : Select(0))
        if (record->goldUnitMax < MaxProductGold()) list->push_back(record);
}
