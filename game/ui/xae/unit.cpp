/*
 * Plays one composition: works out for each frame where its layers lie and which picture and
 * colour they have, then draws them. Progress moves the frame on, settles loop, label stop or end,
 * and has Update work out the layers; Draw only reads what that left. A layer that shows a
 * composition owns a unit of its own, which takes place and colour from it. The player's update
 * counter joins both halves: a layer is worked out once per count and drawn only while its count
 * is the current one.
 */
#include "game/ui/xae/unit.h"

#include <algorithm>
#include <cmath>

#include "engine/render/program.h"
#include "engine/render/renderer.h"
#include "game/ui/xae/player.h"

namespace nsXAE {
namespace {

const Mat4 kHome;

// In modes 5 and 6 the source factor is 0, so the picture adds nothing itself and only scales what
// lies beneath: white leaves black in 5 and changes nothing in 6.
BlendFunc GetBlendFunc(int mode) {
    constexpr int kSourceColor = 768, kOneMinusSourceColor = 769;
    switch (mode) {
        case 1:
        case 2:
            return BlendFunc::kAdditive;
        case 5:
            return {0, kOneMinusSourceColor};
        case 6:
            return {0, kSourceColor};
        default:
            return BlendFunc::kNormal;
    }
}

// A file may say anything.
size_t ToIndex(float value, size_t count) {
    if (!(value > 0)) return 0;
    return value < static_cast<float>(count) ? static_cast<size_t>(value) : count - 1;
}

// Where a layer lies in its parent: turned clockwise and scaled about its anchor.
Mat4 GetPosture(const tLayer& layer, float frame, Vec2 anchor) {
    float angle = layer.rotation.Linear(frame), cosine = 1, sine = 0;
    if (angle != 0) {
        cosine = std::cos(angle);
        sine = std::sin(angle);
    }
    float scaleX = layer.scaleX.Linear(frame), scaleY = layer.scaleY.Linear(frame);
    Mat4 result;
    result.m[0] = cosine * scaleX;
    result.m[1] = -sine * scaleX;
    result.m[4] = sine * scaleY;
    result.m[5] = cosine * scaleY;
    // The shift is chosen so that the anchor lands on the position: unturned, with scale 2,
    // position 100 and anchor 10, it is 100 - 20 = 80, and the anchor comes to 10 * 2 + 80 = 100.
    result.m[12] = layer.positionX.Linear(frame) - result.m[0] * anchor.x - result.m[4] * anchor.y;
    result.m[13] = layer.positionY.Linear(frame) - result.m[1] * anchor.x - result.m[5] * anchor.y;
    return result;
}

Color4 GetVertexColor(const Color4F& color) {
    auto part = [](float value) { return static_cast<uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255); };
    float alpha = std::min(color.a, 1.0f);
    return {part(color.r * alpha), part(color.g * alpha), part(color.b * alpha), part(alpha)};
}

}  // namespace

// A layer as it stands now.
struct CUnit::tLayer {
    const nsXAE::tLayer* data;
    std::unique_ptr<CUnit> inside;  // of a layer that shows a composition
    // Inner units keep a pointer to it, so layers_ must not change its size after the constructor.
    Mat4 world;
    Color4F color;
    Color4F ownColor;  // before the unit's colour and its opacity
    Vec2 anchor;
    Size size;
    RefPtr<ProgramState> shader;
    float lastFrame = 0;  // for markers
    bool told = false;    // those of the last frame
    int texture = -1;
    unsigned updated = 0;  // in which update of the player
    bool active = false;
};

