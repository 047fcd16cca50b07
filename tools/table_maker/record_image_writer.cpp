/*
 * Lays out the records of one table as a binary image. add() appends a zeroed record and fills it
 * field by field: numbers go straight into the bytes, while texts are only noted with the slot
 * that will point to them. write() then joins header, entries, list of text slots, records, swap
 * pattern and texts, and fills the slots with offsets from the start of the file.
 */
#include "tools/table_maker/record_image_writer.h"

#include <stdexcept>

#include "game/data/master/record_image.h"

void RecordImageWriter::add(const rapidjson::Value& record) {
    // Kept as an offset, since records_ may move when it grows. The new bytes are zero, so a field
    // that the record lacks reads as 0.
    size_t begin = records_.size();
    records_.resize(begin + table_.recordSize);
    addFields(table_.fields, begin, record);
    ids_.push_back(record["Id"].GetString());
}

void RecordImageWriter::addFields(const std::vector<FieldDescription>& fields, size_t offset,
                                  const rapidjson::Value& values) {
    for (auto& field : fields) {
        auto member = values.FindMember(field.key.c_str());
        if (member == values.MemberEnd() || member->value.IsNull()) continue;
        if (field.count == 0) {
            addValue(field, offset + field.offset, member->value);
        } else {
            for (unsigned i = 0; i < member->value.Size(); ++i)
                addValue(field, offset + field.offset + i * field.size, member->value[i]);
        }
    }
}

void RecordImageWriter::addValue(const FieldDescription& field, size_t offset,
                                 const rapidjson::Value& value) {
    if (value.IsNull()) return;
    if (field.type == FieldType::Group) {
        addFields(field.members, offset, value);
    } else if (field.type == FieldType::Text) {
        texts_.push_back({offset, value.GetString()});
    } else {
        put(records_, offset, value.IsInt() ? value.GetInt() : value.GetUint(), field.size);
    }
}

std::string RecordImageWriter::write() const {
    if (texts_.size() > 0xffff)
        throw std::length_error(table_.name + " has more texts than an image can hold");
    // The tables, the records, what they are made of, and the texts, each once.
    const size_t headerSize = sizeof(RParserImageHeader), entrySize = sizeof(RParserImageEntry);
    // One entry a record and 4 bytes a text. The loops below fill exactly this space only while an
    // entry is four numbers of 4 bytes.
    const size_t recordsBegin = headerSize + entrySize * ids_.size() + 4 * texts_.size();
    const std::string pattern = swapPattern();
    const size_t patternBegin = recordsBegin + records_.size();
    std::string file(recordsBegin, 0);
    file += records_ + pattern;
    std::map<std::string, size_t> places;
    // Appends to the end of the file, so the records and the pattern must be in place before the
    // first call. With the end at 100, "ab", "cd", "ab" give 100, 103, 100.
    auto placeOf = [&](const std::string& text) {
        auto [place, added] = places.emplace(text, file.size());
        if (added) file += text + '\0';
        return place->second;
    };

    size_t at = headerSize;
    for (size_t i = 0; i < ids_.size(); ++i) {
        for (size_t number :
             {placeOf(ids_[i]), recordsBegin + i * table_.recordSize, table_.recordSize, patternBegin}) {
            put(file, at, number, 4);
            at += 4;
        }
    }
    for (auto& [slot, text] : texts_) {
        put(file, at, recordsBegin + slot, 4);
        put(file, recordsBegin + slot, placeOf(text), 4);
        at += 4;
    }
    memcpy(file.data(), "#bin\1", 5);
    put(file, 5, !bigEndian_, 1);
    put(file, 6, std::is_sorted(ids_.begin(), ids_.end()) ? 2 : 0, 1);
    // The count is split: 70000 is 0x11170, so this byte gets 1 and the next two get 0x1170.
    put(file, 7, ids_.size() >> 16, 1);
    put(file, 8, ids_.size(), 2);
    put(file, 10, texts_.size(), 2);
    put(file, 12, file.size(), 4);
    return file;
}

// 0x1234 in two bytes becomes 34 12, or 12 34 with bigEndian_. Higher bytes are cut off, and the
// width must not exceed 4.
void RecordImageWriter::put(std::string& bytes, size_t offset, uint32_t number, size_t width) const {
    for (size_t i = 0; i < width; ++i) bytes[offset + (bigEndian_ ? width - 1 - i : i)] = number >> 8 * i;
}

std::string RecordImageWriter::swapPattern() const {
    // Everything is told as single bytes but the numbers and the offsets of the texts.
    std::map<size_t, size_t> widths;
    auto collect = [&](auto& self, const std::vector<FieldDescription>& fields, size_t base) -> void {
        for (auto& field : fields) {
            for (size_t i = 0; i < std::max<size_t>(field.count, 1); ++i) {
                size_t offset = base + field.offset + i * field.size;
                self(self, field.members, offset);
                if (field.type != FieldType::Group) widths[offset] = std::min<size_t>(field.size, 4);
            }
        }
    };
    collect(collect, table_.fields, 0);
    std::string codes;
    // Each code is a width less one, and the step is that width. A 4-byte number, a 2-byte one and
    // two single bytes give 3, 1, 0, 0.
    for (size_t offset = 0; offset < table_.recordSize; offset += codes.back() + 1)
        codes += widths.count(offset) ? widths[offset] - 1 : 0;
    std::string pattern = {char(codes.size()), char(codes.size() >> 8)};
    pattern.resize(2 + (codes.size() + 3) / 4);
    // Four codes share a byte, the first in the lowest bits: 3, 1, 0, 0 become 7. The count before
    // them has its low byte first in either byte order.
    for (size_t i = 0; i < codes.size(); ++i) pattern[2 + i / 4] |= codes[i] << 2 * (i % 4);
    return pattern;
}
