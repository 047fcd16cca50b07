// Answers the game's actions: by a rule (server/rules), else from a file. What has neither is refused.
//
// replies/<path of the action>.json is the reply as the game gets it, a member for each section, with the
// marks that sample/players.h lists. Beside the game's own sections a file may say:
//
//     "status": "player"              the section as the player has it
//     "*": "player"                   all that the player has
//     "player": {"status": {...}}     what the action changes in the player
//     "http": {"code": 503, "body": "...", "delay": 2.5}
//                                     another answer than a reply; with "sealed" in the place of "body" the
//                                     text is enciphered as one
//
// The files are read at every request, so they can be changed while the server runs.
#pragma once

#include "server/frame/rule.h"
#include "server/saved_game.h"

namespace server {

class Api {
public:
    struct Answer {
        int code = 200;
        std::string body;
        double delay = 0;  // seconds
    };
    using Form = std::map<std::string, std::string>;

    // Replies in this folder go before the rules: for tests that want an odd one. While a file "lost" is
    // there, all is done, but nobody hears of it.
    std::string oddReplies;
    std::function<long(const Value& request)> clock;
    SavedGame game;
    // Called before the requests of `kEnterGame`.
    std::function<void(long now)> onEntering;
    // Called for what is to become of the game when the player has changed. What it can't keep is refused.
    std::function<bool(const SavedGame&)> keep;

    // `path` is the action's own, such as "chara/lock".
    Answer answer(const std::string& path, const Form& form);

private:
    Value replyTo(const std::string& path, const Value& request, long now);
    // Keeps what has become of the player, and answers the sections for the game. A request without an id may
    // run again.
    Value conclude(Call& call, const std::string& id = "");
};

}  // namespace server
