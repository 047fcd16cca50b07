// The texts in content/txp, from which the server's tables are read.
#pragma once

#include "tools/table_maker/table_maker.h"

namespace server {

const std::vector<TableSource>& tableSources();
// Every date in them lies so much later than it is written, from now on. Not while a rule runs, which may
// hold records.
void moveDatesOfTables(long seconds);

}  // namespace server
