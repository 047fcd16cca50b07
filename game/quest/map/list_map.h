// A map in the first form: a list of pictures and effects, each with its place and its way to move.
#pragma once

#include "engine/render/program.h"
#include "engine/render/sprite.h"
#include "game/quest/map/map_base.h"

namespace CMapAnalyzer_v010100 {

struct tPack {
    int tag = 0;
    std::string name;
    float x = 0, y = 0;
    int priority = 0, index = 0, actionId = 0, pattern = 0;
    bool flipX = false, flipY = false;
};
// In the order of the text; none when it is no JSON. A value of the wrong type counts as its default.
std::vector<tPack> Analyze(const std::string& text);

}  // namespace CMapAnalyzer_v010100

class CMap_v010100 : public CMapBase {
public:
    using tPack = CMapAnalyzer_v010100::tPack;
    enum eAction { kWave, kStardust, kRotate, kFloat, kBlink };

    // False without records.
    bool init(const std::vector<tPack>& records);
    using CMapBase::init;
    void update(float time) override;
    bool IsUIFlipped() const override { return flipped_; }

private:
    struct tShaderParam {
        RefPtr<Sprite> sprite;
        const char* program;
        float speed;  // radians a second
        float timer = 0;
        RefPtr<ProgramState> state;
    };
    struct tRotateParam {
        RefPtr<Node> pivot;
        float speed;  // degrees a second
        float degrees = 0;
    };

    void ResumeShader() override;
    Node* AddSprite(const tPack& record);
    Node* AddXae(const tPack& record);
    Node* AddCommet(const tPack& record);
    void AddStardustUVScroll(bool flipX);
    void SetRotationToObject(Sprite* sprite);
    void FlippedY(bool flipped);
    Vec2 PlaceOf(const tPack& record) const;

    Size size_;
    std::vector<tShaderParam> shaders_;
    std::vector<tRotateParam> rotations_;
    bool flipped_ = false;
};
