/*
 * Reads and writes files in temporary folders through the layers that the engine uses: lookup by
 * packaged name or full path, replaceable file classes, atomic writes, zip archives and dictionary
 * files. Failed reads give empty results rather than errors, and a failed lookup is also noted in
 * the list of missing things. The installed file class is shared by the whole process, so a test
 * that replaces it has to put a plain one back.
 */
#include "engine/platform/files.h"

#include <gtest/gtest.h>

#include "engine/base/missing.h"
#include "engine/platform/dictionary_file.h"
#include "engine/platform/zip.h"
#include "tests/support/archive.h"
#include "tests/support/test_folder.h"

namespace {

using namespace std::string_literals;

TEST(Files, PackagedFilesAreReadByNameAndOthersByFullPath) {
    TestFolder folder;
    folder.servePackage();
    // Notes left by earlier tests would spoil the check below that successful reads add none.
    missing::clear();
    std::string path = folder.write("UI/a.json", "text");
    FileUtils& files = FileUtils::get();
    EXPECT_EQ(files.getWritablePath(), folder.path());
    EXPECT_EQ(files.fullPathForFilename("UI/a.json"), path);
    // Text comes back with a zero byte at its end, five characters here, while the raw data has
    // four. The s suffix keeps that zero in the expected string.
    EXPECT_EQ(files.getStringFromFile("UI/a.json"), "text\0"s);
    EXPECT_EQ(files.getDataFromFile(path).size(), 4u);
    EXPECT_TRUE(missing::list().empty());

    EXPECT_EQ(files.fullPathForFilename("UI/b.json"), "");
    EXPECT_FALSE(files.isFileExist("UI"));
    // Starts at 1 so that the 0 below proves the failed read wrote it.
    size_t size = 1;
    EXPECT_EQ(files.getFileData("UI/b.json", "rb", &size), nullptr);
    EXPECT_EQ(size, 0u);
    EXPECT_EQ(files.getStringFromFile("UI"), "\0"s) << "a folder is no file";
    EXPECT_TRUE(missing::list().count("file: UI/b.json"));
}

TEST(Files, AClassThatFindsFilesElsewhereServesAllReaders) {
    struct Elsewhere : FileUtils {
        bool init() override { return works; }
        unsigned char* getFileData(const std::string& name, const char*, size_t* size) const override {
            // The size is set inside the new expression, so the length reported and the length
            // allocated are the same. The name itself serves as the content.
            auto* data = new unsigned char[*size = name.size()];
            std::copy(name.begin(), name.end(), data);
            return data;
        }
        bool works = true;
    };
    auto broken = std::make_unique<Elsewhere>();
    broken->works = false;
    // A class whose init fails is refused and the one before it stays in use, so "abc" is still
    // not found.
    EXPECT_FALSE(FileUtils::install(std::move(broken)));
    EXPECT_EQ(FileUtils::get().getStringFromFile("abc"), "\0"s);
    EXPECT_TRUE(FileUtils::install(std::make_unique<Elsewhere>()));
    EXPECT_EQ(FileUtils::get().getStringFromFile("abc"), "abc\0"s);
    // Later tests need the ordinary class again.
    FileUtils::install(std::make_unique<FileUtils>());
}

TEST(Files, AFailedWriteKeepsTheOldContent) {
    TestFolder folder;
    std::string path = folder.write("save.bin", "old");
    // New content goes to a neighbour with this ending before it replaces the file. A folder of
    // that name makes the write fail before the old content is touched.
    files::createFolder(path + ".new");  // in the way
    EXPECT_FALSE(files::writeAtomically(path, "new", 3));
    EXPECT_EQ(folder.read("save.bin"), "old");
    EXPECT_TRUE(files::removeFolder(path + ".new"));
    EXPECT_TRUE(files::writeAtomically(path, "new", 3));
    EXPECT_EQ(folder.read("save.bin"), "new");
    // Removing a folder refuses a plain file, which therefore still exists for removeFile.
    EXPECT_FALSE(files::removeFolder(path));
    EXPECT_TRUE(files::removeFile(path));
}

TEST(Files, ReadsEntriesOfAnArchive) {
    TestFolder folder;
    std::string path = folder.path() + "a.zip";
    std::string large(100000, 'x');
    writeArchive(path, {{"a.txt", "hello"}, {"b/c.txt", large}});

    EXPECT_EQ(zip::listEntries(path), (std::vector<std::string>{"a.txt", "b/c.txt"}));
    std::vector<unsigned char> data;
    EXPECT_TRUE(zip::readEntry(path, "b/c.txt", data));
    EXPECT_EQ(std::string(data.begin(), data.end()), large);
    EXPECT_FALSE(zip::readEntry(path, "c.txt", data));
    // A failed read empties the buffer, which held the large entry until now.
    EXPECT_TRUE(data.empty());

    std::string bytes = folder.read("a.zip");
    // The text stands uncompressed in the archive, so one changed letter leaves the structure
    // whole and breaks just the checksum.
    bytes[bytes.find("hello")] = 'j';
    EXPECT_FALSE(zip::readEntry(folder.write("broken.zip", bytes), "a.txt", data)) << "wrong checksum";
    // A zip archive has its directory at the end, so the first 60 bytes lack it.
    EXPECT_FALSE(zip::readEntry(folder.write("cut.zip", bytes.substr(0, 60)), "a.txt", data));
    EXPECT_TRUE(zip::listEntries(folder.path() + "none.zip").empty());
}

TEST(Files, DictionariesComeBackAsTheyWereWritten) {
    TestFolder folder;
    std::string path = folder.path() + "times.dat";
    // The values hold what a text format easily loses: markup signs, quotes, both line break
    // characters, blanks at the edges, a lone blank and nothing at all.
    std::map<std::string, std::string> values{
        {"time_1", "1500000000"}, {"text_1", " <b>\r\n\"100%\" & 日本 "}, {"blank", " "}, {"empty", ""}};
    EXPECT_TRUE(dictionary_file::read(path).empty());
    EXPECT_TRUE(dictionary_file::write(path, values));
    EXPECT_EQ(dictionary_file::read(path), values);
    // A file that breaks off inside a key gives an empty dictionary, like a file that does not
    // exist.
    EXPECT_TRUE(dictionary_file::read(folder.write("broken.dat", "<plist><dict><key>a")).empty());
}

}  // namespace
