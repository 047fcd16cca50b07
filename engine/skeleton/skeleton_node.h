// A skeleton on the screen, with its origin at its feet. It plays on by itself; who wants it to stand still
// unschedules its update.
#pragma once

#include "engine/base/callback.h"
#include "engine/scene/node.h"
#include "engine/skeleton/animation_player.h"

class SkeletonNode : public Node {
public:
    // Null when a file cannot be read.
    static SkeletonNode* createWithFile(const std::string& path, const std::string& atlasPath,
                                        float scale = 1);
    static SkeletonNode* createWithFile(const std::string& path, Atlas* atlas, float scale = 1);
    static SkeletonNode* createWithData(SkeletonData* data);
    bool init(const std::string& path, const std::string& atlasPath, float scale);
    bool init(const std::string& path, Atlas* atlas, float scale);
    bool init(SkeletonData* data);
    using Node::init;

    // By index or name, in the order of the file; false for one that it does not have.
    bool setAnimation(size_t index, bool loop);
    bool setAnimation(std::string_view name, bool loop);
    // Seconds in which the second fades in over the first.
    void setMix(size_t from, size_t to, float seconds) { mixes_[{from, to}] = seconds; }
    // The pose stays.
    void clearTracks();
    void setSlotsToSetupPose();
    void setToSetupPose();  // bones too

    // There is one track, number 0. A listener may change the animation.
    // `end`: the animation has played out, or another took its place. `complete`: it has come to its end, for
    // the n-th time.
    void setEndListener(Callback<void(int track)> listener) { onEnd_ = std::move(listener); }
    void setCompleteListener(Callback<void(int track, int loops)> listener) {
        onComplete_ = std::move(listener);
    }
    void setEventListener(Callback<void(int track, spEvent*)> listener) { onEvent_ = std::move(listener); }

    SkeletonData* getData() const { return data_.get(); }
    // Bones keep their places in memory as long as the node lives.
    Skeleton& getSkeleton() { return *skeleton_; }
    // Around what is seen of the present pose, in the parent's space.
    Rect getPoseBox() const;

    void update(float time) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    // For who draws the same pose several times: lays it out, and draws it with a transform and program state
    // of the caller's choice.
    void layOutPose();
    void drawPose(Renderer* renderer, const Mat4& transform, ProgramState* state);

private:
    void tell(const AnimationPlayer::Notice& notice);
    void pose();

    RefPtr<SkeletonData> data_;
    std::unique_ptr<Skeleton> skeleton_;
    AnimationPlayer player_;
    std::vector<AnimationPlayer::Notice> notices_;  // room that stays
    size_t current_ = 0;                            // the animation set last
    unsigned changes_ = 0;                          // counts what was set, so that an update notices
    std::map<std::pair<size_t, size_t>, float> mixes_;
    Callback<void(int)> onEnd_;
    Callback<void(int, int)> onComplete_;
    Callback<void(int, spEvent*)> onEvent_;

    // The pose laid out, in the skeleton's space. Neighbours out of one picture are one part.
    struct Part {
        Texture2D* texture;
        size_t vertexCount = 0, indexCount = 0;
    };
    std::vector<Part> parts_;
    std::vector<Vertex> vertices_, drawn_;
    std::vector<uint16_t> indices_;
};
