// What a walk through the tree wants drawn. Neighbours of one kind and look grow together.
#pragma once

#include "engine/render/renderer.h"

struct DrawList {
    static constexpr size_t kMaxVertices = 65536;  // what 16-bit indices reach

    enum class Kind : uint8_t { Quads, Triangles, StencilMask, StencilContent, StencilEnd };

    struct Batch {
        Kind kind;
        float globalZ;
        Material material;
        uint32_t clip = 0;    // index in `clips`
        uint32_t origin = 0;  // the vertex that indices count from: the same for most of a frame
        uint32_t firstVertex = 0, vertexCount = 0;
        uint32_t firstIndex = 0, indexCount = 0;  // triangles only
        float alphaThreshold = 0;
    };
    struct Clip {
        Rect world;
        uint32_t outer;
    };

    std::vector<Vertex> vertices;  // the first `vertexCount` are in use: the rest is room that stays
    size_t vertexCount = 0;
    std::vector<uint16_t> indices;
    std::vector<Batch> batches;
    std::vector<Clip> clips;
    uint32_t clip = 0;

    void restart(const Rect& seen);
    // Room for whole quads, at most 65536 vertices, to be filled at once.
    Vertex* addQuads(float globalZ, const Material& material, size_t count) {
        return add(Kind::Quads, globalZ, material, count);
    }
    // Room for the corners of triangles, to be filled at once; null when there are none or too many.
    Vertex* addTriangles(float globalZ, const Material& material, size_t count,
                         std::span<const uint16_t> triangles);
    void pushClip(const Rect& world);
    void popClip() { clip = clips[clip].outer; }
    const Rect& getClip() const { return clips[clip].world; }

    void beginStencil(float alphaThreshold);
    void beginStencilContent();
    void endStencil();

    // Brings the batches into the order in which they are drawn.
    void sort() { sort(0); }

private:
    void sort(size_t first);
    Vertex* add(Kind kind, float globalZ, const Material& material, size_t count);
    Batch& startBatch(Kind kind, float globalZ);

    size_t origin_ = 0;
    std::vector<size_t> stencils_;  // where the parts of the open ones begin
    bool sorted_ = true;
};
