// The parameter of most of the shop's dialogs: one record.
#pragma once

#include "game/menu/menu_dialog.h"

template <class Record>
using TRecordParam = typename TMenuDialog<const Record*>::CInitParam;

template <class Record>
Ref* RecordParam(const Node* from, const Record* record) {
    return TRecordParam<Record>::Create(from, record);
}

// Null for any other parameter.
template <class Record>
const Record* RecordOf(Ref* param) {
    return TRecordParam<Record>::Is(param) ? static_cast<TRecordParam<Record>*>(param)->Receive() : nullptr;
}

// For ./run --show.
template <class Record>
Ref* RecordParamById(const std::string& id) {
    return RecordParam(nullptr, Record::Find(id.c_str()));
}
