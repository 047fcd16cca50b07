/*
 * Requests the content of the fixed offers at the start and follows each one until it is shown,
 * fails or comes too late. The listener calls only change an offer's state; update() then releases
 * and drops what is over, so an offer is shown once at most. The ordinary node and the video node
 * share two flags about the last offer shown, and update() decides from them whether the closed
 * callback runs. An item requested in an offer is looked up in the moves that RegistMove has
 * collected.
 */
#include "game/app/sdk/tapjoy_placement.h"

#include "game/app/base/flow/call.h"
#include "game/app/stage/screen.h"

namespace {

// Indexed by nTapjoyPlacementID, so order and count must follow that enum: kOfferBreed is 4 and
// gives "kohai".
constexpr const char* kNames[] = {"home",    "quest",    "quest_win",     "quest_lose",      "kohai",
                                  "gacha",   "gacha_1",  "gacha_10",      "gacha_stepup",    "shop",
                                  "buy_gem", "buy_gold", "buy_spaceship", "video_quest_lose"};
constexpr float kPatience = 60;  // seconds for the content to arrive

// Of the offer shown last. Both nodes look at them: whichever updates first tells that it was closed.
bool gDismissed = false;
bool gLedSomewhere = false;

// Built at the first call, so moves can be registered from any source file, whatever the order of
// static initialization.
std::map<std::string, std::function<void()>>& Moves() {
    static std::map<std::string, std::function<void()>> moves;
    return moves;
}

bool MoveTo(const std::string& item) {
    auto found = Moves().find(item);
    if (found == Moves().end()) return false;
    // Handed on instead of run here, because this is reached from inside a listener call of the
    // offer.
    CAppCall::RegistOnce(found->second);
    return true;
}

}  // namespace

const char* CTapjoyPlacementNode::PlacementName(int id) {
    return id >= 0 && id < CGameTool::kOfferCount ? kNames[id] : nullptr;
}

bool CTapjoyPlacementNode::RegistMove(const std::string& item, std::function<void()> move) {
    // True for a new item, false when an earlier move was replaced.
    return Moves().insert_or_assign(item, std::move(move)).second;
}

void CTapjoyPlacementNode::ResetFlags() { gDismissed = gLedSomewhere = false; }

CTapjoyPlacementNode* CTapjoyPlacementNode::create() { return makeRef<CTapjoyPlacementNode>(); }

bool CTapjoyPlacementNode::init() {
    if (!Node::init()) return false;
    SetActionHandler(&MoveTo);
    for (int id = 0; id < CGameTool::kOfferCount; ++id)
        if (!IsVideo(id)) CreatePlacement(id);
    setContentSize(CAppTool::WinSize());
    scheduleUpdate();
    return true;
}

CTapjoyPlacementNode::~CTapjoyPlacementNode() {
    for (auto& [name, one] : placements_) Sorvel::CTapjoy::CPlacementBase::releaseHandleSt(one.placement);
}

void CTapjoyPlacementNode::CreatePlacement(int id) {
    std::string name = PlacementName(id);
    placements_[name] = {Sorvel::CTapjoy::CPlacementBase::createHandleSt(name, this)};
}

bool CTapjoyPlacementNode::IsReady(int id) const {
    const char* name = PlacementName(id);
    // A bad id gives a null name, which must not reach find(): it would build a string from it.
    auto found = name ? placements_.find(name) : placements_.end();
    return found != placements_.end() && found->second.state == State::Ready;
}

bool CTapjoyPlacementNode::Show(int id) {
    if (!IsReady(id)) return false;
    tOne& one = placements_.at(PlacementName(id));
    one.state = State::Showing;
    Sorvel::CTapjoy::CPlacementBase::showSt(one.placement);
    // What happened to the previous offer must not count for this one.
    ResetFlags();
    return true;
}

void CTapjoyPlacementNode::EraseHndl(const std::string& name) {
    auto found = placements_.find(name);
    // Only a mark. The handle stays until the next update(), since listener calls that were given
    // this placement come through here.
    if (found != placements_.end()) found->second.state = State::Finished;
}

void CTapjoyPlacementNode::onContentReady(tapjoy::TJPlacement*, const std::string& name) {
    auto found = placements_.find(name);
    if (found != placements_.end()) found->second.state = State::Ready;
}

void CTapjoyPlacementNode::onContentDismiss(tapjoy::TJPlacement*, const std::string& name) {
    StateCancel(name);
    gDismissed = true;
}

void CTapjoyPlacementNode::onRewardRequest(tapjoy::TJPlacement*, const std::string& name,
                                           const std::string& item) {
    bool leads = onAction_ && onAction_(item);
    StateCancel(name);
    // Stays set until ResetFlags, so a dismissal reported some frames later still does not run the
    // closed callback.
    if (leads) gLedSomewhere = true;
}

void CTapjoyPlacementNode::update(float) {
    age_ += CAppTool::dtTrue();
    std::erase_if(placements_, [this](auto& entry) {
        const tOne& one = entry.second;
        // age_ counts from the node's start. An offer that arrived after 45 seconds is Ready and
        // stays beyond 60; one still Requested at 60 goes, and a later onContentReady no longer
        // finds its name.
        bool late = age_ >= kPatience && one.state == State::Requested;
        if (one.state != State::Finished && !late) return false;
        Sorvel::CTapjoy::CPlacementBase::releaseHandleSt(one.placement);
        return true;
    });
    if (!gDismissed || gLedSomewhere) return;
    // Cleared before the call, so the other node does not report the same dismissal again.
    gDismissed = false;
    callOnce(closed_);
}

CTapjoyPlacementVideoNode* CTapjoyPlacementVideoNode::create() {
    return makeRef<CTapjoyPlacementVideoNode>();
}

bool CTapjoyPlacementVideoNode::init() {
    // Skips the parent class's init, which would request the ordinary offers a second time. No
    // action handler is set either, so an item of the video leads nowhere.
    if (!Node::init()) return false;
    setContentSize(CAppTool::WinSize());
    CreatePlacement(CGameTool::kOfferVideoQuestLose);
    tapjoy::Tapjoy::setVideoListener(this);
    scheduleUpdate();
    return true;
}

CTapjoyPlacementVideoNode::~CTapjoyPlacementVideoNode() { tapjoy::Tapjoy::setVideoListener(nullptr); }

void CTapjoyPlacementVideoNode::onVideoComplete() {
    // The node is held until the deferred call has run. The function is copied first, so it may
    // set another one while it runs.
    CAppCall::RegistOnce([self = RefPtr<CTapjoyPlacementVideoNode>(this)] {
        if (auto complete = self->complete_) complete();
    });
    onVideoClose();
}

void CTapjoyPlacementVideoNode::onVideoError() { onVideoClose(); }

void CTapjoyPlacementVideoNode::onVideoClose() {
    StateCancel(PlacementName(CGameTool::kOfferVideoQuestLose));
}

void CTapjoyPlacementNodeEx::setClosedCallback(const std::function<void()>& closed) {
    // Both get it, because either may be the first to see the dismissal.
    if (mpNode) mpNode->setClosedCallback(closed);
    if (mpVideoNode) mpVideoNode->setClosedCallback(closed);
}
