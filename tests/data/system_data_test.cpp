/*
 * Checks how CSystemData keeps the player's account ids in nsy.bin. SetSystemIDs and SetRealID
 * change memory at once, but the file waits for the next CAppCall::Update, so a CAppCall has to
 * exist first. A stored account refuses another until OverWrite(true) lets one through.
 */
#include "game/data/device/system_data.h"

#include "game/app/base/flow/call.h"
#include "tests/support/test_folder.h"

namespace {

TEST(SystemData, TheFirstAccountStaysUntilThePlayerMovesToAnother) {
    TestFolder folder;
    CAppCall calls;
    CSystemData system;
    EXPECT_FALSE(system.Read());
    EXPECT_TRUE(system.Data().IsFirst());
    EXPECT_FALSE(system.SetSystemIDs("0", "key"));
    EXPECT_FALSE(system.SetSystemIDs("12345", ""));
    EXPECT_FALSE(system.SetSystemIDs(nullptr, nullptr));
    EXPECT_TRUE(system.SetSystemIDs("12345", "key"));
    EXPECT_TRUE(system.SetRealID(77));
    // The same id again is no change, hence false.
    EXPECT_FALSE(system.SetRealID(77));
    EXPECT_FALSE(files::isFile(folder.path() + "nsy.bin"));
    CAppCall::Update();
    std::string file = folder.read("nsy.bin");
    EXPECT_EQ(file.size(), 56u);
    EXPECT_EQ(file.substr(0, 8), std::string("160711\0\0", 8));
    EXPECT_EQ(file.find("key"), std::string::npos);

    EXPECT_FALSE(system.SetSystemIDs("6", "other"));
    system.OverWrite(true);
    EXPECT_TRUE(system.SetSystemIDs("6", "other"));
    EXPECT_FALSE(system.SetSystemIDs("7", "third")) << "allowed once";

    // No Update ran after the move to account 6, so the file still holds 12345 and Read brings
    // that back.
    EXPECT_TRUE(system.Read()) << "what the file held";
    EXPECT_EQ(system.Data().UserIdString() + system.Data().NetworkId(), "12345key");
    EXPECT_EQ(system.Data().RealId(), 77u);

    system.GameReset();
    EXPECT_TRUE(system.Read());
    EXPECT_TRUE(system.Data().IsFirst() && system.Data().UserId() == 0 && system.Data().RealId() == 0);
}

TEST(SystemData, AnAccountIsNotLostWhenItCannotBeWrittenAtOnce) {
    TestFolder folder;
    CAppCall calls;
    CSystemData system;
    folder.write("nsy.bin/in the way", "");
    system.SetSystemIDs("12345", "key");
    // This deferred write fails because a folder has the file's name. The ids stay pending, so the
    // later Write(false) can still store them.
    CAppCall::Update();
    files::removeFolder(folder.path() + "nsy.bin");
    EXPECT_TRUE(system.Write(false));
    EXPECT_TRUE(system.Read());
}

}  // namespace
