/*
 * Wraps a skeleton in a node that can be lent from one character to the next. It plays animations
 * by number, passes listeners on and chooses among numbered shaders, whose programs all holders
 * share. A holder loads its files once; if that fails it stays without a skeleton, and its calls
 * then do nothing to the model. Reset takes away the listeners, shader, colours and pose that the
 * last user left.
 */
#include "game/ui/chara/vexa_spine.h"

#include "engine/render/program.h"

namespace {

// Put in front of every fragment text below, which is why those declare no variables of their own.
constexpr const char* kHead = R"(
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture0;
)";

// By number; null is the usual way to draw.
constexpr const char* kFragments[] = {
    nullptr,
    R"(void main() {
        vec4 p = texture2D(u_texture0, v_texCoord);
        float r = v_color.a * p.a;
        gl_FragColor = vec4(mix(p.rgb, v_color.rgb, r), p.a);
    })",
    R"(void main() {
        vec4 p = texture2D(u_texture0, v_texCoord);
        gl_FragColor = vec4(mix(p.rgb, v_color.rgb, 0.6 * p.a), p.a);
    })",
    R"(void main() {
        float a = texture2D(u_texture0, v_texCoord).a;
        gl_FragColor = vec4(vec3(0.02, 0.27, 0.39) * a, a);
    })",
    R"(vec4 around(float d) {
        return texture2D(u_texture0, v_texCoord + vec2(0.0, d)) + texture2D(u_texture0, v_texCoord + vec2(d, d)) +
               texture2D(u_texture0, v_texCoord + vec2(d, 0.0)) + texture2D(u_texture0, v_texCoord + vec2(d, -d)) +
               texture2D(u_texture0, v_texCoord + vec2(0.0, -d)) + texture2D(u_texture0, v_texCoord + vec2(-d, -d));
    }
    void main() {
        vec4 q = v_color * texture2D(u_texture0, v_texCoord);
        vec4 s = around(0.005) + texture2D(u_texture0, v_texCoord + vec2(-0.005, 0.0)) +
                 texture2D(u_texture0, v_texCoord + vec2(-0.005, 0.005)) + around(0.008);
        gl_FragColor = q + vec4(0.0, 0.0, 0.0, s.a * (1.0 - q.a));
    })",
    R"(void main() { gl_FragColor = v_color * texture2D(u_texture0, v_texCoord); })",
};

// Linked once, for all holders.
std::map<unsigned, RefPtr<Program>>& programs() {
    // Never destroyed, so no program is released during the teardown of statics at exit.
    static auto& all = *new std::map<unsigned, RefPtr<Program>>;
    return all;
}

// The number must lie within the table; SetShader checks it before calling. Entries without a text
// use the engine's own picture program.
Program* findProgram(unsigned shader) {
    if (!kFragments[shader]) return ProgramCache::get().find(ProgramCache::kPicture);
    RefPtr<Program>& program = programs()[shader];
    if (!program) {
        RefPtr<Program> made =
            Program::create(ProgramCache::pictureVertexText(), std::string(kHead) + kFragments[shader]);
        // A program that fails to link is not stored, so the next request tries again.
        if (made && made->link()) program = made;
    }
    return program.get();
}

// Two of a kind that begin to wait together are soon out of step.
float nextWaitingPace() {
    static unsigned count = 0;
    // Goes round five paces: 0.94, 1.00, 1.06, 1.12, 0.88, then 0.94 again.
    return 0.88f + 0.06f * (++count % 5);
}

}  // namespace

void CVexaSpine::createWithFile(const std::string& path, const std::string& atlasPath) {
    // Later calls are ignored, even with other files, once there is a skeleton.
    if (!spine_) Hold(Spine::createWithFile(path, atlasPath));
}

void CVexaSpine::Hold(Spine* spine) {
    spine_ = spine;
    if (!spine) return;
    addChild(spine);
    // The names are kept in the skeleton's own order, so their count gives the range of numbers
    // that Play accepts.
    for (const Animation& animation : spine->getData()->getAnimations()) names_.push_back(animation.name);
}

void CVexaSpine::Play(int animation, bool loop, float mixSeconds) {
    if (!spine_ || names_.empty()) return;
    // Numbers out of range go to the nearest end: with five animations, 8 plays number 4 and -1
    // plays number 0.
    animation = std::clamp(animation, 0, static_cast<int>(names_.size()) - 1);
    // The mix belongs to the pair of old and new animation and has to be set before the change,
    // which is when it is looked up. Zero is set as well, or an earlier mix for the same pair
    // would still apply.
    spine_->setMix(last_, animation, mixSeconds >= 0.0001f ? mixSeconds : 0);
    spine_->setAnimation(static_cast<size_t>(animation), loop);
    // Only the looping first animation varies its pace; the others run at 1, which also undoes the
    // pace of the waiting before.
    spine_->setPace(animation == 0 && loop ? nextWaitingPace() : 1);
    last_ = animation;
}

