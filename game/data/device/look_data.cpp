/*
 * Keeps a list of ids without duplicates and stores it as a 16-byte header followed by 4-byte
 * numbers. Looked and Clear set changed_, Write consults it and clears it on success, and Read
 * starts afresh.
 */
#include "game/data/device/look_data.h"

#include "game/app/base/io/files.h"

bool tLookData::IsLooked(int id) const { return std::find(ids_.begin(), ids_.end(), id) != ids_.end(); }
bool tLookData::IsLooked(const char* id) const { return IsLooked(atoi(id)); }

void tLookData::Looked(int id) {
    // A known id leaves changed_ alone, so seeing it again causes no write.
    if (IsLooked(id)) return;
    ids_.push_back(id);
    changed_ = true;
}
void tLookData::Looked(const char* id) { Looked(atoi(id)); }

bool tLookData::Read() {
    ids_.clear();
    changed_ = false;
    uint32_t size = 0;
    auto file = CAppTool::pReadStrage(fileName_, &size);
    // All files begin with zeros. One that does carry the version counts as unreadable; it always has.
    if (!file || size < sizeof header_ ||
        !strncmp(reinterpret_cast<char*>(file.get()), version_, sizeof header_))
        return false;
    memcpy(header_, file.get(), sizeof header_);
    // A size that isn't a multiple of 4 yields no ids, yet Read still succeeds. A file of 24 bytes
    // holds two ids.
    for (size_t place = sizeof header_; size % 4 == 0 && place < size; place += 4) {
        int32_t id;
        memcpy(&id, file.get() + place, sizeof id);
        ids_.push_back(id);
    }
    return true;
}

bool tLookData::Write(bool force) {
    if (!force && !changed_) return false;
    std::string file(header_, sizeof header_);
    file.append(reinterpret_cast<const char*>(ids_.data()), 4 * ids_.size());
    changed_ = !CAppTool::WriteStrage(fileName_, file.data(), file.size());
    return !changed_;
}

void tLookData::Clear(bool force) {
    ids_.clear();
    // Set before Write, so the empty list is written even without force.
    changed_ = true;
    Write(force);
}

void tLookData::Unlink() { CAppTool::UnlinkStrage(fileName_); }
