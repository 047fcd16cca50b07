// The master data of a test, written like the sources in content/ (tools/table_maker/table_maker.h says how):
//
//     MasterData data(R"({"const_list": {"recoverAP": 300}})");
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "engine/platform/files.h"
#include "game/data/master/resource_data.h"
#include "tools/table_maker/table_maker.h"

class MasterData {
public:
    explicit MasterData(const std::string& tables) { load(tables); }

    // Puts other tables in place of these.
    void load(const std::string& tables) {
        std::string folder = testing::TempDir() + "tables.XXXXXX";
        if (!mkdtemp(folder.data())) ADD_FAILURE() << "no folder " << folder;
        MadeTables made = makeTables({{"test", tables}});
        EXPECT_EQ(made.complaints, "");
        for (auto& [name, bytes] : made.files) std::ofstream(folder + "/" + name, std::ios::binary) << bytes;
        store_.Refresh(folder + "/");
        files::removeFolder(folder);
    }

private:
    CResourceData store_;
};

// "a b c"
template <class Record>
std::string idsOf(const std::vector<const Record*>& records) {
    std::string ids;
    for (auto* record : records) ids += (ids.empty() ? "" : " ") + std::string(record->id);
    return ids;
}
