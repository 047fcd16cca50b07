// Reads the records of a JSON table: an object whose array "records" holds an object for each. Members that
// are missing, null or of another type leave the default, unknown ones are passed over.
#pragma once

#include <string>

#include "game/data/master/text_pool.h"
#include "game/data/tables/table_description.h"

// `text` is used up. The records follow each other in `records`, with texts from the pool. False, and no
// records, when the text is no JSON.
bool ReadJsonRecords(std::string text, const TableDescription& table, TextPool* pool, RecordBytes* records);
