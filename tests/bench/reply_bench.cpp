// Taking over a large reply, against parsing its text.
#include <picojson.h>

#include "game/data/user/user_data.h"
#include "game/net/network_analyzer.h"
#include "tests/bench/compare.h"

namespace {

// A megabyte of characters, friends and items, as a long-time player's start-up reply has it.
std::string LargeReply() {
    std::string chara = R"({"so":12,"id":"chr010203","lc":"0","st":"1","lv":"45","ep":"120345","pu":"10",
        "d1":"dna0101","d2":"dna0202","d3":"","d4":"","d5":"","ei":"egg0001","hh":"0","uq":"1234567890","ce":"",
        "cs":0,"ch":"3","si":1,"mo":2,"mv":3,"bl":0,"gt":"1768400000","sm":"2"})";
    std::string player =
        R"({"id":"100000002","na":"Somebody","sx":"1","lv":"80","qcc":"200","ll":"1768400000",
        "clict":1,"cli":[{"ty":0,"cs":3,"ch":"chr010203","cl":"45","d1":"dna0101","sz":1}]})";
    // Joins copies with commas, as the inside of a JSON array needs: "x" three times gives
    // "x,x,x". A count below 1 still gives one copy.
    auto repeated = [](const std::string& one, int times) {
        std::string all = one;
        while (--times > 0) all += "," + one;
        return all;
    };
    // The copies are identical, ids included, so the reply is large in bytes but names one alien
    // and one player.
    return R"({"statusHeader":{"serverts":"1768478400","dataStatus":"ok"},"chara":{"ct":1,"cl":[)" +
           repeated(chara, 2000) + R"(]},"fri":{"ct":1,"bmx":"100","li":[)" + repeated(player, 1500) + "]}}";
}

void ReplyAnalysis(benchmark::State& state) {
    CUserData user;
    const std::string reply = LargeReply();
    // Both sides read the same string, which is built beforehand and so is not part of the time.
    compare(
        state, [&] { CNetworkAnalyzer::Analyze(reply.data(), reply.size()); },
        [&] {
            picojson::value value;
            picojson::parse(value, reply);
        });
    // Only reported, to show the size that the ratio belongs to; it has no limit.
    state.counters["bytes"] = double(reply.size());
    limits(state, {{"ratio", 2}});
}
BENCHMARK(ReplyAnalysis)->UseManualTime();

}  // namespace
