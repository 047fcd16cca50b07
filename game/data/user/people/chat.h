/*
 * Keeps the chat messages in one section, beside the user id, type and text of a message to send.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

struct tMessageData {
    int type = 0;
    std::string message;
    std::string userId;
    uint32_t time = 0;

    static const Fields<tMessageData> kFields;
};

struct tChatData : UserSection<tChatData> {
    std::vector<tMessageData> messages;

    std::string sendUserId;
    int sendType = 0;
    std::string sendMessage;
};
