/*
 * Plays the compositions of a shared tImage. The units made by Add are moved on in update and
 * drawn in draw, in the order of their creation. For each texture of the image looks_ holds, at
 * the same index, what is shown for it now. UpdateLook has to run after each change to a look,
 * since it derives the size and the corners from it.
 */
#include "game/ui/xae/player.h"

#include <algorithm>

namespace nsXAE {

bool CXAEPlayer::init(std::shared_ptr<const tImage> image, std::shared_ptr<const CXAETextureCache> textures) {
    image_ = std::move(image);
    textures_ = std::move(textures);
    looks_.resize(image_->textures.size());
    for (size_t i = 0; i < looks_.size(); ++i) {
        const tTexture& texture = image_->textures[i];
        if (texture.isPicture) looks_[i].main = textures_->GetTexture(texture.name);
        if (looks_[i].main) {
            // The shares become lengths: in a texture 200 wide, left 0.25 and right 0.75 give x 50
            // and width 100.
            auto [width, height] = looks_[i].main->getContentSize();
            looks_[i].mainRect = {width * texture.left, height * texture.top,
                                  width * (texture.right - texture.left),
                                  height * (texture.bottom - texture.top)};
        }
        UpdateLook(i);
    }
    scheduleUpdate();
    return Node::init();
}

std::string CXAEPlayer::pAnimationName(size_t animation) const {
    return animation < NumAnimations() ? image_->items[image_->roots[animation]].name : "";
}

// --- Units ---

CUnit* CXAEPlayer::CreateUnit(size_t animation) {
    static const tItem empty;
    // An animation out of range still yields a unit, one of an item without layers, and not null.
    return Add(animation < NumAnimations() ? image_->items[image_->roots[animation]] : empty);
}

// The index is not tested here, so a -1 from ItemIndex must not be passed on.
CUnit* CXAEPlayer::CreateUnitFromItemID(size_t item) { return Add(image_->items[item]); }

CUnit* CXAEPlayer::Add(const tItem& composition) {
    // The player owns the unit. Its address stays the same when units_ grows, and update walks by
    // index because that may happen in the middle of its loop.
    return units_.emplace_back(std::make_unique<CUnit>(*this, composition, true)).get();
}

void CXAEPlayer::DestroyUnit(const CUnit* unit) {
    // The unit is only set aside and leaves an empty slot, since it may be in the middle of its
    // own Progress. Because of such slots a null argument must not match.
    for (auto& own : units_)
        if (own.get() == unit && unit) destroyed_.push_back(std::move(own));
}

void CXAEPlayer::DestroyAllUnit() {
    for (auto& unit : units_)
        if (unit) destroyed_.push_back(std::move(unit));
}

void CXAEPlayer::update(float time) {
    if (!updateEnabled_) return;
    // What is told meanwhile may take the player away, or bring it up to date once more.
    RefPtr<CXAEPlayer> held(this);
    bool within = std::exchange(updating_, true);
    // Only the outermost update clears up. In a nested one the outer loop still counts on its
    // indices, and a unit set aside may still be running.
    if (!within) {
        destroyed_.clear();
        std::erase(units_, nullptr);
    }
    ++updates_;
    // Counted in frames, sixty a second: 1/30 of a second at speed 1 is a step of 2.
    float step = (fixedDelta_ > 0 ? fixedDelta_ : time) * speed_ * 60;
    // New units begin at once.
    for (size_t i = 0; i < units_.size(); ++i)
        if (units_[i]) units_[i]->Progress(step);
    updating_ = within;
}

void CXAEPlayer::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (drawPaused_) return;
    for (auto& unit : units_)
        if (unit) unit->Draw(renderer, transform, nullptr);
}

// --- Pictures ---

void CXAEPlayer::UpdateLook(size_t index) {
    const tTexture& data = image_->textures[index];
    tLook& look = looks_[index];
    look.texture = pCurrentTexture(index);
    // Without a texture, as for a plain colour, the size comes from the file.
    if (!look.texture) {
        look.size = {static_cast<float>(data.width), static_cast<float>(data.height)};
        return;
    }
    Rect rect = look.replacement ? look.replacementRect : look.mainRect;
    bool rotated = look.replacement && look.replacementRotated;
    // Taken before the rect shrinks, so the picture keeps its full size on the screen.
    look.size = rect.size();
    // Moves each edge half a pixel inwards: 10 to 20 becomes 10.5 to 19.5.
    if (stretchesTexel_) rect = {rect.x + 0.5f, rect.y + 0.5f, rect.width - 1, rect.height - 1};
    Size whole = look.texture->getContentSize();
    auto coord = [&](float x, float y) {
        // A rotated picture lies on its side in the texture, while the rect has its upright width
        // and height. For a rect at 10, 20 of 30 by 40, the upper left corner is found at 50, 20
        // and the upper right one at 50, 50.
        Vec2 place = rotated ? Vec2{rect.x + rect.height - y, rect.y + x} : Vec2{rect.x + x, rect.y + y};
        return Vec2{place.x / whole.width, place.y / whole.height};
    };
    look.texCoords = {coord(0, rect.height), coord(rect.width, rect.height), coord(0, 0),
                      coord(rect.width, 0)};
}

void CXAEPlayer::SetStretchingTexel(bool on) {
    stretchesTexel_ = on;
    for (size_t i = 0; i < looks_.size(); ++i) UpdateLook(i);
}

int CXAEPlayer::TextureIndex(const Texture2D* texture) const {
    // Looks only at the image's own textures, not at replacements.
    auto place = std::find_if(looks_.begin(), looks_.end(), [&](auto& look) { return look.main == texture; });
    return !texture || place == looks_.end() ? -1 : static_cast<int>(place - looks_.begin());
}

int CXAEPlayer::TextureIndexFromItemName(const std::string& item) const {
    int index = image_->ItemIndex(item);
    // Gives the first frame of a picture; compositions have no textures and give -1.
    return index < 0 || image_->items[index].textures.empty() ? -1 : image_->items[index].textures[0];
}

void CXAEPlayer::ForeachTextureName(const std::function<void(const std::string&)>& visit) const {
    for (const tTexture& texture : image_->textures) visit(texture.name);
}

Texture2D* CXAEPlayer::pCurrentTexture(size_t index) const {
    Texture2D* replacement = pSubTexture(index);
    return replacement ? replacement : pMainTexture(index);
}

void CXAEPlayer::ChangeTexture(Texture2D* texture, size_t index, bool whole) {
    looks_[index].replacement = texture;
    // A null texture brings back the image's own. If `whole` is false, the rect of the last
    // replacement stays in force until ChangeTextureCoordinate sets another.
    if (texture && whole) return ChangeTextureCoordinate({{}, texture->getContentSize()}, index, false);
    UpdateLook(index);
}

void CXAEPlayer::ChangeTextureCoordinate(const Rect& rect, size_t index, bool rotated) {
    looks_[index].replacementRect = rect;
    looks_[index].replacementRotated = rotated;
    UpdateLook(index);
}

}  // namespace nsXAE
