// Answers the game's actions from files.
//
// replies/<path of the action>.json is the reply as the game gets it, a member for each section. An action
// without a file is answered with a plain success. Beside the game's own sections a file may say:
//
//     "status": "player"              the section as the player has it (players/<name>/*.json)
//     "*": "player"                   all that the player has
//     "player": {"status": {...}}     what the action changes in the player, before the answer
//     "http": {"code": 503, "body": "...", "delay": 2.5}     another answer than a reply; with "sealed" in
//     the
//                                                            place of "body" the text is enciphered as one
//
// and in the place of a text:
//
//     "$na", "$#so"                   a field of the request, as a text and as a number
//     "$now", "$now+3600", "$date"    the server's clock, in seconds or "2026-01-15 12:00:00"
//     "$key"                          the key of requests that players get with their id
//
// The files are read at every request, so they can be changed while the server runs.
#pragma once

#include <picojson.h>

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

class Api {
public:
    struct Answer {
        int code = 200;
        std::string body;
        double delay = 0;  // seconds
    };
    using Form = std::map<std::string, std::string>;

    // Replies are looked for in the folders in their order.
    Api(std::vector<std::filesystem::path> replies, const std::filesystem::path& player,
        std::function<long()> clock);
    // From now on the player's state outlives the server in this file.
    void keepPlayer(const std::filesystem::path& file);

    // `path` is the action's own, such as "chara/lock".
    Answer answer(const std::string& path, const Form& form);

private:
    void changePlayer(const picojson::value& changes);
    picojson::value valueOf(const std::string& text, const picojson::value& request) const;
    void fill(picojson::value& value, const picojson::value& request) const;

    std::vector<std::filesystem::path> replies_;
    std::filesystem::path kept_;
    std::function<long()> clock_;
    picojson::value player_{picojson::object()};
};
