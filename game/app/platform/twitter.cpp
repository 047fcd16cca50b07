/*
 * Turns Twitter's answers into the game's values: an HTTP status into a result or a name, and the
 * words about a friendship into bits. All of it works on its arguments alone and keeps no state.
 */
#include "game/app/platform/twitter.h"

#include <sstream>

namespace nsTwitter {

const char* CResult::ToString(tValue value) {
    // In the order of tValue, which is the index: RateLimit is 3 and finds the fourth name. A new
    // value needs its name at the same place.
    constexpr const char* kNames[] = {"OK",        "Cancel",     "Unauthorized",
                                      "RateLimit", "FatalError", "ServiceUnavailable"};
    return value >= OK && value <= ServiceUnavailable ? kNames[value] : "";
}

// Never gives Cancel, which is no HTTP status.
CResult::tValue CResult::ToValue(int httpStatus) {
    if (CHttpStatus::IsOK(httpStatus)) return OK;
    switch (httpStatus) {
        case 401:
            return Unauthorized;
        case 420:
        case 429:
            return RateLimit;
        case 502:
        case 503:
        case 504:
            return ServiceUnavailable;
        // Takes whatever is left, such as 404 and 500, and also 0 or a redirect.
        default:
            return FatalError;
    }
}

const char* CHttpStatus::ToString(int status) {
    constexpr std::pair<int, const char*> kNames[] = {
        {304, "NotRequest"},
        {400, "BadRequest"},
        {401, "Unauthorized"},
        {403, "Forbidden"},
        {404, "NotFound"},
        {406, "NotAcceptable"},
        {410, "Gone"},
        {420, "EnhanceYourCalm"},
        {422, "UpprocessableEntity"},
        {429, "TooMenyRequests"},
        {500, "InternalServerError"},
        {502, "BadGateway"},
        {503, "ServiceUnavailable"},
        {504, "GatewayTimeout"},
    };
    for (auto& [code, name] : kNames)
        if (code == status) return name;
    return "";
}

tFriendship::tRelation tFriendship::Parse(const std::vector<std::string>& words) {
    int relation = None;
    for (const std::string& word : words) {
        // Each word sets its bit, so order and repeats don't matter: 1 | 2 is 3, Both.
        if (word == "following") relation |= Following;
        if (word == "followed_by") relation |= Followed;
    }
    return static_cast<tRelation>(relation);
}

tFriendship::tRelation tFriendship::Parse(const std::string& connections) {
    std::vector<std::string> words;
    std::istringstream text(connections);
    // Splits at the colons without trimming, so a word with a space beside it isn't recognised. An
    // empty text has no words and gives None.
    for (std::string word; std::getline(text, word, ':');) words.push_back(word);
    return Parse(words);
}

}  // namespace nsTwitter
