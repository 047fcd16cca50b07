/*
 * Loads one table and finds its records by id. Load empties the table, fills storage_ from a JSON
 * file or a record image, then lists the records that have an id and builds a hash index over
 * them. Records and index point into storage_, and the records' texts lie in texts_ or image_, so
 * what Find returns lasts only until the next Clear or Load.
 */
#include "game/data/master/master_table.h"

#include <bit>

#include "engine/platform/files.h"
#include "game/data/master/json_records.h"
#include "game/data/master/record_image.h"

namespace {

// The id is the first field of every record.
const char* idOf(const void* record) { return *static_cast<const char* const*>(record); }

// Hashes the characters, not the address, so equal ids from different places meet. The id must not
// be null.
size_t hashOf(const char* id) { return std::hash<std::string_view>()(id); }

// Gathers the offsets of all texts in a record, groups and array elements included. A count of 0
// means a single field. Three texts of size 8 at offset 16 give 16, 24 and 32.
void collectTexts(const std::vector<FieldDescription>& fields, size_t base, std::vector<size_t>* offsets) {
    for (auto& field : fields) {
        for (size_t i = 0; i < std::max<size_t>(field.count, 1); ++i) {
            size_t offset = base + field.offset + i * field.size;
            if (field.type == FieldType::Text) offsets->push_back(offset);
            collectTexts(field.members, offset, offsets);
        }
    }
}

}  // namespace

void MasterTable::Load(const std::string& folder) {
    Clear();
    std::string path = folder + description_.name;
    if (description_.form == TableForm::Json) {
        Parse(path + ".json", &storage_);
    } else {
        LoadImage(path + ".xtb");
    }
    ListRecords();
}

void MasterTable::Clear() {
    index_.clear();
    records_.clear();
    storage_.clear();
    texts_.Clear();
    image_.reset();
}

bool MasterTable::Parse(const std::string& path, RecordBytes* records) {
    return ReadJsonRecords(FileUtils::get().getStringFromFile(path), description_, &texts_, records);
}

void MasterTable::LoadImage(const std::string& path) {
    size_t size = 0;
    image_.reset(FileUtils::get().getFileData(path, "rb", &size));
    RParserImage image;
    image.Init(image_.get(), size);
    auto first = static_cast<const unsigned char*>(image.GetStructTop());
    size_t bytes = image.NumStruct() * description_.recordSize;
    // The number of records comes from the file; if they don't fit into the rest of it, the table
    // stays empty.
    if (!first || bytes > size_t(image_.get() + size - first)) return;

    // The records may lie at any multiple of 4, which is too little for the addresses in them.
    storage_.assign(first, first + bytes);

    // Only what points to a text of the image is one, whatever a broken file holds.
    while (image_[size - 1]) --size;
    std::vector<size_t> texts;
    collectTexts(description_.fields, 0, &texts);
    for (size_t record = 0; record < bytes; record += description_.recordSize) {
        for (size_t offset : texts) {
            uintptr_t text;
            memcpy(&text, &storage_[record + offset], sizeof text);
            // `size` now ends at the last zero byte, so an accepted text ends within the image.
            // The subtraction is unsigned: an address before the image wraps to a huge number and
            // fails the same test.
            if (text - reinterpret_cast<uintptr_t>(image_.get()) >= size)
                memset(&storage_[record + offset], 0, sizeof text);
        }
    }
}

void MasterTable::ListRecords() {
    records_.reserve(storage_.size() / description_.recordSize);
    for (size_t i = 0; i < storage_.size(); i += description_.recordSize)
        if (idOf(&storage_[i])) records_.push_back(&storage_[i]);

    if (description_.form == TableForm::Json) {
        auto before = [](const void* a, const void* b) { return strcmp(idOf(a), idOf(b)) < 0; };
        // The stable sort keeps equal ids in file order, so that of duplicates the first one in
        // the file survives.
        if (!std::is_sorted(records_.begin(), records_.end(), before))
            std::stable_sort(records_.begin(), records_.end(), before);
        auto same = [](const void* a, const void* b) { return strcmp(idOf(a), idOf(b)) == 0; };
        records_.erase(std::unique(records_.begin(), records_.end(), same), records_.end());
    }

    // A power of two, so that a mask can replace the division; 3 records get 8 slots. Even an
    // empty table gets one free slot, where a search ends.
    index_.assign(std::bit_ceil(2 * records_.size() + 1), {});
    for (const void* record : records_) {
        Slot& slot = index_[PlaceOf(idOf(record))];
        // With duplicate ids in an image, the first is the one found, though all stay listed.
        if (!slot.id) slot = {idOf(record), record};
    }
}

size_t MasterTable::PlaceOf(const char* id) const {
    // A taken place leads to the next one, and the mask wraps from the last to the first.
    size_t mask = index_.size() - 1, place = hashOf(id) & mask;
    while (index_[place].id && strcmp(index_[place].id, id) != 0) place = (place + 1) & mask;
    return place;
}

const void* MasterTable::Find(const char* id) const {
    return id && !index_.empty() ? index_[PlaceOf(id)].record : nullptr;
}

// Counts in storage_, so records without an id count too. The record must be one of this table.
const void* MasterTable::Behind(const void* record, size_t places) const {
    size_t offset = static_cast<const unsigned char*>(record) - storage_.data();
    offset += places * description_.recordSize;
    return offset < storage_.size() ? &storage_[offset] : nullptr;
}
