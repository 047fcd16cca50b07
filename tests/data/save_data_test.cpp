/*
 * Checks the save file from both ends: the bytes that CSaveData puts into nsv.bin, and the answers
 * tSaveData gives from memory. Setters change the data, Write(false) stores a changed state, and
 * Read takes the file back if its version and size fit. Tests that look at the file create a
 * TestFolder before the CSaveData; the others work on the data alone. tSaveData::Instance()
 * reaches the data of the CSaveData at hand, so a change made through it is written as well.
 */
#include "game/data/device/save_data.h"

#include "game/app/base/time/device_clock.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/user_data.h"
#include "tests/support/master_data.h"
#include "tests/support/test_folder.h"

namespace {

// Copies the four bytes instead of casting the pointer, so an unaligned offset does no harm. The
// caller must keep offset + 4 within the file.
uint32_t wordAt(const std::string& file, size_t offset) {
    uint32_t word;
    memcpy(&word, file.data() + offset, 4);
    return word;
}

TEST(SaveData, ANewFileHoldsTheDefaults) {
    TestFolder folder;
    CSaveData save;
    EXPECT_FALSE(save.Read());
    // Read has just failed for want of a file; Clear(true) both sets the defaults and writes them,
    // with no Write call needed.
    save.Clear(true);
    std::string file = folder.read("nsv.bin");
    ASSERT_EQ(file.size(), 10232u);
    EXPECT_EQ(file.substr(0, 8), std::string("161021\0\0", 8));
    // Pairs of file offset and 32-bit word; every byte not named here must be zero. The word
    // 0x0101 at 936 covers two neighbouring bytes of 1. A new or moved field in the saved layout
    // shows up here.
    const std::pair<int, uint32_t> words[] = {
        {16, 1},          {20, 20},         {24, 65535}, {28, 4294967295}, {32, 65535}, {48, 4294967295},
        {64, 0x3f800000}, {68, 0x3f800000}, {80, 14},    {936, 0x0101},    {1092, 3}};
    std::string expected(10232 - 8, 0);
    // Offsets count from the start of the file, but expected begins after the 8-byte header: the
    // word for 16 goes to index 8.
    for (auto [offset, word] : words) memcpy(&expected[offset - 8], &word, 4);
    EXPECT_TRUE(file.substr(8) == expected);
}

TEST(SaveData, OnlyFilesOfThisVersionCount) {
    TestFolder folder;
    CSaveData save;
    save.Data().SetLastQuestTab(1);
    save.Write(false);
    const std::string good = folder.read("nsv.bin");
    // One byte too many, another version, a header cut short after 6 of its 8 bytes, and an empty
    // file.
    for (auto& bad : {good + "x", "161022" + good.substr(6), std::string("161021"), std::string()}) {
        folder.write("nsv.bin", bad);
        EXPECT_FALSE(save.Read()) << bad.size();
    }
    // A shorter file with a whole header still counts. Clear(false) comes before Read so that the
    // tab found afterwards is the one from the file, not one left in memory.
    folder.write("nsv.bin", good.substr(0, 60));
    save.Clear(false);
    EXPECT_TRUE(save.Read());
    EXPECT_EQ(save.Data().GetQuestTab(), 1u);
}

TEST(SaveData, ChangesAreWrittenOnceAndAFailedWriteIsTriedAgain) {
    TestFolder folder;
    CSaveData save;
    EXPECT_FALSE(save.Write(false)) << "nothing has changed";
    tSaveData::Instance().SetStageNum(7);
    // Makes a folder named nsv.bin, so no file of that name can be written. The failed Write must
    // leave the change pending, or the next one would find nothing to do.
    folder.write("nsv.bin/in the way", "");
    EXPECT_FALSE(save.Write(false));
    files::removeFolder(folder.path() + "nsv.bin");
    EXPECT_TRUE(save.Write(false));
    EXPECT_FALSE(save.Write(false));
    EXPECT_EQ(wordAt(folder.read("nsv.bin"), 676), 7u);
}

TEST(SaveData, RemembersWhatWasSeen) {
    CSaveData save;
    tSaveData& data = save.Data();
    data.SetLookLibCardList(1023);
    data.SetLookLibCardList(1024);
    EXPECT_TRUE(data.IsLookLibCardList(1023) && data.IsLookLibCardList(1024));
    // These would look seen if numbers wrapped round: 1024 % 1024 is 0, 2047 - 1024 is 1023, and
    // 3072 - 2048 is 1024.
    EXPECT_FALSE(data.IsLookLibCardList(0) || data.IsLookLibCardList(2047) || data.IsLookLibCardList(3072));
    data.SetLookMissionList(127);
    // 127 is the last mission number with a place; setting 128 is ignored and must not touch a
    // neighbour.
    data.SetLookMissionList(128);
    EXPECT_TRUE(data.IsLookMissionList(127));
    EXPECT_FALSE(data.IsLookMissionList(128));
    data.OffLookMissionList(127);
    EXPECT_FALSE(data.IsLookMissionList(127));

    CUserData player;
    for (int slot : {5, 5000}) {
        auto chara = std::make_shared<tUserCharaOne>();
        chara->slotId = slot;
        tUserChara::Instance().charas.push_back(chara);
    }
    data.SetLookCardList(6);
    // Marks the slots the player holds, here 5 and 5000, and drops the mark of slot 6, which no
    // character has.
    data.SetLookCardListEmpty();
    EXPECT_TRUE(data.IsLookCardList(5) && data.IsLookCardList(5000));
    EXPECT_FALSE(data.IsLookCardList(6));

    // Items are marked by the LibNo of their master record, so the record must be there as well as
    // the item the player owns.
    MasterData records(R"({"item_list2": {"itm0300": {"Type": 1, "LibNo": 300}}})");
    tItemList::Instance().items["itm0300"] = std::make_shared<tItemData>();
    data.SetLookUseItemListAll();
    EXPECT_TRUE(data.IsLookUseItemList(300));
    EXPECT_FALSE(data.IsLookUseItemList(30));
}

TEST(SaveData, KnowsFriendsAndInvitations) {
    CSaveData save;
    tSaveData& data = save.Data();
    data.SetFriendIds({3, 4});
    EXPECT_TRUE(data.IsExsitFriendId(4));
    EXPECT_FALSE(data.IsExsitFriendId(5) || data.IsExsitFriendId(UINT64_MAX));
    data.SetFriendIds(std::vector<uint64_t>(130, 9));
    EXPECT_TRUE(data.IsExsitFriendId(9));

    // Ten invitations a day: four leave 6. Of the next seven, six are taken and the eleventh id is
    // dropped, so it doesn't count as invited.
    for (uint64_t id = 1; id <= 4; ++id) data.TwitterInviteAdd(id);
    EXPECT_EQ(data.GetPossibleTwitterInvite(), 6);
    for (uint64_t id = 5; id <= 11; ++id) data.TwitterInviteAdd(id);
    EXPECT_EQ(data.GetPossibleTwitterInvite(), 0);
    EXPECT_TRUE(data.IsTwitterInviteFinished(10));
    EXPECT_FALSE(data.IsTwitterInviteFinished(11));
    constexpr Time kNoon = 1768478400;
    data.TwitterInviteTime(kNoon);
    EXPECT_EQ(data.GetPossibleTwitterInvite(), 10) << "a new day";
    data.TwitterInviteAdd(1);
    // An hour after noon is still the same day, so the one invitation made since the reset stays
    // counted: 10 - 1 is 9.
    data.TwitterInviteTime(kNoon + 3600);
    EXPECT_EQ(data.GetPossibleTwitterInvite(), 9);
}

TEST(SaveData, SecretsAreNeverReadableInTheFile) {
    TestFolder folder;
    const std::string token(50, 't');
    {
        CSaveData save;
        EXPECT_FALSE(save.Data().IsExsitTwitterToken());
        save.Data().SetTwitterToken(token);
        save.Data().SetTwitterTokenSecret(std::string(100, 's'));
        save.Write(false);
    }
    EXPECT_EQ(folder.read("nsv.bin").find("ttt"), std::string::npos);
    CSaveData save;
    EXPECT_TRUE(save.Read());
    EXPECT_EQ(save.Data().GetTwitterToken(), token);
    // The secret is cut to 63 characters; the 50 of the token fit whole.
    EXPECT_EQ(save.Data().GetTwitterTokenSecret(), std::string(63, 's'));
    save.Data().ResetTwitterToken();
    CFriendinvitation::SetupTwitterCallback();
    // The callbacks work on the same saved data: the token stays empty after the reset, while the
    // secret is the one just given.
    CFriendinvitation::TwitterSaveAccessTokenSecretCallback("from the phone");
    EXPECT_EQ(CFriendinvitation::TwitterLoadAccessTokenCallback(), "");
    EXPECT_EQ(CFriendinvitation::TwitterLoadAccessTokenSecretCallback(), "from the phone");
    save.Data().ResetTwitterToken();
    EXPECT_EQ(save.Data().GetTwitterToken() + save.Data().GetTwitterTokenSecret(), "");
}

TEST(SaveData, TheAgeOfABuyerIsAskedEachMonth) {
    CSaveData save;
    device_clock::stopAt(1768478400);  // in January
    EXPECT_TRUE(save.Data().IsRecheckGemAge());
    save.Data().SetGemAge(2);
    EXPECT_FALSE(save.Data().IsRecheckGemAge());
    // 17 days on it is February. A new month is what counts, not a span of 30 days.
    device_clock::stopAt(1768478400 + 17 * 86400);
    EXPECT_TRUE(save.Data().IsRecheckGemAge());
}

}  // namespace
