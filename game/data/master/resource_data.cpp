/*
 * Holds one table per record type and passes each call on to the table with the given number. The
 * constructor only creates the tables from their descriptions; Initialize and Refresh load the
 * records, and Terminate clears them.
 */
#include "game/data/master/resource_data.h"

#include "game/data/master/master_table.h"

struct CResourceData::CImpl {
    std::string folder = "txp/";
    std::vector<MasterTable> tables;
};

CResourceData::CResourceData() : impl_(std::make_unique<CImpl>()) {
    // The index in the vector has to equal kTableOf, so the tables are appended in ascending order
    // without a gap.
    for (int table = 0; table < RecordTypes::kCount; ++table)
        impl_->tables.emplace_back(TableDescription::Get(table));
}

CResourceData::~CResourceData() = default;

void CResourceData::Initialize() { Refresh(); }

void CResourceData::Refresh() {
    for (auto& table : impl_->tables) table.Load(impl_->folder);
}

void CResourceData::Refresh(const std::string& folder) {
    // Remembered, so that a later Refresh() without a folder reads from here again.
    impl_->folder = folder;
    Refresh();
}

void CResourceData::Terminate() {
    for (auto& table : impl_->tables) table.Clear();
}

const void* CResourceData::Find(int table, const char* id) const { return impl_->tables[table].Find(id); }

const void* CResourceData::Behind(int table, const void* record, unsigned places) const {
    return impl_->tables[table].Behind(record, places);
}

const std::vector<const void*>& CResourceData::Records(int table) const {
    return impl_->tables[table].Records();
}

bool CResourceData::Parse(int table, const std::string& path, RecordBytes* records) {
    return impl_->tables[table].Parse(path, records);
}
