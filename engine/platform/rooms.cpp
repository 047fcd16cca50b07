/*
 * Plays the server inside the process: clients that name the same address share one map of rooms.
 * Calls change that map at once, while their results wait as functions in a client's queue until
 * serve() runs them. A client keeps only names and a number and looks its room up afresh; the room
 * points back at its clients, so a client has to leave before it goes.
 */
#include "engine/platform/rooms.h"

#include <algorithm>

namespace rooms {

struct Client::Room {
    size_t maxPlayers = 0;
    std::string key;
    Properties properties;
    std::map<int, Client*> players;  // the first is the host
    int lastPlayer = 0;
};

std::map<std::string, Client::Server>& Client::servers() {
    static std::map<std::string, Server> all;
    return all;
}

Client::Client(Listener& listener, const std::string&, const std::string&) : listener_(listener) {}

Client::~Client() { disconnect(); }

Client::Room* Client::findRoom() const {
    if (room_.empty()) return nullptr;
    auto& server = servers()[address_];
    auto found = server.find(room_);
    return found == server.end() ? nullptr : &found->second;
}

void Client::connect(const std::string& address, const std::string&) {
    address_ = address;
    answer([this] {
        listener_.chooseRegion({"here"});
        listener_.onConnected(kNone);
    });
}

void Client::disconnect() {
    // Leaving needs the address, so it comes first. Clearing the queue then drops the waiting
    // answers, that of leaveRoom() too, and leaves only onDisconnected().
    leaveRoom();
    address_.clear();
    answers_.clear();
    answer([this] { listener_.onDisconnected(); });
}

void Client::enterLobby(const std::string&) {
    answer([this] { listener_.onLobbyEntered(); });
}

void Client::leaveLobby() {
    answer([this] { listener_.onLobbyLeft(); });
}

int Client::join(const std::string& name) {
    if (address_.empty()) return kNotConnected;
    auto& server = servers()[address_];
    auto found = server.find(name);
    if (found == server.end()) return kNoSuchRoom;
    Room& room = found->second;
    if (room.players.size() >= room.maxPlayers) return kRoomFull;
    room_ = name;
    // Numbers are not used twice in a room: if 1 leaves 1, 2 and 3, the host becomes 2 and the
    // next to join is 4.
    player_ = ++room.lastPlayer;
    room.players[player_] = this;
    return kNone;
}

void Client::createRoom(const std::string& name, int maxPlayers, const std::string& key,
                        const Properties& properties) {
    bool free = !servers()[address_].contains(name);
    // At least one place, so that the creator fits in; a negative count would turn huge as size_t.
    if (free) servers()[address_][name] = {static_cast<size_t>(std::max(maxPlayers, 1)), key, properties};
    answer([this, error = free ? join(name) : kRoomExists] { listener_.onRoomCreated(error); });
}

void Client::joinRoom(const std::string& name) {
    answer([this, error = join(name)] { listener_.onRoomJoined(error); });
}

void Client::joinRandomRoom(const std::string& key) {
    // Rooms are tried in the order of their names until one takes the player; a full one leaves
    // kRoomFull and the search goes on.
    int error = kNoSuchRoom;
    for (auto& [name, room] : servers()[address_])
        if (room.key == key && error != kNone) error = join(name);
    answer([this, error] { listener_.onRandomRoomJoined(error); });
}

void Client::leaveRoom() {
    Room* room = findRoom();
    if (!room) return;
    room->players.erase(player_);
    if (room->players.empty()) servers()[address_].erase(room_);
    room_.clear();
    player_ = 0;
    answer([this] { listener_.onRoomLeft(kNone); });
}

void Client::send(uint8_t code, const Bytes& data, const std::vector<int>& players) {
    Room* room = findRoom();
    if (!room) return;
    for (int number : players) {
        auto found = room->players.find(number);
        if (found == room->players.end()) continue;
        Client* receiver = found->second;
        // Waits in the receiver's own queue, so it goes when the receiver does. Incoming bytes
        // count when served, outgoing ones at once: 10 bytes to two present players add 20 to
        // `out`.
        receiver->answer([receiver, from = player_, code, data] {
            receiver->traffic_.in += data.size();
            ++receiver->traffic_.packets;
            receiver->listener_.onEvent(from, code, data);
        });
        traffic_.out += data.size();
        ++traffic_.packets;
    }
}

void Client::serve() {
    // Taken out first, since a listener may call the client again; what that adds waits for the
    // next serve().
    auto answers = std::exchange(answers_, {});
    for (auto& function : answers) function();
}

std::vector<std::string> Client::getRoomNames() const {
    std::vector<std::string> names;
    for (auto& [name, room] : servers()[address_]) names.push_back(name);
    return names;
}

std::vector<int> Client::getPlayers() const {
    std::vector<int> numbers;
    if (Room* room = findRoom())
        for (auto& [number, client] : room->players) numbers.push_back(number);
    return numbers;
}

int Client::getHost() const {
    Room* room = findRoom();
    return room ? room->players.begin()->first : 0;
}

}  // namespace rooms
