// What a frame of the engine costs.
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/widgets.h"
#include "tests/bench/compare.h"

namespace {

// Keeps a renderer that is already there, so benchmarks in one program can follow each other in
// any order.
RefPtr<Scene> runEmptyScene() {
    Engine& engine = Engine::get();
    if (!engine.getRenderer()) engine.setRenderer(std::make_unique<Renderer>(false));
    RefPtr<Scene> scene = Scene::create();
    engine.runScene(scene.get());
    return scene;
}

void showFrame() { Engine::get().advance(); }

// --- Moving sprites ---

constexpr int kSprites = 2000;
// In texels: the sheet holds 8 by 8 pieces.
constexpr float kSheet = 256, kPiece = 32;

// Counts along the rows and starts again after 64: piece 13 lies at (160, 32), and piece 64 is
// piece 0.
Rect piece(int i) { return {i % 8 * kPiece, i / 8 % 8 * kPiece, kPiece, kPiece}; }

// The motion of one sprite, used by both sides of the comparison so that they do the same
// arithmetic.
struct Flight {
    Vec2 place, speed;
    float degrees = 0;

    // Spreads the places and speeds by the number alone, so every run is the same. Number 10
    // starts at (30, 28) with the speed (-3, -20).
    explicit Flight(int i)
        : place{i % 600 + 20.0f, i % 1100 + 18.0f}, speed{i % 7 * 9 - 30.0f, i % 5 * 9 - 20.0f} {}
    // Speeds are in units a second, and the turn is 90 degrees a second, a full one in four
    // seconds.
    void goOn(float time) {
        place += speed * time;
        if (place.x < 20 || place.x > 620) speed.x = -speed.x;
        if (place.y < 20 || place.y > 1116) speed.y = -speed.y;
        degrees += 90 * time;
    }
};

// Its flight is replaced by MovingSprites before the first frame. The engine's update then drives
// it, one step a frame.
struct FlyingSprite : Sprite {
    Flight flight{0};
    void update(float time) override {
        flight.goOn(time);
        setPosition(flight.place);
        setRotation(flight.degrees);
    }
};

// The same without any engine: the place in the parent, the place in the world, four vertices.
void writePlainly(std::vector<Flight>& flights, const Mat4& parent, std::vector<Vertex>& vertices) {
    vertices.clear();
    for (size_t i = 0; i < flights.size(); ++i) {
        // One fixed step a round, as the sprites get one frame a round.
        flights[i].goOn(Engine::kFrame);
        float turn = toRadians(flights[i].degrees), cosine = std::cos(turn), sine = std::sin(turn);
        Rect texels = piece(static_cast<int>(i));
        for (int corner = 0; corner < 4; ++corner) {
            // The lowest bit of the corner is right, the next is up: 0 to 3 are (0, 0), (1, 0),
            // (0, 1), (1, 1). Less a half and times 32, they lie 16 to each side of the middle.
            float right = static_cast<float>(corner % 2), up = static_cast<float>(corner / 2);
            Vec2 p{(right - 0.5f) * kPiece, (up - 0.5f) * kPiece};
            // Turns clockwise: at 90 degrees the point (16, 0) comes to (0, -16).
            Vec2 inParent = flights[i].place + Vec2{cosine * p.x + sine * p.y, cosine * p.y - sine * p.x};
            // Rows of a picture count downwards, so the lower corners take the piece's largest y.
            // For piece 0 they get 32 / 256 = 0.125 and the upper ones 0.
            vertices.push_back(
                {parent.apply(inParent),
                 {},
                 {(texels.x + right * kPiece) / kSheet, (texels.maxY() - up * kPiece) / kSheet}});
        }
    }
    benchmark::DoNotOptimize(vertices.data());
}

void MovingSprites(benchmark::State& state) {
    RefPtr<Scene> scene = runEmptyScene();
    RefPtr<Texture2D> sheet =
        Texture2D::create(Bitmap::create(static_cast<int>(kSheet), static_cast<int>(kSheet)));
    std::vector<Flight> flights;
    for (int i = 0; i < kSprites; ++i) {
        flights.emplace_back(i);
        auto* sprite = makeRef<FlyingSprite>();
        sprite->initWithTexture(sheet.get(), piece(i), false);
        // Both sides start from equal copies of the same flight.
        sprite->flight = flights.back();
        sprite->scheduleUpdate();
        scene->addChild(sprite);
    }
    std::vector<Vertex> vertices;
    // Taken once, since the scene itself doesn't move.
    Mat4 parent = scene->getTransform();
    compare(state, showFrame, [&] { writePlainly(flights, parent, vertices); });
    state.counters["draw calls"] = Engine::get().getRenderer()->getDrawCalls();
    Engine::get().runScene(nullptr);
    limits(state, {{"ratio", 2.1}});
}
BENCHMARK(MovingSprites)->UseManualTime()->Unit(benchmark::kMicrosecond);

// --- A screen at rest ---

// Rows of a panel with a picture, a button, a bar and a text: 500 widgets.
RefPtr<Scene> runRestingScreen() {
    RefPtr<Texture2D> sheet =
        Texture2D::create(Bitmap::create(static_cast<int>(kSheet), static_cast<int>(kSheet)));
    SpriteFrameCache::get().add("piece", SpriteFrame::create(sheet.get(), piece(0)));
    RefPtr<Scene> scene = runEmptyScene();
    for (int i = 0; i < 100; ++i) {
        Layout* panel = Layout::create();
        // Four to a row, so the 100 panels cover 640 by 1,000 without overlapping.
        panel->setPosition(i % 4 * 160.0f, i / 4 * 40.0f);
        panel->setContentSize({160, 40});
        panel->setBackground(Layout::Background::Solid);
        scene->addChild(panel);
        Widget* parts[] = {ImageView::create("piece", PictureSource::Frame),
                           Button::create("piece", "", "", PictureSource::Frame),
                           LoadingBar::create("piece", PictureSource::Frame),
                           TextBMFont::create("Text " + std::to_string(i), "UI/font_01.fnt")};
        for (int j = 0; j < 4; ++j) {
            // The middles of four columns, 40 wide each: 20, 60, 100 and 140.
            parts[j]->setPosition(j * 40.0f + 20, 20);
            panel->addChild(parts[j]);
        }
    }
    return scene;
}

void RestingScreen(benchmark::State& state) {
    RefPtr<Scene> scene = runRestingScreen();
    // The first frames may still set things up and take memory, so they come before the count.
    for (int i = 0; i < 3; ++i) showFrame();
    uint64_t before = countAllocations();
    for (auto _ : state) showFrame();
    // The sum over all frames and not a mean, so a single allocation in any of them breaks the
    // limit of 0.
    state.counters["allocations"] = static_cast<double>(countAllocations() - before);
    Engine::get().runScene(nullptr);
    limits(state, {{"allocations", 0}});
}
BENCHMARK(RestingScreen)->Unit(benchmark::kMicrosecond);

// The screen with 10,000 hidden nodes against the same screen without.
void HiddenNodes(benchmark::State& state) {
    // Each call makes its scene the running one, so afterwards the engine runs the second. That
    // doesn't matter here, as both are drawn straight through the renderer.
    RefPtr<Scene> without = runRestingScreen(), with = runRestingScreen();
    for (int i = 0; i < 10000; ++i) {
        // An odd i goes to panel i / 2 % 100, which makes 50 hidden nodes for each panel; an even
        // i goes to the scene itself. The panels were added first, so they are the scene's
        // children 0 to 99.
        Node* hidden = Layout::create();
        hidden->setVisible(false);
        // Half of them among what is seen, half in one place.
        (i % 2 ? with->getChildren()[i / 2 % 100].get() : with.get())->addChild(hidden);
    }
    auto show = [](Scene* scene) {
        // Changing scenes isn't measured: only the frame.
        Engine::get().getRenderer()->drawFrame(*scene);
    };
    compare(
        state, [&] { show(with.get()); }, [&] { show(without.get()); });
    Engine::get().runScene(nullptr);
    limits(state, {{"ratio", 1.1}});
}
BENCHMARK(HiddenNodes)->UseManualTime()->Unit(benchmark::kMicrosecond);

}  // namespace
