/*
 * A row writes the first thing it has of list, function and member, else its number.
 */
#include "game/net/request_rows.h"

void RequestRow::Write(std::string* body) const {
    if (rows_) {
        WriteRows(*rows_, body);
    } else if (write_) {
        write_(body);
    } else if (owner_) {
        writeMember_(body, key_, static_cast<const char*>(owner_()) + offset_);
    } else {
        // A fixed number is kept in offset_.
        AddParam(body, key_, offset_);
    }
}

void WriteRows(const RequestRows& rows, std::string* body) {
    for (const RequestRow& row : rows) row.Write(body);
}
