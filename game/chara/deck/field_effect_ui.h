// Tells under each member of a deck what the stage does to it: up to three lines with an arrow up or down, or
// with a medal for an event's bonus. More than three take turns.
#pragma once

#include "engine/ui/widgets.h"
#include "game/data/master/quest/world_param.h"

struct tUserCharaOne;

class CFieldEffectUI {
public:
    // Separated by "|"; unknown ones are left out.
    void SetIDs(const std::string& ids);
    bool IsEmpty() const { return !hasIds_; }
    void GetParamToAccompanyBonusCharas(const tWorldParam* world);
    // Takes the model of a line, "panel_status", out of the layout.
    void RegistOriginalPanel(Widget* layout);

    // The area is hidden when this is not enabled, nobody stands there, or no effects are named.
    void InitEnableDeckCharaUI(bool enabled, Widget* area, const tUserCharaOne* chara) const;

private:
    void TryRegistPanel(Widget* area) const;

    RefPtr<Widget> model_;
    bool hasIds_ = false;
    std::vector<const tFieldEffectParam*> effects_;
    std::vector<tWorldParam::tAccompanyBonusChara> bonuses_;
};
