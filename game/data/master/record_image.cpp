/*
 * Checks and converts record images in place, then finds records in them by index or name.
 * Validate walks the chunks from the front, lets Chunk swap bytes, turn text offsets into
 * addresses and test the bounds, and cuts size_ down to the chunks that passed. The lookups rely
 * on this and test no offsets themselves, so Init has to come first. They return pointers into the
 * buffer, not copies.
 */
#include "game/data/master/record_image.h"

#include "game/data/codec/byte_order.h"

namespace {

constexpr size_t kHeaderSize = sizeof(RParserImageHeader);
constexpr size_t kEntrySize = sizeof(RParserImageEntry);
// The structs are copied straight from the file's bytes, so padding or a changed field would shift
// what is read.
static_assert(kHeaderSize == 16 && kEntrySize == 16);

// Chunks may lie at any address.
template <class T>
T read(const void* from) {
    T value;
    memcpy(&value, from, sizeof value);
    return value;
}

template <class T>
void write(void* to, T value) {
    memcpy(to, &value, sizeof value);
}

RParserImageEntry entryAt(const char* chunk, int index) {
    return read<RParserImageEntry>(chunk + kHeaderSize + kEntrySize * index);
}

// One chunk whose header has been read.
struct Chunk {
    char* begin;
    // A copy: changes to it reach the buffer only when validate writes it back.
    RParserImageHeader header;
    // Set by tablesFit, which must run before holds, swapEntry, fixTexts and isSound.
    size_t dataBegin;  // behind the tables

    explicit Chunk(char* chunk) : begin(chunk), header(read<RParserImageHeader>(chunk)) {}

    bool swapHeader() {
        // byteOrder is a single byte and can be read before the order is known. The other one-byte
        // fields need no swap either.
        bool swapped = header.byteOrder != 1;
        if (swapped) {
            RX_ENDIAN_SWAP2(&header.countLow);
            RX_ENDIAN_SWAP2(&header.fixUps);
            RX_ENDIAN_SWAP4(&header.size);
            header.byteOrder = 1;
        }
        return swapped;
    }

    bool tablesFit(size_t room) {
        // A size below that of the header would keep Validate from moving on. The count can be
        // negative because countHigh is signed.
        if (header.size < kHeaderSize || header.size > room || header.Count() < 0) return false;
        // With 2 entries and 3 fix-ups the data begins at 16 + 32 + 12 = 60.
        dataBegin = fixUpTable() - begin + 4 * header.fixUps;
        return dataBegin <= header.size;
    }

    char* fixUpTable() const { return begin + kHeaderSize + kEntrySize * header.Count(); }

    bool holds(size_t offset, size_t size) const {
        // The lower bound keeps conversions from writing over the header and the tables.
        return offset >= dataBegin && offset + size <= header.size;
    }

    bool swapEntry(int index) {
        char* entryBytes = begin + kHeaderSize + kEntrySize * index;
        for (int word = 0; word < 4; ++word) RX_ENDIAN_SWAP4(entryBytes + 4 * word);
        RParserImageEntry entry = entryAt(begin, index);
        // The first two bytes of the pattern must be inside before the number of fields is read
        // from them; the full length is tested after that.
        if (!holds(entry.data, entry.size) || !holds(entry.swapPattern, 2)) return false;
        const unsigned char* pattern = reinterpret_cast<unsigned char*>(begin) + entry.swapPattern;
        // Put together byte by byte, low byte first, so the pattern itself needs no swap.
        size_t fields = pattern[0] + 256 * pattern[1], width = 0;
        if (!holds(entry.swapPattern, 2 + (fields + 3) / 4)) return false;
        // A pattern byte holds four fields from its low bits up: 0x1f has the codes 3, 3, 1 and 0,
        // so the widths are 4 + 4 + 2 + 1 = 11. SwapStruct would run past the record if the sum
        // exceeded its size.
        for (size_t i = 0; i < fields; ++i) width += (pattern[2 + i / 4] >> 2 * (i % 4) & 3) + 1;
        if (width > entry.size) return false;
        RParserImage::SwapStruct(begin + entry.data, pattern);
        return true;
    }

    bool fixTexts(bool swapped) {
        char* table = fixUpTable();
        for (int i = 0; i < header.fixUps; ++i) {
            if (swapped) RX_ENDIAN_SWAP4(table + 4 * i);
            size_t slot = read<uint32_t>(table + 4 * i);
            if (!holds(slot, 8)) return false;
            // The offset is read from the first 4 bytes of the slot, and the address then
            // overwrites it. Whether it points to a text is tested later, in isSound.
            write(begin + slot, begin + read<uint32_t>(begin + slot));
        }
        return true;
    }

    // Every entry lies in the data, every text begins there and ends at a zero.
    bool isSound() const {
        // Moves back to just behind the last zero of the data. A text that starts before this
        // point meets a zero within the chunk; if there is no zero, no text passes.
        size_t textEnd = header.size;
        while (textEnd > dataBegin && begin[textEnd - 1]) --textEnd;
        auto isText = [&](uintptr_t offset) { return offset >= dataBegin && offset < textEnd; };
        for (int i = 0; i < header.Count(); ++i) {
            RParserImageEntry entry = entryAt(begin, i);
            if (!holds(entry.data, entry.size) || !isText(entry.name)) return false;
        }
        for (int i = 0; i < header.fixUps; ++i) {
            size_t slot = read<uint32_t>(fixUpTable() + 4 * i);
            if (!holds(slot, 8)) return false;
            // Turns the address back into an offset. An address below the chunk wraps round to a
            // huge number and fails the test.
            if (!isText(read<uintptr_t>(begin + slot) - reinterpret_cast<uintptr_t>(begin))) return false;
        }
        return true;
    }

