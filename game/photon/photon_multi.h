// Playing together in rooms: making and finding them, and who is there. No screen uses it yet.
#pragma once

#include <list>
#include <memory>

#include "game/app/base/singleton.h"
#include "game/photon/network_logic.h"

class CPhotonMulti : public NetworkLogic {
public:
    using RoomHandler = std::function<void(CPhotonMulti*)>;
    using PlayerHandler = std::function<void(int player, int slot)>;

    CPhotonMulti(const std::string& address, const std::string& user, int maxPlayers, bool reliable = true);

    void initialize() { players_.assign(maxPlayers_, 0); }
    void terminate() { players_.clear(); }

    // False while joining a room or in one.
    bool lobbyIn(const std::string& name);
    // Names are free to choose, but taken ones are refused with a message.
    bool createRoom(const std::string& name, bool matching);
    bool createListingRoom(const std::string& name) { return createRoom(name, false); }
    bool createMatchingRoom(const std::string& name, const std::string& key);
    bool joinListingRoom(const std::string& name);
    bool joinMatchingRoom(const std::string& key);
    void leaveRoom();
    void reconnect();

    // Every frame.
    void updateConnection();
    // Tells who has come and gone.
    void updateRoomUser();

    bool isExistHostPlayer() const { return isRoomExists() && client_.getHost() == client_.getPlayer(); }
    // The player in a slot, 0 for none.
    int getUserID(int slot) const;
    void resetPlayers() { std::fill(players_.begin(), players_.end(), 0); }
    void resetCallbackFunc();

    // Run before the room is asked for, so that its properties can be set.
    void setCreateRoomHandler(RoomHandler handler) { onCreateRoom_ = std::move(handler); }
    void setMatchingHandler(RoomHandler handler) { onMatching_ = std::move(handler); }
    void setPlayerHandlers(PlayerHandler entered, PlayerHandler left);
    void setReceivers(Receiver first, Receiver second);
    rooms::Properties& roomProperties() { return roomProperties_; }

    // The value of that kind under a key, and whether there is one.
    template <class Value>
    static std::pair<Value, bool> find(const rooms::Properties& properties, const std::string& key) {
        auto found = properties.find(key);
        auto* value = found == properties.end() ? nullptr : std::get_if<Value>(&found->second);
        return value ? std::pair(*value, true) : std::pair(Value(), false);
    }

protected:
    void onConnectionError(int code, eErrorType type) override;

private:
    bool hasRoom(const std::string& name) const;

    RoomHandler onCreateRoom_, onMatching_;
    PlayerHandler onPlayerEntered_, onPlayerLeft_;
    std::vector<int> players_;  // by slot
};

class CPhotonMultiManger : public TSingleton<CPhotonMultiManger> {
public:
    // Takes it over. The others are wound down.
    CPhotonMulti* addTarget(std::unique_ptr<CPhotonMulti> multi);
    void removeTarget(CPhotonMulti* multi);
    void allRemoveTarget();
    CPhotonMulti* currentTarget() const { return current_; }
    // Every frame: disconnects and deletes those that nobody uses any more.
    void update();

private:
    struct tMultiInfo {
        std::unique_ptr<CPhotonMulti> multi;
        bool active = true;
    };
    static void Retire(tMultiInfo& info);

    std::list<tMultiInfo> list_;
    CPhotonMulti* current_ = nullptr;
};
