// Reads the server's replies into the player's state.
#pragma once

#include <cstddef>

namespace CNetworkAnalyzer {

// How the request ended is left in `tResponseData`; the sections of the reply are taken over only when it
// went well. A text that is no reply changes nothing.
void Analyze(const char* text, size_t size);

}  // namespace CNetworkAnalyzer
