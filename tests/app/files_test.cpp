/*
 * Writes, moves, reads and removes real files in a temporary folder, and checks both the answers
 * and what is on the disk afterwards. Each test sets up its own folder first, since the file
 * functions find their places through it. Failures must show in the answer: false, or null with a
 * size of zero.
 */
#include "game/app/base/io/files.h"

#include <gtest/gtest.h>

#include "tests/support/test_folder.h"

namespace {

std::string text(const CAppTool::Data& data, uint32_t size) {
    return data ? std::string(reinterpret_cast<char*>(data.get()), size) : "nothing";
}

TEST(Storage, KeepsFilesInTheirFolders) {
    using namespace CAppTool;
    TestFolder folder;
    folder.servePackage();
    folder.write("txp/a.bin", "resource");

    uint32_t size = 0;
    EXPECT_TRUE(WriteStrage("a/b/c.bin", "old one", 7));
    // Shorter than the old content, so a write that didn't cut the file would leave a tail of "old
    // one".
    EXPECT_TRUE(WriteStrage("a/b/c.bin", "new", 3));
    // An empty write is refused and must leave the file as it was, which the next read shows.
    EXPECT_FALSE(WriteStrage("a/b/c.bin", "", 0));
    Data data = pReadStrage("a/b/c.bin", &size);
    EXPECT_EQ(text(data, size), "new");

    EXPECT_TRUE(MoveStrage("txp/a.bin", "copy/a.bin"));
    data = pReadStrage("copy/a.bin", &size);
    EXPECT_EQ(text(data, size), "resource");
    EXPECT_FALSE(MoveStrage("txp/missing.bin"));

    size = 5;
    // The size begins at 5 to prove that a failed read sets it to zero.
    EXPECT_EQ(pReadStrage("missing.bin", &size), nullptr);
    EXPECT_EQ(size, 0u);
    EXPECT_EQ(pData("txp/missing.bin", &size), nullptr);
    EXPECT_TRUE(IsFileExist("txp/a.bin"));
    EXPECT_FALSE(IsFileExist("txp/missing.bin"));
}

// The place of the storage folder must not decide what a name means, nor an empty name remove everything.
TEST(Storage, RemovesWhatTheNameSays) {
    using namespace CAppTool;
    TestFolder folder;
    // The dot is in the folder's path but not in the name "sub", which must still be removed as a
    // folder.
    std::string home = folder.path() + "with.dot/";
    setenv("VEXA_HOME", home.c_str(), 1);
    ASSERT_TRUE(WriteStrage("sub/one.bin", "1", 1));
    ASSERT_TRUE(WriteStrage("sub/two.bin", "2", 1));

    for (const char* name : {"", "/", "//"}) EXPECT_FALSE(UnlinkStrage(name)) << name;
    EXPECT_TRUE(UnlinkStrage("sub/one.bin"));
    EXPECT_FALSE(IsFileExistStrage("sub/one.bin"));
    EXPECT_TRUE(IsFileExistStrage("sub/two.bin"));
    EXPECT_TRUE(IsFileExistStrage("sub"));
    EXPECT_TRUE(UnlinkStrage("sub"));
    EXPECT_FALSE(IsFileExistStrage("sub"));
}

}  // namespace
