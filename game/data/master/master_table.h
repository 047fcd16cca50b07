// The records of one table of the master data, in memory.
#pragma once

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
    // The id stands beside its record, so that a search reads nothing but the index and the id's text.
    struct Slot {
        const char* id = nullptr;
        const void* record = nullptr;
    };

    // Where this id is in the index, or else the free place where it belongs.
    size_t PlaceOf(const char* id) const;
    void LoadImage(const std::string& path);
    void ListRecords();

    const TableDescription& description_;
    RecordBytes storage_;
    std::unique_ptr<unsigned char[]> image_;  // with the texts of a record image
    TextPool texts_;                          // of a JSON table
    std::vector<const void*> records_;
    std::vector<Slot> index_;  // spread by the hash of the id; at least half of it is free
};
