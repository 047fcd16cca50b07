/*
 * Sorts the outcome of the last request into error classes and into the text the player reads.
 * `code` and `message` have to be filled in before `CreateErrorMessage` runs, because it picks the
 * text by the code and overwrites the message. The switch deals with codes whose message is
 * cleared, kept or only converted; the rest go through the table.
 */
#include "game/data/user/response.h"

#include "game/app/base/text/text.h"
#include "game/data/master/string_param.h"

// True for -5, -4, -3, 1026 and 1027. The timeout, -2, and the retry error, 1012, are not among
// them.
bool tResponseData::IsCriticalError() const {
    return (code >= -5 && code <= -3) || code == 1026 || code == 1027;
}

namespace {

// The end of the text's key for each code, behind "gNetworkText_Error_".
const std::map<int, const char*> kTexts = {
    {-9, "Transfer_Timeover"},
    {-8, "Transfer"},
    {-7, "InactiveUser"},
    {-4, "ResourceVersion"},
    {-3, "AppVersion"},
    {1000, "APNotEnough"},
    {1001, "APFull"},
    {1002, "FriendMaxMe"},
    {1003, "FriendMaxTarget"},
    {1004, "TransferCode"},
    {1005, "TransferCodeTimeOver"},
    {1006, "NgName"},
    {1007, "NameLength"},
    {1008, "ErrorSerial"},
    {1009, "UsedSerial"},
    {1010, "SelfSerial"},
    {1011, "PayLimit"},
    {1013, "NoEntryMap"},
    {1014, "DoAsk"},
    {1015, "OverrapUse"},
    {1016, "ErrorUserId"},
    {1017, "StarLightNotYet"},
    {1018, "RequestFailure"},
    {1019, "CharaLost"},
    {1020, "TimeOutRequest"},
    {1021, "BreedError"},
    {1022, "BreedTraffickyArea"},
    {1023, "BreedEnergyNotEnough"},
    {1024, "BreedMachineNotEmpty"},
    {1025, "AlreadyHatchTime"},
    {1026, "UpperVersion_app"},
    {1027, "UpperVersion_res"},
    {1028, "RedirectUrl"},
    {1029, "QuestNeedMap"},
    {1030, "GPSPossitionError"},
};

}  // namespace

void tResponseData::CreateErrorMessage() {
    switch (code) {
        case 0:
            message.clear();
            return;
        case 1031:
            return;
        // What the server has written itself.
        case -5:
        case 1012:
            message = CAppTool::StringConvertByBR(message);
            return;
    }
    // 1000 leads to "gNetworkText_Error_APNotEnough". A code without an entry, such as -2, falls
    // back to "gNetworkText_Error_Server_Text_And_Code". The code is passed as a format argument
    // either way.
    auto found = kTexts.find(code);
    std::string key = found == kTexts.end() ? "Server_Text_And_Code" : found->second;
    message = tStringParam::ValueWithFormat(("gNetworkText_Error_" + key).c_str(), code);
}
