// The addresses of the API and of the web pages that the game shows.
#include "game/app/platform/device_info.h"
#include "game/app/platform/locale_utils.h"
#include "game/data/codec/url_encode.h"
#include "game/data/device/save_data.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/status.h"
#include "game/net/actions.h"
#include "game/net/network_manager.h"
#include "game/net/request.h"
#include "game/net/url_manager.h"

namespace {

// For the rest of the run.
std::string redirectedApi, redirectedWeb;

// Compared with the action number given to GetURL. 130 to 133 are handled as one range, so the
// numbers between the two ends need no names.
enum {
    kGachaRate = 130,
    kGachaRateLast = 133,
    kNews = 134,
    kEventNews = 135,
    kInformation = 136,
    kAsk = 137,
    kInviteByLine = 139,
    kInviteByTwitter = 140,
    kInviteByFacebook = 141,
};

// Nothing for an empty value.
std::string Encoded(const char* name, const std::string& value) {
    // `name` brings its own "&" and "=" and is added as it stands; only the value is encoded.
    return value.empty() ? "" : name + UrlEncode::UrlEncode(value);
}

// What a page wants to know about a player with an account.
std::string PageFields(int page) {
    if (page >= kGachaRate && page <= kGachaRateLast)
        return "&gsid=" + UrlEncode::UrlEncode(tUserGacha::Instance().rateGachaId);
    switch (page) {
        case kNews:
        case kEventNews: {
            const std::string& notice = tUserStatus::Instance().webViewParam;
            return notice.empty() ? "" : "&bid=" + notice;
        }
        // The system version and the model drop out when they are empty, while the two version
        // numbers are always sent.
        case kAsk:
            return Encoded("&ov=", Sorvel::CDeviceInfo::GetOSVersion()) +
                   Encoded("&dn=", Sorvel::CDeviceInfo::GetModelName()) +
                   "&apv=" + std::to_string(kAppVersion) +
                   "&rsv=" + std::to_string(tSaveData::Instance().GetResourceVersion());
        case kInviteByLine:
            return "&f=ln";
        case kInviteByTwitter:
            return "&f=tw";
        case kInviteByFacebook:
            return "&f=fb";
        default:
            return "";
    }
}

}  // namespace

std::string CNetworkManager::BaseURL() {
    return redirectedApi.empty() ? CURLManager::GetURL() : redirectedApi;
}
std::string CNetworkManager::BaseWebURL() {
    return redirectedWeb.empty() ? CURLManager::GetWebURL() : redirectedWeb;
}
// Null or an empty text brings back the address of the build.
void CNetworkManager::SetRedirectBaseURL(const char* url) { redirectedApi = url ? url : ""; }
void CNetworkManager::SetRedirectWebURL(const char* url) { redirectedWeb = url ? url : ""; }

// With the id text 42, page 139 ends in "?user=42&f=ln&plf=Android". A page without a known action
// still gets an address, just without the action's path. Without an id `user` stays empty and the
// fields that describe the player are left out.
std::string CNetworkManager::GetURL(nAction page) {
    const ApiAction* action = FindAction(page);
    std::string id = PlayerIdText();
    std::string url = BaseWebURL() + VersionPath() + (action ? action->path : "") + "?user=" + id;
    if (!id.empty()) url += PageFields(page);
    // Kept out of PageFields because the country is also sent for a player who has no id yet.
    if (page == kInformation) url += "&orul10n_ccd=" + LocaleUtils().getCountryCode();
    return url + "&plf=Android";
}
