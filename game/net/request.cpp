/*
 * A request is made in two steps. BuildRequest puts a few plain fields into the form and writes
 * the action's rows, followed by the marks of device and request, into an open JSON body.
 * SealRequest closes the body, enciphers it and adds it to the form, so it may run only once per
 * request. IsStartUpAction decides in both steps, here over the uid and there over the key.
 */
#include "game/net/request.h"

#include <sys/time.h>

#include "game/app/base/dice.h"
#include "game/app/base/text/text.h"
#include "game/app/base/time/time.h"
#include "game/app/platform/device_info.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/data/user/status.h"
#include "game/net/actions.h"
#include "game/net/request_codec.h"

namespace {

enum { kStartUp = 0, kLogin = 1, kBuildUp = 2, kTransferCheck = 76, kTransferBuild = 77 };

bool isAccountAction(int action) {
    return action == kBuildUp || action == kTransferCheck || action == kTransferBuild;
}

// Different for every request, so that no two look alike.
std::string getNonce() {
    timeval now;
    gettimeofday(&now, nullptr);
    // The two numbers are joined as text before hashing: 1234 and 56 become "123456".
    return CAppTool::md5string(std::to_string(now.tv_usec) +
                               std::to_string(CAppTool::RandAreaI(0, 0x7fffffff)));
}

}  // namespace

bool IsStartUpAction(int action) {
    // Action 0 counts only while the device has no user id; the account actions count even when it
    // has one.
    return isAccountAction(action) || (action == kStartUp && tSystemData::Instance().UserId() == 0);
}

tRequest BuildRequest(int action, const std::string& actionId) {
    tRequest request;
    if (!IsStartUpAction(action)) AddGetParam(&request.form, "uid", tSystemData::Instance().UserId());
    AddGetParam(&request.form, "plf", "Android");
    AddGetParam(&request.form, "ver", kAppVersion);
    AddGetParam(&request.form, "rve", tSaveData::Instance().GetResourceVersion());

    std::string* body = &request.body;
    // The action must be one that FindAction knows; SetActionAuto turns others away before it
    // calls this.
    WriteRows(FindAction(action)->rows, body);
    if (action == kStartUp || action == kLogin || isAccountAction(action)) {
        AddParam(body, "bn", Sorvel::CDeviceInfo::GetBrandName());
        AddParam(body, "dn", Sorvel::CDeviceInfo::GetModelName());
        AddParam(body, "ov", Sorvel::CDeviceInfo::GetOSVersion());
    }
    if (uint64_t realId = tSystemData::Instance().RealId()) AddParam(body, "realId", realId);
    AddParam(body, "uuid", Sorvel::CDeviceId::getId());
    AddParam(body, "acs", action);
    AddParam(body, "tms", CAppTool::DeviceTime());
    AddParam(body, "ajs", CAppTool::NowTime());
    AddParam(body, "nnc", getNonce());
    AddParam(body, "aid", actionId);
    return request;
}

void SealRequest(int action, tRequest* request) {
    // The network id is cut or filled up to the length of a key.
    std::string key = getDocumentName();
    // Keys are hexadecimal text, so 16 characters stand for 8 bytes.
    if (!IsStartUpAction(action)) (key = tSystemData::Instance().NetworkId()).resize(16);
    std::string contents;
    FinishParam(&request->body);
    CryptParam(request->body, key, contents);
    AddGetParam(&request->form, "contents", contents);
}

std::string PlayerIdText() {
    if (uint64_t id = tSystemData::Instance().UserId()) return std::to_string(id);
    // Until the number is there, the text from a reply serves; "----" stands for no id.
    const std::string& id = tUserStatus::Instance().userId;
    return id == "----" ? "" : id;
}
