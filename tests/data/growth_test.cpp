// How far a player of the sample world gets, worked out from its records, against what content/txp/README.md
// says.
#include <gmock/gmock.h>

#include <cmath>
#include <fstream>
#include <set>

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/loginbonus_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "server/sample/players.h"

namespace {

using Stage = const tStageParam*;

// Adds up what one pass through the stage pays: its own gold and drops, and those of each enemy
// set in its waves. Every wave needs a record, since the result of Find is used unchecked.
long goldOf(const tStageParam& stage) {
    long gold = stage.gold + stage.dropGold;
    for (int wave = 0; wave < stage.WaveNum(); ++wave)
        for (auto& set : tEnemyWaveParam::Find(stage.EnemyWaveId(wave))->sets) gold += set.dropGold;
    return gold;
}

// He comes three times a day, and uses up his stamina on what is new to him or pays best. Half of his gold
// goes into the levels of six aliens, and all Meteors into draws.
class Player {
public:
    // Plays one visit from a full bar of stamina. Stories don't count towards the limit of
    // battles, and the visit ends when choose finds nothing more that is affordable, open and
    // winnable.
    void visit() {
        constexpr int kBattlesAVisit = 20;  // half an hour
        int stamina = maxStamina(), battles = 0, spent = 0, exp = 0;
        while (Stage stage = battles < kBattlesAVisit ? choose(stamina) : nullptr) {
            if (stage->IsBattle()) ++battles, spent += stage->cost, exp += stage->exp;
            // fight is given the stage before its cost is taken off, and what it returns refills
            // the bar if a rank was gained, so a visit can go on well beyond the stamina it began
            // with.
            stamina += fight(*stage) - int(stage->cost);
        }
        // The share of the next rank that one full bar brings at this visit's average of exp for
        // stamina. It needs at least one battle with a cost in the visit, or the quotient is 0/0.
        bar_ = double(exp) / spent * maxStamina() / CGameTool::MenuData::NextExp(rank_);
        // The piggy bank is full, and a star has fallen.
        earn(tSpaceshipClassParam::FindClass(visits_ < kVisitsADay ? 1 : 2)->goldTankLimit);
        // Together with two more visits this makes three Meteors a day, apart from rewards.
        meteors_ += 1;
        // True on the first visit of a day. visits_ has already been raised when login is called:
        // 0 becomes 1 and gives day 1, 3 becomes 4 and gives day 2.
        if (visits_++ % kVisitsADay == 0) login(visits_ / kVisitsADay + 1);
    }

    // In the order of the columns.
    std::vector<double> figures() const {
        // A world counts as soon as one of its stages is cleared; the set keeps it from counting
        // twice.
        std::set<std::string> planets;
        for (Stage stage : cleared_)
            if (stage->FindWorld()->eventType == tWorldParam::kNormal) planets.insert(stage->GetWorldId());
        return {double(rank_),    bar_,    double(level_),        double(gold_),
                double(meteors_), kinds(), double(planets.size())};
    }

    static constexpr int kVisitsADay = 3;

private:
    int maxStamina() const { return CGameTool::MenuData::MaxAp(rank_); }

    // A stage is closed as long as any stage that names it as the next one isn't cleared. One that
    // nobody names is open from the start.
    bool isOpen(Stage stage) const {
        return std::ranges::none_of(stages_, [&](Stage other) {
            return std::string(other->nextStage) == stage->id && !cleared_.contains(other);
        });
    }
    // A party beats enemies of about twice its level.
    bool canWin(Stage stage) const {
        // Remains 0 if no set names a known enemy, and such a stage can be won at any level.
        int strongest = 0;
        for (int wave = 0; wave < stage->WaveNum(); ++wave)
            for (auto& set : tEnemyWaveParam::Find(stage->EnemyWaveId(wave))->sets)
                if (auto* enemy = tEnemyParam::Find(set.enemyId))
                    strongest = std::max(strongest, enemy->level);
        return strongest <= level_ * 2;
    }
    // A story can be chosen once and needs no strength; a battle can be repeated but has to be
    // winnable.
    Stage choose(int stamina) const {
        Stage best = nullptr;
        auto worth = [this](Stage stage) {
            // An uncleared stage is worth more than any repeated one. Those cleared compare by exp
            // for each point of stamina, so 30 exp at a cost of 10 is worth 3; a cost of 0 is
            // taken as 1 to avoid dividing by it.
            return cleared_.contains(stage) ? double(stage->exp) / std::max(stage->cost, 1u) : HUGE_VAL;
        };
        for (Stage stage : stages_)
            if (int(stage->cost) <= stamina && isOpen(stage) &&
                (stage->IsStory() ? !cleared_.contains(stage) : canWin(stage)))
                if (!best || worth(stage) > worth(best)) best = stage;
        return best;
    }

