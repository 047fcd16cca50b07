/*
 * Holds the player's ids in one fixed-size record and mirrors that record in a device file. Read
 * fills it from the file; SetSystemIDs and SetRealID alter it in memory and call Changed, which
 * queues a Write for later, while GameReset restores the defaults and writes at once. The changed_
 * flag links them: it stays up until a write succeeds.
 */
#include "game/data/device/system_data.h"

#include "game/app/base/flow/call.h"
#include "game/app/base/io/files.h"
#include "game/app/base/numbers.h"
#include "game/data/device/secret.h"

namespace {

constexpr const char* kFileName = "nsy.bin";
const tSystemRecord kDefaults;

}  // namespace

tSystemData& tSystemData::Instance() {
    static tSystemData nobodys;
    return CSystemData::mpInstance ? CSystemData::mpInstance->Data() : nobodys;
}

std::string tSystemData::NetworkId() const {
    return secret::read(record_.networkId, sizeof record_.networkId);
}
bool tSystemData::IsNetworkIdZero() const {
    return secret::isEmpty(record_.networkId, sizeof record_.networkId);
}
std::string tSystemData::UserIdString(bool comma) const { return CAppTool::Num2Str64(record_.userId, comma); }
void tSystemData::_SetNetworkId(const std::string& id) {
    secret::write(record_.networkId, sizeof record_.networkId, id);
}

bool CSystemData::Read() {
    uint32_t size = 0;
    auto file = CAppTool::pReadSystemStrageAuto(kFileName, &size);
    // Size and version are both checked before anything is copied, so a refused file leaves the
    // record as it was.
    if (!file || size != sizeof(tSystemRecord)) return false;
    if (strncmp(reinterpret_cast<char*>(file.get()), kDefaults.version, sizeof kDefaults.version))
        return false;
    memcpy(&data_.record_, file.get(), size);
    return true;
}

bool CSystemData::Write(bool force) {
    if (!force && !changed_) return false;
    // A failed write keeps changed_ up, so a later Write(false) tries again.
    changed_ = !CAppTool::WriteSystemStrage(kFileName, &data_.record_, sizeof(tSystemRecord));
    return !changed_;
}

void CSystemData::Changed() {
    changed_ = true;
    CAppCall::RegistOnce([] {
        // Looks the instance up anew, as it may be gone when the queued call runs.
        if (mpInstance) mpInstance->Write(false);
    });
}

void CSystemData::GameReset() {
    data_.record_ = kDefaults;
    Write(true);
}

bool CSystemData::SetSystemIDs(const char* userId, const char* networkId) {
    bool isBound = data_.record_.userId != 0 || !data_.IsFirst();
    if (isBound && !mayOverwrite_) return false;
    uint64_t user = userId ? CAppTool::str2u64(userId) : 0;
    if (user == 0 || !networkId || !*networkId) return false;
    // Repeating the stored pair returns before mayOverwrite_ is cleared, so the permission waits
    // for ids that really differ.
    if (user == data_.record_.userId && data_.NetworkId() == networkId) return false;
    data_.record_.userId = user;
    data_._SetNetworkId(networkId);
    mayOverwrite_ = false;
    Changed();
    return true;
}

bool CSystemData::SetRealID(uint64_t id) {
    if (id == 0 || id == data_.record_.realId) return false;
    data_.record_.realId = id;
    Changed();
    return true;
}
