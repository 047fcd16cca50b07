/*
 * Looks up Twitter profiles for whoever asks, caches them by id and runs the player's login.
 * RequestData only notes the wish; every 60th update queues the entries with state 0, unless a
 * batch is running, and answers the targets of those received. The state machine works through the
 * queue one id at a time, from StartupBatch to FetchProfile and back, until it is empty or a
 * failure leads to CancelBatch. A login ends in FinishLogin, which on success tells the registered
 * listeners before the asker.
 */
#include "game/app/sdk/twitter_manager.h"

#include "engine/base/callback.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/numbers.h"
#include "game/app/base/text/text_format.h"
#include "game/app/platform/user_string.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/data/device/save_data.h"
#include "game/data/user/status.h"

using namespace CFriendinvitation;

namespace nsSNSProfileData {
namespace {

constexpr unsigned kFramesOfTick = 60;
constexpr int kAboveDialogs = 9750;
constexpr eTwitterProfileImgSize kIconSize = 2;

uint64_t ownId() { return tUserStatus::Instance().TwitterIdToS64(); }

}  // namespace

std::string MakeIconPath_Twitter(unsigned index) { return FormatText("twittericon_%u.png", index); }

// --- The cache ---

void CDataManager::CCacheNode::Answer(bool success) {
    const CProfileInfo copy = info;  // a target may clear the cache
    // The list is emptied before the first call, so a target that asks again from its callback
    // waits for a later tick instead of joining this loop.
    for (auto& [target, callback] : std::exchange(targets, {})) callback(success, copy);
}

void CDataManager::CCacheNode::SNSRequestCancel() {
    // State 0 makes the entry due again: a later tick fetches it anew, although its targets have
    // been told of the failure.
    state = 0;
    Answer(false);
}

void CDataManager::RequestData(const std::string& twitterId, Ref* target, OnProfile callback) {
    if (twitterId.empty() || !target) return;
    // A known id keeps its state and its file; if it was received already, the new target is
    // answered from the cache at the next tick. New ids count up from the last clearing, so the
    // third gets index 2 and twittericon_2.png.
    auto [place, isNew] = nodes_.try_emplace(CAppTool::str2u64(twitterId.c_str()));
    if (isNew) {
        place->second.index = nextIndex_++;
        place->second.info.twitterId = place->first;
    }
    place->second.targets.emplace_back(target, std::move(callback));
}

void CDataManager::ClearNodes() {
    nextIndex_ = 0;
    // The cache is emptied first, so requests made by these callbacks land in the new one and are
    // not refused along with the old.
    for (auto& [id, node] : std::exchange(nodes_, {})) node.Answer(false);
}

void CDataManager::update(float) {
    if (++tickCount_ < kFramesOfTick) return;
    tickCount_ = 0;
    StartupGetProfiles();
    for (auto& [id, node] : nodes_)
        if (node.state & CCacheNode::kReceived) node.Answer(true);
}

unsigned CDataManager::RegistLoginCallBack(std::function<void()> onLogin, std::function<void()> onLogout) {
    loginCallbacks_[++lastHandle_] = {std::move(onLogin), std::move(onLogout)};
    return lastHandle_;
}

// Marks the entry and erases it later. Until then a second call returns true as well, but
// schedules nothing more.
bool CDataManager::UnRegistLoginCallBack(unsigned handle) {
    auto found = loginCallbacks_.find(handle);
    if (found == loginCallbacks_.end()) return false;
    // It may be the one that is running.
    if (!std::exchange(found->second.removed, true))
        scheduleOnce("forget " + std::to_string(handle),
                     [this, handle](float) { loginCallbacks_.erase(handle); });
    return true;
}

void CDataManager::ExecAllLoginCallback(bool login) {
    // A listener registered during this loop gets the highest handle and is still reached in the
    // same run; inserting into a map leaves the iteration valid.
    for (auto& [handle, entry] : loginCallbacks_)
        if (!entry.removed) callIfSet(login ? entry.onLogin : entry.onLogout);
}

// --- Fetching ---

CTwitterManager* CTwitterManager::create(Node* parent, std::function<Node*()> makeScreenshotButton) {
    auto* manager = makeRef<CTwitterManager>();
    manager->makeScreenshotButton_ = std::move(makeScreenshotButton);
    // The states must be registered before update() drives the machine.
    manager->InitializeStateMachine();
    manager->scheduleUpdate();
    parent->addChild(manager, kAboveDialogs);
    return manager;
}

CTwitterManager::~CTwitterManager() {
    // These functions capture this, so they go before the members do. ClearNodes then answers
    // false to the targets still waiting.
    TwitterStartupResultCallback = nullptr;
    TwitterStartupGetProfilesResultCallback = nullptr;
    TwitterProfileCallback = nullptr;
    ClearNodes();
}

void CTwitterManager::InitializeStateMachine() {
    auto fetch = [this] {
        GetProfileFromTwitter(ownId(), queue_.front(), MakeIconPath_Twitter(Current()->index), kIconSize);
    };
    machine_.Regist(eState::StartupBatch, {.entry = [this] { StartBatch(); }});
    machine_.Regist(eState::FetchProfile, {.begin = fetch, .update = [this] { AwaitProfile(); }});
    machine_.Regist(eState::CancelBatch, {.begin = [this] { CancelBatch(); }});
    machine_.State(eState::Idle);
}

void CTwitterManager::update(float time) {
    CDataManager::update(time);
    machine_.Update();
}

// The cache is not cleared while a batch runs.
CDataManager::CCacheNode* CTwitterManager::Current() {
    return queue_.empty() ? nullptr : &nodes_.at(queue_.front());
}

void CTwitterManager::StartupGetProfiles() {
    // One batch at a time: ids asked for meanwhile keep state 0 until a tick finds the queue
    // empty. If 9 and 5 are due, the queue becomes 5, 9, in the map's order.
    if (!queue_.empty()) return;
    for (auto& [id, node] : nodes_)
        if (node.state == 0) queue_.push_back(id);
    if (!queue_.empty()) machine_.State(eState::StartupBatch);
}

void CTwitterManager::StartBatch() {
    Current()->state |= CCacheNode::kRequested;
    // Both callbacks are set before the question, because without a login the answer comes at
    // once.
    TwitterStartupGetProfilesResultCallback = [this](int result) {
        if (Current()) machine_.State(result == kSuccess ? eState::FetchProfile : eState::CancelBatch);
    };
    TwitterProfileCallback = [this](uint64_t, const std::string& text1, const std::string& text2,
                                    const std::string& iconFile, bool flag, int result) {
        CCacheNode* node = Current();
        if (!node) return;
        // A suspended account is an answer about this one id; other failures end the whole batch.
        if (result != kSuccess && result != kSuspendedAccount) return machine_.State(eState::CancelBatch);
        if (result == kSuccess) node->info = {node->info.twitterId, text1, text2, iconFile, flag};
        // Success makes the state 4 + 8 = 12, a suspended account 4 + 8 + 16 = 28. Both count as
        // received, so the targets hear true, for a suspended one with the default texts.
        node->state |= CCacheNode::kReceived | (result == kSuccess ? 0 : CCacheNode::kSuspended);
    };
    StartupGetProfilesFromTwitter(ownId(), queue_);
}

void CTwitterManager::AwaitProfile() {
    if (!(Current()->state & CCacheNode::kReceived)) return;
    // The id leaves the queue only here, so Current() stays the same entry during its fetch. From
    // 5, 9 the queue becomes 9 and StartupBatch runs again; after 9 the machine is Idle.
    queue_.erase(queue_.begin());
    machine_.State(queue_.empty() ? eState::Idle : eState::StartupBatch);
}

void CTwitterManager::CancelBatch() {
    TwitterStartupGetProfilesResultCallback = nullptr;
    TwitterProfileCallback = nullptr;
    for (uint64_t id : std::exchange(queue_, {})) nodes_.at(id).SNSRequestCancel();
    // Idle only after the answers: ClearProfiles empties the cache in that state, and the loop
    // above still needs its entries.
    machine_.State(eState::Idle);
}

// --- Logging in and out ---

bool CTwitterManager::IsSNSLogined() const { return tUserStatus::Instance().IsValid_Twitter(); }

void CTwitterManager::TrySNSLogin(uint64_t twitterId, OnLogin result, bool force) {
    loginResult_ = std::move(result);
    tUserStatus::Instance().twitterId.clear();
    if (!force) {
        if (!tSaveData::Instance().IsExsitTwitterToken()) return SNSLoginCancel();
        if (!tUserStatus::Instance().IsSNSLink_Twitter()) {
            ClearLocalSNSData(false);
            return SNSLoginCancel();
        }
    }
    TwitterStartupResultCallback = [this](uint64_t id, int code) { Callback_TwitterStartup(id, code); };
    StartupTwitter(twitterId, CSorvelUser::getString(CSorvelUser::kTwitterKey),
                   CSorvelUser::getString(CSorvelUser::kTwitterSecret));
}

// Takes the path of a real answer, so a refused login is also reported in a later frame.
void CTwitterManager::SNSLoginCancel() { Callback_TwitterStartup(0, kUnknownError); }

void CTwitterManager::Callback_TwitterStartup(uint64_t twitterId, int result) {
    // Goes through mpInstance, because the manager may be gone when this runs.
    CAppCall::RegistOnce([=] {
        if (mpInstance) mpInstance->FinishLogin(twitterId, result);
    });
    // Comes last, as it may be the function that is calling here.
    TwitterStartupResultCallback = nullptr;
}

void CTwitterManager::FinishLogin(uint64_t twitterId, int result) {
    if (result == kSuccess) {
        // Stored as a signed number: an id of 2^64 - 1 becomes "-1". An id of 0 leaves the status
        // as it is.
        if (twitterId != 0)
            tUserStatus::Instance().twitterId = std::to_string(static_cast<int64_t>(twitterId));
        CreateScreenshotButton();
        ExecAllLoginCallback(true);
    }
    // Emptied before the call, so the callback can start another login without losing its result.
    if (OnLogin done = std::exchange(loginResult_, nullptr)) done(twitterId, result);
}

void CTwitterManager::ClearLocalSNSData(bool force) {
    tUserStatus& status = tUserStatus::Instance();
    if (!force && status.IsSNSLink_Twitter()) return;
    // Id and token go before the listeners are called, so those find the login already forgotten.
    status.twitterId.clear();
    status.snsLoginKind = kTwitter;
    tSaveData::Instance().ResetTwitterToken();
    TwitterResetAccessToken();
    ClearProfiles();
    ExecAllLoginCallback(false);
}

void CTwitterManager::ClearCacheSNSData() {
    // Listeners hear a logout here too, although the id and the token are kept.
    ExecAllLoginCallback(false);
    ClearProfiles();
}

void CTwitterManager::ClearProfiles() {
    ReleaseScreenshotButton();
    // A running batch looks its ids up with at(), which throws for a missing one, so outside Idle
    // the cache stays and only the button goes.
    if (machine_.State() != eState::Idle) return;
    ClearNodes();
    ClearNativeTwitterProfileData();
}

// --- The camera ---

void CTwitterManager::CreateScreenshotButton() {
    // A repeated login replaces the button instead of adding a second one.
    ReleaseScreenshotButton();
    if (IsSNSLogined() && makeScreenshotButton_) screenshotButton_ = makeScreenshotButton_();
    if (screenshotButton_) addChild(screenshotButton_.get());
}

void CTwitterManager::ReleaseScreenshotButton() {
    if (RefPtr<Node> button = std::exchange(screenshotButton_, nullptr)) button->removeFromParent();
}

void CTwitterManager::SetEnable_ScreenshotButton(bool shown) {
    if (screenshotButton_) screenshotButton_->setVisible(shown);
}

}  // namespace nsSNSProfileData
