// Secrets in the files on the device: short texts, enciphered in fields of a fixed size.
#pragma once

#include <cstddef>
#include <string>

namespace secret {

// Fills the whole field, whose size is a multiple of 8. A text that doesn't fit with a zero behind it is cut.
void write(unsigned char* field, size_t size, const std::string& text);
// Empty for a field of zeros.
std::string read(const unsigned char* field, size_t size);
bool isEmpty(const unsigned char* field, size_t size);

}  // namespace secret
