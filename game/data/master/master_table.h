// The records of one table of the master data, in memory.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/data/master/text_pool.h"
#include "game/data/tables/table_description.h"

class MasterTable {
public:
    explicit MasterTable(const TableDescription& description) : description_(description) {}

    // Reads the table's file; a missing or broken one gives an empty table.
    void Load(const std::string& folder);
    void Clear();

    const void* Find(const char* id) const;
    // The record so many places behind another one in the file; null past the end.
    const void* Behind(const void* record, size_t places) const;
    // Those of a record image in the order of the file; those of a JSON table in the order of their ids, each
    // id once. Records without an id are left out.
    const std::vector<const void*>& Records() const { return records_; }

    // Reads another JSON file of such records. This table keeps their texts.
    bool Parse(const std::string& path, RecordBytes* records);

private:
    void LoadImage(const std::string& path);
    void ListRecords();

    const TableDescription& description_;
    RecordBytes storage_;
    std::unique_ptr<unsigned char[]> image_;  // with the texts of a record image
    TextPool texts_;                          // of a JSON table
    std::vector<const void*> records_;
    std::vector<uint32_t> index_;  // places in records_ plus 1, spread by the hash of the id
};