    // Answers the stamina of new ranks.
    int fight(const tStageParam& stage) {
        // insert reports whether the stage is new, which pays the rewards for a first clear just
        // once.
        if (cleared_.insert(&stage).second) {
            for (int i = 0; i < 3; ++i)
                if (tItemParam::IsGem(stage.oneTimeRewardId[i])) meteors_ += stage.oneTimeRewardNum[i];
            if (stage.IsBattle()) meteors_ += stage.compRewardNum;
        }
        if (stage.IsStory()) return 0;
        earn(goldOf(stage));
        train(stage.charaExp);

        auto* beginners = tCampaignParam::Find("cmp_beginners");
        // Up to the campaign's rank the exp is scaled in ten-thousandths: 100 exp at a value of
        // 15000 become 150.
        exp_ += rank_ <= beginners->restrictionValue ? long(stage.exp) * beginners->value / 10000 : stage.exp;
        int stamina = 0;
        // The body raises rank_ before the stamina is added, so each new rank gives a full bar of
        // its own size. Surplus exp carries over, and one battle may bring several ranks.
        for (; exp_ >= CGameTool::MenuData::NextExp(rank_); stamina += maxStamina())
            exp_ -= CGameTool::MenuData::NextExp(rank_++);
        return stamina;
    }
    // gold_ is all that was ever earned and isn't reduced by spending. Half of it, split among
    // six, becomes exp for each: 1200 gold give 100.
    void earn(long gold) {
        gold_ += gold;
        train(gold / 2 / 6);
    }
    void train(long exp) {
        const int limit = tRareParam::Find("rar_4")->levelLimit;  // of those with five stars
        auto needed = [this] { return long(tCurveParam::Find("cv_chara_exp_0000", level_ + 1)); };
        // needed() looks at the level after the current one, and level_ rises only after the
        // subtraction, so the price paid is the one that was compared. At the limit exp just piles
        // up.
        for (charaExp_ += exp; level_ < limit && charaExp_ >= needed(); ++level_) charaExp_ -= needed();
    }
    void login(int day) {
        std::vector<const tLoginbonusRewardParam*> rewards;
        tLoginbonusRewardParam::Find(&rewards);
        for (auto* reward : rewards) {
            // A reward without an interval gets such a long one that only its first day fits. With
            // day 3 and interval 7 it falls on days 3, 10, 17 and so on.
            const int since = day - reward->day, interval = reward->interval ? reward->interval : INT_MAX;
            if (tItemParam::IsGem(reward->rewardId) && since >= 0 && since % interval == 0)
                meteors_ += reward->count;
        }
    }
    // How many he may expect to know after his draws.
    double kinds() const {
        double kinds = 0;
        std::map<unsigned, int> weights;
        std::vector<const tCharaParam*> charas = tCharaParam::Select(0);
        // These must go before the weights are added up, or they would lower the chances of the
        // others.
        std::erase_if(charas, [](auto* chara) { return chara->spType != 0; });
        for (auto* chara : charas) weights[chara->rare] += chara->weight;
        for (auto* chara : charas) {
            const double rate =
                tConstParam::Value(("GachaRate" + std::to_string(chara->rare + 1)).c_str(), 0) / 1000.0;
            // A draw costs five Meteors, and this is the chance that all of them miss. With 10
            // Meteors and a chance of 0.1 a draw that is 0.9 squared, or 0.81, which adds 0.19 to
            // the sum.
            const double missed = std::pow(1 - rate * chara->weight / weights[chara->rare], meteors_ / 5);
            // Those a new player already owns count in full.
            kinds += began_["chara"]["cl"].find("id", chara->id) ? 1 : 1 - missed;
        }
        return kinds;
    }

    // Read when the player is made, so the store has to be filled by then and outlive him:
    // cleared_ holds pointers to the same records.
    const std::vector<Stage> stages_ = [] {
        auto all = tStageParam::Select(0);
        std::erase_if(all,
                      [](Stage stage) { return stage->FindWorld()->eventType > tWorldParam::kBossPoint; });
        return all;
    }();
    const server::Value began_ = server::samplePlayer("new", 0);
    std::set<Stage> cleared_;
    double bar_ = 0;
    int visits_ = 0, rank_ = 1, level_ = 1, meteors_ = 10;
    long exp_ = 0, charaExp_ = 0, gold_ = 2000;
};

// Within a quarter.
MATCHER(IsNearly, "") { return std::abs(std::get<0>(arg) - std::get<1>(arg)) <= std::get<1>(arg) / 4; }

TEST(SampleWorld, APlayerGrowsAsItIsMeant) {
    CResourceData store;
    store.Initialize();
    Player player;
    int visits = 0, rows = 0;
    std::ifstream readme(server::ownFile("../content/txp/README.md"));
    for (std::string line; std::getline(readme, line);) {
        std::replace(line.begin(), line.end(), '|', ' ');
        std::istringstream cells(line);
        // Reading stops at the first cell that is no number, so headings and prose give an empty
        // row and are skipped.
        const std::vector<double> meant{std::istream_iterator<double>(cells), {}};
        if (meant.empty()) continue;
        ++rows;
        // The same player goes on from row to row, so the days have to rise. A row for day 0 is
        // measured after the first visit.
        for (; visits < std::max(int(meant[0]) * Player::kVisitsADay, 1); ++visits) player.visit();
        std::vector<double> is = player.figures();
        is.insert(is.begin(), meant[0]);
        // The sizes must agree as well, so each row needs the day and the seven figures. The
        // tolerance is a quarter of what the table says, and a 0 there has to be met exactly.
        EXPECT_THAT(is, testing::Pointwise(IsNearly(), meant));
    }
    // Notices a table that is missing or no longer readable, which would otherwise pass with
    // nothing compared.
    EXPECT_EQ(rows, 4);
}

// Checks each stage of a world with a mapItem by itself, as if the whole releaseTime were spent on
// it at two rides a minute. A releaseTime of 30 makes 60 rides, so a ride has to pay less than 250
// gold.
TEST(SampleWorld, ATicketBringsLessGoldThanADay) {
    CResourceData store;
    store.Initialize();
    constexpr int kRidesAMinute = 2, kGoldOfADay = 15000;
    for (Stage stage : tStageParam::Select(0)) {
        if (auto* world = stage->FindWorld(); world->mapItem)
            EXPECT_LT(world->releaseTime * kRidesAMinute * goldOf(*stage), kGoldOfADay) << stage->id;
    }
}

}  // namespace
