#include "engine/render/draw_list.h"

void DrawList::restart(const Rect& seen) {
    vertexCount = 0;
    indices.clear();
    batches.clear();
    customs.clear();
    clips.assign(1, {seen, 0});
    clip = 0;
    stencils_.clear();
    sorted_ = true;
}

DrawList::Batch& DrawList::batchFor(Kind kind, float globalZ, const Material& material, size_t moreVertices) {
    if (!batches.empty()) {
        Batch& last = batches.back();
        if (last.kind == kind && last.globalZ == globalZ && last.clip == clip && last.material == material &&
            last.vertexCount + moreVertices <= kMaxVertices) {
            return last;
        }
        if (globalZ < last.globalZ) sorted_ = false;
    }
    Batch& batch = batches.emplace_back();
    batch.kind = kind;
    batch.globalZ = globalZ;
    batch.material = material;
    batch.clip = clip;
    batch.firstVertex = static_cast<uint32_t>(vertexCount);
    batch.firstIndex = static_cast<uint32_t>(indices.size());
    return batch;
}

Vertex* DrawList::addVertices(size_t count) {
    size_t first = std::exchange(vertexCount, vertexCount + count);
    if (vertexCount > vertices.size()) vertices.resize(std::max(vertexCount, 2 * vertices.size()));
    return &vertices[first];
}

Vertex* DrawList::addQuads(float globalZ, const Material& material, size_t count) {
    batchFor(Kind::Quads, globalZ, material, count).vertexCount += count;
    return addVertices(count);
}

void DrawList::addTriangles(float globalZ, const Material& material, std::span<const Vertex> corners,
                            std::span<const uint16_t> triangles) {
    if (triangles.empty() || corners.size() > kMaxVertices) return;
    Batch& batch = batchFor(Kind::Triangles, globalZ, material, corners.size());
    std::ranges::copy(corners, addVertices(corners.size()));
    for (uint16_t index : triangles) indices.push_back(static_cast<uint16_t>(index + batch.vertexCount));
    batch.vertexCount += corners.size();
    batch.indexCount += triangles.size();
}

void DrawList::addCustom(float globalZ, std::function<void()> draw) {
    batchFor(Kind::Custom, globalZ, {}, kMaxVertices + 1).custom = customs.size();
    customs.push_back(std::move(draw));
}

void DrawList::pushClip(const Rect& world) {
    clips.push_back({clips[clip].world.intersection(world), clip});
    clip = clips.size() - 1;
}

void DrawList::beginStencil(float alphaThreshold) {
    batchFor(Kind::StencilMask, 0, {}, kMaxVertices + 1).alphaThreshold = alphaThreshold;
    stencils_.push_back(batches.size());
}

void DrawList::beginStencilContent() {
    sort(stencils_.back());
    batchFor(Kind::StencilContent, 0, {}, kMaxVertices + 1);
    stencils_.back() = batches.size();
}

void DrawList::endStencil() {
    sort(stencils_.back());
    stencils_.pop_back();
    batchFor(Kind::StencilEnd, 0, {}, kMaxVertices + 1);
}

// The parts of a stencil are ordered among themselves. To what is around them they are one thing at 0.
void DrawList::sort(size_t first) {
    if (!sorted_) {
        std::stable_sort(batches.begin() + first, batches.end(),
                         [](const Batch& a, const Batch& b) { return a.globalZ < b.globalZ; });
    }
    if (first == 0) return;
    for (size_t i = first; i < batches.size(); ++i) batches[i].globalZ = 0;
}
