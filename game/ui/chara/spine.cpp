/*
 * Extends the skeleton node with a pace, a call after each update and exchangeable atlas pictures,
 * and draws an outline and a shadow from a second picture. The outline and shadow programs are set
 * up at creation, but they draw nothing until OutLineTexture has brought that picture.
 */
#include "game/ui/chara/spine.h"

#include "engine/render/program.h"

namespace {

// The outline picture takes the place of the skeleton's own.
constexpr const char* kOutline = R"(
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_sampler;
void main() { gl_FragColor = v_color * texture2D(u_sampler, v_texCoord); }
)";

// The shadow is so flat that a pixel covers several rows of the picture: their average makes its edge soft.
constexpr const char* kShadow = R"(
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_sampler;
void main() {
    vec2 halfRow = vec2(0.0);
#ifdef GL_OES_standard_derivatives
    halfRow = dFdy(v_texCoord) * 0.5;
#endif
    float opacity = 0.0;
    for (int i = -2; i <= 2; ++i) opacity += texture2D(u_sampler, v_texCoord + halfRow * float(i)).a / 5.0;
    gl_FragColor = vec4(0.0, 0.0, 0.0, v_color.a * opacity * 0.4);
}
)";

// Null when the program cannot be built; draw then leaves out that pass and still shows the
// skeleton.
RefPtr<ProgramState> createState(const char* fragment) {
    Program* program = Program::create(ProgramCache::pictureVertexText(), fragment);
    return program && program->link() ? ProgramState::create(program) : nullptr;
}

}  // namespace

Spine* Spine::createWithFile(const std::string& path, const std::string& atlasPath, float scale) {
    return makeRef<Spine>(path, atlasPath, scale);
}

void Spine::update(float time) {
    SkeletonNode::update(time * pace_);
    // Calls a copy, so a listener may replace or remove itself while it runs.
    if (auto listener = afterUpdate_) listener(this);
}

Mat4 Spine::convertToNodeTransform(const Bone& bone) {
    Mat4 result;
    result.m[0] = bone.a * bone.worldScale.x;
    result.m[4] = bone.b;
    result.m[1] = bone.c;
    result.m[5] = bone.d * bone.worldScale.y;
    result.m[12] = bone.worldX;
    result.m[13] = bone.worldY;
    return result;
}

void Spine::setAtlas(Atlas* atlas) {
    if (!atlas) return;
    for (SlotData& slot : getData()->getSlots()) {
        for (Attachment& attachment : slot.attachments) {
            if (!attachment.region) continue;
            // A region whose name the other atlas lacks keeps its old picture.
            if (AtlasRegion* region = atlas->find(attachment.region->name)) attachment.region = region;
        }
    }
}

bool Spine::resetAtlas(const std::string& atlasPath) {
    RefPtr<Atlas> fresh = Atlas::create(atlasPath);
    Atlas* own = getData()->getAtlas();
    if (!fresh || !own) return false;
    for (size_t i = 0; i < std::min(fresh->getPages().size(), own->getPages().size()); ++i) {
        // Only the textures change hands. The regions keep their coordinates, so the new pages
        // must have the same layout and order; surplus pages on either side are ignored.
        own->getPages()[i]->texture = fresh->getPages()[i]->texture;
    }
    return true;
}

// --- With outline and shadow ---

COutlineSpine* COutlineSpine::createWithFile(const std::string& path, const std::string& atlasPath,
                                             float scale) {
    auto* spine = makeRef<COutlineSpine>(path, atlasPath, scale);
    if (spine) spine->Initialize();
    return spine;
}

COutlineSpine::~COutlineSpine() {
    if (texture_) TextureCache::get().remove(texture_.get());
}

void COutlineSpine::Initialize() {
    outlineState_ = createState(kOutline);
    shadowState_ = createState(kShadow);
    // Runs again after OutLineTexture, since the states made at creation had no picture to bind.
    for (auto& state : {outlineState_, shadowState_}) {
        if (state && texture_) state->setTexture("u_sampler", texture_.get());
    }
}

void COutlineSpine::OutLineTexture(const std::string& path) {
    texture_ = TextureCache::get().load(path);
    Initialize();
}

void COutlineSpine::ResetShader() { Initialize(); }

void COutlineSpine::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    // The pose is laid out once and shared by all passes, which go from back to front: shadow,
    // outline, skeleton.
    layOutPose();
    if (shadow_ && shadowState_ && texture_) {
        Mat4 flat = transform;
        // Replaces the column that says where the upward axis goes. With the default direction a
        // point 100 above the feet lands 20 to the side and 15 up, while the feet stay in place
        // because the translation is untouched.
        flat.m[4] = shadowDirection_.x;
        flat.m[5] = shadowDirection_.y;
        flat.m[6] = shadowDirection_.z;
        drawPose(renderer, flat, shadowState_.get());
    }
    if (outline_ && outlineState_ && texture_) drawPose(renderer, transform, outlineState_.get());
    drawPose(renderer, transform, getProgramState());
}
