// Who the player is to the server. A file of its own, so that no reset of the settings loses the account.
#pragma once

#include <cstdint>
#include <string>

#include "game/app/base/singleton.h"

// "nsy.bin" byte for byte.
struct tSystemRecord {
    char version[8] = "160711";
    unsigned char networkId[32] = {};  // enciphered
    uint64_t userId = 0;               // 0: none, as below
    uint64_t realId = 0;
};
static_assert(sizeof(tSystemRecord) == 56);

class tSystemData {
public:
    // Those of CSystemData; before start-up has made it, none.
    static tSystemData& Instance();

    // The key of the player's requests; empty when there is none.
    std::string NetworkId() const;
    bool IsNetworkIdZero() const;
    // Whether no account is bound to this device yet.
    bool IsFirst() const { return NetworkId().empty(); }
    uint64_t UserId() const { return record_.userId; }
    uint64_t RealId() const { return record_.realId; }
    std::string UserIdString(bool comma = false) const;

private:
    friend class CSystemData;
    void _SetNetworkId(const std::string& id);
    tSystemRecord record_;
};

class CSystemData : public TSingleton<CSystemData> {
public:
    tSystemData& Data() { return data_; }
    const tSystemData& Data() const { return data_; }

    // False when the file is missing or not one of ours; the ids stay as they are then.
    bool Read();
    // Writes changed ids, or any with `force`; answers whether it did. A failed write is tried again next
    // time.
    bool Write(bool force);
    // Forgets the account, in the file too.
    void GameReset();

    // What a reply says. The first ids stay, unless the player is moving to another device and OverWrite lets
    // new ones in, once. True when something new was kept; the next frame writes it.
    bool SetSystemIDs(const char* userId, const char* networkId);
    bool SetRealID(uint64_t id);
    void OverWrite(bool allowed) { mayOverwrite_ = allowed; }

private:
    void Changed();

    tSystemData data_;
    bool mayOverwrite_ = false;
    bool changed_ = false;
};
