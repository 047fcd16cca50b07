#pragma once

#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

struct tPresentData {
    std::string presentId;
    std::string subject;
    std::string text;
    std::string itemId;
    uint32_t p1Value = 0;
    uint32_t rtValue = 0;      // when it has come
    uint32_t receiveTime = 0;  // in the history only
    int state = 0;             // in the box only

    static const Fields<tPresentData> kFields;
};

struct tPresentBox : UserSection<tPresentBox> {
    std::vector<tPresentData> presents;
    uint32_t boxTime = 0;
    std::vector<tPresentData> history;
    int resultState = 0;
    int resultCount = 0;
    std::string sendPresentId;

    void clear();  // results and request; the box and the history stay
};
