/*
 * Checks the game's requests for lobbies and rooms, stores them for the base class to send, and
 * winds down connections that are no longer wanted. A request method only leaves names and an
 * operation behind; updateConnection takes the next step and then serves the client.
 * updateRoomUser compares the player slots with the client's list and reports the differences. The
 * manager owns the connections, but its update drives only the retired ones, so the current one
 * needs updateConnection from its user.
 */
#include "game/photon/photon_multi.h"

#include <algorithm>

#include "engine/input/event_dispatcher.h"
#include "engine/platform/application.h"

using State = StateAccessor;

namespace {

void ShowMessage(const std::string& title, const std::string& text) {
    // Otherwise the message is dropped, not kept for later.
    if (Application::get() && EventDispatcher::get().isEnabled())
        Application::get()->showMessage(title, text);
}

}  // namespace

CPhotonMulti::CPhotonMulti(const std::string& address, const std::string& user, int maxPlayers, bool)
    : NetworkLogic(address, user, maxPlayers) {}

bool CPhotonMulti::hasRoom(const std::string& name) const {
    return std::ranges::count(client_.getRoomNames(), name) > 0;
}

// The request may come before the connection stands, as it waits for kConnected. It is refused
// while a room is being joined or is occupied.
bool CPhotonMulti::lobbyIn(const std::string& name) {
    if (getState() == State::kJoiningRoom || getState() == State::kInRoom) return false;
    lobby_ = name;
    lobbyRequested_ = true;
    return true;
}

// True means that the request was accepted; whether the room was made is known only in
// onRoomCreated. `room_` takes the name even when the answer is false.
bool CPhotonMulti::createRoom(const std::string& name, bool matching) {
    room_ = name;
    if (!isConnected()) return false;
    if (hasRoom(name)) return ShowMessage("!!ERROR!!", "既に部屋が存在します"), false;
    // Called through a copy, because the handler may clear the callbacks while it runs. The
    // operation is set afterwards, so it replaces one that the handler sets.
    if (auto handler = onCreateRoom_) handler(this);
    setOperation(matching ? kCreateMatching : kCreate);
    return true;
}

bool CPhotonMulti::createMatchingRoom(const std::string& name, const std::string& key) {
    matchingKey_ = key;
    return createRoom(name, true);
}

bool CPhotonMulti::joinListingRoom(const std::string& name) {
    room_ = name;
    if (!isConnected()) return false;
    if (!hasRoom(name)) return ShowMessage("!!ERROR!!", "部屋が存在しません"), false;
    setOperation(kJoin);
    return true;
}

bool CPhotonMulti::joinMatchingRoom(const std::string& key) {
    if (!isConnected()) return false;
    matchingKey_ = key;
    if (auto handler = onMatching_) handler(this);
    setOperation(kJoinRandom);
    return true;
}

void CPhotonMulti::leaveRoom() {
    // Outside a room the call must leave `operation_` alone, or it would replace a waiting create
    // or join.
    if (isRoomExists()) setOperation(kLeave);
}

void CPhotonMulti::reconnect() {
    if (getState() == State::kDisconnected) connect();
}

void CPhotonMulti::updateConnection() {
    update();
    client_.serve();
}

// Those who left go first, which frees their slots for newcomers in the same pass. With slots 1,
// 2, 0 and players 2 and 3 present, player 1 is reported as leaving slot 0 and player 3 then takes
// it. When all slots are taken, further players go unreported until one is free.
void CPhotonMulti::updateRoomUser() {
    if (!isRoomExists()) return;
    std::vector<int> present = client_.getPlayers();
    auto tell = [this](PlayerHandler handler, int player, size_t slot) {
        // The local player takes up a slot too but is not reported.
        if (handler && player != client_.getPlayer()) handler(player, static_cast<int>(slot));
    };
    for (size_t slot = 0; slot < players_.size(); ++slot) {
        if (players_[slot] == 0 || std::ranges::count(present, players_[slot])) continue;
        // The slot is emptied before the handler runs, so getUserID already gives 0 there; the
        // number comes as an argument.
        tell(onPlayerLeft_, std::exchange(players_[slot], 0), slot);
    }
    for (int player : present) {
        if (std::ranges::count(players_, player)) continue;
        auto free = std::ranges::find(players_, 0);
        if (free == players_.end()) return;
        *free = player;
        tell(onPlayerEntered_, player, free - players_.begin());
    }
}

// 0 stands for an empty slot as well as for one out of range.
int CPhotonMulti::getUserID(int slot) const {
    return slot >= 0 && static_cast<size_t>(slot) < players_.size() ? players_[slot] : 0;
}

void CPhotonMulti::resetCallbackFunc() {
    onCreateRoom_ = onMatching_ = nullptr;
    onPlayerEntered_ = onPlayerLeft_ = nullptr;
    received1_ = received2_ = nullptr;
}

void CPhotonMulti::setPlayerHandlers(PlayerHandler entered, PlayerHandler left) {
    onPlayerEntered_ = std::move(entered);
    onPlayerLeft_ = std::move(left);
}

void CPhotonMulti::setReceivers(Receiver first, Receiver second) {
    received1_ = std::move(first);
    received2_ = std::move(second);
}

void CPhotonMulti::onConnectionError(int code, eErrorType type) {
    constexpr const char* kTitles[] = {"通信切断エラー", "ルーム作成エラー", "ルーム入室エラー",
                                       "自動マッチングエラー"};
    // Guards the index into the titles.
    if (type < kDisconnection || type > kAutoMatching) return;
    ShowMessage(kTitles[type], "通信による不具合がおきました。Error(" + std::to_string(code) + ")");
}

// Without callbacks the connection can wind down without calling back into the game.
void CPhotonMultiManger::Retire(tMultiInfo& info) {
    info.multi->resetCallbackFunc();
    info.active = false;
}

CPhotonMulti* CPhotonMultiManger::addTarget(std::unique_ptr<CPhotonMulti> multi) {
    for (tMultiInfo& info : list_) Retire(info);
    // Taken before the move, which leaves `multi` empty.
    current_ = multi.get();
    list_.push_back({std::move(multi)});
    return current_;
}

// Only marks the entry; `update` deletes it later, so this may be called from a callback of the
// same object.
void CPhotonMultiManger::removeTarget(CPhotonMulti* multi) {
    for (tMultiInfo& info : list_)
        if (info.multi.get() == multi) Retire(info);
    if (current_ == multi) current_ = nullptr;
}

// Destroys the connections at once, without the steps of a disconnect, so it must not be called
// from one of their callbacks.
void CPhotonMultiManger::allRemoveTarget() {
    current_ = nullptr;
    list_.clear();
}

void CPhotonMultiManger::update() {
    list_.remove_if([](tMultiInfo& info) {
        if (info.active) return false;
        State::eState state = info.multi->getState();
        // One that never began to connect goes at once. The others are asked to disconnect and are
        // deleted by a later call, after the state has reached kDisconnected.
        if (state == State::kDisconnected || state == State::kInitialised) return true;
        info.multi->setOperation(NetworkLogic::kDisconnect);
        info.multi->updateConnection();
        return false;
    });
}
