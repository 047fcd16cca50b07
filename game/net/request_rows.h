// What an action says to the server, as rows: a key, and the member of the player's state whose value it
// carries when the request is built.
//
//     const RequestRows SetParamCharaSameMix = {{"ssid", &tUserChara::sendSlotId},
//                                               {"msid", &tUserChara::sendSubSlotId}};
#pragma once

#include <bit>

#include "game/data/user/status.h"
#include "game/net/request_text.h"

class RequestRow;
using RequestRows = std::vector<RequestRow>;

// Some signed members travel as unsigned numbers.
enum class As { Itself, Unsigned };

// Plain data: there are hundreds of them, and templates of their own would take the compiler seconds.
class RequestRow {
public:
    using Writer = void (*)(std::string* body);

    template <class Owner, class Member>
    RequestRow(const char* key, Member Owner::*member, As as = As::Itself)
        : key_(key),
          owner_(AddressOf<Owner>),
          offset_(std::bit_cast<ptrdiff_t>(member)),  // that is what such a pointer holds
          writeMember_(as == As::Unsigned ? WriteMember<uint32_t> : WriteMember<Member>) {}
    RequestRow(const char* key, int value) : key_(key), offset_(value) {}
    // Values that are worked out, or whose keys are.
    template <class Function>
    requires std::is_convertible_v<Function, Writer> RequestRow(Function write) : write_(write) {}
    // Everything that another action says.
    RequestRow(const RequestRows& rows) : rows_(&rows) {}
    RequestRow(RequestRows&& rows) = delete;  // they must stay

    void Write(std::string* body) const;

private:
    // Of profiles only the player's own is ever sent.
    template <class Owner>
    static const void* AddressOf() {
        using Section = std::conditional_t<std::is_same_v<Owner, tProfileData>, tUserStatus, Owner>;
        return static_cast<const Owner*>(&Section::Instance());
    }
    template <class Member>
    static void WriteMember(std::string* body, const char* key, const void* member) {
        AddParam(body, key, *static_cast<const Member*>(member));
    }

    const char* key_ = nullptr;
    const void* (*owner_)() = nullptr;
    ptrdiff_t offset_ = 0;
    void (*writeMember_)(std::string* body, const char* key, const void* member) = nullptr;
    Writer write_ = nullptr;
    const RequestRows* rows_ = nullptr;
};

void WriteRows(const RequestRows& rows, std::string* body);
