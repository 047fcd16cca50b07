// The master data: the read-only tables that the resource server delivers, one for each record type. They
// load at start-up and again after a download; record pointers, and the texts in records, are good until
// then, so keep ids for longer.
//
// Most callers ask through the record type: tCharaParam::Find(id).
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "game/app/base/singleton.h"
#include "game/app/base/time/time.h"
#include "game/data/master/record_types.h"

class CResourceData : public TSingleton<CResourceData> {
public:
    CResourceData();
    ~CResourceData();

    void Initialize();
    // Loads every table again, from another folder when one is given ("txp/" at first).
    void Refresh();
    void Refresh(const std::string& folder);
    void Terminate();

    // Null for an unknown or null id.
    template <class T>
    const T* Find(const char* id) const {
        return static_cast<const T*>(Find(kTableOf<T>, id));
    }
    // Null at the end.
    template <class T>
    const T* Find(unsigned position) const {
        auto& records = Records(kTableOf<T>);
        return position < records.size() ? static_cast<const T*>(records[position]) : nullptr;
    }
    // The first record that `accepts(record, now)`.
    template <class T, class Predicate>
    const T* Find(Time now, Predicate accepts) const {
        for (const void* record : Records(kTableOf<T>))
            if (accepts(static_cast<const T*>(record), now)) return static_cast<const T*>(record);
        return nullptr;
    }

    // These append what `accepts(record, now)` takes, or what is in force at the time. The order is that of
    // the file for record images, that of the ids for JSON tables.
    template <class T, class Predicate>
    void Select(Time now, std::vector<const T*>* list, Predicate accepts) const {
        if (!list) return;
        for (const void* record : Records(kTableOf<T>))
            if (accepts(static_cast<const T*>(record), now)) list->push_back(static_cast<const T*>(record));
    }
    template <class T>
    void Select(Time now, std::vector<const T*>* list) const {
        Select(now, list, T::IsEnableData);
    }
    // Asks as if it were 1970: good for types whose validity doesn't depend on the time.
    template <class T>
    void Select(std::vector<const T*>* list) const {
        Select(Time(0), list);
    }

    template <class T>
    unsigned Size() const {
        return Records(kTableOf<T>).size();
    }

    // The record so many places behind another one in the table's file; null past the end.
    template <class T>
    const T* Behind(const T* record, unsigned places) const {
        return static_cast<const T*>(Behind(kTableOf<T>, record, places));
    }

    // Reads a JSON file of records that is no table of the store. False when the file is no JSON. The texts
    // in the records live as long as those of the type's table.
    template <class T>
    std::pair<std::vector<T>, bool> Parse(const std::string& path) {
        RecordBytes bytes;
        bool good = Parse(kTableOf<T>, path, &bytes);
        auto records = reinterpret_cast<const T*>(bytes.data());
        return {{records, records + bytes.size() / sizeof(T)}, good};
    }

private:
    const void* Find(int table, const char* id) const;
    const void* Behind(int table, const void* record, unsigned places) const;
    const std::vector<const void*>& Records(int table) const;
    bool Parse(int table, const std::string& path, RecordBytes* records);

    struct CImpl;
    std::unique_ptr<CImpl> impl_;
};
