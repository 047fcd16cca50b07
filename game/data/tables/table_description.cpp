#include "game/data/tables/table_description.h"

namespace {

// Made by whichever source describes the first table.
std::vector<TableDescription>& descriptions() {
    static std::vector<TableDescription> all(RecordTypes::kCount);
    return all;
}

}  // namespace

const TableDescription& TableDescription::Get(int table) { return descriptions()[table]; }

void TableDescription::Add(int table, TableDescription description) {
    descriptions()[table] = std::move(description);
}
