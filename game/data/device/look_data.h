#pragma once

#include <cstdint>
#include <string>
#include <vector>

// What the player has already seen of one kind of things, so that only new ones are marked as new. Kept in a
// small file of its own.
class tLookData {
public:
    // A list without a file.
    tLookData() = default;
    tLookData(const char* fileName, const char* version) : fileName_(fileName), version_(version) {}

    bool IsLooked(int id) const;
    bool IsLooked(const char* id) const;  // a decimal number
    void Looked(int id);
    void Looked(const char* id);
    // In the order in which they were seen, until a screen sorts them.
    std::vector<int32_t>& Ids() { return ids_; }
    const std::vector<int32_t>& Ids() const { return ids_; }

    // A missing or broken file leaves the list empty.
    bool Read();
    // Writes a changed list, or any with `force`; answers whether it did. A failed write is tried again next
    // time.
    bool Write(bool force);
    void Clear(bool force);
    void Unlink();

private:
    const char* fileName_ = "";
    const char* version_ = "";
    char header_[16] = {};
    std::vector<int32_t> ids_;
    bool changed_ = false;
};
