// What effect animations and skeletons cost while they play.
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/skeleton/skeleton_node.h"
#include "game/ui/xae/xae.h"
#include "tests/bench/compare.h"

namespace {

constexpr int kEffects = 200, kSkeletons = 20;

// Adds the corners in the order origin, right, up, both. The corner before it is placed also
// serves as the texture coordinate, in texels and not as a fraction of the texture.
void write(std::vector<Vertex>& vertices, const Mat4& place, Size size, Color4 color) {
    for (Vec2 corner : {Vec2{0, 0}, {size.width, 0}, {0, size.height}, {size.width, size.height}})
        vertices.push_back({place.apply(corner), color, corner});
}

// The same quads without any players: the layers' values at this frame, their places, four vertices.
void writeEffect(const nsXAE::tItem& composition, const nsXAE::tImage& image, const Mat4& parent, float frame,
                 std::vector<Vertex>& vertices) {
    // Backwards, so that the first layer is written last and lies on top when the quads are drawn
    // in order.
    for (auto layer = composition.layers.rbegin(); layer != composition.layers.rend(); ++layer) {
        // A layer that is off at this frame writes nothing, so the number of vertices changes
        // along the animation.
        if (layer->activity.Constant(frame) == 0) continue;
        float turn = layer->rotation.Linear(frame), cosine = std::cos(turn), sine = std::sin(turn);
        float x = layer->scaleX.Linear(frame), y = layer->scaleY.Linear(frame);
        Vec2 anchor{layer->anchorX.Linear(frame), layer->anchorY.Linear(frame)};
        Mat4 place;
        // The columns are the layer's axes after scaling and turning. A turn of 90 degrees takes
        // (1, 0) to (0, -1): positive angles go clockwise where y points up.
        place.m[0] = cosine * x;
        place.m[1] = -sine * x;
        place.m[4] = sine * y;
        place.m[5] = cosine * y;
        // Moves the layer so that its anchor lands on its position. With position 100, scale 2,
        // anchor 10 and no turn this gives 80, and the anchor comes to 80 + 2 * 10 = 100.
        place.m[12] = layer->positionX.Linear(frame) - place.m[0] * anchor.x - place.m[4] * anchor.y;
        place.m[13] = layer->positionY.Linear(frame) - place.m[1] * anchor.x - place.m[5] * anchor.y;
        const nsXAE::tTexture& texture = image.textures[layer->source->textures[0]];
        // The same value goes into all four channels, so colour and alpha fade together.
        uint8_t light = layer->opacity.Linear(frame);
        write(vertices, parent.timesFlat(place), {float(texture.width), float(texture.height)},
              {light, light, light, light});
    }
}

// The same meshes without nodes: the bones' places one after the other, then every corner.
void writeSkeleton(const SkeletonData& data, float time, std::vector<Mat4>& bones,
                   std::vector<Vertex>& vertices) {
    // A copy of the bones at rest, which the animation changes anew at each call. The copy takes
    // memory, which is why PlayingEffects counts its allocations before this runs.
    std::vector<BoneData> pose = data.getBones();
    for (const Animation::Line& line : data.getAnimations()[0].lines) {
        Color4F value = line.at(time);
        // Turns and moves are added to the pose at rest, while a scale replaces it.
        if (line.kind == Animation::Line::Kind::Turn) pose[line.target].turn += value.r;
        if (line.kind == Animation::Line::Kind::Move) pose[line.target].position += {value.r, value.g};
        if (line.kind == Animation::Line::Kind::Scale) pose[line.target].scale = {value.r, value.g};
    }
    bones.clear();
    for (const BoneData& bone : pose) {
        Mat4 own = Mat4::rotationZ(-bone.turn);
        // Scales the columns, that is the bone's own axes, so the scale acts before the turn.
        own.m[0] *= bone.scale.x;
        own.m[1] *= bone.scale.x;
        own.m[4] *= bone.scale.y;
        own.m[5] *= bone.scale.y;
        own.m[12] = bone.position.x;
        own.m[13] = bone.position.y;
        // Reads the parent's place from the list that is still being filled, so a parent must
        // stand before its children. A negative parent marks a root, whose own place is already
        // the final one.
        bones.push_back(bone.parent < 0 ? own : bones[bone.parent].timesFlat(own));
    }
    for (const SlotData& slot : const_cast<SkeletonData&>(data).getSlots()) {
        // A negative number means that the slot shows nothing at first. Changes of attachment
        // during the animation aren't followed here.
        if (slot.first < 0) continue;
        for (const Attachment::Corner& corner : slot.attachments[slot.first].corners) {
            Vec2 place;
            // Every bone places the corner in its own way, and the weights mix the results: x of
            // 10 at 0.75 and 30 at 0.25 gives 15.
            for (const Attachment::Weight& weight : corner.weights)
                place += bones[weight.bone].apply(weight.position) * weight.weight;
            vertices.push_back({place, {}, corner.texCoord});
        }
    }
}

void PlayingEffects(benchmark::State& state) {
    Engine& engine = Engine::get();
    if (!engine.getRenderer()) engine.setRenderer(std::make_unique<Renderer>(false));
    RefPtr<Scene> scene = Scene::create();
    engine.runScene(scene.get());
    tXAEImage image = tXAEImage::Load("effect/hf002_002.xae");
    constexpr int kAnimation = 3;
    for (int i = 0; i < kEffects; ++i) {
        CAppXae* effect = CAppXae::create(image);
        // Twenty to a row: effect 45 stands at (150, 200). The yardstick below uses the same
        // formula, and both must change together.
        effect->setPosition(i % 20 * 30.0f, i / 20 * 100.0f);
        effect->Play(kAnimation, true);
        scene->addChild(effect);
    }
    RefPtr<SkeletonNode> first;
    for (int i = 0; i < kSkeletons; ++i) {
        SkeletonNode* skeleton = SkeletonNode::createWithFile("motion/pubu01.json", "motion/pubu01.atlas");
        skeleton->setPosition(i * 30.0f, 300);
        skeleton->setAnimation(size_t{0}, true);
        scene->addChild(skeleton);
        // Ends up holding the last skeleton. Any would do, since only the data are used and all
        // come from the same files.
        first = skeleton;
    }
    // Lets the buffers grow to their size before the allocations of the next 100 frames are
    // counted, of which none is allowed.
    for (int i = 0; i < 300; ++i) engine.advance();
    uint64_t before = countAllocations();
    for (int i = 0; i < 100; ++i) engine.advance();
    state.counters["allocations"] = static_cast<double>(countAllocations() - before);

    std::vector<Vertex> vertices;
    std::vector<Mat4> bones;
    const nsXAE::tItem& composition = image.image->items[image.image->roots[kAnimation]];
    float frame = 0;
    compare(
        state, [&] { engine.advance(); },
        [&] {
            vertices.clear();
            // Runs through 1 to 119 and then 0, so the animation repeats every 120 frames. The
            // skeletons get the same moment in seconds: frame 90 is 1.5.
            frame = frame < 119 ? frame + 1 : 0;
            for (int i = 0; i < kEffects; ++i)
                writeEffect(composition, *image.image, Mat4::translation(i % 20 * 30.0f, i / 20 * 100.0f),
                            frame, vertices);
            for (int i = 0; i < kSkeletons; ++i)
                writeSkeleton(*first->getData(), frame / 60, bones, vertices);
            benchmark::DoNotOptimize(vertices.data());
        });
    // From the yardstick's last round only, with the skeletons' corners counted as four to a quad.
    state.counters["quads"] = static_cast<double>(vertices.size()) / 4;
    engine.runScene(nullptr);
    limits(state, {{"ratio", 2.1}, {"allocations", 0}});
}
BENCHMARK(PlayingEffects)->UseManualTime()->Unit(benchmark::kMicrosecond);

}  // namespace
