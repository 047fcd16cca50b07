/*
 * Collects vertices, indices and batches in the order of the tree walk and puts the batches in
 * order of global Z at the end. A batch grows while kind, Z, clip and material stay the same;
 * otherwise startBatch opens a new one with the present clip and origin. Stencil parts are sorted
 * when they close, so the final sort cannot tear them apart.
 */
#include "engine/render/draw_list.h"

void DrawList::restart(const Rect& seen) {
    vertexCount = origin_ = 0;
    indices.clear();
    batches.clear();
    clips.assign(1, {seen, 0});
    clip = 0;
    stencils_.clear();
    sorted_ = true;
}

DrawList::Batch& DrawList::startBatch(Kind kind, float globalZ) {
    if (!batches.empty() && globalZ < batches.back().globalZ) sorted_ = false;
    Batch& batch = batches.emplace_back();
    batch.kind = kind;
    batch.globalZ = globalZ;
    batch.clip = clip;
    batch.origin = static_cast<uint32_t>(origin_);
    batch.firstVertex = static_cast<uint32_t>(vertexCount);
    batch.firstIndex = static_cast<uint32_t>(indices.size());
    return batch;
}

Vertex* DrawList::add(Kind kind, float globalZ, const Material& material, size_t count) {
    auto grows = [&](const Batch& last) {
        return last.kind == kind && last.globalZ == globalZ && last.clip == clip &&
               last.material == material && vertexCount + count <= origin_ + kMaxVertices;
    };
    if (batches.empty() || !grows(batches.back())) {
        // A batch of triangles may end anywhere: after 5 vertices the next batch begins at 8.
        vertexCount = (vertexCount + 3) / 4 * 4;  // the indices of quads go in steps of four
        // Indices have 16 bits, so the origin moves up as soon as the new vertices would lie
        // beyond their reach.
        if (vertexCount + count > origin_ + kMaxVertices) origin_ = vertexCount;
        startBatch(kind, globalZ).material = material;
    }
    batches.back().vertexCount += count;
    size_t first = std::exchange(vertexCount, vertexCount + count);
    // Growing may move the vertices, so a pointer from an earlier call is no longer good after
    // this.
    if (vertexCount > vertices.size()) vertices.resize(std::max(vertexCount, 2 * vertices.size()));
    return &vertices[first];
}

Vertex* DrawList::addTriangles(float globalZ, const Material& material, size_t count,
                               std::span<const uint16_t> triangles) {
    if (triangles.empty() || count > kMaxVertices) return nullptr;
    Vertex* corners = add(Kind::Triangles, globalZ, material, count);
    // The count is already added here. With origin 0 and 4 new vertices ending at 8, first is 4,
    // and index 2 becomes 6.
    const size_t first = vertexCount - count - origin_;
    for (uint16_t index : triangles) indices.push_back(static_cast<uint16_t>(first + index));
    batches.back().indexCount += triangles.size();
    return corners;
}

void DrawList::pushClip(const Rect& world) {
    clips.push_back({clips[clip].world.intersection(world), clip});
    clip = clips.size() - 1;
}

void DrawList::beginStencil(float alphaThreshold) {
    startBatch(Kind::StencilMask, 0).alphaThreshold = alphaThreshold;
    stencils_.push_back(batches.size());
}

void DrawList::beginStencilContent() {
    sort(stencils_.back());
    startBatch(Kind::StencilContent, 0);
    stencils_.back() = batches.size();
}

void DrawList::endStencil() {
    sort(stencils_.back());
    stencils_.pop_back();
    startBatch(Kind::StencilEnd, 0);
}

// The parts of a stencil are ordered among themselves. To what is around them they are one thing at 0.
void DrawList::sort(size_t first) {
    if (!sorted_) {
        // Stable, since batches of equal Z must keep the order of the walk.
        std::stable_sort(batches.begin() + first, batches.end(),
                         [](const Batch& a, const Batch& b) { return a.globalZ < b.globalZ; });
    }
    if (first == 0) return;
    for (size_t i = first; i < batches.size(); ++i) batches[i].globalZ = 0;
}
