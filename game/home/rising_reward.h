// How things are collected on the home: a bubble pops up, a tap sends the request, and when that has
// succeeded the reward rises from its place and fades.
//
//     nsHomeReward::Collect(GetParent(), "homerent_t", {rewardPanel}, [this] { collected_ = true; });
//
// The request's next scene is a CRisingReward, which fills the panels.
#pragma once

#include "game/menu/menu_dialog.h"

// Draws nothing of its own: the panels are the home's. It blocks touches until they have risen, and leaves
// with a parameter.
class CRisingReward : public TMenuDialog<std::vector<RefPtr<Widget>>> {
protected:
    explicit CRisingReward(const char* sound, float height = 80) : sound_(sound), height_(height) {}
    virtual void FillPanel(Widget* panel) = 0;

private:
    const char* GetJsonPath() const override { return "UI/template.json"; }
    void SetUp() override;

    const char* sound_;  // may be null
    float height_;
};

namespace nsHomeReward {

void Collect(CMenuDialogBaseNode* home, const char* request, std::vector<RefPtr<Widget>> panels,
             std::function<void()> onSuccess);
// Puts a node where another one is seen.
void MoveOnto(Node* node, const Node* target);
// The picture of an item in an image of the panel; an unknown item leaves the old one.
void ShowItem(Widget* panel, const char* image, const std::string& itemId);

// --- Bubbles ---
void PopUp(Node* bubble, std::function<void()> done = nullptr);
void Pulse(Node* node);
void PopAway(Node* bubble, std::function<void()> done);

}  // namespace nsHomeReward
