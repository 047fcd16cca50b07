// All about the actor that the player has touched: name, level, hit points, DNA and what lies on it.
#pragma once

#include <optional>

#include "game/battle/ui/rounded_controller.h"
#include "game/ui/list/panel_list.h"

namespace nsBattle {
namespace nsCharacter {
class CTargetable;
}

namespace nsUI {

class CStatus : public Node, public CScrollPaneListMenu {
public:
    enum tStyle { kOwn, kHelper, kEnemy };

    static CStatus* create() { return makeRef<CStatus>(); }
    bool init() override;
    const char* GetClassName() const override { return "CStatus"; }

    // Without an owner it keeps what it showed last.
    void SetOwner(nsCharacter::CTargetable* owner);
    nsCharacter::CTargetable* GetOwner() const { return owner_.get(); }
    void Show(int style);
    void Hide() { Turn(0); }
    // The name of the player to whom the actor belongs.
    void ShowUser(bool shown);
    void Progress(float time);

protected:
    void PanelSetting_Unique(unsigned index, Layout* panel) override;

private:
    void Turn(float scale);
    void ShowWhoItIs(const nsCharacter::CTargetable& owner);
    void ShowHowItIs(const nsCharacter::CTargetable& owner);

    Layout *root_ = nullptr, *window_ = nullptr;
    TextBMFont* hitPoints_ = nullptr;
    std::optional<std::pair<int, int>> shown_;  // the hit points in that text
    CLagBar bar_;
    std::vector<std::pair<std::string, int>> conditions_;  // the names and types of the buffers
    WeakPtr<nsCharacter::CTargetable> owner_;
    bool ownerIsNew_ = false;
    struct {
        float now = 0, from = 0, to = 0, progress = 0;
    } scale_;
};

}  // namespace nsUI
}  // namespace nsBattle
