/*
 * Collects what the nodes of a scene draw into a list of batches, then sorts the list and plays it
 * to OpenGL. The drawing, clip and stencil calls only add to the list; flush goes through it, and
 * use, bind and setValues send just the state that differs from what was told before. The viewport
 * supplies both the projection and the first clip, so it must be set before collecting begins. A
 * node can also be drawn at once or into a bitmap, with a list of its own in place of the frame's.
 */
#include "engine/render/renderer.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>

#include <cmath>
#include <cstddef>

#include "engine/render/collage.h"
#include "engine/render/draw_list.h"
#include "engine/render/program.h"
#include "engine/scene/node.h"

namespace {

// Lets through what is less transparent than the threshold.
const std::string kMaskFragment = R"(
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture0;
uniform float u_alphaThreshold;
void main() {
    float alpha = v_color.a * texture2D(u_texture0, v_texCoord).a;
    if (alpha <= u_alphaThreshold) discard;
    gl_FragColor = vec4(alpha);
}
)";

// The corners of all quads that one call can draw.
const std::vector<uint16_t>& quadIndices() {
    // Each quad is two triangles over corners in the order lower left, lower right, upper left,
    // upper right. The second quad gets 4, 5, 6, 6, 5, 7. A 16-bit index reaches 65536 vertices,
    // thus 16384 quads; the counter is wider, since it has to get to 65536 to end the loop.
    static const std::vector<uint16_t> indices = [] {
        std::vector<uint16_t> result;
        for (unsigned corner = 0; corner < 65536; corner += 4) {
            for (unsigned i : {0, 1, 2, 2, 1, 3}) result.push_back(static_cast<uint16_t>(corner + i));
        }
        return result;
    }();
    return indices;
}

// Whether a rectangle in any position touches an upright one. Where it only comes near it may say yes.
bool touches(const Rect& area, const Vec2 (&corners)[4]) {
    // One corner inside settles it. Otherwise the upright box around all four corners is compared,
    // which also catches a rectangle that covers the whole area with its corners outside.
    if (area.contains(corners[0])) return true;
    auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    auto [low, high] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return area.intersects({left, low, right - left, high - low});
}

// With a piece, the texture coordinates are converted from the single picture to its place in the
// collage; positions and colours stay as they are.
void copy(std::span<const Vertex> from, Vertex* to, const CollagePiece* piece) {
    if (!piece) {
        std::ranges::copy(from, to);
        return;
    }
    for (const Vertex& vertex : from)
        *to++ = {vertex.position, vertex.color, piece->toCollage(vertex.texCoord)};
}

}  // namespace

struct Renderer::Impl {
    // Without one, frames are still collected, sorted and counted, but not painted.
    bool hasContext;
    // Once false, a frame is painted only if some function waits in afterFrame.
    bool isWatched = true;
    DrawList list;
    Viewport viewport;
    Mat4 projection;
    unsigned drawCalls = 0, vertexCount = 0;
    std::vector<std::function<void()>> afterFrame;
    RefPtr<Texture2D> white;  // for plain colour
    RefPtr<Program> picture, enlarged, mask;
    // Takes the place of the material's own state while a mask is drawn.
    RefPtr<ProgramState> maskState;
    bool drawingMask = false;
    // How many stencils are open while the list is played, and so also the number of the next free
    // bit.
    int stencilDepth = 0;

    // What OpenGL has been told since the flush began. Nobody else talks to it meanwhile.
    struct Told {
        Program* program = nullptr;
        std::array<Texture2D*, 8> textures{};  // by unit; every graphics card has so many
        size_t unit = 0;
        // Empty at first, so the first batch of a flush sends its blending in any case. The same
        // goes for the origin.
        std::optional<BlendFunc> blend;
        std::optional<uint32_t> origin;
    } told;

    Rect seen() const;
    const CollagePiece* findPiece(Material& material);
    void draw(const DrawList::Batch& batch);
    void use(const DrawList::Batch& batch);
    void bind(size_t unit, Texture2D* texture);
    void setValues(const ProgramState& state);
    static void pointTo(const Vertex& first);
    void clip(const Rect& world);
    void beginMask(float alphaThreshold);
    void beginContent();
    void endStencil();
};

