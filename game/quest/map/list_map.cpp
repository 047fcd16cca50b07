/*
 * Builds a map from a JSON list of records. Analyze turns the text into records, and init makes a
 * sprite, an effect or a comet of each, chosen by its name. Sprites that move by themselves get
 * endless actions, while shader and rotation entries are collected in lists that update advances
 * on each frame. The shaders take effect only after ResumeShader has given them a program state.
 */
#include "game/quest/map/list_map.h"

#include <rapidjson/document.h>

#include "engine/action/actions.h"
#include "game/app/base/dice.h"
#include "game/app/stage/drawing.h"
#include "game/app/stage/screen.h"
#include "game/net/file_util.h"
#include "game/quest/map/comet.h"
#include "game/ui/xae/xae.h"

using CAppTool::RandArea;

namespace {

// Bases for the nodes' tags. Records count up from the first, so the two stay apart for fewer than
// 65536 records.
constexpr int kFirstTag = 0xAA0000, kStardustTag = 0xAB0000;
constexpr int kPivotZ = -800, kStardustZ = -1800;
constexpr int kMirrored = 1;  // the pattern of records whose y counts from the top

// Effects are listed with the ending of their file.
std::string effectOf(const std::string& name) { return name.substr(0, name.size() - 4); }

bool hasEffect(const std::string& name) { return CFileUtilEx::IsFileExist(CAppXae::FixName(name).c_str()); }

// The second action must end where the first one began, or each round would start with a jump.
void forever(Node* node, FiniteTimeAction* there, FiniteTimeAction* back) {
    node->runAction(RepeatForever::create(Sequence::create({there, back})));
}

// Starts at the lowest point: with a middle of 100 and a way of 8 the sprite goes from 92 to 108
// and back.
void setFloating(Sprite* sprite) {
    Vec2 middle = sprite->getPosition(), way{0, RandArea(6, 12)};
    float seconds = RandArea(5, 8);
    sprite->setPosition(middle - way);
    forever(sprite, Ease::create(kCubicInOut, MoveTo::create(seconds, middle + way)),
            Ease::create(kCubicInOut, MoveTo::create(seconds, middle - way)));
}

// The sprite starts at the level that the first fade leads to, so it rests there for one round
// before it brightens.
void setBlinkSteam(Sprite* sprite) {
    uint8_t level = CAppTool::RandAreaI(125, 255);
    float seconds = RandArea(1, 5);
    sprite->setOpacity(level);
    forever(sprite, FadeTo::create(seconds, level), FadeTo::create(seconds, 255));
}

void setBlinkDust(Sprite* sprite) {
    sprite->setOpacity(CAppTool::RandAreaI(125, 255));
    forever(sprite, Spawn::create({ScaleTo::create(0.5f, 1.01f), FadeTo::create(0.5f, 125)}),
            Spawn::create({ScaleTo::create(0.5f, 1), FadeTo::create(0.5f, 255)}));
}

}  // namespace

std::vector<CMapAnalyzer_v010100::tPack> CMapAnalyzer_v010100::Analyze(const std::string& text) {
    rapidjson::Document document;
    // The iterative parser needs no recursion, so deeply nested text can't exhaust the stack.
    document.Parse<rapidjson::kParseIterativeFlag>(text.c_str());
    // Unreadable text gives no records, which makes init answer false.
    if (document.HasParseError() || !document.IsObject()) return {};

    std::vector<tPack> records;
    for (auto& entry : document.GetObject()) {
        // A missing key, or an entry that is no object, gives a null value. The type checks below
        // then fall back to 0 or an empty name.
        auto member = [&](const char* key) -> const rapidjson::Value& {
            static const rapidjson::Value kNone;
            return entry.value.IsObject() && entry.value.HasMember(key) ? entry.value[key] : kNone;
        };
        // Only whole numbers count here: a value written as 3.0 becomes 0. The coordinates below
        // accept both forms.
        auto whole = [&](const char* key) { return member(key).IsInt() ? member(key).GetInt() : 0; };
        auto real = [&](const char* key) { return member(key).IsNumber() ? member(key).GetFloat() : 0; };
        // The tag follows the order in the text: the first record gets 0xAA0000, the seventeenth
        // 0xAA0010.
        records.push_back({.tag = kFirstTag | static_cast<int>(records.size()),
                           .name = member("_name").IsString() ? member("_name").GetString() : "",
                           .x = real("_x"),
                           .y = real("_y"),
                           .priority = whole("_priority"),
                           .index = whole("_index"),
                           .actionId = whole("_actionId"),
                           .pattern = whole("_pattern"),
                           .flipX = whole("_flipX") > 0,
                           .flipY = whole("_flipY") > 0});
    }
    return records;
}

