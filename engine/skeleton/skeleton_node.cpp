/*
 * Shows a skeleton as a node and reports what its animations tell. Each update advances the
 * player, poses the skeleton and then calls the listeners; drawing lays the pose out as triangles
 * and hands them to the renderer. Listeners may start or stop animations, which the counter
 * changes_ makes visible to a running update.
 */
#include "engine/skeleton/skeleton_node.h"

#include "engine/base/missing.h"
#include "engine/render/renderer.h"
#include "engine/render/tint.h"

SkeletonNode* SkeletonNode::createWithFile(const std::string& path, const std::string& atlasPath,
                                           float scale) {
    return makeRef<SkeletonNode>(path, atlasPath, scale);
}

SkeletonNode* SkeletonNode::createWithFile(const std::string& path, Atlas* atlas, float scale) {
    return makeRef<SkeletonNode>(path, atlas, scale);
}

SkeletonNode* SkeletonNode::createWithData(SkeletonData* data) { return makeRef<SkeletonNode>(data); }

bool SkeletonNode::init(const std::string& path, const std::string& atlasPath, float scale) {
    Atlas* atlas = Atlas::create(atlasPath);
    return atlas && init(path, atlas, scale);
}

bool SkeletonNode::init(const std::string& path, Atlas* atlas, float scale) {
    return init(SkeletonData::create(path, atlas, scale));
}

bool SkeletonNode::init(SkeletonData* data) {
    // A failed load arrives here as null and makes the whole creation fail.
    if (!data || !Node::init()) return false;
    data_ = data;
    skeleton_ = std::make_unique<Skeleton>(data);
    scheduleUpdate();
    return true;
}

bool SkeletonNode::setAnimation(std::string_view name, bool loop) {
    const Animation* animation = data_->findAnimation(name);
    if (animation) return setAnimation(animation - data_->getAnimations().data(), loop);
    missing::report("animation", name);
    return false;
}

bool SkeletonNode::setAnimation(size_t index, bool loop) {
    if (index >= data_->getAnimations().size()) return false;
    // Looked up before current_ changes, since the key is the pair of old and new animation. A
    // pair without an entry switches without a fade.
    auto mix = mixes_.find({current_, index});
    // Asked before play(), after which the answer would be about the new animation.
    bool interrupts = player_.isPlaying();
    player_.play(data_->getAnimations()[index], loop, mix == mixes_.end() ? 0 : mix->second);
    current_ = index;
    ++changes_;
    // Comes last, so that a listener which sets another animation finds the node's state complete.
    // The pose itself changes only with the next update.
    if (interrupts) onEnd_(0);
    return true;
}

void SkeletonNode::clearTracks() {
    bool interrupts = player_.isPlaying();
    player_.stop();
    ++changes_;
    if (interrupts) onEnd_(0);
}

void SkeletonNode::setSlotsToSetupPose() { skeleton_->setSlotsToRest(); }

void SkeletonNode::setToSetupPose() {
    skeleton_->setBonesToRest();
    skeleton_->setSlotsToRest();
    // Bones need this for their matrices; slots alone do not, which is why setSlotsToSetupPose
    // goes without. A playing animation overwrites both at the next update.
    skeleton_->updateWorld();
}

void SkeletonNode::update(float time) {
    // Taken out of the member while listeners run, and given back at the end so that its storage
    // is reused.
    auto notices = std::move(notices_);
    player_.advance(time, notices);
    // Before the listeners, so that they find the skeleton in this frame's pose.
    pose();
    unsigned before = changes_;
    for (const AnimationPlayer::Notice& notice : notices) {
        tell(notice);
        if (changes_ == before) continue;
        // The rest was about an animation that is gone.
        player_.advance(0, notices);
        // Shows the new animation now instead of leaving the old pose until the next update. After
        // clearTracks the last pose stays.
        pose();
        // advance() has rewritten the list under this loop, so the walk cannot go on.
        break;
    }
    notices_ = std::move(notices);
}

void SkeletonNode::pose() {
    player_.apply(*skeleton_);
    skeleton_->updateWorld();
}

void SkeletonNode::tell(const AnimationPlayer::Notice& notice) {
    switch (notice.kind) {
        case AnimationPlayer::Notice::Kind::End:
            return onEnd_(0);
        case AnimationPlayer::Notice::Kind::Complete:
            return onComplete_(0, notice.loops);
        case AnimationPlayer::Notice::Kind::Event: {
            // A copy, so that a listener writing to it leaves the shared animation data unchanged.
            spEvent event = *notice.event;
            return onEvent_(0, &event);
        }
    }
}

Rect SkeletonNode::getPoseBox() const { return getTransform().apply(skeleton_->getBox()); }

void SkeletonNode::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    layOutPose();
    drawPose(renderer, transform, getProgramState());
}

void SkeletonNode::layOutPose() {
    parts_.clear();
    vertices_.clear();
    indices_.clear();
    for (const Slot& slot : skeleton_->getSlots()) {
        const Attachment* shown = slot.getAttachment();
        if (!shown || !shown->region || slot.color.a <= 0) continue;
        const AtlasRegion& region = *shown->region;
        Texture2D* texture = region.page->texture.get();
        // Neighbouring slots on one texture share a part, but drawing order is kept: textures A,
        // A, B, A make three parts. Indices have 16 bits, so 65000 vertices and 600 more also
        // begin a new part.
        if (parts_.empty() || parts_.back().texture != texture ||
            parts_.back().vertexCount + shown->corners.size() > UINT16_MAX)
            parts_.push_back({texture});
        Part& part = parts_.back();
        // Triangles count from their attachment's first corner, so after 4 vertices 0, 1, 2 become
        // 4, 5, 6. This has to happen before vertexCount grows.
        for (uint16_t index : shown->triangles)
            indices_.push_back(static_cast<uint16_t>(part.vertexCount + index));
        part.vertexCount += shown->corners.size();
        part.indexCount += shown->triangles.size();

        Size page = texture->getContentSize();
        Color4 color = tinted(slot.color, *this);
        for (const Attachment::Corner& corner : shown->corners) {
            // A corner at 0.5 in a region at x 100, 50 wide, is pixel 125; on a page 500 wide that
            // is 0.25.
            Vec2 pixel{region.rect.x + corner.texCoord.x * region.rect.width,
                       region.rect.y + corner.texCoord.y * region.rect.height};
            vertices_.push_back(
                {skeleton_->place(corner), color, {pixel.x / page.width, pixel.y / page.height}});
        }
    }
}

void SkeletonNode::drawPose(Renderer* renderer, const Mat4& transform, ProgramState* state) {
    // The transform goes into a copy, so vertices_ stays in the node's space.
    drawn_ = vertices_;
    for (Vertex& vertex : drawn_) vertex.position = transform.apply(vertex.position);
    std::span vertices(drawn_);
    std::span indices(indices_);
    for (const Part& part : parts_) {
        renderer->drawTriangles(getGlobalZOrder(), {part.texture, state, {}},
                                vertices.first(part.vertexCount), indices.first(part.indexCount));
        // Parts lie one after another in both lists, so each step cuts off what was just drawn.
        vertices = vertices.subspan(part.vertexCount);
        indices = indices.subspan(part.indexCount);
    }
}