Renderer::Renderer(bool hasContext) : impl_(std::make_unique<Impl>()) {
    impl_->hasContext = hasContext;
    // Multiplying by opaque white leaves the vertex colour as it is, so plain areas can go through
    // the picture programs.
    Bitmap pixel = Bitmap::create(1, 1);
    pixel.pixels.assign(4, 255);
    impl_->white = Texture2D::create(std::move(pixel));
    impl_->picture = ProgramCache::get().find(ProgramCache::kPicture);
    impl_->enlarged = ProgramCache::get().find(ProgramCache::kEnlarged);
    impl_->mask = Program::create(ProgramCache::pictureVertexText(), kMaskFragment);
    impl_->maskState = ProgramState::create(impl_->mask.get());
    setViewport({});
    // The viewport is still empty here, so the clip is empty too and isSeen finds nothing until a
    // real viewport is set and the list restarts.
    impl_->list.restart(impl_->seen());
}

Renderer::~Renderer() = default;

// --- Collecting ---

void Renderer::drawFrame(Node& scene) {
    Collage::get().beginFrame();
    impl_->drawCalls = impl_->vertexCount = 0;
    impl_->list.restart(impl_->seen());
    scene.visit(this, Mat4(), 0);
    const bool paints = impl_->hasContext && (impl_->isWatched || !impl_->afterFrame.empty());
    if (paints) {
        // glClear keeps to the scissor box, so the test must be off for the whole canvas to be
        // cleared.
        glDisable(GL_SCISSOR_TEST);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    }
    flush(paints);
    // Taken out before they run: a function that calls afterFrame again is put down for the next
    // frame and does not change the vector that is being walked.
    auto functions = std::exchange(impl_->afterFrame, {});
    for (auto& function : functions) function();
}

void Renderer::skipUnwatchedFrames() { impl_->isWatched = false; }

void Renderer::drawNow(Node& node, const Mat4& transform) {
    // The frame may just be collecting.
    DrawList outer = std::exchange(impl_->list, {});
    // The new list starts with the whole visible area, so clips that are open in the outer list do
    // not cut this node.
    impl_->list.restart(impl_->seen());
    node.visit(this, transform, Node::kMoved);
    // Paints even where drawFrame would skip an unwatched frame.
    flush(impl_->hasContext);
    impl_->list = std::move(outer);
}

Bitmap Renderer::drawPicture(Node& node, int width, int height) {
    if (!impl_->hasContext || width <= 0 || height <= 0) return {};
    GLuint buffers[2] = {};  // colour, stencil
    GLuint target = 0;
    glGenRenderbuffers(2, buffers);
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    const GLenum kinds[][2] = {{GL_COLOR_ATTACHMENT0, GL_RGBA8_OES},
                               {GL_STENCIL_ATTACHMENT, GL_STENCIL_INDEX8}};
    for (int i = 0; i < 2; ++i) {
        glBindRenderbuffer(GL_RENDERBUFFER, buffers[i]);
        glRenderbufferStorage(GL_RENDERBUFFER, kinds[i][1], width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, kinds[i][0], GL_RENDERBUFFER, buffers[i]);
    }
    Bitmap result;
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE) {
        Viewport screen = impl_->viewport;
        Size size{static_cast<float>(width), static_cast<float>(height)};
        // Design, pixels and canvas all get the same size, so one unit of the node's space is one
        // pixel of the bitmap.
        setViewport({size, {{}, size}, size});
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
        drawNow(node);
        // Must come before the old viewport returns and the framebuffer is unbound: readPixels
        // takes its size from the viewport's canvas and its pixels from the framebuffer that is
        // bound.
        result = readPixels();
        setViewport(screen);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &target);
    glDeleteRenderbuffers(2, buffers);
    return result;
}

// The one that the material's picture has in the collage, if any: then the material is turned into that.
const CollagePiece* Renderer::Impl::findPiece(Material& material) {
    // Programs of their own may want to know where the picture ends.
    if (!hasContext || material.state) return nullptr;
    // A missing texture is looked up as the white one, so plain colour can share the collage with
    // pictures. If a piece comes back, the material already names the collage, and the caller must
    // convert its texture coordinates with that piece. Otherwise the material is unchanged.
    const CollagePiece* piece = Collage::get().find(material.texture ? *material.texture : *white);
    if (piece) material.texture = &Collage::get();
    return piece;
}

