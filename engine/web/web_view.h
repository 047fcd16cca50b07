// What the pages in the web view and the game have to say to each other. The view (page_node.h) calls
// `navigate`; `receive` is for scripts, which only a phone runs.
#pragma once

#include <string>

#include "engine/base/callback.h"

namespace web_view {

// Asked before a page opens. True: the game has dealt with the address, and the view leaves it.
void setNavigationFilter(Callback<bool(const char*)> filter);
bool navigate(const char* address);

void setMessageListener(Callback<void(const std::string&)> listener);
void receive(const std::string& message);

}  // namespace web_view
