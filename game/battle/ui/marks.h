// What bobs over an actor's head: the mark of the one that was touched, and the picture of the player to whom
// it belongs. `create` answers null without its pool.
#pragma once

#include "game/battle/ui/pool.h"

class ImageView;
class Layout;

namespace nsBattle {
namespace nsCharacter {
class CTargetable;
}

namespace nsUI {

class CMarker : public Node {
public:
    static constexpr size_t kPooled = 4;

    virtual void SetOwner(nsCharacter::CTargetable* owner);
    nsCharacter::CTargetable* GetOwner() const { return owner_.get(); }
    // Five seconds after it was shown.
    void AutoHide(bool hides) { hidesItself_ = hides; }
    bool AutoHide() const { return hidesItself_; }
    virtual void Hide() = 0;
    void Progress(float time);

protected:
    void Shown() { timeLeft_ = 5; }
    virtual void Place(Vec2 overOwner) = 0;

    Layout* root_ = nullptr;

private:
    WeakPtr<nsCharacter::CTargetable> owner_;
    float phase_ = 0, timeLeft_ = 0;
    bool hidesItself_ = false;
};

class CSelection : public CMarker {
public:
    enum tKind { kAlly, kEnemy };

    static CSelection* create() { return TPool<CSelection>::TakeIfThere(); }
    bool init() override;
    const char* GetClassName() const { return "CSelection"; }
    void Show(int kind);
    void Hide() override;

private:
    void Place(Vec2 overOwner) override;

    std::array<ImageView*, 2> marks_{};
};

// Its own position counts from the top of its owner.
class CUserIcon : public CMarker {
public:
    static CUserIcon* create() { return TPool<CUserIcon>::TakeIfThere(); }
    bool init() override;
    const char* GetClassName() const { return "CUserIcon"; }
    void SetOwner(nsCharacter::CTargetable* owner) override;
    void Show();
    void Hide() override;

private:
    void Place(Vec2 overOwner) override;
};

}  // namespace nsUI
}  // namespace nsBattle
