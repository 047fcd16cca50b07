// Record images: files of fixed-size records that are used where they lie in memory. Validating a buffer once
// turns its numbers into the reader's byte order and the offsets of its texts into addresses.
//
// A file is a row of chunks, each a 16-byte header, a table of named entries, a table of the places where
// texts are named, and the data. A text takes 8 bytes of a record: its offset, which becomes an address. A
// chunk that points outside of itself counts as absent, with all that follow it.
#pragma once

#include <cstddef>
#include <cstdint>

struct RParserImageHeader {
    char mark[4];       // "#bin", or "#txt"; "%bin" once validated
    uint8_t version;    // 1
    uint8_t byteOrder;  // 1: the reader's
    uint8_t flags;      // 2: sorted by name
    int8_t countHigh;   // bits 16 to 23 of the number of entries
    uint16_t countLow;
    uint16_t fixUps;  // texts in the records
    uint32_t size;    // up to the next chunk

    // An empty chunk of records.
    void Init();
    int Count() const { return countHigh * 65536 + countLow; }
};

// All offsets count from the beginning of the chunk.
struct RParserImageEntry {
    uint32_t name;
    uint32_t data;
    uint32_t size;
    uint32_t swapPattern;  // 16 bits with the number of fields, then 2 bits for each: its width less one
};

class RParserImage {
public:
    // The buffer must stay in its place.
    void Init(void* buffer, size_t size);
    // Changes nothing in what is validated already.
    void Validate();

    // Of the first chunk.
    unsigned NumStruct() const;
    void* GetStructTop(unsigned* size = nullptr) const;
    // False past the last entry. `name` has room for the name with its ending zero.
    bool View(unsigned index, char* name, void** data, unsigned* size) const;
    // Over all chunks.
    unsigned NumStruct(const char* name) const;
    void* GetStruct(const char* name, unsigned index, unsigned* size = nullptr) const;

    // What lies at an address.
    static bool IsParser(const void* chunk);
    static bool IsValid(const void* chunk);
    static bool IsBin(const void* chunk);
    static bool IsSort(const void* chunk);
    // Turns the bytes of the 2- and 4-byte fields round.
    static void SwapStruct(void* data, const void* swapPattern);

private:
    // Calls `visit(chunk, entry)` until it answers true.
    template <class Visit>
    void VisitEntries(Visit visit) const;

    char* buffer_ = nullptr;
    size_t size_ = 0;  // of the sound chunks
};
