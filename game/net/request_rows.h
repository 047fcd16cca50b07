// What an action says to the server, as rows: a key, and the member of the player's state whose value it
// carries when the request is built.
//
//     const RequestRows SetParamCharaSameMix = {{"ssid", &tUserChara::sendSlotId},
//                                               {"msid", &tUserChara::sendSubSlotId}};
#pragma once

#include <functional>

#include "game/data/user/status.h"
#include "game/net/request_text.h"

class RequestRow;
using RequestRows = std::vector<RequestRow>;

// Some signed members travel as unsigned numbers.
enum class As { Itself, Unsigned };

class RequestRow {
public:
    template <class Owner, class Member>
    RequestRow(const char* key, Member Owner::*member, As as = As::Itself)
        : write_([=](std::string* body) {
              // Of profiles only the player's own is ever sent.
              using Section = std::conditional_t<std::is_same_v<Owner, tProfileData>, tUserStatus, Owner>;
              const Member& value = Section::Instance().*member;
              if constexpr (std::is_same_v<Member, int>)
                  if (as == As::Unsigned) return AddParam(body, key, static_cast<uint32_t>(value));
              AddParam(body, key, value);
          }) {}
    // What a function works out.
    template <class Function>
    requires std::is_invocable_v<Function> RequestRow(const char* key, Function value)
        : write_([=](std::string* body) { AddParam(body, key, value()); }) {}
    RequestRow(const char* key, int value) : RequestRow(key, [value] { return value; }) {}
    // Values whose keys are made up on the way.
    template <class Function>
    requires std::is_invocable_v<Function, std::string*> RequestRow(Function write) : write_(write) {}
    // Everything that another action says.
    RequestRow(const RequestRows& rows);

    void Write(std::string* body) const { write_(body); }

private:
    std::function<void(std::string* body)> write_;
};

inline void WriteRows(const RequestRows& rows, std::string* body) {
    for (const RequestRow& row : rows) row.Write(body);
}

inline RequestRow::RequestRow(const RequestRows& rows)
    : write_([rows](std::string* body) { WriteRows(rows, body); }) {}
