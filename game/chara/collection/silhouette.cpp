/*
 * Gives an image a shader program, color and opacity, and leaves a small child node on it that
 * sets the program again after a shader reset.
 */
#include "game/chara/collection/silhouette.h"

#include "engine/render/program.h"
#include "game/ui/effect/shader.h"

namespace {

// Hangs on the image, and gives it its program again when the programs have been made anew.
class CShaderKeeper : public Node {
public:
    // The callback holds this, so the destructor has to take it back by its handle.
    CShaderKeeper() : handle_(CGameTool::RegistResetShaderTarget([this] { Apply(); })) {}
    ~CShaderKeeper() override { CGameTool::UnRegistResetShaderTarget(handle_); }

    void Apply() const {
        auto* image = static_cast<ImageView*>(getParent());
        // An empty or unknown name ends in a null state.
        Program* found = program.empty() ? nullptr : ProgramCache::get().find(program);
        if (image && image->getSprite())
            image->getSprite()->setProgramState(found ? ProgramState::shared(found) : nullptr);
    }

    std::string program;

private:
    unsigned handle_;
};

}  // namespace

void SetImageShader(ImageView* image, const std::string& program, Color3 color, uint8_t opacity) {
    constexpr const char* kKeeper = "shader_keeper";
    if (!image) return;
    auto* keeper = static_cast<CShaderKeeper*>(image->getChildByName(kKeeper));
    // The keeper is found again by name, so repeated calls don't pile up callbacks. It must be a
    // child before Apply, which reaches the image through getParent.
    if (!keeper) image->addChild(keeper = makeRef<CShaderKeeper>(), 0, kKeeper);
    keeper->program = program;
    keeper->Apply();
    image->setColor(color);
    image->setOpacity(opacity);
}
