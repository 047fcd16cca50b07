// Rooms in which players meet, on somebody else's server. Away from a phone this process is the server:
// clients that connect to the same address find each other.
//
// Every call answers later, through the listener, when the client is served.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace rooms {

using Bytes = std::vector<uint8_t>;

// What is written on a room or a player.
struct Properties;
using Property = std::variant<int, std::string, std::shared_ptr<Properties>>;
struct Properties : std::map<std::string, Property> {};

class Listener {
public:
    virtual ~Listener() = default;
    // An error of 0 is none.
    virtual void onConnected(int error) = 0;
    virtual void onDisconnected() = 0;
    virtual void onConnectionLost(int error) = 0;
    virtual void onLobbyEntered() = 0;
    virtual void onLobbyLeft() = 0;
    virtual void onRoomCreated(int error) = 0;
    virtual void onRoomJoined(int error) = 0;
    virtual void onRandomRoomJoined(int error) = 0;
    virtual void onRoomLeft(int error) = 0;
    virtual void onEvent(int player, uint8_t code, const Bytes& data) = 0;
    // The index of the one to use.
    virtual size_t chooseRegion(const std::vector<std::string>& regions) = 0;
};

class Client {
public:
    enum Error { kNone = 0, kNoSuchRoom, kRoomExists, kRoomFull, kNotConnected };

    Client(Listener& listener, const std::string& application, const std::string& version);
    ~Client();

    void connect(const std::string& address, const std::string& user);
    void disconnect();
    void enterLobby(const std::string& name);
    void leaveLobby();
    // `key` joins strangers who ask for the same one.
    void createRoom(const std::string& name, int maxPlayers, const std::string& key,
                    const Properties& properties);
    void joinRoom(const std::string& name);
    void joinRandomRoom(const std::string& key);
    void leaveRoom();
    void send(uint8_t code, const Bytes& data, const std::vector<int>& players);

    // Hands the waiting answers to the listener.
    void serve();

    std::vector<std::string> getRoomNames() const;
    bool isInRoom() const { return !room_.empty(); }
    // Players of the room by their numbers, from 1 on; 0 is nobody.
    std::vector<int> getPlayers() const;
    int getPlayer() const { return player_; }
    int getHost() const;

    struct Traffic {
        size_t in = 0, out = 0, packets = 0;  // bytes
    };
    const Traffic& getTraffic() const { return traffic_; }

private:
    struct Room;
    using Server = std::map<std::string, Room>;
    static std::map<std::string, Server>& servers();

    Room* findRoom() const;
    int join(const std::string& name);
    void answer(std::function<void()> function) { answers_.push_back(std::move(function)); }

    Listener& listener_;
    std::string address_, room_;  // empty: not connected, in no room
    int player_ = 0;
    std::vector<std::function<void()>> answers_;
    Traffic traffic_;
};

}  // namespace rooms