CUnit::CUnit(CXAEPlayer& player, const tItem& composition, bool root)
    : player_(player),
      composition_(composition),
      layers_(composition.layers.size()),
      parent_(&kHome),
      rate_(static_cast<float>(composition.frameRate) / 60),
      root_(root) {
    for (size_t i = 0; i < layers_.size(); ++i) {
        tLayer& layer = layers_[i];
        layer.data = &composition.layers[i];
        const tItem* source = layer.data->source;
        if (!source) continue;
        Color3 tint = layer.data->color;
        layer.ownColor = {tint.r / 255.0f, tint.g / 255.0f, tint.b / 255.0f, 1};
        if (source->kind == tItem::kComposition) {
            layer.inside = std::make_unique<CUnit>(player, *source, false);
            // Playing the outer unit reaches inner ones only as a Reset, which leaves the state
            // alone, so it is set here; a stopped one would neither move nor be drawn.
            layer.inside->state_ = kPlaying;
            layer.inside->parent_ = &layer.world;
            layer.size = {float(source->width), float(source->height)};
        } else if (!source->textures.empty()) {
            layer.texture = source->textures[0];
            const tTexture& texture = player.Image().textures[layer.texture];
            layer.size = {float(texture.width), float(texture.height)};
        }
        if (source->kind == tItem::kSolid) {
            layer.ownColor.r *= source->color.r / 255.0f;
            layer.ownColor.g *= source->color.g / 255.0f;
            layer.ownColor.b *= source->color.b / 255.0f;
        }
    }
}

CUnit::~CUnit() = default;

void CUnit::Play() {
    state_ = kPlaying;
    Reset();
}

void CUnit::Stop() {
    state_ = kStopped;
    paused_ = false;
}

void CUnit::Reset() {
    atStart_ = true;
    frame_ = 0;
    for (tLayer& layer : layers_) {
        layer.updated = 0;
        if (layer.inside) layer.inside->Reset();
    }
}

void CUnit::IsVisible(bool visible) {
    visible_ = visible;
    for (tLayer& layer : layers_)
        if (layer.inside) layer.inside->IsVisible(visible);
}

void CUnit::CurrentFrame(float frame) {
    frame_ = frame;
    for (tLayer& layer : layers_) {
        if (layer.inside) {
            // Frame 25 puts the composition of a layer that starts at 10 on its frame 15. Frame 5
            // lies before its start, so it waits at 0, and atStart_ makes its first step show that
            // frame.
            float inside = frame - layer.data->startFrame;
            layer.inside->CurrentFrame(std::max(inside, 0.0f));
            if (inside < 0) layer.inside->atStart_ = true;
        }
        // Markers in between count as passed, while one exactly on the new frame is still told, as
        // a first time.
        layer.lastFrame = frame;
        layer.told = false;
    }
}

// --- Labels ---

const char* CUnit::LabelName(size_t index) const {
    return index < NumLabels() ? composition_.labels[index].comment.c_str() : nullptr;
}

unsigned CUnit::LabelFrame(size_t index) const {
    return index < NumLabels() ? composition_.labels[index].frame : 0;
}

size_t CUnit::FindLabel(const std::string& label) const {
    size_t index = 0;
    while (index < NumLabels() && composition_.labels[index].comment != label) ++index;
    return index;
}

unsigned CUnit::LabelFrame(const std::string& label) const { return LabelFrame(FindLabel(label)); }

// Counted from the first frame; -1 outside the composition.
int CUnit::LabelPosition(size_t label) const {
    if (label >= NumLabels()) return -1;
    // A label before the first frame wraps round to a huge number, so one comparison catches both
    // sides: first frame 10 and label 5 give 4294967291.
    uint32_t position = composition_.labels[label].frame - composition_.firstFrame;
    return position < composition_.numFrames ? static_cast<int>(position) : -1;
}

bool CUnit::SetLabelLoop(size_t start, size_t end) {
    int from = LabelPosition(start), to = LabelPosition(end);
    if (from < 0 || from >= to) return false;
    loopStart_ = from;
    loopEnd_ = to;
    return loop_ = true;
}

bool CUnit::SetLabelLoop(const std::string& start, const std::string& end) {
    return SetLabelLoop(FindLabel(start), FindLabel(end));
}

bool CUnit::SetLabelLoop(size_t start) {
    int from = LabelPosition(start);
    if (from < 0) return false;
    loopStart_ = from;
    loopEnd_ = 0;
    return loop_ = true;
}

bool CUnit::SetLabelLoop(const std::string& start) { return SetLabelLoop(FindLabel(start)); }

bool CUnit::SetLabelStop(size_t label) {
    int position = LabelPosition(label);
    if (position >= 0) labelStop_ = position;
    return position >= 0;
}

bool CUnit::SetLabelStop(const std::string& label) { return SetLabelStop(FindLabel(label)); }

// --- Layers ---

