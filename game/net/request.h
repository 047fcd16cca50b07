// A request of the API as it goes out.
#pragma once

#include <string>

struct tRequest {
    std::string body;  // JSON, open at its end until it is enciphered
    std::string form;
};

// Requests of a device that has no account yet, or asks for one. Only they have no key of their own.
bool IsStartUpAction(int action);

// `actionId` tells the server whether it has seen the request before.
tRequest BuildRequest(int action, const std::string& actionId);
// Enciphers the body into the form.
void SealRequest(int action, tRequest* request);

// The player's id as addresses carry it; empty before there is one.
std::string PlayerIdText();
