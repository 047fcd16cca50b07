/*
 * Draws the letter of a show and derives from it what the player gets to see. SelectDirection
 * picks the letter by the best rarity and the number of eggs, RestrictRecords swaps eggs for
 * plainer ones, and CreateDirectionDict gives the hints of the stages. The latter two match the
 * letter together with the number of eggs, so they need the same draw that the letter was made
 * for.
 */
#include "game/gacha/lottery/show.h"

#include "game/data/master/chara/egg_param.h"

namespace nsGachaShow {

namespace {

// For one egg; for three, five or ten; for all else.
constexpr const char* mWeights_C01_Rxx = "R4={A:40/B:60};R5={C:10/D:20/E:30/F:40}";
constexpr const char* mWeights_C10_Rxx = "R4={X:100};R5={A:5/B:10/C:15/D:25/E:45}";
constexpr const char* mWeights_Cxx_Rxx = "R4={X:100};R5={X:100}";

// The letter with the number of eggs, and the highest rarity that is shown.
constexpr std::pair<const char*, int> mLimits[] = {{"E10", 2}};

constexpr struct {
    bool oneEgg;
    std::string_view directions;
    tStaging staging;
} kStagings[] = {
    {true, "BD", {.rainbowHalo = true}},
    {true, "E", {.shipExcited = true, .goldAtCatch = true}},
    {true, "F", {.goldAtArrival = true, .rainbowHalo = true, .goldWhileWaiting = true, .goldAtCatch = true}},
    {false, "XAB", {.rainbowHalo = true}},
    {false, "CDE", {.shipExcited = true}},
};

// By the stars of the best egg.
std::string rarityKey(const CGachaTrait::Eggs& eggs) {
    // The tally is sorted by rarity, so its last key is the best. The keys run one ahead of it:
    // rarity 3 gives "R4", 4 and above "R5".
    auto tally = CGachaTrait::TallyRecords(eggs);
    int best = tally.empty() ? 0 : tally.rbegin()->first;
    return best >= 4 ? "R5" : best == 3 ? "R4" : "Rx";
}

}  // namespace

std::string SelectDirection(const CGachaTrait::Eggs& eggs, TextOrNull weights) {
    const char* text = weights;
    if (!text) text = mWeights_Cxx_Rxx;
    std::string key = rarityKey(eggs);
    size_t count = eggs.size();
    if (key != "Rx" && count == 1) text = mWeights_C01_Rxx;
    if (key != "Rx" && (count == 3 || count == 5 || count == 10)) text = mWeights_C10_Rxx;
    // The built-in tables have no "Rx", so a common draw gets empty weights from operator[] and
    // thus an empty letter.
    return CGachaTrait::DrawLots(CGachaTrait::CreateWeightDict(text)[key]);
}

CGachaTrait::Eggs RestrictRecords(CGachaTrait::Eggs eggs, const std::string& direction) {
    for (auto [key, limit] : mLimits) {
        if (key != direction + std::to_string(eggs.size())) continue;
        for (const tEggParam*& egg : eggs) {
            // For "E" with ten eggs, rarity 4 becomes 2 and rarity 1 stays. If no plainer egg of
            // that element is found, the true one is kept.
            if (auto* plainer = tEggParam::Find(egg->element, std::min(egg->rare, limit))) egg = plainer;
        }
    }
    return eggs;
}

tStaging CreateDirectionDict(const std::string& direction, size_t eggs) {
    for (auto& row : kStagings) {
        // The size is checked because find would accept an empty letter in any row, and "AB" as a
        // part of "XAB".
        if (row.oneEgg == (eggs == 1) && direction.size() == 1 &&
            row.directions.find(direction) != std::string::npos)
            return row.staging;
    }
    return {};
}

}  // namespace nsGachaShow