bool CMap_v010100::init(const std::vector<tPack>& records) {
    if (records.empty()) return false;
    // The map is two screens high. This must be set before the records are placed, because PlaceOf
    // and FlippedY use it.
    size_ = {CAppTool::DesignWinSize().width, 2 * CAppTool::DesignWinSize().height};
    for (const tPack& record : records) {
        Node* node = nullptr;
        // The ending is tested first, so a name that starts with "mf001" but ends in ".png"
        // becomes a sprite.
        if (record.name.ends_with(".png"))
            node = AddSprite(record);
        else if (record.name.starts_with("mf001"))
            node = AddXae(record);
        else if (record.name.starts_with("mf002"))
            node = AddCommet(record);
        else if (record.name.ends_with("base_scrollview") && record.flipY)
            FlippedY(true);
        // Records without a picture or effect are skipped. The one that flips the map adds no node
        // either.
        if (!node) continue;
        node->setName(record.name);
        node->setTag(record.tag);
    }
    // Only the first record decides on the stardust, whether or not it became a node itself.
    if (records[0].actionId == kStardust) AddStardustUVScroll(records[0].flipX);
    return true;
}

Vec2 CMap_v010100::PlaceOf(const tPack& record) const {
    // With a map height of 2000, a mirrored y of 300 is placed at 1700.
    return {record.x, record.pattern == kMirrored ? size_.height - record.y : record.y};
}

Node* CMap_v010100::AddSprite(const tPack& record) {
    std::string path = ImagePath(record.name);
    Sprite* sprite = CFileUtilEx::IsFileExist(path.c_str()) ? Sprite::create(path) : nullptr;
    if (!sprite) return nullptr;
    addChild(sprite, record.priority);
    sprite->setPosition(PlaceOf(record));
    sprite->setFlippedX(record.flipX);
    sprite->setFlippedY(record.flipY);
    // Only noted here. ResumeShader attaches the program, and the speed is in radians per second.
    if (record.actionId == kWave) shaders_.push_back({sprite, "WaveShader", toRadians(10)});
    // Must come after setPosition, since the place is converted to one relative to the pivot.
    if (record.actionId == kRotate) SetRotationToObject(sprite);
    if (record.actionId == kFloat) setFloating(sprite);
    // Blinking sprites with "sand" in their name also swell a little, the others only fade.
    if (record.actionId == kBlink)
        record.name.find("sand") != std::string::npos ? setBlinkDust(sprite) : setBlinkSteam(sprite);
    return sprite;
}

Node* CMap_v010100::AddXae(const tPack& record) {
    if (!hasEffect(effectOf(record.name))) return nullptr;
    CAppXae* effect = CAppXae::create(effectOf(record.name));
    addChild(effect, 0);
    effect->setPosition(PlaceOf(record));
    effect->Play(0, true);
    return effect;
}

