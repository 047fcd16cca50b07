// The base of every record of the master data. Records are plain data in the layout of their table; their
// texts are RecordText, but for the id, without which a record is not listed.
#pragma once

#include <functional>

#include "game/app/base/text/record_text.h"
#include "game/data/master/resource_data.h"

template <class T>
struct tMasterRecord {
    // Null for an unknown or null id, and before the tables are loaded.
    static const T* Find(const char* id) {
        auto* store = CResourceData::mpInstance;
        return store ? store->Find<T>(id) : nullptr;
    }
    // Hands a record that exists to the function, when there is one.
    static const T* Find(const char* id, const std::function<void(const T*)>& found) {
        const T* record = Find(id);
        if (record && found) found(record);
        return record;
    }
    // Appends the records in force at a time.
    static void Find(Time now, std::vector<const T*>* list) {
        if (auto* store = CResourceData::mpInstance) store->Select<T>(now, list);
    }
    static std::vector<const T*> Select(Time now) {
        std::vector<const T*> list;
        Find(now, &list);
        return list;
    }
    // Whether a record is in force. Types with a rule of their own hide this one.
    static bool IsEnableData(const T* record, Time now) { return true; }
};
