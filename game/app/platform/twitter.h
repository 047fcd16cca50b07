// What Twitter answers, in the game's words.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace nsTwitter {

namespace CResult {
enum tValue { OK = 0, Cancel, Unauthorized, RateLimit, FatalError, ServiceUnavailable };

inline bool IsOK(tValue value) { return value == OK; }
// Part of the keys of the error texts.
const char* ToString(tValue value);
tValue ToValue(int httpStatus);
}  // namespace CResult

namespace CHttpStatus {
inline bool IsOK(int status) { return status >= 200 && status <= 299; }
// As the service spells them; "" for any other status.
const char* ToString(int status);
}  // namespace CHttpStatus

struct tAccount {
    uint64_t id = 0;
    std::string name, screenName;
    bool unused = false;
    bool flag = false;  // as the Android side delivers it
};

struct tFriendship {
    enum tRelation { None = 0, Following = 1, Followed = 2, Both = 3 };

    uint64_t id = 0;
    tRelation relation = None;

    // "following:followed_by"; other words mean nothing.
    static tRelation Parse(const std::string& connections);
    static tRelation Parse(const std::vector<std::string>& words);
};

}  // namespace nsTwitter
