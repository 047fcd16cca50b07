// A request of the API as it goes out.
#pragma once

#include <string>

// 1.1.1, as the servers know it.
constexpr int kAppVersion = 10101;

struct tRequest {
    std::string body;  // JSON, open at its end until it is sealed
    std::string form;
};

// What a device sends that has no account yet, or asks for one: it is sealed with the key that all devices
// share.
bool IsStartUpAction(int action);

// By `actionId` the server knows a request that it gets again.
tRequest BuildRequest(int action, const std::string& actionId);
// Enciphers the body and puts it into the form.
void SealRequest(int action, tRequest* request);

// The player's id as addresses carry it; empty before there is one.
std::string PlayerIdText();
