// A list of 2,000 characters, as the screens sort and narrow it. The yardstick sorts bare numbers.
#include <filesystem>
#include <fstream>

#include "game/data/lists/chara_sort.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/user_data.h"
#include "tests/bench/compare.h"
#include "tools/table_maker/table_maker.h"

namespace {

// Measures sorting and narrowing a long list of characters, and making its entries. An Owner
// builds the master tables from JSON text, loads them and fills the shared user data with
// characters. Entries() then pairs each of them with its record, so an Owner has to live as long
// as the entries are in use. Both benchmarks set this work against a simpler one on data of the
// same length and hold the ratio to a limit.
constexpr int kCharas = 2000;

// 50 characters of four elements and three rarities, owned forty times each.
class Owner {
public:
    Owner() {
        std::string charas, bases;
        // Number 7, for instance, becomes cha1007 with the base b3 and the rarity 1.
        for (int i = 0; i < 50; ++i)
            charas += ", \"" + Id(i) + R"(": {"SourceChara": "b)" + std::to_string(i % 4) +
                      R"(", "LibNo": )" + std::to_string(i) + R"(, "Rare": )" + std::to_string(i % 3) +
                      R"(, "Hp": 100})";
        for (int i = 0; i < 4; ++i)
            bases += (i ? ", \"b" : "\"b") + std::to_string(i) + R"(": {"Element": )" +
                     std::to_string(i + 1) + "}";
        std::string source =
            R"({"rare_list2": {"*": {"Enable": 1}, "r0": {}, "r1": {"Numeric": 1}, "r2": {"Numeric": 2}},
            "charabase_list": {)" +
            bases + R"(}, "chara_list2": {"*": {"Enable": 1})" + charas + "}}";
        // The process number keeps runs at the same time out of each other's folder.
        auto folder = std::filesystem::temp_directory_path() / ("bench" + std::to_string(getpid()));
        std::filesystem::create_directories(folder);
        for (auto& [name, bytes] : makeTables({{"bench", source}}).files)
            std::ofstream(folder / name, std::ios::binary) << bytes;
        store_.Refresh(folder.string() + "/");
        // The tables have been read by now, so the files are no longer needed.
        std::filesystem::remove_all(folder);

        unsigned random = 1;
        for (int i = 0; i < kCharas; ++i) {
            // Unsigned numbers wrap around without harm, and with the fixed start each run gets
            // the same list.
            random = random * 1664525 + 1013904223;
            auto chara = std::make_shared<tUserCharaOne>();
            chara->slotId = i;
            // Taken from the upper half, since the low bits of such a generator repeat after a
            // short while.
            chara->charaId = Id(random / 65536 % 50);
            // Four bits are left, so levels run from 0 to 15. Many of the 2,000 are equal, and the
            // further sort keys have to decide.
            chara->level = random >> 28;
            chara->gtValue = random;
            tUserChara::Instance().charas.push_back(chara);
        }
    }

    static std::vector<CCharaSort::tSortNode> Entries() {
        std::vector<CCharaSort::tSortNode> entries;
        for (auto& chara : tUserChara::Instance().charas) entries.emplace_back(chara, chara->FindParam());
        return entries;
    }

private:
    // Starting at 1000 keeps all the names equally long.
    static std::string Id(int number) { return "cha" + std::to_string(1000 + number); }

    // Declared first and so destroyed last: the tables outlive the user data.
    CResourceData store_;
    CUserData user_;
};

void SortAndNarrow(benchmark::State& state) {
    Owner owner;
    auto entries = Owner::Entries();
    auto& priority = CCharaSort::GetPriorityParams(CCharaSort::tSortListType::Level);
    // There is room for four keys, and the priority list must not be longer. Places it doesn't
    // fill stay zero and don't affect the order.
    std::vector<std::array<uint32_t, 4>> keys;
    for (auto& entry : entries) {
        keys.emplace_back();
        for (size_t i = 0; i < priority.size(); ++i) keys.back()[i] = entry.GetSortValue(priority[i]);
    }
    auto work = [&] {
        // Both sides sort a fresh copy, or from the second round on they would get a list already
        // in order.
        auto list = entries;
        CCharaSort::Sort(list, CCharaSort::tSortListType::Level);
        benchmark::DoNotOptimize(CCharaSort::CreateNarrowDownList(list, {~0u, 1 << 1 | 1 << 2, ~0u}));
    };
    compare(state, work, [&] {
        auto list = keys;
        // Arrays compare from their first number on, so later keys only count where the earlier
        // ones are equal.
        std::stable_sort(list.begin(), list.end());
        benchmark::DoNotOptimize(list);
    });
    limits(state, {{"ratio", 3}});
}
BENCHMARK(SortAndNarrow)->UseManualTime()->Unit(benchmark::kMicrosecond);

// What the entries themselves cost when a screen opens, against copying them.
void MakeEntries(benchmark::State& state) {
    Owner owner;
    auto entries = Owner::Entries();
    // Making the entries includes looking up the record of each character, which a copy is spared.
    compare(
        state, [] { benchmark::DoNotOptimize(Owner::Entries()); },
        [&] {
            auto copy = entries;
            benchmark::DoNotOptimize(copy);
        });
    limits(state, {{"ratio", 33}});
}
BENCHMARK(MakeEntries)->UseManualTime()->Unit(benchmark::kMicrosecond);

}  // namespace
