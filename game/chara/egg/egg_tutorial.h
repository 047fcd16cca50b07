// Leads through the detail of the first egg, from the shortcut to the hatching, and from that of the second
// one back home.
#pragma once

#include <functional>

class CShortHatchItemDialog;
class Widget;

struct CEgg_Tutorial {
    using Function = std::function<void()>;

    // All of the egg's screen, which the tutorial keeps the player from leaving.
    Widget* layout;
    CShortHatchItemDialog* shortcutDialog;
    Widget* hatchQuestion;
    // Its function is told, when a dialog has opened, whether the egg could hatch.
    std::function<void(std::function<void(bool)>)> pushHatchButton;
    std::function<void(Function opened)> askToHatch;
    Function hatch, back, endCountdown;

    // Answers whether one is due. The overlay closes before every request, so that a failure can begin anew.
    bool Init() const;

private:
    void LeadShortcut() const;
    void LeadHatchButton() const;
    void LeadConfirmation() const;
};