int CUnit::LayerIndex(const std::string& source, size_t first) const {
    for (size_t i = first; i < layers_.size(); ++i) {
        const nsXAE::tLayer& layer = *layers_[i].data;
        // Update places no layer whose isUpdated is false, so its posture would say nothing.
        if (layer.isUpdated && layer.source && layer.source->name == source) return static_cast<int>(i);
    }
    return -1;
}

const Mat4& CUnit::LayerPosture(size_t index) const { return layers_[index].world; }
const Color4F& CUnit::LayerColor(size_t index) const { return layers_[index].color; }
int CUnit::TextureIndex(size_t index) const { return layers_[index].texture; }

unsigned CUnit::LayerEndFrame(size_t index) const {
    const auto& keys = composition_.layers[index].activity.keys;
    for (size_t i = keys.size(); i-- > 1;)
        if (keys[i].value == 1) return keys[i].frame;
    return 0;
}

void CUnit::LayerChangeShader(size_t index, Program* program) {
    layers_[index].shader = program ? ProgramState::shared(program) : nullptr;
}

// --- Moving on ---

// Back by whole rounds. A frame far too long, or a loop far too short, begins anew.
float CUnit::Wrap(float frame, float end) const {
    auto start = static_cast<float>(loopStart_);
    // A loop from 20 to 50 takes frame 53 to 23. After nine rounds it gives up: 400 would still be
    // at 130, so it becomes 20.
    for (int round = 1; round < 10; ++round) {
        frame += start - end;
        if (frame < end) return frame;
    }
    return start;
}

void CUnit::Progress(float step, float forced) {
    if (IsStoped()) return;
    // A pause leaves atStart_ as it is, so the first frame still gets its turn afterwards. A
    // forced frame doesn't use it up either.
    if (paused_ || (forced < 0 && std::exchange(atStart_, false))) step = 0;
    frame_ = forced >= 0 ? forced : frame_ + step * rate_;
    ePlayState before = state_;
    auto count = static_cast<float>(composition_.numFrames);
    // Without a loop the end comes on reaching the last frame, while a loop gives that frame its
    // full time: of 60 frames, the one ends at 59 and the other turns back at 60.
    float last = std::max(count - 1, 0.0f);

    if (forced >= 0) {
        if (frame_ >= count) Finish(last);
    } else if (loop_ && count > 0) {
        float end = loopEnd_ > 0 ? static_cast<float>(loopEnd_) : count;
        if (frame_ >= end) {
            CurrentFrame(Wrap(frame_, end));
            // CurrentFrame has already put the inner units in place; a step on top would run them
            // ahead of this one.
            step = 0;
        }
    } else if (labelStop_ >= 0) {
        if (frame_ >= static_cast<float>(labelStop_)) {
            frame_ = static_cast<float>(labelStop_);
            state_ = kLabelStopped;
        }
    } else if (frame_ >= last) {
        Finish(last);
    }
    for (tLayer& layer : layers_) Update(layer, step);

    // Told last, when the layers are worked out, since these functions may restart or destroy the
    // unit. Comparing with the state before keeps a unit that has already ended from telling it
    // again.
    if (state_ == before) return;
    if (IsFinished() && player_.onEnd) player_.onEnd(this, root_);
    if (IsLabelStoped() && player_.onLabelStop) player_.onLabelStop(this);
}

void CUnit::Finish(float lastFrame) {
    frame_ = lastFrame;
    if (IsPlaying()) state_ = kFinished;
}

