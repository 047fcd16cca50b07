/*
 * Ties the short keys of a chat message to its type, text, user id and time.
 */
#include "game/data/user/people/chat.h"

const Fields<tMessageData> tMessageData::kFields = {{"tp", &tMessageData::type},
                                                    {"ms", &tMessageData::message},
                                                    {"id", &tMessageData::userId},
                                                    {"ts", &tMessageData::time}};
