/*
 * Asks for the time only when a network manager exists and is idle; a skipped request is not kept.
 */
#include "game/net/time_request.h"

#include "game/net/network_manager.h"

void orul10n::updateTime() {
    constexpr CNetworkManager::nAction kTime = 142;
    auto* client = CNetworkManager::Instance();
    if (client && !client->IsBusy()) client->SetActionAuto(kTime, nullptr, false);
}