void CUnit::Update(tLayer& layer, float step) {
    const nsXAE::tLayer& data = *layer.data;
    // A parent may come later in the list and is then worked out ahead of its turn; doing it twice
    // would move its inner unit on twice.
    if (layer.updated == player_.updates_) return;  // for the sake of a layer that hangs on it
    // Marked before going on to the parent, so that layers hanging on each other in a ring can't
    // recurse for ever.
    layer.updated = player_.updates_;
    if (!data.isUpdated) return;
    layer.active = data.activity.Constant(frame_) != 0;
    if (!layer.active && !data.updatesWhileInactive) return;

    if (data.source && data.source->textures.size() > 1) {
        const auto& pictures = data.source->textures;
        // With a start at 10, frame 12.7 gives 2.7 and thus picture 2; beyond the end the last one
        // stays.
        float picture = data.timeRemap.empty() ? frame_ - data.startFrame : data.timeRemap.Constant(frame_);
        layer.texture = pictures[ToIndex(picture, pictures.size())];
    }
    layer.anchor = {data.anchorX.Linear(frame_), data.anchorY.Linear(frame_)};
    const Mat4* parent = parent_;
    if (data.parent >= 0) {
        // The parent's posture must be of this frame before it is used. Its colour and opacity are
        // not taken over.
        Update(layers_[data.parent], step);
        parent = &layers_[data.parent].world;
    }
    layer.world = parent->timesFlat(GetPosture(data, frame_, layer.anchor));
    if (!data.markers.empty()) FireMarkers(layer);

    // Opacity is a percentage: 50 in a unit with alpha 0.5 gives 0.25. An inner unit gets the
    // result as its own colour, so it goes on multiplying with each level.
    layer.color = {layer.ownColor.r * color_.r, layer.ownColor.g * color_.g, layer.ownColor.b * color_.b,
                   static_cast<float>(data.opacity.Linear(frame_)) * 0.01f * color_.a};
    if (layer.inside) {
        layer.inside->color_ = layer.color;
        // A remapped composition is given its frame instead of a step, so it can also stand still
        // or run backwards.
        if (data.timeRemap.empty())
            layer.inside->Progress(step);
        else
            layer.inside->Progress(0, data.timeRemap.Linear(frame_));
    }
}

// One that stands exactly on a frame is told twice: as the end of one step and as the start of the next.
void CUnit::FireMarkers(tLayer& layer) {
    // Kept up to date even when nobody listens, so that a function set later isn't told of old
    // markers.
    float last = std::exchange(layer.lastFrame, frame_), now = frame_;
    if (last == now || !player_.onMarker) return;
    // After a step from 30 back to 10, what stands on 10 hasn't been told yet, so the next step
    // mustn't call it a repeat.
    bool told = std::exchange(layer.told, last < now);
    for (const tMarker& marker : layer.data->markers) {
        auto frame = static_cast<float>(marker.frame);
        if (last <= frame && (frame <= now || now < last))
            player_.onMarker(marker.comment, layer.world, told && frame == last);
    }
}

// --- Drawing ---

void CUnit::Draw(Renderer* renderer, const Mat4& transform, const nsXAE::tLayer* outermost) const {
    if (IsStoped() || !visible_) return;
    for (auto layer = layers_.rbegin(); layer != layers_.rend(); ++layer) {
        const nsXAE::tLayer& data = *layer->data;
        if (!data.isDrawn || !layer->active || layer->updated != player_.updates_) continue;
        if (layer->inside)
            layer->inside->Draw(renderer, transform, outermost ? outermost : &data);
        else if (layer->texture >= 0 && layer->color.a > 0)
            DrawPicture(*layer, renderer, transform, outermost);
    }
}

void CUnit::DrawPicture(const tLayer& layer, Renderer* renderer, const Mat4& transform,
                        const nsXAE::tLayer* outermost) const {
    constexpr int kOwnBlendModes = 3;  // a composition that leaves them to the layers inside
    // The outermost layer's mode rules all pictures within it, whatever the layers in between say:
    // with 1 there, they are all added.
    bool own = !outermost || outermost->blendMode == kOwnBlendModes;
    BlendFunc blend = GetBlendFunc(own ? layer.data->blendMode : outermost->blendMode);

    const CXAEPlayer::tLook& look = player_.looks_[layer.texture];
    Mat4 place = transform.timesFlat(layer.world);
    // A picture of another size keeps its place about the anchor.
    if (look.size != layer.size && layer.size.width > 0 && layer.size.height > 0) {
        // Take a layer 100 wide with its anchor at 50 and a picture 40 wide: moved by 0.6 * 50 =
        // 30, it covers 30 to 70, and its middle is still on the anchor.
        float x = (1 - look.size.width / layer.size.width) * layer.anchor.x;
        float y = (1 - look.size.height / layer.size.height) * layer.anchor.y;
        place = place.timesFlat(Mat4::translation(x, y));
    }
    renderer->drawRect(player_.spriteZ_, {look.texture, layer.shader.get(), blend}, place, look.size,
                       GetVertexColor(layer.color), look.texCoords);
}

}  // namespace nsXAE
