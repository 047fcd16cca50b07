// The record types of the master data, one a table, in the order in which the tables load.
#pragma once

#include <type_traits>
#include <vector>

// Gives every master data record type a number at compile time. A type's place in RecordTypes is
// the index of its table; kTableOf works it out, and CResourceData uses it to get from a typed
// call such as Find<T> to an untyped table. Reordering the list therefore renumbers the tables
// everywhere at once. Declarations are enough here, because the types are only compared and never
// looked into.
struct tEggParam;
struct tRankingRewardParam;
struct tEnemyWaveParam;
struct tSpAttackParam;
struct tShopShipParam;
struct tAbilityParam;
struct tBuffParam;
struct tDiridiParam;
struct tDiridiCommentParam;
struct tFeedingParam;
struct tTelopParam;
struct tTipsParam;
struct tSpecialbreedlotParam;
struct tBondBonusParam;
struct tEnemyLocationParam;
struct tLoginbonusRewardParam;
struct tTweetTextParam;
struct tIrregularNounsParam;
struct tBannerParam;
struct tCampaignParam;
struct tChallengeEventParam;
struct tConstParam;
struct tCurveParam;
struct tEmblemParam;
struct tEventParam;
struct tFieldEffectParam;
struct tGachaParam;
struct tGachaDetailParam;
struct tGachaBannerParam;
struct tItemParam;
struct tProfileBackgroundParam;
struct tShopGemParam;
struct tShopGoldParam;
struct tShopVarietyParam;
struct tShopLineupParam;
struct tSpaceshipParam;
struct tSpaceshipClassParam;
struct tStageParam;
struct tStringParam;
struct tRaidBossParam;
struct tRaidBossCompSizeParam;
struct tRecommendParam;
struct tWorldParam;
struct tColosseumParam;
struct tUseItemParam;
struct tCharaBaseParam;
struct tCharaParam;
struct tDNAParam;
struct tEnemyParam;
struct tMissionParam;
struct tGrowthParam;
struct tRareParam;

template <class... T>
struct RecordTypeList {
    // Also the number of tables that CResourceData creates.
    static constexpr int kCount = sizeof...(T);

    // Counts the types in front of Record. For tEnemyWaveParam the first two don't match and add
    // one each, the third matches, and the result is 2. A type outside the list gives kCount.
    template <class Record>
    static constexpr int PositionOf() {
        // The fold over || stops at the first match. The comma expression counts a miss and still
        // yields false, so the search goes on to the next type.
        int position = 0;
        (void)((std::is_same_v<T, Record> || (++position, false)) || ...);
        return position;
    }
};

using RecordTypes = RecordTypeList<
    tEggParam, tRankingRewardParam, tEnemyWaveParam, tSpAttackParam, tShopShipParam, tAbilityParam,
    tBuffParam, tDiridiParam, tDiridiCommentParam, tFeedingParam, tTelopParam, tTipsParam,
    tSpecialbreedlotParam, tBondBonusParam, tEnemyLocationParam, tLoginbonusRewardParam, tTweetTextParam,
    tIrregularNounsParam, tBannerParam, tCampaignParam, tChallengeEventParam, tConstParam, tCurveParam,
    tEmblemParam, tEventParam, tFieldEffectParam, tGachaParam, tGachaDetailParam, tGachaBannerParam,
    tItemParam, tProfileBackgroundParam, tShopGemParam, tShopGoldParam, tShopVarietyParam, tShopLineupParam,
    tSpaceshipParam, tSpaceshipClassParam, tStageParam, tStringParam, tRaidBossParam, tRaidBossCompSizeParam,
    tRecommendParam, tWorldParam, tColosseumParam, tUseItemParam, tCharaBaseParam, tCharaParam, tDNAParam,
    tEnemyParam, tMissionParam, tGrowthParam, tRareParam>;

// The place of a record's table among the tables.
template <class Record>
inline constexpr int kTableOf = [] {
    constexpr int position = RecordTypes::PositionOf<Record>();
    // A foreign type would get kCount, one past the last table. This stops the build instead of
    // letting the number index beyond the tables at run time.
    static_assert(position < RecordTypes::kCount, "not a record of the master data");
    return position;
}();

// Records one behind the other. Memory from the heap is aligned for all of them.
using RecordBytes = std::vector<unsigned char>;
