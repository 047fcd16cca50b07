// Collects what the nodes draw and hands it to OpenGL ES, or in tests to nobody.
//
// Drawables give vertices in world space (design units). Neighbours that share texture, program state and
// blend pair become one draw call; small pictures share a texture (collage.h). Commands run by global z, then
// in the order in which they came.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/render/bitmap.h"
#include "engine/render/vertex.h"

class Node;
class ProgramState;
class Texture2D;

struct Material {
    Texture2D* texture = nullptr;   // none: plain colour
    ProgramState* state = nullptr;  // none: the built-in program that fits
    BlendFunc blend;
    bool operator==(const Material&) const = default;
};

class Renderer {
public:
    // With a graphics context that is current, or without any: then commands are counted and can be looked
    // at.
    explicit Renderer(bool hasContext);
    ~Renderer();

    // Draws the scene; the view shows it.
    void drawFrame(Node& scene);
    // Draws one node that has no parent, at once, over what is there.
    void drawNow(Node& node, const Mat4& transform = {});
    // Draws one node without a parent into a picture of its own, at once. Empty without a context.
    Bitmap drawPicture(Node& node, int width, int height);

    // The rectangle from (0, 0) to `size` in a node's space. Corners come as lower left, lower right, upper
    // left, upper right.
    void drawRect(float globalZ, Material material, const Mat4& transform, Size size, Color4 color,
                  const std::array<Vec2, 4>& texCoords = {});
    // Four vertices a quad, in the same order.
    void drawQuads(float globalZ, Material material, std::span<const Vertex> vertices);
    void drawTriangles(float globalZ, Material material, std::span<const Vertex> vertices,
                       std::span<const uint16_t> indices);

    // Shows what follows only inside the rectangle (world space); nests.
    void pushClip(const Rect& world);
    void popClip();
    // False when nothing inside the rectangle would be seen, for the sake of the clip or the window's edge.
    bool isSeen(const Rect& world) const;
    // Shows what follows `beginStencilContent` only where the drawing before it was less transparent than the
    // threshold (0 to 1); nests up to eight deep.
    void beginStencil(float alphaThreshold);
    void beginStencilContent();
    void endStencil();

    // Where a picture lies on its canvas: the design, and the pixels that it covers, y from the bottom.
    struct Viewport {
        Size design{640, 1136};
        Rect pixels{0, 0, 640, 1136};
        Size canvas{640, 1136};  // pixels
        bool operator==(const Viewport&) const = default;
    };
    void setViewport(const Viewport& viewport);

    // Of the last frame.
    unsigned getDrawCalls() const;
    unsigned getVertexCount() const;

    // Runs after the next frame is drawn, with its pixels still there.
    void afterFrame(std::function<void()> function);
    // For a canvas that nobody watches: from now on only frames with such a function reach OpenGL.
    void skipUnwatchedFrames();
    // What is on the canvas; empty without a context.
    Bitmap readPixels() const;

    // What the last frame drew, in order. For tests without a context.
    struct Command {
        Material material;
        std::vector<Vertex> vertices;
    };
    std::vector<Command> getCommands() const;

private:
    void flush(bool paints);

    struct Impl;
    std::unique_ptr<Impl> impl_;
};
