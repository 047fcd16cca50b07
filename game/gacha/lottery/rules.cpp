/*
 * Works out what the gacha offers and what a draw brought. SelectRecords drops the gachas whose
 * selection CGachaPurchase finds used up, and both TaughtDraw and HasNewItem build on its result.
 * For the rewards, CollectRewards keeps the characters, FindEgg gives each its egg and
 * TallyRecords counts the eggs by rarity. CreateWeightDict turns a text into tables of weights
 * from which DrawLots picks a name. Purchase counts and the marks of what was seen are held by
 * tBuyCount and CMenuTrait.
 */
#include "game/gacha/lottery/rules.h"

#include "game/app/base/dice.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/user/goods/buy_count.h"
#include "game/gacha/lottery/products.h"
#include "game/menu/menu_trait.h"
#include "game/shop/rules.h"
#include "game/ui/layout/string_trait.h"

namespace CGachaTrait {

namespace {

using CShopTrait::kNumberOf;
using CStringTrait::Pattern;

constexpr uint32_t kCharaReward = 1;

}  // namespace

Gachas SortRecords(Gachas gachas) {
    // The sort is stable, so gachas equal in both values keep the order they came in.
    std::ranges::stable_sort(gachas, std::greater(), [](const tGachaParam* gacha) {
        return std::pair(gacha->priority, kNumberOf(gacha));
    });
    return gachas;
}

Gachas SelectRecords(Time now) {
    Gachas gachas = tGachaParam::Select(now);
    // A gacha without details goes too, as an empty selection counts as used up.
    std::erase_if(gachas, [&](auto* gacha) {
        return CGachaPurchase::IsUsedUp(CGachaPurchase::SelectRecords(*gacha, SelectDetails(now, *gacha)));
    });
    return gachas;
}

Details SelectDetails(Time now, const tGachaParam& gacha) {
    Details details;
    tGachaDetailParam::Find(now, gacha.id, &details);
    return details;
}

const tGachaDetailParam* TaughtDraw(Time now) {
    const Gachas gachas = SelectRecords(now);
    const auto taught = std::ranges::min_element(gachas, {}, kNumberOf);
    if (taught == gachas.end()) return nullptr;
    // front() needs a selection that isn't empty, and the entry must not be null. SelectRecords
    // has ensured both, provided the same `now` is used.
    return CGachaPurchase::SelectRecords(**taught, SelectDetails(now, **taught)).front();
}

unsigned GetPurchaseNumber(const tGachaDetailParam& detail) { return tBuyCount::Instance().Count(detail.id); }

bool HasNewItem(Time now) { return CMenuTrait::IsNewItem(mIdentifier, SelectRecords(now), kNumberOf); }
bool IsNewItem(const tGachaParam* gacha) { return CMenuTrait::IsNewItem(mIdentifier, gacha, kNumberOf); }
void Memorize(const tGachaParam* gacha) { CMenuTrait::Memorize(mIdentifier, gacha, kNumberOf); }
void Save() { CMenuTrait::Save(mIdentifier); }

std::vector<tRewardData> CollectRewards(const std::vector<tRewardData>& rewards) {
    std::vector<tRewardData> charas = rewards;
    std::erase_if(charas, [](const tRewardData& reward) { return reward.type != kCharaReward; });
    return charas;
}

// Characters without an egg are left out, so the result can be shorter than that of
// CollectRewards.
Eggs CollectRecords(const std::vector<tRewardData>& rewards) {
    Eggs eggs;
    for (const tRewardData& reward : CollectRewards(rewards)) {
        if (auto* egg = FindEgg(tCharaParam::Find(reward.rewardId.c_str()))) eggs.push_back(egg);
    }
    return eggs;
}

// The element comes from the base record and the rarity from the character itself; without either
// record there is no egg.
const tEggParam* FindEgg(const tCharaParam* chara) {
    const tCharaBaseParam* base = chara ? chara->FindBaseParam() : nullptr;
    return base ? tEggParam::Find(static_cast<int>(base->element), static_cast<int>(chara->rare)) : nullptr;
}

std::map<int, unsigned> TallyRecords(const Eggs& eggs) {
    std::map<int, unsigned> tally;
    for (const tEggParam* egg : eggs) ++tally[egg->rare];
    return tally;
}

std::map<std::string, Weights> CreateWeightDict(const std::string& text) {
    using CStringTrait::Split, CStringTrait::Trim;
    std::map<std::string, Weights> dictionary;
    for (const std::string& entry : Split(text, Pattern{";"})) {
        std::vector<std::string> sides = Split(entry, Pattern{"="});
        // Entries and items that don't split into two parts are skipped, so a broken one doesn't
        // spoil the rest.
        if (sides.size() != 2) continue;
        Weights weights;
        for (const std::string& item : Split(Trim(sides[1], " {}"), Pattern{"/"})) {
            std::vector<std::string> parts = Split(item, Pattern{":"});
            if (parts.size() == 2) weights.emplace_back(parts[0], CStringTrait::Convert<int>(parts[1]));
        }
        // emplace keeps the first table if a key comes twice.
        dictionary.emplace(Trim(sides[0], " \t\v\r\n"), weights);
    }
    return dictionary;
}

// With A:40/B:60, lots 0 to 40 give A and 41 to 100 give B; a higher lot gives the empty text.
std::string DrawLots(const Weights& weights, uint32_t lot) {
    uint32_t sum = 0;
    for (auto& [name, weight] : weights) {
        sum += static_cast<uint32_t>(weight);
        if (sum >= lot) return name;
    }
    return "";
}

std::string DrawLots(const Weights& weights) {
    uint32_t total = 0;
    for (auto& [name, weight] : weights) total += static_cast<uint32_t>(weight);
    // A total of 0 draws no random number; lot 0 then takes the first name, if there is one.
    return DrawLots(weights, total ? CAppTool::RandU(total) : 0);
}

}  // namespace CGachaTrait
