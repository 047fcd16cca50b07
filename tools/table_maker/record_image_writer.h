// Writes the records of a table as an image that the game uses where it lies in memory. How such a file looks
// is told in game/data/master/record_image.h.
#pragma once

#include <rapidjson/document.h>

#include <map>
#include <string>
#include <vector>

#include "game/data/tables/table_description.h"

class RecordImageWriter {
public:
    RecordImageWriter(const TableDescription& table, bool bigEndian) : table_(table), bigEndian_(bigEndian) {}

    // An object whose members are fields of the table, with values that fit.
    void add(const rapidjson::Value& record);
    std::string write() const;

private:
    struct Text {
        size_t slot;  // among the bytes of the records
        std::string text;
    };

    void addFields(const std::vector<FieldDescription>& fields, size_t offset,
                   const rapidjson::Value& values);
    void addValue(const FieldDescription& field, size_t offset, const rapidjson::Value& value);
    void put(std::string& bytes, size_t offset, uint32_t number, size_t width) const;
    std::string swapPattern() const;

    const TableDescription& table_;
    bool bigEndian_;
    std::vector<std::string> ids_;
    std::string records_;
    std::vector<Text> texts_;
};
