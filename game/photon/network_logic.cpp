/*
 * Runs the connection to the rooms service as a state machine. Each `update` looks at the state
 * and sends at most one request; the client's callbacks then set the state that the next `update`
 * starts from. What the player wants waits in `lobbyRequested_` and `operation_` until the state
 * allows it. Received events go to a receiver function if one is set, else to a virtual method.
 */
#include "game/photon/network_logic.h"

#include <algorithm>
#include <cstdio>

#include "game/app/base/settings.h"

using State = StateAccessor;

void StateAccessor::setState(eState state) {
    state_ = state;
    // Goes by index because a listener may register another one during the call, which can move
    // the vector's contents. The newcomer is then told as well.
    for (size_t i = 0; i < listeners_.size(); ++i) listeners_[i]->stateUpdate(state);
}

NetworkLogic::NetworkLogic(const std::string& address, const std::string& user, int maxPlayers)
    : client_(*this, settings::get("ROOMS_APPLICATION", "application-id-is-not-set"), "1.0"),
      maxPlayers_(maxPlayers),
      address_(address),
      user_(user) {}

void NetworkLogic::connect() {
    // Set before the request, so that an answer given during the call would not be overwritten.
    state_.setState(State::kConnecting);
    client_.connect(address_, user_);
}

void NetworkLogic::update() {
    // Comes before the switch, so a disconnect is also obeyed in states that otherwise only wait
    // for an answer.
    if (operation_ == kDisconnect) {
        operation_ = kNone;
        state_.setState(State::kDisconnecting);
        return client_.disconnect();
    }
    switch (getState()) {
        case State::kInitialised:
            return connect();
        case State::kConnected:
        case State::kLeftLobby:
            if (!std::exchange(lobbyRequested_, false)) return;
            state_.setState(State::kJoiningLobby);
            return client_.enterLobby(lobby_);
        case State::kInLobby:
            if (!std::exchange(lobbyRequested_, false)) return runRoomOperation();
            state_.setState(State::kLeavingLobby);
            return client_.leaveLobby();
        case State::kInRoom:
            if (operation_ != kLeave) return;
            operation_ = kNone;
            state_.setState(State::kLeavingRoom);
            localPlayer_ = hostPlayer_ = 0;
            return client_.leaveRoom();
        case State::kLeftRoom:
            // From kConnected a lobby can be entered again, but only after a new request for one.
            return state_.setState(State::kConnected);
        default:
            return;
    }
}

void NetworkLogic::runRoomOperation() {
    // Emptied as it is taken, so a request that fails is not repeated by the next update. Creating
    // sets no state of its own: it stays kInLobby until onRoomCreated.
    switch (std::exchange(operation_, kNone)) {
        case kCreate:
            return client_.createRoom(room_, maxPlayers_, "", roomProperties_);
        case kCreateMatching:
            return client_.createRoom(room_, maxPlayers_, matchingKey_, roomProperties_);
        case kJoin:
            state_.setState(State::kJoiningRoom);
            return client_.joinRoom(room_);
        case kJoinRandom:
            state_.setState(State::kJoiningRoom);
            return client_.joinRandomRoom(matchingKey_);
        default:
            return;
    }
}

// True where a new room operation may be given, so it is false inside a room although the
// connection stands.
bool NetworkLogic::isConnected() const {
    State::eState state = getState();
    return state == State::kConnected || state == State::kInLobby || state == State::kLeftRoom;
}

void NetworkLogic::sendEvent2All(uint8_t code, const void* data, size_t size) {
    auto* bytes = static_cast<const uint8_t*>(data);
    client_.send(code, {bytes, bytes + size}, client_.getPlayers());
}

void NetworkLogic::sendEvent2All_NotMine(uint8_t code, const void* data, size_t size) {
    // One message for each receiver: with players 1, 2 and 3 present and 2 the local one, two are
    // sent.
    for (int player : client_.getPlayers())
        if (player != client_.getPlayer()) sendEvent2User(code, data, size, player);
}

void NetworkLogic::sendEvent2Host(uint8_t code, const void* data, size_t size) {
    sendEvent2User(code, data, size, client_.getHost());
}

void NetworkLogic::sendEvent2User(uint8_t code, const void* data, size_t size, int player) {
    auto* bytes = static_cast<const uint8_t*>(data);
    client_.send(code, {bytes, bytes + size}, {player});
}

void NetworkLogic::OutputInfo(float) {
    auto& traffic = client_.getTraffic();
    float in = traffic.in / 1024.0f, out = traffic.out / 1024.0f;
    std::fprintf(stderr, "packet [in:%.2f kb], [out:%.2f kb], [total:%.2f kb], [cnt:%02d]\n", in, out,
                 in + out, static_cast<int>(traffic.packets));
}

void NetworkLogic::onConnected(int error) {
    // `update` takes no step out of kDisconnecting; the client's report of the disconnection leads
    // on.
    state_.setState(error ? State::kDisconnecting : State::kConnected);
}

void NetworkLogic::onConnectionLost(int error) {
    state_.setState(State::kDisconnected);
    onConnectionError(error, kDisconnection);
}

void NetworkLogic::entered(int error, eErrorType type) {
    if (!error) {
        // Filled in before the state changes, because the listeners run inside setState.
        localPlayer_ = client_.getPlayer();
        hostPlayer_ = client_.getHost();
    }
    // A failure leads back to kConnected and not to the lobby, so an operation given next waits
    // until a lobby has been entered again.
    state_.setState(error ? State::kConnected : State::kInRoom);
    if (error) onConnectionError(error, type);
}

void NetworkLogic::onRoomLeft(int error) {
    state_.setState(error ? State::kDisconnecting : State::kLeftRoom);
}

void NetworkLogic::onEvent(int, uint8_t code, const rooms::Bytes& data) {
    if (code != 1 && code != 2) return;
    // A copy, since the receiver may replace or clear the stored function while it runs.
    Receiver receiver = code == 1 ? received1_ : received2_;
    if (receiver) return receiver(data.data(), data.size());
    code == 1 ? onReceived1(data.data(), data.size()) : onReceived2(data.data(), data.size());
}

size_t NetworkLogic::chooseRegion(const std::vector<std::string>& regions) {
    constexpr size_t kFourth = 3;
    // Of six regions it takes index 3, of two index 1. The empty list is handled apart because its
    // size minus one would wrap around.
    return regions.empty() ? 0 : std::min(kFourth, regions.size() - 1);
}
