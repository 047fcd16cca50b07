/*
 * Unpacks archives that the tests write themselves and looks at what arrives on the disk, then
 * packs bytes in memory and has zlib unpack them. The first test builds on its own order: one good
 * pack leaves "old" in the storage folder, and each bad pack after it must be refused with that
 * file unchanged. The pack is rewritten under one path, so the previous one is removed first.
 */
#include "game/app/base/io/zip.h"

#include <zlib.h>

#include "tests/support/archive.h"
#include "tests/support/test_folder.h"

namespace {

TEST(Zip, PacksUnfoldInsideTheirFolderOrNotAtAll) {
    TestFolder folder;
    std::string pack = folder.path() + "a.zip", target = folder.path() + "storage/";
    writeArchive(pack, {{"a.json.e", "old"}, {"sound/b.ckb", "b"}, {"empty/", ""}, {"skipped.png", "c"}});
    // The filter is asked by entry name; an entry it turns down is left out and the pack still
    // succeeds.
    EXPECT_TRUE(CAppZip::UnzipFileToDir(
        pack, target, [](const std::string& name) { return name.find("skipped") == name.npos; }));
    EXPECT_EQ(folder.read("storage/a.json.e"), "old");
    EXPECT_EQ(folder.read("storage/sound/b.ckb"), "b");
    EXPECT_TRUE(files::isFolder(target + "empty"));
    EXPECT_FALSE(files::isFile(target + "skipped.png"));

    for (const char* name : {"../evil", "a/../../evil", "/tmp/evil", "..\\evil", "a\\..\\..\\evil"}) {
        std::remove(pack.c_str());
        // The good entry stands before the evil one, so unpacking entry by entry would have
        // replaced "old" before the bad name was met.
        writeArchive(pack, {{"a.json.e", "new"}, {name, "evil"}});
        EXPECT_FALSE(CAppZip::UnzipFileToDir(pack, target)) << name;
        EXPECT_EQ(folder.read("storage/a.json.e"), "old") << name;
    }

    std::remove(pack.c_str());
    writeArchive(pack, {{"a.json.e#", "new"}});
    std::string hidden = folder.read("a.zip");
    // One byte for one byte, so the sizes and offsets inside the archive still hold and just the
    // name is odd.
    std::ranges::replace(hidden, '#', '\0');  // the system would stop reading the name there
    EXPECT_FALSE(CAppZip::UnzipFileToDir(folder.write("hidden.zip", hidden), target));
    EXPECT_EQ(folder.read("storage/a.json.e"), "old");

    std::remove(pack.c_str());
    writeArchive(pack, {{"a.json.e", std::string(100, 'x')}});
    std::string bytes = folder.read("a.zip");
    EXPECT_FALSE(CAppZip::UnzipFileToDir(folder.write("cut.zip", bytes.substr(0, 60)), target));
    // The length is right this time and a single bit differs, unlike the cut pack before.
    bytes[60] ^= 1;
    EXPECT_FALSE(CAppZip::UnzipFileToDir(folder.write("broken.zip", bytes), target));
    EXPECT_EQ(folder.read("storage/a.json.e"), "old");
    EXPECT_FALSE(CAppZip::UnzipFileToDir(folder.path() + "none.zip", target));
}

TEST(Zip, WhatUnfoldsAbsurdlyIsRefused) {
    TestFolder folder;
    // 129 << 20 is 129 MiB, or 135266304 bytes, once unpacked. The refusal must not leave a file
    // behind either.
    writeArchive(folder.path() + "a.zip", {{"zeros", std::string(129 << 20, '\0')}});
    EXPECT_FALSE(CAppZip::UnzipFileToDir(folder.path() + "a.zip", folder.path()));
    EXPECT_FALSE(files::isFile(folder.path() + "zeros"));
}

TEST(Zip, CompressedBytesComeBack) {
    const std::string text(5000, 'x');
    uint32_t size = 0;
    auto compressed = CAppZip::compressDataZip(text.data(), text.size(), &size);
    ASSERT_TRUE(compressed);
    EXPECT_LT(size, 100u);
    std::string back(text.size(), 0);
    // Goes in as the room in the buffer and comes out as the number of bytes written. That zlib's
    // own function reads the result shows that it is a plain zlib stream.
    uLongf length = back.size();
    uncompress(reinterpret_cast<Bytef*>(back.data()), &length, compressed.get(), size);
    EXPECT_EQ(back, text);
}

}  // namespace
