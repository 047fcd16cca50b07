/*
 * Keeps callbacks and nodes in one shared registry and works them off frame by frame. Update runs
 * the one-shots, then the per-frame functions, then lets go of the nodes. While updating_ is set,
 * new one-shots and removals go to side lists, so that no callback disturbs the loop it runs in;
 * Update takes these lists over at its end.
 */
#include "game/app/base/flow/call.h"

// What dies with a function or a node may use the registry once more. So entries are taken out whole
// (`extract`) and die afterwards.

void CAppCall::RegistOnce(Function function) {
    if (!mpInstance) return;
    auto& queue = mpInstance->updating_ ? mpInstance->onceNext_ : mpInstance->once_;
    queue.push_back(std::move(function));
}

CAppCall::Handle CAppCall::RegistUpdate(Function function) {
    if (!mpInstance) return 0;
    // Handles only grow, so a function added during a pass lands behind the running one and is
    // still reached.
    mpInstance->updates_.emplace(++mpInstance->lastUpdate_, std::move(function));
    return mpInstance->lastUpdate_;
}

bool CAppCall::UnRegistUpdate(Handle handle) {
    if (!mpInstance || !mpInstance->updates_.contains(handle)) return false;
    if (mpInstance->updating_)
        mpInstance->removed_.push_back(handle);
    else
        mpInstance->updates_.extract(handle);
    return true;
}

void CAppCall::AutoRelease(Node* node) {
    if (mpInstance && node) mpInstance->releases_.push_back(node);
}

CAppCall::Handle CAppCall::RegistObserver(Function function) {
    if (!mpInstance) return 0;
    mpInstance->observers_.emplace(++mpInstance->lastObserver_, std::move(function));
    return mpInstance->lastObserver_;
}

bool CAppCall::IsExistId(Handle handle) { return mpInstance && mpInstance->observers_.contains(handle); }

bool CAppCall::ExecObserver(Handle handle) {
    if (!IsExistId(handle)) return false;
    // A copy: the function may remove itself.
    if (Function function = mpInstance->observers_[handle]) function();
    // Also for an id, which exists but has nothing to run.
    return true;
}

bool CAppCall::UnRegistOberver(Handle handle) {
    return mpInstance && !mpInstance->observers_.extract(handle).empty();
}

void CAppCall::Update() {
    if (!mpInstance) return;
    CAppCall& calls = *mpInstance;
    calls.updating_ = true;
    calls.RunOnce();
    calls.RunUpdates();
    calls.ReleaseNodes();
    // Must come before the removals: a dying function that unregisters another then extracts it
    // directly and leaves removed_ alone while the loop walks it.
    calls.updating_ = false;

    calls.once_.swap(calls.onceNext_);
    for (Handle handle : calls.removed_) calls.updates_.extract(handle);
    calls.removed_.clear();
}

void CAppCall::RunOnce() {
    for (const Function& function : once_)
        if (function) function();
    once_.clear();
}

void CAppCall::RunUpdates() {
    for (auto& [handle, function] : updates_)
        if (function) function();
}

void CAppCall::ReleaseNodes() {
    // What a leaving node gives up in its turn goes along.
    for (size_t i = 0; i < releases_.size(); ++i) {
        // The index survives growth of the list, and this reference holds the node while its
        // parent drops it.
        RefPtr<Node> node = releases_[i];
        node->removeFromParent();
    }
    std::exchange(releases_, {});
}

void CAppCall::CUpdateHandler::Initialize(Function function) {
    Terminate();
    handle_ = RegistUpdate(std::move(function));
}

// The handle goes back to 0, which is never given out, so a second call finds nothing.
void CAppCall::CUpdateHandler::Terminate() { UnRegistUpdate(std::exchange(handle_, 0)); }
