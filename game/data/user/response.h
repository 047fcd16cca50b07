#pragma once

#include <string>

#include "game/data/user/section.h"

// How the last request ended.
struct tResponseData : UserSection<tResponseData> {
    int code =
        0;  // 0: well; below 0: the connection or the server failed; from 1000 on: the game's own errors
    std::string message;

    void reset() { *this = {}; }
    bool IsError() const { return code != 0; }
    bool IsTimeOutError() const { return code == -2; }
    bool IsAppUpdate() const { return code == -3; }
    bool IsResourceUpdate() const { return code == -4; }
    bool IsCriticalError() const;
    bool IsCriticalRetryError() const { return code == 1012; }
    bool IsDoAskError() const { return code == 1014; }
    bool IsRedirectUrl() const { return code == 1028; }
    // Turns the message into what the player reads.
    void CreateErrorMessage();
};