Node* CMap_v010100::AddCommet(const tPack& record) {
    if (!hasEffect(effectOf(record.name))) return nullptr;
    Size window = CAppTool::WinSize();
    // Starts at the right edge, one to two screens up, which is the upper half of the map.
    auto start = [window] { return Vec2{window.width, RandArea(window.height, 2 * window.height)}; };
    // Ends past the left edge and lower than it began: with a window height of 1000, a start at
    // 1500 leads to between 1400 and 1000.
    auto end = [window](float y) { return Vec2{-200, RandArea(y - 100, y - window.height / 2)}; };
    CComet* comet = CComet::create();
    addChild(comet);
    comet->SetMoveParam({.start = start,
                         .end = end,
                         .duration = [] { return RandArea(0.75f, 5); },
                         .delay = [] { return RandArea(0.5f, 5); },
                         .opacity = 127});
    comet->Play(effectOf(record.name));
    return comet;
}

void CMap_v010100::AddStardustUVScroll(bool flipX) {
    constexpr int kLinear = 9729, kRepeat = 10497;
    Texture2D* texture = CAppTool::pTexture(ImagePath("map_stardust01.png"));
    if (!texture) return;
    // Repeating lets the area below, as large as the map, be tiled with a smaller picture.
    texture->setParameters(kLinear, kLinear, kRepeat, kRepeat);
    Sprite* dust = Sprite::createWithTexture(texture, {{}, size_});
    dust->setTag(kStardustTag);
    dust->setPosition(size_.width / 2, size_.height / 2);
    dust->setFlippedX(flipX);
    dust->setFlippedY(true);
    dust->setBlendFunc(BlendFunc::kAdditive);
    addChild(dust, kStardustZ);
    shaders_.push_back({dust, "GalaxyShader", toRadians(0.25f)});
}

// It keeps its place, and turns about the middle of the map's lower edge.
void CMap_v010100::SetRotationToObject(Sprite* sprite) {
    Node* pivot = Node::create();
    pivot->setPosition(size_.width / 2, 0);
    addChild(pivot, kPivotZ);
    // With a map width of 640, a sprite at 500, 900 becomes 180, 900 relative to the pivot at 320,
    // 0, and so stays where it was.
    sprite->setPosition(sprite->getPosition() - pivot->getPosition());
    pivot->addChild(sprite);
    rotations_.push_back({pivot, RandArea(0.25f, 1)});
}

void CMap_v010100::FlippedY(bool flipped) {
    flipped_ = flipped;
    // A scale of -1 turns both axes about the origin. Moving the origin to the far corner brings
    // the map back into view, so that the point 0, 0 lies at the upper right.
    setScale(flipped ? -1 : 1);
    setPosition(flipped ? Vec2{size_.width, size_.height} : Vec2());
}

// Restarts each shader from 0 with a state for the current program. An entry whose program can't
// be had keeps its former state.
void CMap_v010100::ResumeShader() {
    for (tShaderParam& shader : shaders_) {
        Program* program = CAppTool::GLProgram(shader.program);
        if (!program) continue;
        shader.timer = 0;
        shader.state = ProgramState::shared(program);
        shader.state->setFloat("u_timer", 0);
        shader.sprite->setProgramState(shader.state.get());
    }
}

void CMap_v010100::update(float time) {
    constexpr float kArc = 150;
    for (tShaderParam& shader : shaders_) {
        // The timer wraps at a full circle, so it never grows large enough to lose precision.
        shader.timer = std::fmod(shader.timer + time * shader.speed, 2 * kPi);
        if (shader.state) shader.state->setFloat("u_timer", shader.timer);
    }
    for (tRotateParam& rotation : rotations_) {
        rotation.degrees += time * rotation.speed;
        // The angle runs through an arc from -75 to 75 degrees. At 75.5 it jumps back to -74.5 and
        // draws a new speed, so later rounds differ from the first.
        if (rotation.degrees > kArc / 2) {
            rotation.degrees -= kArc;
            rotation.speed = RandArea(0.25f, 1.5f);
        }
        rotation.pivot->setRotation(-rotation.degrees);
    }
}
