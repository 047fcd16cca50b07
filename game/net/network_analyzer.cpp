/*
 * A reply is read in two steps. The status header fills tResponseData and decides whether the rest
 * counts; then the sections go to their handlers by name, those of kAccountSections here and the
 * others through ReadReplySection. A refused reply ends after the header, but its server time has
 * been taken over by then.
 */
#include "game/net/network_analyzer.h"

#include "game/app/platform/time_utils.h"
#include "game/data/device/system_data.h"
#include "game/data/rules/game_watch.h"
#include "game/data/user/replies/replies.h"
#include "game/data/user/response.h"
#include "game/data/user/status.h"
#include "game/net/network_manager.h"
#include "game/net/resource_manager.h"

namespace {

enum { kServerFault = 500, kRedirect = 1028 };

// --- Sections about the account and the clock, which are not the player's state ---

void AnalyzeUserParam(Json section) {
    std::string id = section["id"].Text();
    // PlayerIdText falls back on this text while the system data holds no number for the player.
    tUserStatus::Instance().userId = id;
    CSystemData::mpInstance->SetSystemIDs(id.c_str(), section["sc"].Text().c_str());
}

void AnalyzeRealId(Json section) { CSystemData::mpInstance->SetRealID(section["id"].U64()); }

void Orul10nAnalyzeTime(Json section) {
    Json date = section["date"];
    if (!date || !orul10n::TimeUtils::create()->setTime(date.Text())) return;
    // Its correction was measured from the old time.
    if (CGameWatchST::mpInstance) CGameWatchST::mpInstance->ResetOffsetTime();
}

void Orul10nAnalyzeTapjoyCurrencySale(Json section) {
    Json data = section["data"];
    if (!data) return;
    std::vector<orul10n::TapjoyCurrencySale> sales;
    for (Json sale : data) sales.push_back({sale["start"].U32(), sale["end"].U32(), sale["path"].Text()});
    orul10n::TimeUtils::create()->setTapjoyCurrencySale(std::move(sales));
}

const ReplySections kAccountSections = {
    {"ut", AnalyzeUserParam},
    {"uri", AnalyzeRealId},
    {"orul10ntime", Orul10nAnalyzeTime},
    {"orul10ntjcs", Orul10nAnalyzeTapjoyCurrencySale},
};

// Whether the reply carries good data.
bool AnalyzeStatusHeader(Json header) {
    tResponseData& response = tResponseData::Instance();
    // This also takes away the NoAnswer that onPostCallback has set. A reply without a header
    // never gets here and so keeps it.
    response.reset();
    if (Json time = header["serverts"])
        tUserStatus::Instance().serverTime = time.U32();
    else if (CGameWatchST::mpInstance)
        CGameWatchST::mpInstance->NetworkError();  // an older time must not set the clock
    if (header["dataStatus"].Text() == "ok") return true;

    int code = header["errorCode"].Int();
    bool isUnnamed = code == kServerFault || code == 0;  // 0 would be a success
    // Both 500 and 0 become NoAnswer, which is -1; another code, such as 1028, passes unchanged.
    response.code = isUnnamed ? CNetworkManager::NoAnswer : code;
    if (response.code == kRedirect) {
        // A redirect still counts as a failure: the addresses are set for later requests, and no
        // section of this reply is read.
        Json places = header["errorParam"];
        CNetworkManager::SetRedirectBaseURL(places["bu"].Text().c_str());
        CNetworkManager::SetRedirectWebURL(places["wu"].Text().c_str());
        CResourceManager::SetRedirectURL(places["ru"].Text().c_str());
    }
    response.message = header["errorMessage"].Text();
    return false;
}

}  // namespace

void CNetworkAnalyzer::Analyze(const char* text, size_t size) {
    JsonText reply({text, size});
    Json header = reply.Root()["statusHeader"];
    if (!header.IsObject() || !AnalyzeStatusHeader(header)) return;
    // In the order of their names: of two sections that write the same field, the later one counts.
    reply.Root().ForEachMember([](const std::string& key, Json section) {
        // Handlers look up fields by name, so numbers, texts and lists are passed over. The status
        // header is an object as well and goes on to ReadReplySection.
        if (!section.IsObject()) return;
        auto account = kAccountSections.find(key);
        if (account != kAccountSections.end())
            account->second(section);
        else
            ReadReplySection(key, section);
    });
}