void Renderer::drawRect(float globalZ, Material material, const Mat4& transform, Size size, Color4 color,
                        const std::array<Vec2, 4>& texCoords) {
    // The matrix is stored by columns: 0 and 1 hold the x axis, 4 and 5 the y axis, 12 and 13 the
    // shift. A 10 by 20 rectangle moved to (5, 5) gets the corners (5, 5), (15, 5), (5, 25), (15,
    // 25), in the order that quadIndices expects.
    const float* m = transform.m;
    Vec2 origin{m[12], m[13]}, right{m[0] * size.width, m[1] * size.width},
        up{m[4] * size.height, m[5] * size.height};
    Vec2 corners[] = {origin, origin + right, origin + up, origin + right + up};
    if (!touches(impl_->list.getClip(), corners)) return;
    const CollagePiece* piece = impl_->findPiece(material);
    Vertex* vertex = impl_->list.addQuads(globalZ, material, 4);
    for (int i = 0; i < 4; ++i)
        vertex[i] = {corners[i], color, piece ? piece->toCollage(texCoords[i]) : texCoords[i]};
}

// Takes four vertices for each quad. Nothing is tested against the clip here, unlike in drawRect;
// a caller can ask isSeen first. Long input is split into parts of at most kMaxVertices, all with
// the same piece.
void Renderer::drawQuads(float globalZ, Material material, std::span<const Vertex> vertices) {
    const CollagePiece* piece = impl_->findPiece(material);
    while (!vertices.empty()) {
        auto part = vertices.first(std::min(vertices.size(), DrawList::kMaxVertices));
        copy(part, impl_->list.addQuads(globalZ, material, part.size()), piece);
        vertices = vertices.subspan(part.size());
    }
}

void Renderer::drawTriangles(float globalZ, Material material, std::span<const Vertex> vertices,
                             std::span<const uint16_t> indices) {
    const CollagePiece* piece = impl_->findPiece(material);
    // The indices count from the first vertex of this call. Nothing is split here, and when the
    // list returns null there is nothing to fill.
    if (Vertex* to = impl_->list.addTriangles(globalZ, material, vertices.size(), indices))
        copy(vertices, to, piece);
}

void Renderer::pushClip(const Rect& world) { impl_->list.pushClip(world); }

void Renderer::popClip() { impl_->list.popClip(); }

bool Renderer::isSeen(const Rect& world) const { return impl_->list.getClip().intersects(world); }

void Renderer::beginStencil(float alphaThreshold) { impl_->list.beginStencil(alphaThreshold); }

void Renderer::beginStencilContent() { impl_->list.beginStencilContent(); }

void Renderer::endStencil() { impl_->list.endStencil(); }

void Renderer::setViewport(const Viewport& viewport) {
    impl_->viewport = viewport;
    // The projection applies from the next flush, while the list takes over the new visible area
    // only when it restarts.
    impl_->projection = Mat4::orthographic(0, viewport.design.width, 0, viewport.design.height, -1024, 1024);
}

unsigned Renderer::getDrawCalls() const { return impl_->drawCalls; }

unsigned Renderer::getVertexCount() const { return impl_->vertexCount; }

void Renderer::afterFrame(std::function<void()> function) {
    impl_->afterFrame.push_back(std::move(function));
}

std::vector<Renderer::Command> Renderer::getCommands() const {
    std::vector<Command> result;
    const DrawList& list = impl_->list;
    for (const DrawList::Batch& batch : list.batches) {
        // Stencil steps are batches without vertices. The list stays filled after a flush, so this
        // shows the last frame in its sorted order until the next one begins.
        if (batch.vertexCount == 0) continue;
        auto first = list.vertices.begin() + batch.firstVertex;
        result.push_back({batch.material, {first, first + batch.vertexCount}});
    }
    return result;
}

// The part of the design that lies on the canvas.
Rect Renderer::Impl::seen() const {
    const Rect& pixels = viewport.pixels;
    // Also keeps the divisions below from dividing by zero.
    if (pixels.width <= 0 || pixels.height <= 0) return {};
    Rect inside = pixels.intersection({{}, viewport.canvas});
    float x = viewport.design.width / pixels.width, y = viewport.design.height / pixels.height;
    // With a design 100 wide, shown 200 pixels wide from x = -50 on a canvas of 100, the scale is
    // 0.5: the visible part starts at (0 + 50) * 0.5 = 25 and is 50 wide.
    return {(inside.x - pixels.x) * x, (inside.y - pixels.y) * y, inside.width * x, inside.height * y};
}

