// The player's login to Twitter, and what was looked up there about other players. Profiles are fetched one
// by one through the Android side, and handed out once a second.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/node.h"
#include "game/app/base/flow/state_machine.h"
#include "game/app/base/singleton.h"

namespace nsSNSProfileData {

// The services, as the kind of a login and as a profile's picture.
inline constexpr int kFacebook = 100, kTwitter = 101;

struct CProfileInfo {
    uint64_t twitterId = 0;
    std::string text1 = "none", text2 = "none";
    std::string iconFile;  // in the writable folder; empty for a suspended account
    bool profileFlag = false;
};

std::string MakeIconPath_Twitter(unsigned index);

// The cache, and who wants to hear of logins.
class CDataManager : public Node {
public:
    using OnProfile = std::function<void(bool success, CProfileInfo)>;

    // The target is held until the callback has run, which is never inside this call.
    void RequestData(const std::string& twitterId, Ref* target, OnProfile callback);

    unsigned RegistLoginCallBack(std::function<void()> onLogin, std::function<void()> onLogout);
    // False for a handle that was never given out, or went in an earlier frame.
    bool UnRegistLoginCallBack(unsigned handle);

    void update(float time) override;

protected:
    struct CCacheNode {
        enum State : unsigned { kRequested = 4, kReceived = 8, kSuspended = 16 };

        // Each target hears once.
        void Answer(bool success);
        void SNSRequestCancel();

        unsigned state = 0;  // none: due
        unsigned index = 0;  // names the icon's file
        CProfileInfo info;
        std::vector<std::pair<RefPtr<Ref>, OnProfile>> targets;
    };

    virtual void StartupGetProfiles() = 0;
    void ExecAllLoginCallback(bool login);
    void ClearNodes();

    std::map<uint64_t, CCacheNode> nodes_;

private:
    struct tLoginCallBack {
        std::function<void()> onLogin, onLogout;
        bool removed = false;
    };

    std::map<unsigned, tLoginCallBack> loginCallbacks_;
    unsigned tickCount_ = 0, nextIndex_ = 0, lastHandle_ = 0;
};

class CTwitterManager : public CDataManager, public TSingleton<CTwitterManager> {
public:
    using OnLogin = std::function<void(uint64_t twitterId, int result)>;

    // The button that tweets a picture of the screen is there while the player is logged in.
    static CTwitterManager* create(Node* parent, std::function<Node*()> makeScreenshotButton);
    ~CTwitterManager() override;

    bool IsSNSLogined() const;
    // Unless forced, only for a linked account whose token is on this device. The result comes in a later
    // frame, as a CFriendinvitation::eResult.
    void TrySNSLogin(uint64_t twitterId, OnLogin result, bool force);
    void SNSLoginCancel();

    // Forgets the login; unless forced, only of an account that is no longer linked.
    void ClearLocalSNSData(bool force);
    // On the way to the title: the login stays.
    void ClearCacheSNSData();

    void SetEnable_ScreenshotButton(bool shown);

    void update(float time) override;

private:
    enum class eState { Idle, StartupBatch, FetchProfile, CancelBatch };

    void InitializeStateMachine();
    void StartupGetProfiles() override;
    void StartBatch();
    void AwaitProfile();
    void CancelBatch();
    void ClearProfiles();
    CCacheNode* Current();

    void Callback_TwitterStartup(uint64_t twitterId, int result);
    void FinishLogin(uint64_t twitterId, int result);
    void CreateScreenshotButton();
    void ReleaseScreenshotButton();

    CAppStateMachine<eState> machine_;
    std::vector<uint64_t> queue_;  // of the running batch; the first one is being fetched
    OnLogin loginResult_;
    std::function<Node*()> makeScreenshotButton_;
    RefPtr<Node> screenshotButton_;
};

}  // namespace nsSNSProfileData
