#include "engine/base/ref.h"

#include <vector>

struct ReleasePool::Content {
    std::vector<Ref*> objects;
    std::vector<Ref*> dying;  // kept for its capacity: a frame at rest allocates nothing
};

namespace {
ReleasePool* innermost = nullptr;
}

Ref::~Ref() {
    if (alive_) *alive_ = false;
}

void Ref::release() {
    if (--references_ > 0) return;
    // What runs while it dies must not find it any more, and may hold it for a moment without ending it
    // twice.
    if (alive_) *alive_ = false;
    references_ = 1u << 31;
    delete this;
}

const std::shared_ptr<bool>& Ref::watch() {
    if (!alive_) alive_ = std::make_shared<bool>(true);
    return alive_;
}

void Ref::releaseLater() {
    // Without any pool (a tool, a test of plain values) the object simply stays: nobody marks the frame's
    // end.
    if (!innermost) new ReleasePool;
    innermost->content_->objects.push_back(this);
}

ReleasePool::ReleasePool() : content_(std::make_unique<Content>()), outer_(innermost) { innermost = this; }

ReleasePool::~ReleasePool() {
    empty();
    // A pool that began later may outlive this one, as the engine's does.
    ReleasePool** link = &innermost;
    while (*link != this) link = &(*link)->outer_;
    *link = outer_;
}

void ReleasePool::empty() {
    // A dying object may hand others to the pool; they go in the same call.
    while (!content_->objects.empty()) {
        content_->dying.swap(content_->objects);
        for (Ref* object : content_->dying) object->release();
        content_->dying.clear();
    }
}