// --- Drawing ---

void Renderer::flush(bool paints) {
    Impl& impl = *impl_;
    impl.list.sort();
    if (paints) {
        const Rect& pixels = impl.viewport.pixels;
        glViewport(std::lround(pixels.x), std::lround(pixels.y), std::lround(pixels.width),
                   std::lround(pixels.height));
        glEnable(GL_BLEND);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        glEnable(GL_SCISSOR_TEST);
        // Agrees with the unit 0 that a fresh told starts from; bind switches units only when the
        // two differ.
        glActiveTexture(GL_TEXTURE0);
        for (int attribute : {Program::Position, Program::Color, Program::TexCoord})
            glEnableVertexAttribArray(attribute);
        // Other code may have used OpenGL since the last flush, so nothing remembered from then
        // can be relied on.
        impl.told = {};
    }
    for (size_t i = 0; i < impl.list.batches.size(); ++i) {
        const DrawList::Batch& batch = impl.list.batches[i];
        if (batch.vertexCount > 0) ++impl.drawCalls;
        impl.vertexCount += batch.vertexCount;
        if (!paints) continue;
        // The scissor box is unknown at the first batch, so that one always sets it. It is set
        // before draw, so the clearing in beginMask is confined to it as well.
        if (i == 0 || batch.clip != impl.list.batches[i - 1].clip)
            impl.clip(impl.list.clips[batch.clip].world);
        impl.draw(batch);
    }
    if (paints) glDisable(GL_SCISSOR_TEST);
}

void Renderer::Impl::draw(const DrawList::Batch& batch) {
    switch (batch.kind) {
        case DrawList::Kind::Quads:
            use(batch);
            // The vertex arrays begin at the batch's origin, so the indices start at its distance
            // from there. With origin 1000 and first vertex 1008 that is 8 / 4 * 6 = 12, the third
            // quad, whose indices begin with 8.
            return glDrawElements(GL_TRIANGLES, batch.vertexCount / 4 * 6, GL_UNSIGNED_SHORT,
                                  &quadIndices()[(batch.firstVertex - batch.origin) / 4 * 6]);
        case DrawList::Kind::Triangles:
            use(batch);
            return glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_SHORT,
                                  &list.indices[batch.firstIndex]);
        case DrawList::Kind::StencilMask:
            return beginMask(batch.alphaThreshold);
        case DrawList::Kind::StencilContent:
            return beginContent();
        case DrawList::Kind::StencilEnd:
            return endStencil();
    }
}

void Renderer::Impl::use(const DrawList::Batch& batch) {
    const Material& material = batch.material;
    ProgramState* state = drawingMask ? maskState.get() : material.state;
    Program* program = state ? state->getProgram() : nullptr;
    // getName links at the first use. A program that does not link gives 0, and the picture
    // program steps in without the state's values.
    if (!program || !program->getName()) {
        state = nullptr;
        program = picture.get();
    }
    // It costs several times as much, which software drawing can't do without need.
    if (program == picture && viewport.pixels.width > 1.1f * viewport.design.width && enlarged->getName()) {
        // Reached when the design is shown more than 1.1 times as wide: 1000 units on 1200 pixels
        // qualify, on 1050 they do not.
        state = nullptr;
        program = enlarged.get();
    }
    // Has to happen before the setters below, since glUniform writes to the program in use.
    if (told.program != program) glUseProgram(program->getName());
    told.program = program;
    program->setMatrix(projection);
    Texture2D* texture = material.texture ? material.texture : white.get();
    bind(0, texture);
    if (program == enlarged) program->setSize(texture->getContentSize());
    if (state) setValues(*state);
    if (told.blend != material.blend) glBlendFunc(material.blend.source, material.blend.destination);
    told.blend = material.blend;
    // Batches with the same origin share the vertex arrays. The pointers lead straight into the
    // list's memory, so the list must not grow during a flush.
    if (told.origin != batch.origin) pointTo(list.vertices[batch.origin]);
    told.origin = batch.origin;
}

void Renderer::Impl::setValues(const ProgramState& state) {
    for (auto& [name, value] : state.getFloats()) state.getProgram()->setFloat(name, value);
    // Unit 0 belongs to the drawable's own texture, which leaves seven for the state. An empty
    // entry uses up no unit, and textures beyond the seventh are passed over.
    size_t unit = 1;
    for (auto& [name, texture] : state.getTextures()) {
        if (!texture || unit == told.textures.size()) continue;
        state.getProgram()->setTextureUnit(name, static_cast<int>(unit));
        bind(unit++, texture.get());
    }
}

