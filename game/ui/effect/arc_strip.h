// A picture bent into a band along an arc between two points of the screen. The band grows from its start.
#pragma once

#include "engine/render/texture.h"
#include "engine/render/vertex.h"
#include "engine/scene/node.h"

class CTextureLay : public Node {
public:
    // Null with fewer than four segments, or without the picture.
    static CTextureLay* create(Vec2 start, Vec2 end, unsigned segments, const std::string& texture) {
        return makeRef<CTextureLay>(start, end, segments, texture);
    }
    bool init(Vec2 start, Vec2 end, unsigned segments, const std::string& texture);
    // Shows nothing more; the picture's memory is free again.
    void Terminate();

    void update(float time) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    RefPtr<Texture2D> texture_;
    std::vector<Vertex> band_;  // two for each point of the arc; places count from the middle of the screen
    size_t shown_ = 0;          // points of the arc
};
