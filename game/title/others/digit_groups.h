#pragma once

#include <string>

// "012345678" as "012,345,678": codes and keys may begin with a nought, so they never become numbers.
inline std::string GroupDigits(std::string digits) {
    for (int place = static_cast<int>(digits.size()) - 3; place > 0; place -= 3) digits.insert(place, ",");
    return digits;
}
