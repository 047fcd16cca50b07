/*
 * Splits a stage's gold and items over its waves. The constructor works out an even part for each
 * enemy, and Share takes a wave's part out of what is left. Once no enemies are to come, the
 * wave's last enemy also takes the remainder of the gold and of the items dealt evenly; scarcer
 * items go to enemies drawn by lot.
 */
#include "game/battle/scene/drop_budget.h"

#include <algorithm>
#include <numeric>

#include "game/app/base/dice.h"
#include "game/data/master/quest/stage_param.h"

namespace nsBattle::nsScene {
// 100 gold for 8 enemies is 12 each, and 4 are left for the last. With no enemies the divisor is
// still 1.
CDropBudget::CDropBudget(const tStageParam& stage, std::span<const int> counts, int enemies)
    : enemiesLeft_(enemies), goldLeft_(stage.dropGold), goldEach_(stage.dropGold / std::max(enemies, 1)) {
    for (size_t slot = 0; slot < std::min(counts.size(), std::size(stage.dropId)); ++slot) {
        int count = gPieces(counts[slot]);
        if (count > 0) rows_.push_back({stage.dropId[slot].str(), count, count / std::max(enemies, 1)});
    }
}

std::vector<CDropBudget::tShare> CDropBudget::Share(int enemies) {
    std::vector<tShare> shares(enemies);
    if (shares.empty()) return shares;
    // Must come before the sharing, which takes this as the number of enemies in later waves.
    enemiesLeft_ = std::max(enemiesLeft_ - enemies, 0);
    ShareGold(shares);
    for (tRow& row : rows_) ShareItem(row, shares);
    return shares;
}

void CDropBudget::ShareGold(std::vector<tShare>& shares) {
    for (tShare& share : shares) share.gold = goldEach_;
    goldLeft_ -= std::min(goldLeft_, static_cast<int>(shares.size()) * goldEach_);
    if (enemiesLeft_ == 0) shares.back().gold += std::exchange(goldLeft_, 0);
}

void CDropBudget::ShareItem(tRow& row, std::vector<tShare>& shares) {
    auto enemies = static_cast<int>(shares.size());
    if (row.each >= 1) {
        for (tShare& share : shares) share.items.insert(share.items.end(), row.each, row.id);
        row.left -= std::min(row.left, enemies * row.each);
        auto& last = shares.back().items;
        if (enemiesLeft_ == 0) last.insert(last.end(), std::exchange(row.left, 0), row.id);
        return;
    }
    // Fewer pieces than enemies: some carry one, and never so few that the later ones can't carry the rest.
    int most = std::min(row.left, enemies);
    // 3 pieces, 4 enemies now and 2 later: the later ones can take 2, so the draw is between 1 and
    // 3.
    int carriers = CAppTool::RandAreaI(std::clamp(row.left - enemiesLeft_, 0, most), most);
    std::vector<int> order(enemies);
    std::iota(order.begin(), order.end(), 0);
    // Swaps a random one of those not yet drawn to the front, so nobody gets two.
    for (int i = 0; i < carriers; ++i) {
        std::swap(order[i], order[i + CAppTool::RandU(enemies - i)]);
        shares[order[i]].items.push_back(row.id);
    }
    row.left -= carriers;
}

int gPieces(int count) {
    constexpr int kMost = 9999;  // each is an entry of a list
    return std::clamp(count, 0, kMost);
}

const char* gEggImage(int rare) {
    if (rare < 0 || rare > 8) return "";
    return rare < 2 ? "btl_egg01" : rare == 2 ? "btl_egg02" : "btl_egg03";
}

}  // namespace nsBattle::nsScene
