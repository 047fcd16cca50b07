// A web page or another app may open the game with a wish in the address: "...?kind=reward&event=3&code=x".
// The wish waits until somebody asks for it.
#pragma once

#include <string>

#include "engine/base/callback.h"

namespace Sorvel {

class CURLSchemeAnalysis {
public:
    void Initialize(const std::string& url, const std::string& query);
    const std::string& getURL() const { return url_; }
    // As it stands in the address, unescaped; the first that is not empty. It comes from outside: check it.
    std::string getParam(const std::string& name) const;

private:
    std::string url_, query_;
};

class CURLSchemeLink {
public:
    using Handler = Callback<void(const CURLSchemeAnalysis&)>;
    static CURLSchemeLink* const mpInstance;

    void setRewardHandler(Handler handler) { reward_ = std::move(handler); }
    void setKPIHandler(Handler handler) { kpi_ = std::move(handler); }

    // The address that was used last opens nothing a second time.
    void launch(const std::string& url, const std::string& query);
    void setup(const std::string& url, const std::string& query);
    // Hands the wish to the handler of its kind.
    void analyze();
    void analyzeOnlyOnce();
    void errorReset();

private:
    Handler reward_, kpi_;
    CURLSchemeAnalysis analysis_;
    bool pending_ = false;
};

}  // namespace Sorvel

namespace CGameTool {

// The screen for rewards opens whenever such a wish is analysed.
void RegistURLScheneAnalyze();
inline void ProgressURLScheneAnalyze() { Sorvel::CURLSchemeLink::mpInstance->analyzeOnlyOnce(); }

}  // namespace CGameTool
