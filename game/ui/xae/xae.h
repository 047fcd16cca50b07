// An effect animation on the screen, by its name.
//
//     auto* spark = CAppXae::create("kf001_001");
//     spark->EndDelegate([] { ... });
//     parent->addChild(spark);
//     spark->Play();
//
// Many flows wait for a marker or for the end of an effect. One whose file is missing or broken shows nothing
// and ends on the first update after its Play, so nobody waits for ever.
//
// A file holds one or more animations. Its labels "loop" and "out" part one into intro, loop and outro. What
// its layers' markers say happens at their place: "pe:NAME" particles, "ae:NAME" another effect
// ("ae:loop:NAME" one that stays), "se:NAME" a sound, "jin:NAME" a sound of the surroundings, "ui:NAME" a
// layout.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/node.h"
#include "game/app/base/text/record_text.h"
#include "game/ui/xae/player.h"

// A file with its pictures; players may share one.
struct tXAEImage {
    std::shared_ptr<const nsXAE::tImage> image;
    std::shared_ptr<const nsXAE::CXAETextureCache> textures;

    // A name without a dot goes through CAppXae::FixName. What can't be read is an image without content.
    static tXAEImage Load(const std::string& name);
};

class CAppXae : public Node {
public:
    using CUnit = nsXAE::CUnit;
    // Answers true when it has done all that the marker asks for. `node` is the effect, `transform` the place
    // in it.
    using MarkerFunction = std::function<bool(Node* node, const std::string& marker, const Mat4& transform)>;

    // Never null.
    static CAppXae* create(const std::string& name) { return makeRef<CAppXae>(tXAEImage::Load(name)); }
    static CAppXae* create(const tXAEImage& image) { return makeRef<CAppXae>(image); }
    bool init(const tXAEImage& image);
    using Node::init;

    // From a name to its file: "effect/NAME.xae".
    static std::string FixName(const std::string& name);
    static void SetFixNameFunc(std::function<std::string(const std::string&)> function);

    // --- Playing. Each call shows an animation from its first frame, in place of the one before ---
    void Play(size_t animation = 0, bool loop = false);
    void PlayIn();  // the intro, then the loop for as long as nobody asks for the end
    void PlayOut(const std::string& label = "out");
    // The intro, the loop for so many seconds (counted from its start, if told so), the outro.
    void PlayInOut(float seconds, bool addLoopStart);
    // Goes on from one label to the other, and stands still there. Either may be empty.
    void PlayLabel(TextView from, TextView to);

    // Without it a loop runs out to the end of the animation.
    void Loop(bool loop);
    // By name, or by number in the order of the file; see CUnit.
    bool SetLabelLoop(const std::string& start, const std::string& end);
    bool SetLabelLoop(size_t start, size_t end) { return unit_ && unit_->SetLabelLoop(start, end); }
    bool SetLabelLoop(const std::string& start) { return unit_ && unit_->SetLabelLoop(start); }
    bool SetLabelLoop(size_t start) { return unit_ && unit_->SetLabelLoop(start); }
    void ResetLabelLoop();

    float CurrentFrame() const { return unit_ ? unit_->CurrentFrame() : 0; }
    void CurrentFrame(float frame);
    unsigned LabelFrame(const std::string& label) const { return unit_ ? unit_->LabelFrame(label) : 0; }
    bool IsStoped() const { return unit_ && unit_->IsStoped(); }
    bool IsFinished() const { return unit_ && unit_->IsFinished(); }

    void Speed(float factor) { player_->SetSpeed(factor); }
    // Every frame counts the same time, however long it was.
    void FixDelta(bool on, float seconds = 1 / 60.0f) { player_->SetFixedDelta(on ? seconds : 0); }
    // Brings the layers up to date at once, as after a jump.
    void ExProgress() { player_->update(0); }

    // --- What is told; each function runs once ---
    // At the end of the animation, or of the first one inside it unless `rootOnly`.
    void EndDelegate(std::function<void()> function, bool rootOnly = true);
    // When it comes to the label where it is to stand still.
    void StopDelegate(std::function<void()> function) { stop_ = std::move(function); }
    // Hears of every marker first, and often twice: once in each of two frames.
    void SetLayerMarkerReceived(MarkerFunction function) { marker_ = std::move(function); }

    // --- Looks ---
    void Scale(float factor) { player_->setScale(factor); }
    void Color(const Color4F& color);
    void Color(uint8_t red, uint8_t green, uint8_t blue);
    void OpacityF(float opacity);
    void Opacity(uint8_t opacity) { OpacityF(opacity / 255.0f); }
    void setColor(Color3 color) override;
    void setOpacity(uint8_t opacity) override;
    // Shows a frame of a loaded sheet, or a picture file, in place of one of the animation's textures.
    void ChangeTexture(const std::string& texture, const std::string& image);
    // Draws one layer, or all of them (-1), with a named shader; an empty name gives their own back.
    void ChangeShader(TextView program, int layer = -1);

    nsXAE::CXAEPlayer* pPlayer() const { return player_.get(); }
    // What plays now: labels, layers, the overall colour. Null before the first Play.
    CUnit* pUnit() const { return unit_; }

private:
    void OnEnd(bool root);
    void OnMarker(const std::string& marker, const Mat4& transform, bool again);
    bool IsThere(const std::string& marker, const Mat4& transform) const;
    void AddEffect(const std::string& marker, const std::string& name, const Mat4& transform);

    RefPtr<nsXAE::CXAEPlayer> player_;
    CUnit* unit_ = nullptr;  // the player's
    std::function<void()> end_, stop_;
    bool endOfRootOnly_ = true;
    Callback<bool(Node*, const std::string&, const Mat4&)> marker_;
};
