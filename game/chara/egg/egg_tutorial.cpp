/*
 * Picks the tutorial that is due and leads through it in chains of steps, where the handler of a
 * chain's last button starts the next chain. For the first egg the way goes from the hatch button
 * through the shortcut dialog and back to the hatch button, then to the confirmation. An egg that
 * can hatch at the first push skips straight to the confirmation. The real work is done by the
 * callbacks that the screen fills in.
 */
#include "game/chara/egg/egg_tutorial.h"

#include "game/app/sound/sound.h"
#include "game/chara/egg/shortcut_dialog.h"
#include "game/data/master/string_param.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/ui/layout/bind.h"

using CTutorialTrait::Lead;
using namespace CTutorialUtil;

namespace {

tTutorialStep say(const char* key) { return {.text = tStringParam::ValueConvertByBR(key)}; }

tTutorialStep pointAt(Widget* root, const char* button, std::function<void()> then) {
    // The root must exist when the list is built, but the button is looked up when target is
    // called.
    return {.target = [=] { return CAppUIUtil::GetWidget(root, button); }, .then = std::move(then)};
}

}  // namespace

bool CEgg_Tutorial::Init() const {
    if (IsNeedTutorial(kHatching)) {
        gPlayBGMInLoop("bgm_035_story_intro", "bgm_035_story_loop");
        auto opened = [this](bool canHatch) { canHatch ? LeadConfirmation() : LeadShortcut(); };
        Lead(kHatching, {say("Tutorial_HatchShortCut_00"), say("Tutorial_HatchShortCut_01"),
                         pointAt(layout, "button_1", [this, opened] { pushHatchButton(opened); })});
    } else if (IsNeedTutorial(kComplete)) {
        gPlayBGM("bgm_002_home");
        Lead(kComplete, {say("Tutorial_HomeComplete_CharaDetail_00"), pointAt(layout, "button_back", back)});
    } else {
        // Neither is due, so the image below stays as it was.
        return false;
    }
    CAppUIUtil::SetVisible(layout, "img_zmr_txtbg", false);
    return true;
}

void CEgg_Tutorial::LeadShortcut() const {
    // Counted from 0, while the dialog's item buttons start at 2: index 1 is the item of button_3.
    constexpr size_t kSecondItem = 1;
    // Takes the dialog's normal way out, so the item queued one step earlier is sent before
    // LeadHatchButton goes on.
    auto close = [this] { shortcutDialog->SimplePushCloseButton([this] { LeadHatchButton(); }); };
    Widget* dialog = shortcutDialog->GetRoot();
    Lead(kHatching, {say("Tutorial_HatchShortCut_02"),
                     pointAt(dialog, "button_3", [this] { shortcutDialog->ButtonCallback(kSecondItem); }),
                     pointAt(dialog, "button_1", WithSound(Se::Cancel, close))});
}

void CEgg_Tutorial::LeadHatchButton() const {
    endCountdown();
    auto ask = [this] { askToHatch([this] { LeadConfirmation(); }); };
    Lead(kHatching,
         {say("Tutorial_HatchShortCut_03"), pointAt(layout, "button_1", WithSound(Se::Decide, ask))});
}

void CEgg_Tutorial::LeadConfirmation() const { Lead(kHatching, {pointAt(hatchQuestion, "button_1", hatch)}); }
