// How the tables of the master data look: their names, their forms and the fields of their records. A Table
// object in one of the sources of this folder describes each of them; the game's loader reads it, and so do
// the makers of content.
//
//     const JsonTable<tConstParam> constants{"const_list", {
//         {"Id", &tConstParam::id},
//         {"Value", &tConstParam::value},
//     }};
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <vector>

#include "game/app/base/text/record_text.h"
#include "game/data/master/record_types.h"

enum class FieldType : uint8_t { Text, Float, Int32, UInt32, Int16, UInt16, Int8, UInt8, Group };

struct FieldDescription {
    std::string key;
    FieldType type;
    size_t offset;     // in the record, or in an element of its group
    size_t size;       // of one element
    size_t count = 0;  // elements of an array; 0 for a single value
    int defaultValue = 0;
    std::vector<FieldDescription> members;  // of a group: an object inside the record, or an array of them
};

enum class TableForm {
    RecordImage,  // "txp/NAME.xtb"
    Json,         // "txp/NAME.json"
};

struct TableDescription {
    std::string name;
    TableForm form;
    size_t recordSize;
    std::vector<FieldDescription> fields;
    std::function<void(void* record)> finish;  // run on a record that has been read; may be empty

    // By the record's place in RecordTypes.
    static const TableDescription& Get(int table);

protected:
    static void Add(int table, TableDescription description);
};

template <class Record>
struct Field : FieldDescription {
    template <class Member>
    Field(const char* key, Member Record::*member, int defaultValue = 0) : Field(key, member, Place{}) {
        this->defaultValue = defaultValue;
        static_assert(kType<std::remove_all_extents_t<Member>> != FieldType::Group, "name the members");
    }
    template <class Member>
    Field(const char* key, Member Record::*member,
          const std::vector<Field<std::remove_extent_t<Member>>>& members)
        : Field(key, member, Place{}) {
        this->members.assign(members.begin(), members.end());
    }

private:
    struct Place {};
    template <class Member>
    Field(const char* key, Member Record::*member, Place) {
        using Element = std::remove_all_extents_t<Member>;
        static const Record record{};
        this->key = key;
        type = kType<Element>;
        offset = reinterpret_cast<const char*>(&(record.*member)) - reinterpret_cast<const char*>(&record);
        size = sizeof(Element);
        count = std::is_array_v<Member> ? sizeof(Member) / sizeof(Element) : 0;
    }

    template <class T>
    static constexpr FieldType kType = std::is_same_v<T, const char*>  ? FieldType::Text
                                       : std::is_same_v<T, RecordText> ? FieldType::Text
                                       : std::is_same_v<T, float>      ? FieldType::Float
                                       : std::is_same_v<T, int>        ? FieldType::Int32
                                       : std::is_same_v<T, unsigned>   ? FieldType::UInt32
                                       : std::is_same_v<T, int16_t>    ? FieldType::Int16
                                       : std::is_same_v<T, uint16_t>   ? FieldType::UInt16
                                       : std::is_same_v<T, int8_t>     ? FieldType::Int8
                                       : std::is_same_v<T, uint8_t>    ? FieldType::UInt8
                                                                       : FieldType::Group;
};

template <class Record, TableForm kForm>
struct Table : private TableDescription {
    Table(const char* name, std::initializer_list<Field<Record>> fields, void (*finish)(Record&) = nullptr) {
        static_assert(std::is_trivially_copyable_v<Record> && std::is_standard_layout_v<Record>);
        TableDescription description{name, kForm, sizeof(Record), {fields.begin(), fields.end()}, {}};
        if (finish) description.finish = [finish](void* record) { finish(*static_cast<Record*>(record)); };
        Add(kTableOf<Record>, std::move(description));
    }
};

template <class Record>
using JsonTable = Table<Record, TableForm::Json>;
// Files hold records of this size.
template <class Record, size_t kSize>
struct ImageTable : Table<Record, TableForm::RecordImage> {
    using Table<Record, TableForm::RecordImage>::Table;
    static_assert(sizeof(Record) == kSize);
};