void Renderer::Impl::bind(size_t unit, Texture2D* texture) {
    if (told.textures[unit] == texture) return;
    if (told.unit != unit) glActiveTexture(GL_TEXTURE0 + unit);
    // Its first use brings it to the graphics card, which binds it to the active unit, too.
    glBindTexture(GL_TEXTURE_2D, texture->getName());
    told.unit = unit;
    told.textures[unit] = texture;
}

void Renderer::Impl::pointTo(const Vertex& first) {
    glVertexAttribPointer(Program::Position, 2, GL_FLOAT, GL_FALSE, sizeof first, &first.position);
    // The colour's four bytes are scaled, so 255 arrives in the shader as 1.0.
    glVertexAttribPointer(Program::Color, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof first, &first.color);
    glVertexAttribPointer(Program::TexCoord, 2, GL_FLOAT, GL_FALSE, sizeof first, &first.texCoord);
}

void Renderer::Impl::clip(const Rect& world) {
    const Rect& pixels = viewport.pixels;
    float x = pixels.width / viewport.design.width, y = pixels.height / viewport.design.height;
    // The edges are rounded, not the width. Clips from 0 to 10.4 and from 10.4 to 20 at scale 1
    // both round the shared edge to 10, so they neither overlap nor leave a gap.
    auto left = std::lround(pixels.x + world.minX() * x), bottom = std::lround(pixels.y + world.minY() * y);
    auto right = std::lround(pixels.x + world.maxX() * x), top = std::lround(pixels.y + world.maxY() * y);
    glScissor(left, bottom, right - left, top - bottom);
}

// Each open stencil has a bit of its own. Its mask is drawn where all outer ones let it through.

void Renderer::Impl::beginMask(float alphaThreshold) {
    // At depth 1, outer is 1 and own is 2. The test compares only bit 0, and the replacement value
    // 3 goes through the write mask 2, so just bit 1 is set. At depth 0 there is no outer bit and
    // the test always passes.
    GLuint outer = (1u << stencilDepth) - 1, own = 1u << stencilDepth;
    ++stencilDepth;
    glEnable(GL_STENCIL_TEST);
    // Must precede the clear, which obeys this mask: only the own bit is wiped, and the outer
    // masks stay.
    glStencilMask(own);
    glClearStencil(0);
    glClear(GL_STENCIL_BUFFER_BIT);
    glStencilFunc(GL_EQUAL, outer | own, outer);
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    // The mask leaves its mark in the stencil alone; its colours are not to be seen.
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    maskState->setFloat("u_alphaThreshold", alphaThreshold);
    drawingMask = true;
}

void Renderer::Impl::beginContent() {
    // Content has to lie within all open masks: at depth 2 both bits are needed, so the value is
    // 3. Nothing is written to the stencil meanwhile.
    GLuint all = (1u << stencilDepth) - 1;
    glStencilMask(0);
    glStencilFunc(GL_EQUAL, all, all);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    drawingMask = false;
}

void Renderer::Impl::endStencil() {
    --stencilDepth;
    // Goes back to the content of the enclosing stencil, whose bit the inner one has not touched.
    if (stencilDepth > 0) return beginContent();
    // Opens all bits for writing again, otherwise the next frame's glClear would leave the stencil
    // as it is.
    glStencilMask(~0u);
    glDisable(GL_STENCIL_TEST);
}

Bitmap Renderer::readPixels() const {
    if (!impl_->hasContext) return {};
    Bitmap result = Bitmap::create(static_cast<int>(impl_->viewport.canvas.width),
                                   static_cast<int>(impl_->viewport.canvas.height));
    if (result.empty()) return {};
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, result.width, result.height, GL_RGBA, GL_UNSIGNED_BYTE, result.pixels.data());
    // OpenGL begins at the bottom.
    size_t row = size_t{4} * result.width;
    // Swaps each row with its mirror row. With a height of 5, rows 0 and 4 and rows 1 and 3 change
    // places, and row 2 stays.
    for (int y = 0; y < result.height / 2; ++y) {
        auto upper = result.pixels.begin() + y * row;
        std::swap_ranges(upper, upper + row, result.pixels.end() - (y + 1) * row);
    }
    return result;
}