    bool validate(size_t room) {
        // Chunks of the "txt" kind have only their size checked and are not converted.
        if (!RParserImage::IsBin(begin)) return header.size >= kHeaderSize && header.size <= room;
        if (!RParserImage::IsValid(begin)) {
            bool swapped = swapHeader();
            if (!tablesFit(room)) return false;
            for (int i = 0; swapped && i < header.Count(); ++i)
                if (!swapEntry(i)) return false;
            // Comes after the entries, whose swap puts the text offsets into the reader's order.
            // Swapping later would scramble finished addresses.
            if (!fixTexts(swapped)) return false;
            // The mark goes in with the converted header once the conversion is done. It keeps a
            // second call from swapping again or adding the base to addresses.
            header.mark[0] = '%';
            write(begin, header);
        }
        // Also run for chunks that were converted earlier, for which this is the first call that
        // sets dataBegin.
        return tablesFit(room) && isSound();
    }
};

}  // namespace

// The size of 0 does not pass validation, so it has to be filled in before the chunk is used.
void RParserImageHeader::Init() { *this = {{'#', 'b', 'i', 'n'}, 1, 1, 0, 0, 0, 0, 0}; }

void RParserImage::Init(void* buffer, size_t size) {
    buffer_ = static_cast<char*>(buffer);
    size_ = size;
    Validate();
}

void RParserImage::Validate() {
    size_t end = 0;
    // The room is tested first, because IsParser and Chunk read from the header.
    while (size_ - end >= kHeaderSize && IsParser(buffer_ + end)) {
        Chunk chunk(buffer_ + end);
        if (!chunk.validate(size_ - end)) break;
        end += chunk.header.size;
    }
    size_ = end;
}

template <class Visit>
void RParserImage::VisitEntries(Visit visit) const {
    for (size_t offset = 0; offset < size_;) {
        char* chunk = buffer_ + offset;
        auto header = read<RParserImageHeader>(chunk);
        // Other kinds of chunk are stepped over by their size.
        for (int i = 0; IsBin(chunk) && i < header.Count(); ++i)
            if (visit(chunk, entryAt(chunk, i))) return;
        offset += header.size;
    }
}

unsigned RParserImage::NumStruct() const {
    // size_ is 0 before Init and when no chunk passed, and then the buffer must not be read.
    return size_ && IsBin(buffer_) ? read<RParserImageHeader>(buffer_).Count() : 0;
}

void* RParserImage::GetStructTop(unsigned* size) const {
    if (NumStruct() == 0) return nullptr;
    RParserImageEntry entry = entryAt(buffer_, 0);
    if (size) *size = entry.size;
    return buffer_ + entry.data;
}

bool RParserImage::View(unsigned index, char* name, void** data, unsigned* size) const {
    if (index >= NumStruct()) return false;
    RParserImageEntry entry = entryAt(buffer_, index);
    // isSound has made sure that the name ends within the chunk.
    strcpy(name, buffer_ + entry.name);
    *data = buffer_ + entry.data;
    *size = entry.size;
    return true;
}

unsigned RParserImage::NumStruct(const char* name) const {
    unsigned count = 0;
    VisitEntries([&](char* chunk, const RParserImageEntry& entry) {
        count += strcmp(chunk + entry.name, name) == 0;
        return false;
    });
    return count;
}

void* RParserImage::GetStruct(const char* name, unsigned index, unsigned* size) const {
    void* found = nullptr;
    VisitEntries([&](char* chunk, const RParserImageEntry& entry) {
        // `index` goes down only on a matching name, since || stops at the first true part. With
        // index 1 the first match is passed over and the second is taken, across chunk borders
        // too.
        if (strcmp(chunk + entry.name, name) != 0 || index-- > 0) return false;
        found = chunk + entry.data;
        if (size) *size = entry.size;
        return true;
    });
    return found;
}

bool RParserImage::IsParser(const void* chunk) {
    auto mark = static_cast<const char*>(chunk);
    return (mark[0] == '#' || mark[0] == '%') && (!memcmp(mark + 1, "bin", 3) || !memcmp(mark + 1, "txt", 3));
}

bool RParserImage::IsValid(const void* chunk) { return *static_cast<const char*>(chunk) == '%'; }

bool RParserImage::IsBin(const void* chunk) { return !memcmp(static_cast<const char*>(chunk) + 1, "bin", 3); }

bool RParserImage::IsSort(const void* chunk) { return read<RParserImageHeader>(chunk).flags & 2; }

void RParserImage::SwapStruct(void* data, const void* swapPattern) {
    auto field = static_cast<char*>(data);
    auto pattern = static_cast<const unsigned char*>(swapPattern);
    int fields = pattern[0] + 256 * pattern[1];
    for (int i = 0; i < fields; ++i) {
        // The code is the width less one. Fields of 1 and 3 bytes are left as they are but still
        // move the position on: the codes 3, 1, 0 swap bytes 0 to 3 and 4 to 5 and pass byte 6.
        int code = pattern[2 + i / 4] >> 2 * (i % 4) & 3;
        if (code == 1) RX_ENDIAN_SWAP2(field);
        if (code == 3) RX_ENDIAN_SWAP4(field);
        field += code + 1;
    }
}
