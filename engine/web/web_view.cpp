/*
 * Keeps one filter and one listener for the whole program; setting either replaces the one before,
 * and `navigate` and `receive` hand their argument straight on.
 */
#include "engine/web/web_view.h"

namespace {

Callback<bool(const char*)> gFilter;
Callback<void(const std::string&)> gListener;

}  // namespace

void web_view::setNavigationFilter(Callback<bool(const char*)> filter) { gFilter = std::move(filter); }

bool web_view::navigate(const char* address) { return gFilter(address); }

void web_view::setMessageListener(Callback<void(const std::string&)> listener) {
    gListener = std::move(listener);
}

void web_view::receive(const std::string& message) { gListener(message); }
