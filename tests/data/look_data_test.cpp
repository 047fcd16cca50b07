/*
 * Writes and reads lists of ids already seen, first a single list and then the set kept by the
 * save data. A file is a header of 16 zero bytes followed by four bytes for each id, lowest byte
 * first. Each test makes its TestFolder before it touches a list, as the files are looked up
 * there.
 */
#include "game/data/device/look_data.h"

#include "game/data/device/save_data.h"
#include "tests/support/test_folder.h"

namespace {

const std::string kHeader(16, 0);

TEST(LookData, KeepsIdsInTheOrderInWhichTheyWereSeen) {
    TestFolder folder;
    tLookData list("ngacha.lkb", "170125");
    // Write reports whether it had anything new to store, so an untouched list and one just
    // written both answer false.
    EXPECT_FALSE(list.Write(false));
    for (const char* id : {"7", "3", "7"}) list.Looked(id);
    EXPECT_TRUE(list.Write(false));
    EXPECT_FALSE(list.Write(false));
    // The second 7 isn't stored again. The length is given because the text contains zero bytes,
    // at which it would otherwise end.
    EXPECT_EQ(folder.read("ngacha.lkb"), kHeader + std::string("\7\0\0\0\3\0\0\0", 8));

    tLookData next("ngacha.lkb", "170125");
    EXPECT_TRUE(next.Read());
    EXPECT_TRUE(next.IsLooked("3"));
    EXPECT_FALSE(next.IsLooked(4));
}

TEST(LookData, OddFilesAreEmptyLists) {
    TestFolder folder;
    tLookData list("x.lkb", "170125");
    list.Looked(1);
    EXPECT_FALSE(list.Read()) << "no file";
    // Six bytes behind the header aren't a whole number of ids, yet the file counts as good. The
    // last case is long enough for two ids but doesn't begin with the zeros.
    const std::pair<std::string, bool> cases[] = {
        {kHeader + "123456", true}, {"short", false}, {"170125" + kHeader + "12", false}};
    for (auto& [content, good] : cases) {
        folder.write("x.lkb", content);
        EXPECT_EQ(list.Read(), good);
        EXPECT_TRUE(list.Ids().empty());
    }
}

TEST(LookData, AResetLeavesEmptyFiles) {
    TestFolder folder;
    CSaveData save;
    save.Refer<tLookData>("shop").Looked(5);
    // The 5 was never written, so it must vanish from memory as well as from the files.
    save.Unlink<tLookData>();
    save.Read<tLookData>();
    EXPECT_TRUE(save.Refer<tLookData>("shop").Ids().empty());
    for (auto* name : {"gacha", "shop", "breed_event", "breed_campaign", "quest", "banner", "loginbonus"})
        EXPECT_EQ(folder.read(std::string("n") + name + ".lkb"), kHeader);
    EXPECT_EQ(save.Find<tLookData>("other"), nullptr);
}

}  // namespace
