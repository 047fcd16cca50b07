// The panels of a battle's layout, from the back to the front. Everything that a battle shows hangs on one of
// them. A panel that the layout lacks is null, and what belongs there is left out.
#pragma once

#include <array>

#include "game/ui/layout/widget_trait.h"

namespace nsBattle::nsManager {

class CLayer : public Node {
public:
    enum tType {
        kFar,
        kBackground,
        kStageEffectBack,
        kSpecialAttackBack,
        kCharacter,
        kDropItem,
        kStageEffectFore,
        kSelection,
        kUserIcon,
        kDna,
        kFieldEffect,
        kSpecialAttackFore,
        kDamage,
        kSpaceship,
        kHighlight,
        kStatus,
        kHitPoint,
        kHeader,
        kCommentary,
        kTouchMask,
        kGameSpeed,
        kDirection,
        kNear,
        kTypes
    };

    // What shakes and moves as a whole.
    static constexpr tType kScenery[] = {kBackground, kStageEffectBack, kStageEffectFore};

    // Without its file a layer manager has no panels.
    static CLayer* create(const std::string& path);
    const char* GetClassName() const { return "CLayer"; }

    Layout* Get(tType type) const { return panels_[type]; }
    // A widget inside a panel, or null.
    template <class Kind>
    Kind* Find(tType type, std::string_view name) const {
        return CAppUIUtil::GetOrNull<Kind>(Get(type), name);
    }
    void Add(tType type, Node* node, int zOrder = 0) const;
    void Show(tType type, bool visible) const;

private:
    bool initWithJson(const std::string& path);

    std::array<Layout*, kTypes> panels_{};  // of the layout, which is a child
};

}  // namespace nsBattle::nsManager
