/*
 * Measures how long master tables take to load and to find records by id, on tables that are made
 * up in memory. serve() builds a JSON source, has the table maker turn it into table files and
 * keeps these in one map; ServedFiles hands them out by name when a MasterTable loads. Each
 * benchmark serves first, then gives compare() two functions to time against each other and limits
 * their ratio. Since the map is shared, a load sees what was last stored under the names of its
 * table, so the order of serve() and load() matters.
 */
#include <rapidjson/document.h>

#include "engine/platform/files.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/master/master_table.h"
#include "tests/bench/compare.h"
#include "tools/table_maker/table_maker.h"

namespace {

// Serves the files of a table from memory.
std::map<std::string, std::string> served;
struct ServedFiles : FileUtils {
    unsigned char* getFileData(const std::string& name, const char*, size_t* size) const override {
        // A name that nobody has served gets an empty entry here, so it reads as a file of size 0.
        const std::string& file = served[name];
        *size = file.size();
        // Nothing here keeps the pointer: the caller owns the array.
        auto* data = new unsigned char[file.size()];
        std::copy(file.begin(), file.end(), data);
        return data;
    }
};

// Makes so many records of a table, all members but the id alike.
void serve(const std::string& table, int count, const std::string& members) {
    // A function's static is set up once, so the file service is replaced by the first call alone;
    // later calls only change the map.
    static bool installed = FileUtils::install(std::make_unique<ServedFiles>());
    if (!installed) std::abort();
    // The members go into the "*" entry and the records stay empty. A count of 2 gives
    // "record1000000" and "record1000007"; even the 100,000th, "record1699993", has seven digits,
    // so order by text and by number agree.
    std::string source = "{\"" + table + "\": {\"*\": {" + members + "}";
    for (int i = 0; i < count; ++i) source += ", \"record" + std::to_string(1000000 + i * 7) + "\": {}";
    for (auto& [name, file] : makeTables({{"bench", source + "}}"}}).files) served[name] = file;
}

// The record type alone selects the table, so it has to fit the name given to serve(): tCharaParam
// goes with "chara_list2".
template <class Record>
MasterTable load() {
    MasterTable table(TableDescription::Get(kTableOf<Record>));
    table.Load("");
    return table;
}

// Without outer braces, because serve() puts the text between its own.
const char kChara[] =
    R"("Enable": 1, "SourceChara": "cha0001", "LibNo": 3, "Name": "Pubu", "Costume": 1, "Rare": 3,
    "Production": 300, "Size": 2, "Scale": 1.5, "Growth": "grw", "Assign": 1, "EvoId": "cha0002", "Hp": 1200, "AttackPoint": 130,
    "AttackCount": 1, "AtkWait": 2.25, "Critical": 5, "AttackRange": [1, 0, 0, 120, 80], "DNA": ["dna_jp_000101", "dna_jp_000201"],
    "Flavor": "Rolls downhill for fun and[BR]walks back up for more.", "Personality": [1, 2, 3, 4])";
const char kProduct[] =
    R"("EventId": "evt", "Enable": 1, "Name": "Saucer", "NameUpper": "New", "Icon": "icon", "Badge": "new", "Priority": 5, "Cost": 900)";

// What RapidJSON needs to parse the same bytes.
void JsonTableLoads(benchmark::State& state) {
    serve("chara_list2", 5000, kChara);
    // A reference, not a copy: the parser gets the very string that is served.
    const std::string& text = served["chara_list2.json"];
    compare(
        state, [] { benchmark::DoNotOptimize(load<tCharaParam>()); },
        [&] {
            rapidjson::Document document;
            document.Parse(text.c_str());
            benchmark::DoNotOptimize(document);
        });
    limits(state, {{"ratio", 1.6}});
}
BENCHMARK(JsonTableLoads)->UseManualTime()->Unit(benchmark::kMillisecond);

// A JSON table with as many fields.
void RecordImageLoads(benchmark::State& state) {
    serve("shopship_list2", 5000, kProduct);
    // Kept aside and put back after the second serve(), so that whatever that call stores under
    // this name, the image made from the 5000 records is what loads.
    std::string image = served["shopship_list2.xtb"];
    serve("shopgold_list2", 5000, kProduct);
    served["shopship_list2.xtb"] = image;
    compare(
        state, [] { benchmark::DoNotOptimize(load<tShopShipParam>()); },
        [] { benchmark::DoNotOptimize(load<tShopGoldParam>()); });
    limits(state, {{"ratio", 0.08}});
}
BENCHMARK(RecordImageLoads)->UseManualTime()->Unit(benchmark::kMicrosecond);

// A hundred ids in a table of a hundred records.
void FindById(benchmark::State& state) {
    serve("chara_list2", 100, R"("Hp": 1)");
    // Loaded before the next serve() replaces the files of the same name.
    MasterTable small = load<tCharaParam>();
    serve("chara_list2", 100000, R"("Hp": 1)");
    MasterTable large = load<tCharaParam>();
    auto find = [](const MasterTable& table) {
        std::vector<std::string> ids;
        // Spreads the ids over the table: every record of 100, every thousandth of 100,000. The
        // cast relies on a record beginning with the pointer to its id.
        for (size_t i = 0; i < 100; ++i)
            ids.push_back(
                *static_cast<const char* const*>(table.Records()[i * table.Records().size() / 100]));
        // The ids are copied into the function but the table is not, so it must outlive the
        // function. One run makes 100 times 100, or 10,000, lookups.
        return [ids, &table] {
            for (int round = 0; round < 100; ++round)
                for (auto& id : ids) benchmark::DoNotOptimize(table.Find(id.c_str()));
        };
    };
    compare(state, find(large), find(small));
    limits(state, {{"ratio", kTheSame}});
}
BENCHMARK(FindById)->UseManualTime()->Unit(benchmark::kMicrosecond);

}  // namespace
