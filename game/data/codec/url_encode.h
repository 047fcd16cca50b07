#pragma once

#include <string>

namespace UrlEncode {

// Letters, digits and - . _ ~ stay; every other byte becomes a percent sign and two capital hexadecimal
// digits.
std::string UrlEncode(const std::string& text);

}  // namespace UrlEncode
