/*
 * Holds the link that opened the game until analyzeOnlyOnce picks it up, then passes it to the
 * handler for its "kind" parameter.
 */
#include "game/app/sdk/url_scheme.h"

#include "game/app/scene/scene_manager.h"

namespace Sorvel {

namespace {
CURLSchemeLink gLink;
}

CURLSchemeLink* const CURLSchemeLink::mpInstance = &gLink;

void CURLSchemeAnalysis::Initialize(const std::string& url, const std::string& query) {
    url_ = url;
    query_ = query;
}

std::string CURLSchemeAnalysis::getParam(const std::string& name) const {
    std::string_view rest = query_;
    while (!rest.empty()) {
        std::string_view part = rest.substr(0, rest.find('&'));
        rest.remove_prefix(std::min(part.size() + 1, rest.size()));
        // In "kind=reward&id=7" the name "kind" gives "reward". A part "kind=" is passed over, so
        // an empty value looks like a missing one, and "kinds=x" fails at the equals sign.
        if (part.size() > name.size() + 1 && part.starts_with(name) && part[name.size()] == '=')
            return std::string(part.substr(name.size() + 1));
    }
    return "";
}

void CURLSchemeLink::launch(const std::string& url, const std::string& query) {
    // Compares the address alone: the same one with another query is ignored until errorReset
    // forgets it.
    if (url != analysis_.getURL()) setup(url, query);
}

void CURLSchemeLink::setup(const std::string& url, const std::string& query) {
    pending_ = true;
    analysis_.Initialize(url, query);
}

void CURLSchemeLink::analyze() {
    std::string kind = analysis_.getParam("kind");
    if (kind == "reward") reward_(analysis_);
    if (kind == "kpi") kpi_(analysis_);
}

void CURLSchemeLink::analyzeOnlyOnce() {
    if (!pending_) return;
    // Cleared before the handlers run, so a link set up by one of them stays pending.
    pending_ = false;
    analyze();
}

void CURLSchemeLink::errorReset() {
    pending_ = false;
    analysis_.Initialize("", "");
}

}  // namespace Sorvel

void CGameTool::RegistURLScheneAnalyze() {
    Sorvel::CURLSchemeLink::mpInstance->setRewardHandler(
        [](auto&) { CSceneManager::_State("urlreward", nullptr, CSceneManager::kPush); });
}
