// The gauge of hit points over an actor, or for a raid boss at the top of the screen. Two arrows tell whether
// buffers raise or lower the actor's values.
#pragma once

#include "game/battle/ui/rounded_controller.h"

namespace nsBattle {
namespace nsCharacter {
class CRaidBoss;
class CTargetable;
}  // namespace nsCharacter

namespace nsUI {

class CHitPoint : public Widget {
public:
    // With the layout for that class of actors.
    template <class Actor = nsCharacter::CTargetable>
    static CHitPoint* create() {
        auto* gauge = makeRef<CHitPoint>();
        gauge->initWithJson(GetJsonPath<Actor>());
        return gauge;
    }
    template <class Actor>
    static const char* GetJsonPath() {
        return std::is_same_v<Actor, nsCharacter::CRaidBoss> ? "UI/battle_raid_hp.json"
                                                             : "UI/battle_hitpoint.json";
    }
    // Without its layout it shows nothing.
    bool initWithJson(const std::string& path);
    const char* GetClassName() const { return "CHitPoint"; }

    void SetOwner(nsCharacter::CTargetable* owner);
    nsCharacter::CTargetable* GetOwner() const { return owner_.get(); }
    void Percent(int percent) { bar_.Percent(percent); }
    int Percent() const { return bar_.Percent(); }
    void Color(Color3 color);
    Color3 Color() const { return color_; }
    void SetElementRelationEnabled(bool enabled);
    // It keeps over its owner's head, as its child.
    void Trackable(bool tracks) { tracks_ = tracks; }
    bool Trackable() const { return tracks_; }

    // Then it is seen only for three seconds after `Show`, and while its owner has a buffer.
    void AutoHide(bool hides) { hidesItself_ = hides; }
    bool AutoHide() const { return hidesItself_; }
    void Show();
    void Hide() { hidden_ = true; }

    // In every step, and once a frame.
    void Progress(float time);
    void Update();

protected:
    Widget* createCloneInstance() override { return nullptr; }

private:
    Layout* root_ = nullptr;
    ImageView *front_ = nullptr, *raised_ = nullptr, *lowered_ = nullptr, *element_ = nullptr;
    TextBMFont *now_ = nullptr, *maximum_ = nullptr, *name_ = nullptr;
    CLagBar bar_;
    WeakPtr<nsCharacter::CTargetable> owner_;
    Color3 color_{0, 0, 0};
    float timeLeft_ = 0;
    bool hidesItself_ = false, hidden_ = false, tracks_ = false;
};

}  // namespace nsUI
}  // namespace nsBattle
