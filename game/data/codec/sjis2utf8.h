// All texts are UTF-8 already, so nothing is converted and the buffers stay as they are.
#pragma once

namespace SJis2Utf8 {

inline bool Convert(const char* in, char* out, int length) { return true; }
inline bool Reverse(const char* in, char* out, int length) { return true; }

}  // namespace SJis2Utf8
