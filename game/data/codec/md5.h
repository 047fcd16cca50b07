// The MD5 digest of bytes that come in pieces.
#pragma once

#include <cstdint>

struct MD5State {
    uint32_t bits[2];  // seen so far, the low word first
    uint32_t words[4];
    unsigned char rest[64];  // of a block that is not full yet
};

void md5_init(MD5State* state);
// A count of 0 or less adds nothing.
void md5_append(MD5State* state, const unsigned char* bytes, int count);
void md5_finish(MD5State* state, unsigned char digest[16]);
