// A player's way into a room with others: connected, in the lobby, in a room, and back. `update` takes one
// step each time; the server's answers take the others.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/platform/rooms.h"

class NetworkLogicListener {
public:
    virtual ~NetworkLogicListener() = default;
    // Gets an eState as a number, after it has been stored.
    virtual void stateUpdate(int state) = 0;
};

// Holds the state and tells the listeners of each setState, even if the value is the same as
// before.
class StateAccessor {
public:
    enum eState {
        kInitialised = 0,  // the next update connects
        kConnecting,
        kConnected,
        kLeavingLobby,
        kLeftLobby,
        kJoiningLobby,
        kInLobby,  // rooms may be made and joined
        kJoiningRoom,
        kInRoom,
        kLeavingRoom,
        kLeftRoom,
        kDisconnecting,  // also after what failed
        // `update` does nothing here; CPhotonMulti::reconnect starts again.
        kDisconnected,
    };

    eState getState() const { return state_; }
    void setState(eState state);
    void registerForStateUpdates(NetworkLogicListener* listener) { listeners_.push_back(listener); }

private:
    eState state_ = kInitialised;
    // Not owned and never removed, so a listener has to live as long as state changes can come.
    std::vector<NetworkLogicListener*> listeners_;
};

class NetworkLogic : protected rooms::Listener {
public:
    using Receiver = std::function<void(const uint8_t* data, size_t size)>;
    // The values are indexes into the titles in CPhotonMulti::onConnectionError, so the order of
    // both must agree.
    enum eErrorType { kDisconnection = 0, kRoomCreation, kRoomEntry, kAutoMatching };
    // kLeave is carried out in a room and kDisconnect in any state; the create and join operations
    // wait for kInLobby.
    enum eOperation { kNone = 0, kCreate, kCreateMatching, kJoin, kJoinRandom, kLeave, kDisconnect };

    NetworkLogic(const std::string& address, const std::string& user, int maxPlayers);
    virtual ~NetworkLogic() = default;

    void update();
    bool isConnected() const;
    bool isRoomExists() const { return client_.isInRoom(); }
    StateAccessor::eState getState() const { return state_.getState(); }
    void registerForStateUpdates(NetworkLogicListener* listener) { state_.registerForStateUpdates(listener); }
    // There is room for one operation: a kJoin given before the next update replaces a waiting
    // kCreate, which is then never sent.
    void setOperation(eOperation operation) { operation_ = operation; }

    // onEvent passes on codes 1 and 2 only, so an event with another code is dropped by a receiver
    // of this class.
    void sendEvent2All(uint8_t code, const void* data, size_t size);
    // Says nothing in an empty room.
    void sendEvent2All_NotMine(uint8_t code, const void* data, size_t size);
    void sendEvent2Host(uint8_t code, const void* data, size_t size);
    void sendEvent2User(uint8_t code, const void* data, size_t size, int player);

    void OutputInfo(float seconds);

protected:
    virtual void onConnectionError(int code, eErrorType type) {}
    virtual void onReceived1(const uint8_t* data, size_t size) {}
    virtual void onReceived2(const uint8_t* data, size_t size) {}

    rooms::Client client_;
    StateAccessor state_;
    eOperation operation_ = kNone;
    // Separate from `operation_`, so a lobby and a room can be asked for together: the lobby is
    // entered first, and the operation runs once the state is kInLobby.
    bool lobbyRequested_ = false;
    // Filled in on entering a room and set to 0 when leaving is requested, before the answer
    // comes.
    int localPlayer_ = 0, hostPlayer_ = 0;
    int maxPlayers_;
    // Read when `update` sends the request, not when the operation is set, so a change in between
    // still counts.
    std::string address_, user_, lobby_, matchingKey_, room_;
    rooms::Properties roomProperties_;
    Receiver received1_, received2_;

private:
    void connect();
    void runRoomOperation();
    // The common end of creating, joining and random matching; `type` only tells the error handler
    // which one failed.
    void entered(int error, eErrorType type);

    void onConnected(int error) override;
    void onDisconnected() override { state_.setState(StateAccessor::kDisconnected); }
    void onConnectionLost(int error) override;
    void onLobbyEntered() override { state_.setState(StateAccessor::kInLobby); }
    void onLobbyLeft() override { state_.setState(StateAccessor::kLeftLobby); }
    void onRoomCreated(int error) override { entered(error, kRoomCreation); }
    void onRoomJoined(int error) override { entered(error, kRoomEntry); }
    void onRandomRoomJoined(int error) override { entered(error, kAutoMatching); }
    void onRoomLeft(int error) override;
    void onEvent(int player, uint8_t code, const rooms::Bytes& data) override;
    size_t chooseRegion(const std::vector<std::string>& regions) override;

    // For reconnect, which calls the private connect.
    friend class CPhotonMulti;
};
