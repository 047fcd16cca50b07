// What a file of server/rules is written with; server/README.md shows a whole one.
#pragma once

#include <vector>

#include "server/sample/value.h"

namespace server {

// One request, on its way through its rule.
struct Call {
    const Value& request;  // every field is a text: request["itc"].number()
    const long now;
    const Value& before;  // the player as the request found him
    // A copy, kept when nobody refuses. The sections that change go into the reply by themselves.
    Value player;
    // Sections that are sent this once and not kept: results, search hits, rankings.
    Value reply;

    Value& status() { return player["status"]; }
    // What only the server knows, under the name of a feature. Kept with the player and never sent.
    Value& notes(const std::string& feature) { return player["notes"][feature]; }
    // Sends a section of the player although it has not changed; "*" sends them all.
    void send(const std::string& section) { sent.push_back(section); }

    std::vector<std::string> sent;
};

// Paths are separated by blanks. "useitem/apply?act=itu0002" is only for requests whose field has that value,
// and goes before a rule for the whole path.
struct Rule {
    Rule(const char* paths, void (*answer)(Call&));
};

// Adds to the rule of another feature: runs when that has succeeded, and may still refuse. "*" is every path.
struct After {
    After(const char* paths, void (*add)(Call&));
};

// The requests that are answered with the whole player.
constexpr const char* kEnterGame = "startup login buildup transbuild";
// A day begins with the first of these: the game is started, or has stayed open over night.
constexpr const char* kLogIn = "startup login";

// The game has a text for each of these but the first, of which it shows the reason;
// game/data/user/response.cpp knows more.
enum Error {
    kNotSaved = -5,
    kOldResources = -4,  // leads to the title, which downloads the new ones
    kNoStamina = 1000,
    kStaminaFull = 1001,
    kOwnFriendsFull = 1002,
    kTheirFriendsFull = 1003,
    kWrongTransferCode = 1004,
    kTransferCodeTooOld = 1005,
    kBadName = 1006,
    kNameTooLong = 1007,
    kMapClosed = 1013,
    kNoSuchPlayer = 1016,
    kStarlightNotYet = 1017,
    kBadRequest = 1018,
    kCharaGone = 1019,
    kBreedFailed = 1021,
    kNoBreedEnergy = 1023,
    kMachineNotEmpty = 1024,
    kAlreadyHatched = 1025,
    kNeedsMap = 1029,
};

// Ends the rule: the player stays as he was and the game shows its dialog. The reason is for the log.
[[noreturn]] void refuse(int code, const std::string& reason = "");
void require(bool holds, const std::string& reason, int code = kBadRequest);

// From 0 to sides - 1. The same seed rolls the same numbers.
long roll(long sides);
inline bool chance(long percent) { return roll(100) < percent; }

}  // namespace server
