/*
 * Builds record images in both byte orders and checks what comes out when they are read back.
 * makeImage supplies the bytes; the first test reads them through RParserImage, the last through a
 * MasterTable whose file reader has been replaced. Init turns the records round inside the
 * caller's buffer, so a second pass over the same buffer must leave it unchanged.
 */
#include "game/data/master/record_image.h"

#include <gtest/gtest.h>

#include "engine/platform/files.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/master_table.h"
#include "tools/table_maker/record_image_writer.h"

namespace {

const TableDescription& eggs() { return TableDescription::Get(kTableOf<tEggParam>); }

// The two low bytes of Element, 258 or 0x0102, differ, so a value left in the wrong byte order
// can't pass for the right one.
std::string makeImage(bool bigEndian) {
    rapidjson::Document records;
    records.Parse(
        R"([{"Id": "b", "Element": 258, "Name": "Bee"}, {"Id": "c"}, {"Id": "d", "Picture": "Bee"}])");
    RecordImageWriter writer(eggs(), bigEndian);
    for (auto& record : records.GetArray()) writer.add(record);
    return writer.write();
}

TEST(RecordImage, IsValidatedOnceAndWalksOverAllChunks) {
    for (bool bigEndian : {false, true}) {
        SCOPED_TRACE(bigEndian);
        // A chunk of another kind between the images: 4 + 12 + 3 = 19 bytes, with that size stored
        // at byte 12. The reader must step over it to reach the second image.
        std::string text = "#txt" + std::string(12, 0) + "any";
        text[12] = text.size();
        std::string file = makeImage(bigEndian) + text + makeImage(!bigEndian) + "the end";
        RParserImage image;
        image.Init(file.data(), file.size());
        EXPECT_TRUE(RParserImage::IsValid(file.data()) && RParserImage::IsSort(file.data()));
        EXPECT_EQ(file[5], 1) << "the byte order is the reader's now";
        std::string before = file;
        image.Validate();
        RParserImage().Init(file.data(), file.size());
        EXPECT_EQ(file, before);

        // Without a name the first image alone is counted; with a name the search covers both, so
        // "c" is found twice.
        EXPECT_EQ(image.NumStruct(), 3u);
        EXPECT_EQ(image.NumStruct("c"), 2u);
        unsigned size = 0;
        void* second = image.GetStruct("b", 1, &size);
        ASSERT_TRUE(second);
        ASSERT_EQ(size, sizeof(tEggParam));
        tEggParam egg;
        memcpy(&egg, second, size);  // the second chunk lies at an odd address
        EXPECT_EQ(egg.element, 258);
        EXPECT_STREQ(egg.name, "Bee");
        EXPECT_EQ(image.GetStruct("b", 2), nullptr);
        char name[2];
        void* data;
        EXPECT_TRUE(image.View(2, name, &data, &size));
        EXPECT_STREQ(name, "d");
        EXPECT_FALSE(image.View(3, name, &data, &size));
    }
}

TEST(RecordImage, OnlyFieldsOfTwoAndFourBytesAreTurnedRound) {
    // The last byte packs four codes of two bits, from the lowest up 0, 2, 1 and 3. "ef" becomes
    // "fe" and "ghij" becomes "jihg", while "abcd" and "k" keep their order.
    const unsigned char pattern[] = {4, 0, 0 | 2 << 2 | 1 << 4 | 3 << 6};
    char data[] = "abcdefghijk";
    RParserImage::SwapStruct(data, pattern);
    EXPECT_STREQ(data, "abcdfejihgk");
}

// Reads everything that a table offers; the sanitizers watch.
size_t walk(const MasterTable& table) {
    size_t length = 0;
    for (const void* record : table.Records()) {
        auto* egg = static_cast<const tEggParam*>(record);
        for (const char* text : std::initializer_list<const char*>{egg->id, egg->picture, egg->name})
            length += text ? strlen(text) : 0;
        EXPECT_TRUE(table.Find(egg->id));
    }
    return length;
}

TEST(RecordImage, BrokenOnesNeverLeadOutside) {
    // Static, because a member function of a local class can't use the automatic variables around
    // it.
    static std::string file;
    struct OneFile : FileUtils {
        unsigned char* getFileData(const std::string&, const char*, size_t* size) const override {
            *size = file.size();
            // The copy is exactly as long as the image, so the sanitizers notice a read even one
            // byte past its end.
            auto* data = new unsigned char[file.size()];
            std::copy(file.begin(), file.end(), data);
            return data;
        }
    };
    FileUtils::install(std::make_unique<OneFile>());
    MasterTable table(eggs());
    auto load = [&](const std::string& image) {
        file = image;
        table.Load("");
    };
    for (bool bigEndian : {false, true}) {
        const std::string good = makeImage(bigEndian);
        load(good);
        // Three ids of one letter, and "Bee" once as a name and once as a picture: 3 + 3 + 3.
        EXPECT_EQ(walk(table), 9u);
        for (size_t i = 0; i < good.size(); ++i) {
            load(good.substr(0, i));
            EXPECT_EQ(walk(table), 0u) << "cut short at " << i;
            for (int change : {1, 4, 0x80, 0xff}) {
                std::string broken = good;
                broken[i] ^= change;
                load(broken);
                // An image with a changed byte may still be readable, so the total isn't compared;
                // what counts is that no read leaves the buffer.
                walk(table);
            }
        }
    }
    // The reader is shared by the whole process, and later tests would otherwise get OneFile's
    // bytes.
    FileUtils::install(std::make_unique<FileUtils>());
}

}  // namespace
