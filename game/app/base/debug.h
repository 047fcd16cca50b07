#pragma once

#include <cstdint>

// What a debug build has switched on; nothing in a finished one.
inline uint32_t gDebugFlag = 0;

namespace CAppTool {

inline bool IsDebug(uint32_t flag) { return (gDebugFlag & flag) != 0; }
inline void IsDebug(uint32_t flag, bool on) { gDebugFlag = on ? gDebugFlag | flag : gDebugFlag & ~flag; }

}  // namespace CAppTool
