// Collects what the nodes draw and hands it to OpenGL ES, or in tests to nobody.
//
// Drawables give vertices in world space (design units). Neighbours that share texture, program state and
// blend pair become one draw call. Commands run by global z, then in the order in which they came.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/color.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class Node;
class ProgramState;
class Texture2D;

// OpenGL values: 1 is GL_ONE, 770 GL_SRC_ALPHA, 0 GL_ZERO.
struct BlendFunc {
    int source = 1, destination = 771;
    bool operator==(const BlendFunc&) const = default;

    static const BlendFunc kNormal, kAdditive, kNotPremultiplied;
};

inline constexpr BlendFunc BlendFunc::kNormal{1, 771};
inline constexpr BlendFunc BlendFunc::kAdditive{770, 1};
inline constexpr BlendFunc BlendFunc::kNotPremultiplied{770, 771};

struct Vertex {
    Vec2 position;
    Color4 color;  // premultiplied
    Vec2 texCoord;
};

struct Material {
    Texture2D* texture = nullptr;   // none: plain colour
    ProgramState* state = nullptr;  // none: the built-in program that fits
    BlendFunc blend;
};

class Renderer {
public:
    // With a graphics context that is current, or without any: then commands are counted and can be looked
    // at.
    explicit Renderer(bool hasContext);
    ~Renderer();

    // Draws the scene and shows it.
    void drawFrame(Node& scene);
    // Draws one node that has no parent, at once, over what is there.
    void drawNow(Node& node, const Mat4& transform = {});

    // Four vertices a quad: lower left, lower right, upper left, upper right.
    void drawQuads(float globalZ, const Material& material, std::span<const Vertex> vertices);
    void drawTriangles(float globalZ, const Material& material, std::span<const Vertex> vertices,
                       std::span<const uint16_t> indices);
    // Runs while the frame is drawn, with the context current, in its place among the others.
    void drawCustom(float globalZ, std::function<void()> draw);

    // Shows what follows only inside the rectangle (world space); nests.
    void pushClip(const Rect& world);
    void popClip();
    // Shows what follows only where the stencil drawing has covered something; nests.
    void beginStencil(float alphaThreshold);
    void beginStencilContent();
    void endStencil();

    // Where the design lies in the window, in pixels; set by the view.
    void setViewport(Rect pixels, Size design);

    // Of the last frame.
    unsigned getDrawCalls() const { return drawCalls_; }
    unsigned getVertexCount() const { return vertexCount_; }

    // Runs after the frame is drawn, with the window's pixels still there.
    void afterFrame(std::function<void()> function);

    struct Command;
    // What the last frame drew, in order. For tests without a context.
    const std::vector<Command>& getCommands() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
    unsigned drawCalls_ = 0, vertexCount_ = 0;
};

struct Renderer::Command {
    Material material;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    bool custom = false;
};
