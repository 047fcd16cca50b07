// Draws.
#include "server/frame/verbs.h"

namespace server {
namespace {

// Sells draws: the rule checks the request against the tables and the player's purchase counts,
// takes the price, raises the count and then grants the charas and bonus items. The counts in
// "buc" serve both the purchase limit and the question which step of a gacha is due. drawChara
// makes two weighted draws through drawFrom for one chara.
constexpr int kCharaReward = 1, kBonusReward = 2;
constexpr long kTutorialKind = 2, kFirstOfOneElement = 4, kLastOfOneElement = 7;
constexpr int kGachaLesson = 6;

// Adds the entry if it is missing, so use bought() for mere looking.
Value& purchases(Call& call, const Value& detail) {
    return call.player["buc"]["li"].findOrAdd("id", detail["Id"])["ct"];
}

long bought(const Call& call, const Value& detail) {
    const Value* entry = call.player["buc"]["li"].find("id", detail["Id"]);
    return entry ? (*entry)["ct"].number() : 0;
}

// In the order in which they are drawn; none for a gacha without steps.
std::vector<const Value*> stepsOf(const Value& gacha) {
    // Sorts the steps by Category as text; of two rows with the same Category the later one stays.
    std::map<std::string, const Value*> steps;
    for (const Value& detail : table("gachadetail_list2")) {
        if (detail["GachaId"] == gacha["Id"] && detail["Category"].text().starts_with('S'))
            steps[detail["Category"].text()] = &detail;
    }
    std::vector<const Value*> inOrder;
    for (auto& [category, step] : steps) inOrder.push_back(step);
    return inOrder;
}

const Value* dueStep(const Call& call, const Value& gacha) {
    for (const Value* step : stepsOf(gacha)) {
        if (bought(call, *step) < (*step)["NextCount"].number()) return step;
    }
    return nullptr;
}

const Value& drawFrom(const std::vector<std::pair<const Value*, long>>& weights) {
    long total = 0;
    for (auto [entry, weight] : weights) total += weight;
    require(total > 0, "nobody to draw");
    // With weights 10, 30 and 60, a lot of 35 falls to 25, then to -5, and so picks the second.
    long lot = roll(total);
    for (auto [entry, weight] : weights) {
        if ((lot -= weight) < 0) return *entry;
    }
    return *weights.back().first;
}

// First the stars, by their rates; then one of those who have as many, by their weights.
std::string drawChara(Call& call, const Value& gacha, long leastStars) {
    const long kind = gacha["Kind"].number();
    std::map<long, std::vector<std::pair<const Value*, long>>> byStars;
    for (const Value& chara : table("chara_list2")) {
        const long stars = chara["Rare"].number() + 1;
        if (chara["Enable"].number() == 0 || chara["SpType"].number() != 0 || stars < leastStars) continue;
        // The guide calls the first catch a new friend.
        if (kind == kTutorialKind && hasCollected(call, "lib", chara["Id"].text())) continue;
        const long element = record("charabase_list", chara["SourceChara"].text())["Element"].number();
        // Kinds 4 to 7 admit a single element: kind 5 leaves only element 5 - 4 + 1 = 2.
        if (kind >= kFirstOfOneElement && kind <= kLastOfOneElement &&
            element != kind - kFirstOfOneElement + 1)
            continue;
        byStars[stars].emplace_back(&chara, chara["Weight"].number());
    }
    // One chara stands in for each star count that still has somebody, with the rate of that count
    // as weight. Counts without anybody drop out, and if none is left, drawFrom refuses.
    std::vector<std::pair<const Value*, long>> rates;
    for (auto& [stars, charas] : byStars)
        rates.emplace_back(charas[0].first, constant("GachaRate" + std::to_string(stars)));
    return drawFrom(byStars[drawFrom(rates)["Rare"].number() + 1])["Id"].text();
}

const Rule draw("gacha/lot", [](Call& call) {
    const Value& detail = record("gachadetail_list2", call.request["gdid"].text());
    const Value& gacha = record("gacha_list2", detail["GachaId"].text());
    const long limit = detail["LimitCount"].number(), lots = detail["LotCount"].number();
    require(gacha["Enable"].number() > 0 && isOpen(call, gacha), "the gacha is closed");
    require(limit == 0 || bought(call, detail) < limit, "drawn too often");
    // Compares addresses, so record() and table() must hand out the same rows.
    require(stepsOf(gacha).empty() || dueStep(call, gacha) == &detail, "not the step that is due");
    require(call.status()["us"].number() <= constant("SlotExtendLimit"), "too many aliens");
    take(call, detail["UseItem"].text(), detail["UseCount"].number());

    purchases(call, detail) += 1;
    // Looks after the count was raised: once the last step is used up none is due, and setting all
    // to 0 makes the first one due again.
    if (!dueStep(call, gacha)) {
        for (const Value* step : stepsOf(gacha)) purchases(call, *step) = 0;
    }

    // What is promised comes last.
    Value rewards = Value::list();
    // With 10 lots, S5Count 1 and S4Count 2, the first seven draws have no minimum, the next two
    // give at least 4 stars and the last at least 5.
    for (long left = lots; left > 0; --left) {
        const long fives = detail["S5Count"].number(), fours = fives + detail["S4Count"].number();
        rewards.add(grant(call,
                          drawChara(call, gacha,
                                    left <= fives   ? 5
                                    : left <= fours ? 4
                                                    : 1),
                          1, kCharaReward));
    }
    for (size_t i = 0; i < detail["BonusId"].size(); ++i)
        rewards.add(
            grant(call, detail["BonusId"].at(i).text(), detail["BonusCount"].at(i).number(), kBonusReward));
    call.reply["gcrwd"] = counted(rewards, "rl");

    countDeed(call, Deed::DrawGacha, lots);
    if (gacha["Kind"].number() == kTutorialKind) passLesson(call, kGachaLesson);
});

}  // namespace
}  // namespace server
