// Plays effect animations: moves their layers on with every frame and draws them. CAppXae (game/ui/xae/xae.h)
// is what screens use.
#pragma once

#include <functional>

#include "engine/render/vertex.h"
#include "engine/scene/node.h"
#include "game/ui/xae/textures.h"
#include "game/ui/xae/unit.h"

namespace nsXAE {

class CXAEPlayer : public Node {
public:
    using CUnit = nsXAE::CUnit;

    static CXAEPlayer* CreatePlayer(std::shared_ptr<const tImage> image,
                                    std::shared_ptr<const CXAETextureCache> textures) {
        return makeRef<CXAEPlayer>(std::move(image), std::move(textures));
    }
    bool init(std::shared_ptr<const tImage> image, std::shared_ptr<const CXAETextureCache> textures);

    const tImage& Image() const { return *image_; }
    size_t NumAnimations() const { return image_->roots.size(); }
    // Empty for none.
    std::string pAnimationName(size_t animation) const;

    // --- What plays. Units belong to the player; a new one stands still until its Play ---
    // An animation that isn't there is an empty one, which ends at once.
    CUnit* CreateUnit(size_t animation);
    CUnit* CreateUnitFromItemID(size_t item);
    void DestroyUnit(const CUnit* unit);
    void DestroyAllUnit();

    void SetSpeed(float speed) { speed_ = speed; }
    // Every frame counts this many seconds, however long it was; 0 goes back to the true ones.
    void SetFixedDelta(float seconds) { fixedDelta_ = seconds; }
    void UpdateEnable(bool enabled) { updateEnabled_ = enabled; }
    bool IsUpdateEnable() const { return updateEnabled_; }
    void DrawPause(bool paused) { drawPaused_ = paused; }
    bool IsDrawPause() const { return drawPaused_; }
    void setGlobalZOrder2Sprites(float globalZ) { spriteZ_ = globalZ; }
    // Pictures lose half a texel at each edge, so that nothing of their neighbours shows when they are
    // scaled.
    void SetStretchingTexel(bool on);

    // --- What is told. Functions may play, jump and destroy as they like ---
    // A unit has come to its end; `root` is false for a composition inside one. Runs once for a root unit.
    std::function<void(CUnit*, bool root)> onEnd;
    // A unit has come to the label where it was to stop. Runs once.
    std::function<void(CUnit*)> onLabelStop;
    // A layer has passed one of its markers; `again` when it was told in the step before, too.
    std::function<void(const std::string& text, const Mat4& layer, bool again)> onMarker;

    // --- Pictures, by their index; -1 for a name that isn't there ---
    int TextureIndex(const std::string& name) const { return image_->TextureIndex(name); }
    int TextureIndex(const Texture2D* texture) const;
    // The first picture of a source, or what tells a solid's size.
    int TextureIndexFromItemName(const std::string& item) const;
    void ForeachTextureName(const std::function<void(const std::string&)>& visit) const;
    Texture2D* pMainTexture(size_t index) const { return looks_[index].main.get(); }
    Texture2D* pSubTexture(size_t index) const { return looks_[index].replacement.get(); }
    Texture2D* pCurrentTexture(size_t index) const;
    // Shows another picture in its place: all of it, or the part that is told with the second one.
    void ChangeTexture(Texture2D* texture, size_t index, bool whole);
    void ChangeTextureCoordinate(const Rect& rect, size_t index, bool rotated);
    void RestoreTexture(size_t index) { ChangeTexture(nullptr, index, false); }

    void update(float time) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    friend class nsXAE::CUnit;

    // How one texture of the animation looks at the moment.
    struct tLook {
        RefPtr<Texture2D> main, replacement;
        Rect mainRect, replacementRect{0, 0, 1, 1};
        bool replacementRotated = false;
        // Worked out of the above
        Texture2D* texture = nullptr;
        Size size;
        std::array<Vec2, 4> texCoords;
    };
    void UpdateLook(size_t index);
    CUnit* Add(const tItem& composition);

    std::shared_ptr<const tImage> image_;
    std::shared_ptr<const CXAETextureCache> textures_;
    std::vector<tLook> looks_;
    std::vector<std::unique_ptr<CUnit>> units_;      // null where one was destroyed
    std::vector<std::unique_ptr<CUnit>> destroyed_;  // they may still be at work in this frame
    float speed_ = 1, fixedDelta_ = 0, spriteZ_ = 0;
    unsigned updates_ = 0;  // how many there were
    bool updating_ = false, updateEnabled_ = true, drawPaused_ = false, stretchesTexel_ = false;
};

}  // namespace nsXAE
