#pragma once

namespace orul10n {

// Asks the server for its time, unless it is being asked something else. The reply sets `TimeUtils`.
void updateTime();

}  // namespace orul10n