void CVexaSpine::Stop(bool unschedule) {
    if (!spine_) return;
    spine_->setSlotsToSetupPose();
    // Without this the animation goes on and soon overwrites the setup pose. Restart is the
    // counterpart.
    if (unschedule) spine_->unscheduleUpdate();
}

void CVexaSpine::Restart() {
    if (spine_) spine_->scheduleUpdate();
}

Rect CVexaSpine::CalcRect() {
    // Without a skeleton the last rectangle is returned.
    if (spine_) rect_ = spine_->getPoseBox();
    return rect_;
}

Bone* CVexaSpine::FindBone(std::string_view name) const {
    return spine_ ? spine_->getSkeleton().findBone(name) : nullptr;
}

void CVexaSpine::ConvertToBone(const Bone* bone, Node* node) {
    // The transform is in the skeleton's space, so the node lands on the bone only if its parent
    // shares that space.
    if (bone && node) node->setTransform(Spine::convertToNodeTransform(*bone));
}

void CVexaSpine::SetEndListener(Callback<void(int)> listener) {
    if (spine_) spine_->setEndListener(std::move(listener));
}

void CVexaSpine::SetCompleteListener(Callback<void(int, int)> listener) {
    if (spine_) spine_->setCompleteListener(std::move(listener));
}

void CVexaSpine::SetEventListener(Callback<void(int, spEvent*)> listener) {
    if (spine_) spine_->setEventListener(std::move(listener));
}

void CVexaSpine::SetAfterUpdateListener(std::function<void(Spine*)> listener) {
    if (spine_) spine_->setAfterUpdateListener(std::move(listener));
}

void CVexaSpine::SetShader(unsigned shader, bool force) {
    // Force is for a program that was rebuilt under the same number, where the comparison would
    // otherwise end the call.
    if (!spine_ || shader > kPlain || (shader == shader_ && !force)) return;
    Program* program = findProgram(shader);
    // On failure the old shader and its number both stay, so asking again is not mistaken for a
    // repetition.
    if (!program) return;
    shader_ = shader;
    spine_->setProgramState(ProgramState::shared(program));
}

// Skeletons keep the state they were given until SetShader is called for them again.
void CVexaSpine::ReleaseShader() { programs().clear(); }

void CVexaSpine::SetModelColor(Color3 color) {
    if (spine_) spine_->setColor(color);
}

void CVexaSpine::SetModelOpacity(uint8_t opacity) {
    if (spine_) spine_->setOpacity(opacity);
}

// SetModelColor reaches the skeleton alone; this also sets the colour of the holder itself.
void CVexaSpine::setColor(Color3 color) {
    SetModelColor(color);
    Node::setColor(color);
}

void CVexaSpine::setOpacity(uint8_t opacity) {
    SetModelOpacity(opacity);
    Node::setOpacity(opacity);
}

void CVexaSpine::Reset() {
    // The character that had it is gone, and must not hear of it any more.
    SetEndListener(nullptr);
    SetCompleteListener(nullptr);
    SetEventListener(nullptr);
    SetAfterUpdateListener(nullptr);
    SetShader(kNormal, false);
    setColor(Color3::kWhite);
    setOpacity(255);
    if (!spine_) return;
    // Tracks are cleared before the pose is set, or the next update would apply the old animation
    // again.
    spine_->clearTracks();
    spine_->setToSetupPose();
}

// --- With outline and shadow ---

void CVexaOutlineSpine::createWithFile(const std::string& path, const std::string& atlasPath,
                                       const std::string& outlinePath) {
    if (GetSpine()) return;
    outlined_ = COutlineSpine::createWithFile(path, atlasPath);
    // The base and outlined_ refer to the same skeleton: the base plays it, outlined_ gives access
    // to what only the outlined kind can do.
    Hold(outlined_.get());
    if (outlined_) outlined_->OutLineTexture(outlinePath);
}

void CVexaOutlineSpine::OutLineEnable(bool enabled) {
    if (outlined_) outlined_->OutLineEnable(enabled);
}

void CVexaOutlineSpine::ShadowEnable(bool enabled) {
    if (outlined_) outlined_->ShadowEnable(enabled);
}

void CVexaOutlineSpine::ShadowVec(Vec3 direction) {
    if (outlined_) outlined_->ShadowVec(direction);
}

void CVexaOutlineSpine::ResetShader() {
    if (outlined_) outlined_->ResetShader();
    CVexaSpine::ResetShader();
}

void CVexaOutlineSpine::Reset() {
    CVexaSpine::Reset();
    // The base knows nothing of shadows, so it is turned off here. Whether the outline shows is
    // left as it was.
    ShadowEnable(false);
}
