// One playing composition, with those inside it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "game/ui/xae/image.h"

class Program;
class ProgramState;
class Renderer;

namespace nsXAE {

class CXAEPlayer;

class CUnit {
public:
    enum ePlayState { kStopped, kLabelStopped, kPlaying, kFinished };

    CUnit(CXAEPlayer& player, const tItem& composition, bool root);
    ~CUnit();

    // From the first frame. The next update shows that one, whatever time has passed.
    void Play();
    // Is not drawn any more.
    void Stop();
    void Pause(bool paused) { paused_ = paused; }
    bool IsPaused() const { return paused_; }
    bool IsStoped() const { return state_ == kStopped; }
    bool IsLabelStoped() const { return state_ == kLabelStopped; }
    bool IsPlaying() const { return state_ == kPlaying; }
    // Goes on showing the last frame.
    bool IsFinished() const { return state_ == kFinished; }

    // Frames of the composition, counted from 0. Markers between here and there are passed over.
    float CurrentFrame() const { return frame_; }
    void CurrentFrame(float frame);
    unsigned NumFrames() const { return composition_.numFrames; }

    // --- Labels: named frames, in the order of the file ---
    size_t NumLabels() const { return composition_.labels.size(); }
    const char* LabelName(size_t index) const;
    unsigned LabelFrame(size_t index) const;
    // 0 for none of that name.
    unsigned LabelFrame(const std::string& label) const;
    // Whether it starts again at the end, or at the end of its label loop.
    void Loop(bool loop) { loop_ = loop; }
    // Repeats what lies between two labels, or from one label to the end. False, and nothing changes, when a
    // label is missing or they stand the wrong way round.
    bool SetLabelLoop(size_t start, size_t end);
    bool SetLabelLoop(const std::string& start, const std::string& end);
    bool SetLabelLoop(size_t start);
    bool SetLabelLoop(const std::string& start);
    void ResetLabelLoop() { loopStart_ = loopEnd_ = 0; }
    // Stands still when it comes to the label. Only while it doesn't loop.
    bool SetLabelStop(size_t label);
    bool SetLabelStop(const std::string& label);
    void ResetLabelStop() { labelStop_ = -1; }

    // --- How it looks as a whole ---
    void Color(const Color4F& color) { color_ = color; }
    const Color4F& Color() const { return color_; }
    void IsVisible(bool visible);

    // --- Layers, the topmost first; places are those of the last update ---
    size_t NumLayer() const { return composition_.layers.size(); }
    // The first one from `first` on that shows the source of this name; -1 for none.
    int LayerIndex(const std::string& source, size_t first = 0) const;
    const Mat4& LayerPosture(size_t index) const;
    const Color4F& LayerColor(size_t index) const;
    int TextureIndex(size_t index) const;
    float LayerStartFrame(size_t index) const { return composition_.layers[index].startFrame; }
    // Where it is shown for the last time.
    unsigned LayerEndFrame(size_t index) const;
    void LayerChangeShader(size_t index, Program* program);
    void LayerRestoreShader(size_t index) { LayerChangeShader(index, nullptr); }

    // Moves on by so many sixtieths of a second; a `forced` frame of 0 or more is shown as it is.
    void Progress(float step, float forced = -1);
    // `outermost` is the layer that contains everything drawn here, or null.
    void Draw(Renderer* renderer, const Mat4& transform, const nsXAE::tLayer* outermost) const;

private:
    struct tLayer;

    int LabelPosition(size_t label) const;
    size_t FindLabel(const std::string& label) const;
    void Reset();
    float Wrap(float frame, float end) const;
    void Finish(float lastFrame);
    void Update(tLayer& layer, float step);
    void FireMarkers(tLayer& layer);
    void DrawPicture(const tLayer& layer, Renderer* renderer, const Mat4& transform,
                     const nsXAE::tLayer* outermost) const;

    CXAEPlayer& player_;
    const tItem& composition_;
    std::vector<tLayer> layers_;
    const Mat4* parent_;  // where it lies: the layer that shows it
    Color4F color_;
    float frame_ = 0, rate_;
    int loopStart_ = 0, loopEnd_ = 0;  // an end of 0 is that of the composition
    int labelStop_ = -1;
    ePlayState state_ = kStopped;
    bool loop_ = false, paused_ = false, atStart_ = true, visible_ = true, root_;
};

}  // namespace nsXAE
