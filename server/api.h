// Answers the game's actions from files.
//
// replies/<path of the action>.json is the reply as the game gets it, a member for each section, with these
// additions; an action without a file is answered with a plain success:
//
//     "status": "player"              the section as the player has it (players/<name>/*.json)
//     "player": {"status": {...}}     what the action changes in the player, merged in before the answer
//     "http": {"code": 503, "body": "...", "delay": 2.5}    another answer than a reply; "sealed" in the
//                                     place of "body" is enciphered as one
//     "$now", "$now+3600"             as a text: the server's clock in seconds
//     "$na"                           as a text: the request's field "na"
//
// The files are read at every request, so they can be changed while the server runs.
#pragma once

#include <picojson.h>

#include <filesystem>
#include <functional>
#include <map>
#include <string>

class Api {
public:
    struct Answer {
        int code = 200;
        std::string body;
        double delay = 0;  // seconds
    };
    using Form = std::map<std::string, std::string>;

    // Both are folders.
    Api(std::filesystem::path replies, const std::filesystem::path& player, std::function<long()> clock);

    // `path` is the action's own, such as "chara/lock".
    Answer answer(const std::string& path, const Form& form);

private:
    std::string requestKey(const Form& form) const;
    std::string fill(const std::string& text, const picojson::value& request) const;
    void fill(picojson::value& value, const picojson::value& request) const;

    std::filesystem::path replies_;
    std::function<long()> clock_;
    picojson::value player_{picojson::object()};
};
