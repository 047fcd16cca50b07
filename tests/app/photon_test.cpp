// Two players who meet in a room.
#include "game/photon/photon_multi.h"

#include <gtest/gtest.h>

namespace {

struct Rooms : testing::Test {
    Rooms() {
        for (CPhotonMulti* player : {ann, bob}) player->initialize();
        ann->setPlayerHandlers(
            [this](int player, int slot) {
                log += "in" + std::to_string(player) + "@" + std::to_string(slot) + " ";
            },
            [this](int player, int) { log += "out" + std::to_string(player) + " "; });
        bob->setReceivers(
            [this](const uint8_t* data, size_t size) { log.append("got ").append(data, data + size) += " "; },
            nullptr);
    }
    // Both players are updated in turn within each round. What one sends needs some rounds to
    // reach the other, hence several by default.
    std::string frames(int count = 6) {
        for (int i = 0; i < count; ++i) {
            for (CPhotonMulti* player : {ann, bob}) {
                player->updateConnection();
                player->updateRoomUser();
            }
        }
        return std::exchange(log, "");
    }

    // Members are built in this order, so the manager and bobs must stand before the plain
    // pointers that are taken from them.
    CPhotonMultiManger annsManager;
    std::unique_ptr<CPhotonMulti> bobs = std::make_unique<CPhotonMulti>("here", "bob", 2);
    CPhotonMulti* ann = annsManager.addTarget(std::make_unique<CPhotonMulti>("here", "ann", 2));
    CPhotonMulti* bob = bobs.get();
    std::string log;
};

TEST_F(Rooms, PlayersMeetTalkAndPart) {
    EXPECT_FALSE(ann->createListingRoom("den")) << "not connected yet";
    frames();
    ann->lobbyIn("lobby");
    bob->lobbyIn("lobby");
    frames();
    EXPECT_FALSE(bob->joinListingRoom("den"));
    EXPECT_TRUE(ann->createMatchingRoom("den", "easy"));
    frames();
    // The room's name is already taken. Bob gets in by the matching word "easy" instead, without
    // naming the room.
    EXPECT_FALSE(bob->createListingRoom("den"));
    EXPECT_TRUE(bob->joinMatchingRoom("easy"));
    // Bob is player 2 and sits in slot 1; Ann, who made the room, reports it.
    EXPECT_EQ(frames(), "in2@1 ");
    EXPECT_TRUE(ann->isExistHostPlayer());
    EXPECT_FALSE(bob->lobbyIn("lobby"));
    ann->sendEvent2All_NotMine(1, "hello", 5);
    ann->sendEvent2All(3, "?", 1);
    // Only the first event leaves a trace in Bob's log; event 3 adds nothing.
    EXPECT_EQ(frames(), "got hello ");
    bob->leaveRoom();
    EXPECT_EQ(frames(), "out2 ");
    EXPECT_EQ(ann->getUserID(1), 0);
    EXPECT_TRUE(bob->isConnected());

    // The manager owned Ann, so her pointer and frames(), which uses it, are not touched from here
    // on. The manager and Bob are updated separately instead.
    annsManager.removeTarget(ann);
    EXPECT_EQ(annsManager.currentTarget(), nullptr);
    for (int i = 0; i < 4; ++i) annsManager.update();
    bob->lobbyIn("lobby");
    for (int i = 0; i < 4; ++i) bob->updateConnection();
    EXPECT_FALSE(bob->joinListingRoom("den")) << "gone with its last player";
}

}  // namespace
