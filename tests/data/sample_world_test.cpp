// The tables that come with the game. They grow in many hands.
#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "game/app/base/text/text.h"
#include "game/data/master/resource_data.h"
#include "game/data/master/string_param.h"
#include "game/data/tables/table_description.h"
#include "server/sample/players.h"

namespace {

// Members that hold the ids of other records, alone or several behind "|".
const std::string kReferences =
    " AbilityId AwakeCorrectionRateId BannerId BeastAwakeItem BonusId BuffIds ChallengeId CharaId "
    "CharaId1 CharaId2 ClearId CompRewardId Curve DNA Dna DropId Emblem Enemy EventId EvoId "
    "ExpendableId ExpTableId ExtendedInfo FieldEffectIDs GachaId Growth GrowthCurveID ID "
    "InsectAwakeItem Item ItemId Items LibraryChara Location LuckID MachineAwakeItem MapItem "
    "MaxAwakeEvoId MysteryAwakeItem NextId NextStage NextWorld OneTimeRewardId PlusAbility PlusBuff "
    "ProductId RankingId RewardId SourceChara Spaceship SpAtkId SpecialCurve SpecialItems "
    "StageAbility StageID StageId UseItem WaveId1 WaveId2 WaveId3 WorldID WorldId ";

// Gathers the ids of all tables in one set, so a reference counts as good if any table has its id.
// References are kept with the place they come from for the message of a failing check.
struct World {
    std::set<std::string> ids;
    std::vector<std::pair<std::string, std::string>> references;  // where, and to what

    void walk(const std::vector<FieldDescription>& fields, const char* record, const std::string& place) {
        for (auto& field : fields) {
            // A count of 0 marks a member that isn't an array and still has one value to visit.
            for (size_t i = 0; i < std::max<size_t>(field.count, 1); ++i) {
                const char* value = record + field.offset + i * field.size;
                // Structures inside a record are walked in the same way, with offsets counted from
                // their own start. For a plain member the list is empty and the call does nothing.
                walk(field.members, value, place + "." + field.key);
                // The spaces around the key make it match whole words only; otherwise "Rate" would
                // be found inside "AwakeCorrectionRateId".
                if (field.type != FieldType::Text ||
                    kReferences.find(" " + field.key + " ") == std::string::npos)
                    continue;
                const char* text = *reinterpret_cast<const char* const*>(value);
                for (auto& id : CAppTool::split(text ? text : "", "|"))
                    references.emplace_back(place + "." + field.key, id);
            }
        }
    }

    template <class... Record>
    void read(RecordTypeList<Record...>) {
        // The argument is a null pointer that is never read; it only tells the lambda which record
        // type to use.
        auto readTable = [this]<class T>(const T*) {
            auto& table = TableDescription::Get(kTableOf<T>);
            unsigned count = CResourceData::mpInstance->Size<T>();
            EXPECT_GT(count, 0u) << table.name;
            for (unsigned i = 0; i < count; ++i) {
                auto* record = reinterpret_cast<const char*>(CResourceData::mpInstance->Find<T>(i));
                // This relies on every record type having its id as the first member, stored as a
                // pointer to text.
                const char* id = *reinterpret_cast<const char* const*>(record);
                ids.insert(id);
                walk(table.fields, record, table.name + " " + id);
            }
        };
        (readTable(static_cast<const Record*>(nullptr)), ...);
    }
};

TEST(SampleWorld, EveryIdLeadsSomewhere) {
    CResourceData store;
    store.Initialize();
    World world;
    // All tables are read before the first check, because a record may name one from a table that
    // comes later.
    world.read(RecordTypes());
    // Without this the test would also pass if walk recognised no references at all.
    EXPECT_GT(world.references.size(), 500u);
    for (auto& [place, id] : world.references)
        EXPECT_TRUE(world.ids.contains(id)) << place << " names " << id;
}

TEST(SampleWorld, ThePageAboutDrawsHasTheTrueChances) {
    CResourceData store;
    store.Initialize();
    std::ifstream page(server::ownFile("pages/gacharate.html"));
    int stars = 0;
    double percent = 0;
    for (std::string line; std::getline(page, line);) {
        // Matches lines such as "<p>3 stars: 12.5%". The part with the star is skipped and not
        // counted, so a full match gives 2.
        if (std::sscanf(line.c_str(), "<p>%d star%*[s:] %lf%%", &stars, &percent) != 2) continue;
        // The constants are in tenths of a percent: 12.5 on the page has to be 125 in the table.
        EXPECT_EQ(percent * 10, tConstParam::Value(FormatText("GachaRate%d", stars).c_str(), 0)) << line;
    }
    // The last line read must be the one for seven stars; if the page can't be opened, stars stays
    // 0 and the test fails.
    EXPECT_EQ(stars, 7);
}

}  // namespace
