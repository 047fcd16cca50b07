// Coming into the game, and what the player says about himself.
#include <algorithm>

#include "server/frame/verbs.h"
#include "server/sample/players.h"

namespace server {
namespace {

constexpr int kStoryLesson = 0, kPrologueLesson = 1, kLastLesson = 10;

bool isBlank(const Value& name) {
    constexpr const char* kBlanks = " \u3000";  // no letter is made of their bytes alone
    return name.text().find_first_not_of(kBlanks) == std::string::npos;
}

void setName(Call& call, const Value& name) {
    require(!isBlank(name), "no name", kBadName);
    call.status()["na"] = name;
    call.status()["sx"] = digits(call.request["sx"].number());
}

const Rule startUp("startup", [](Call& call) { call.send("*"); });

// A new day in the open game. What a season has brought is downloaded after the title.
const Rule logIn("login", [](Call& call) {
    const long installed = call.request["rve"].number();  // 0 where nothing was ever downloaded
    require(installed == 0 || installed >= call.player["ver"]["rv"].number(), "a new season", kOldResources);
    call.send("*");
});

// What new players have by now, for games that were begun without it.
const After completeOlderGames(kEnterGame, [](Call& call) {
    const Value beginner = samplePlayer("new", call.now);
    if (!std::as_const(call.player)["rdhm"]["spm"]) call.player["rdhm"].merge(beginner["rdhm"]);
    Value& parties = call.player["dck"]["dl"];
    while (parties.size() < beginner["dck"]["dl"].size()) parties.add({{"s1", -1}, {"s2", -1}, {"s3", -1}});
    call.player["dck"]["dlt"] = parties.size();
    call.player["chara"]["idml"] = beginner["chara"]["idml"];
    // With nobody in it a party can be chosen, but "Battle!" would only fail.
    auto isEmpty = [](const auto& place) { return place.second.number() < 0; };
    for (Value& party : parties)
        if (std::ranges::all_of(party.members(), isEmpty))
            party["s1"] = call.player["chara"]["cl"].at(0)["so"].number();
});

const After beginDay(kLogIn, [](Call& call) {
    if (dayBegin(call.status()["li"].number()) != dayBegin(call.now)) countDeed(call, Deed::LogIn);
    call.status()["li"] = digits(call.now);
});

const Rule signUp("buildup", [](Call& call) {
    const char* kId = "100000002";
    // The game proposes a name, and has no way back to the field: who emptied it keeps that one.
    const Value& asked = call.request["na"];
    setName(call, isBlank(asked) ? record("string_list", "PlayerDefaultName")["Value"] : asked);
    call.status()["id"] = kId;
    call.player["ut"] = {{"id", kId}, {"sc", kPlayerKey}};
    call.player["str"]["st"] = 0;
    call.status()["li"] = digits(call.now);
    countDeed(call, Deed::LogIn);  // the first day
    passLesson(call, kStoryLesson);
    call.send("*");
});

const Rule changeStatus("status/update", [](Call& call) {
    const Value& asked = call.request;
    Value& status = call.status();
    require(asked["shp"] == status["shp"] || hasCollected(call, "shp", asked["shp"].text()), "not his ship");
    require(asked["bg"] == status["bgid"] || hasCollected(call, "bg", asked["bg"].text()),
            "not his background");
    require(asked["emb"] == "" || call.player["emb"]["cl"].find("id", asked["emb"]), "not his emblem");
    setName(call, asked["na"]);
    for (const char* field : {"co", "shp", "ict", "emb"}) status[field] = asked[field];
    status["bgid"] = asked["bg"];
    call.send("status");
});

const After keepRecords("*", [](Call& call) { countRecords(call.player); });

// Two lessons end with nothing but these words. Said twice, they don't end the next one too.
const Rule finishLesson("status/tutorial", [](Call& call) {
    for (int lesson : {kPrologueLesson, kLastLesson})
        if (isAtLesson(call, lesson)) passLesson(call, lesson);
    call.send("status");
});

const Rule changeDecks("chara/update", [](Call& call) {
    Value decks = Value::list();
    for (int number = 0; call.request["d" + std::to_string(number) + "_0"]; ++number) {
        Value& deck = decks.add({});
        for (int place = 0; place < 3; ++place) {
            long slot = call.request["d" + std::to_string(number) + "_" + std::to_string(place)].number();
            deck["s" + std::to_string(place + 1)] = slot < 0 ? Value(-1) : chara(call, slot)["so"];
        }
    }
    const Value& chosen = decks.at(call.request["mdi"].number());
    require(bool(chosen), "no such deck");
    call.status()["de"] = call.request["mdi"];
    if (chosen["s1"].number() >= 0) call.status()["ls"] = digits(chosen["s1"].number());
    call.player["dck"]["dl"] = decks;
    call.send("dck");
});

}  // namespace
}  // namespace server
