// What a request carries: a key there, and the member of the player's state whose value it takes when it is
// sent.
//
//     const RequestField kQuestStart[] = {{"dec", &tUserStatus::deckNo},
//                                         {"stg", &tQuestGameData::stageId},
//                                         {"co", &tQuestGameData::cost, As::Unsigned}};
//     for (auto& field : kQuestStart) AddParam(body, field.key, field.Text());
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/data/user/status.h"

// Some signed members are sent as unsigned numbers.
enum class As { Itself, Unsigned };

std::string RequestText(int value, As as);
std::string RequestText(uint32_t value, As);
std::string RequestText(uint64_t value, As);
std::string RequestText(double value, As);
std::string RequestText(const std::string& value, As);
std::string RequestText(const std::vector<std::string>& values, As);  // joined by commas

struct RequestField {
    template <class Section, class Member>
    RequestField(const char* key, Member Section::*member, As as = As::Itself)
        : key(key), Text([=] { return RequestText(Section::Instance().*member, as); }) {}
    // Of profiles only the player's own is ever sent.
    template <class Member>
    RequestField(const char* key, Member tProfileData::*member)
        : key(key), Text([=] { return RequestText(tUserStatus::Instance().*member, As::Itself); }) {}

    const char* key;
    std::function<std::string()> Text;
};
