/*
 * Creates tutorials, lays them over the screens and removes them again. CreateTutorial picks the
 * overlay by number, ties it to the open screen, gives it its closing callback and unfolds it. The
 * Try functions that take a number first ask whether it is due; those for forced operations then
 * drive the overlay through SetMessage and onTap. The login bonus overlay goes another way: it
 * hangs on a given parent and isn't tied to a screen.
 */
#include "game/menu/tutorial/tutorial_trait.h"

#include "engine/base/callback.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/scene_names.h"
#include "game/app/scene/z_orders.h"

namespace CTutorialUtil {
namespace {

// The bars can be touched between two lessons, and take a screen away just as its lesson begins. What the
// lesson would do next belongs to that screen.
void leaveWithScreen(CTutorialWidget* widget) {
    if (!CSceneManager::mpInstance) return;
    std::vector<std::string> open = CSceneManager::CollectSceneNames();
    std::erase_if(open, IsRequestSceneName);  // requests pass
    if (open.empty()) return;
    // The last name left is the screen to watch: of home, shop and a request it is shop. The weak
    // pointer doesn't keep that screen alive, and detaching skips the closing callback.
    widget->schedule("screen", [widget, screen = WeakPtr(CSceneManager::SearchScene(open.back()))](float) {
        if (!screen || !screen->isRunning()) DetachWidget(widget);
    });
}

}  // namespace

CTutorialWidget* CreateTutorial(eTutorialNo number, std::function<void()> onClosed) {
    CTutorialWidget* widget = IsForcedOperation(number)
                                  ? static_cast<CTutorialWidget*>(makeRef<CForceOperationTutorial>())
                                  : makeRef<COnePictureTutorial>();
    if (!widget) return nullptr;
    AttachWidget(widget);
    leaveWithScreen(widget);
    // The widget stores this closure, so a counted pointer to itself here would keep it alive for
    // ever. The delayed call holds one instead, until onClosed has run and the widget is detached.
    widget->TutorialNo(number, [widget, onClosed] {
        CAppCall::RegistOnce([widget = RefPtr(widget), onClosed] {
            callIfSet(onClosed);
            DetachWidget(widget.get());
        });
    });
    widget->AnimeIn();
    return widget;
}

void AttachWidget(CTutorialWidget* widget) {
    if (CStable* root = CStable::Instance()) root->addChild(widget, nsZOrder::kTutorial);
}

void DetachWidget(CTutorialWidget* widget) {
    if (widget) widget->removeFromParent();
}

}  // namespace CTutorialUtil

namespace CTutorialTrait {

bool Try(eTutorialNo number, std::function<void()> onClosed) {
    return CTutorialUtil::IsNeedTutorial(number) &&
           CTutorialUtil::CreateTutorial(number, std::move(onClosed));
}

bool Try(eTutorialNo number, std::function<std::vector<std::string>()> messages,
         std::function<void(CForceOperationTutorial*, unsigned)> onStep, std::function<void()> onEnd) {
    if (!CTutorialUtil::IsNeedTutorial(number)) return false;
    auto* tutorial = dynamic_cast<CForceOperationTutorial*>(CTutorialUtil::CreateTutorial(number));
    if (!tutorial) return true;
    // With two texts, steps 0 and 1 show them, 2 goes to onStep, and the tap there makes 3, which
    // ends. Without onStep, 2 ends already. onStep must pass its number on to SetMessage, as the
    // next tap counts from there.
    auto show = [=, texts = messages()](unsigned step) {
        if (step < texts.size()) {
            tutorial->SetMessage(step, texts[step]);
        } else if (step == texts.size() && onStep) {
            onStep(tutorial, step);
        } else {
            callIfSet(onEnd);
            tutorial->AnimeOut();
        }
    };
    tutorial->onTap = [show](unsigned step) { show(step + 1); };
    show(0);
    return true;
}

bool Try(eTutorialNo number, CForceOperationTutorial::eGlButton button, std::string message,
         std::function<void()> onEnd) {
    return Try<CForceOperationTutorial>(number, [=](CForceOperationTutorial* tutorial) {
        tutorial->SetMessage(0, message);
        // Step 0 is the message, step 1 the button; the tap on step 1 runs onEnd while the overlay
        // is still up.
        tutorial->onTap = [=](unsigned step) {
            if (step == 0) return tutorial->SetMessage(1, button);
            callIfSet(onEnd);
            tutorial->AnimeOut();
        };
        return true;
    });
}

template <>
bool Try(Node* parent, Ref* param, std::function<void(CLoginBonusSpecialTutorial*)> onEnd) {
    auto* overlay = makeRef<CLoginBonusSpecialTutorial>();
    auto end = [=] {
        if (onEnd) onEnd(overlay);
    };
    if (!parent || !overlay->Initialize(param)) {
        end();
        return false;
    }
    parent->addChild(overlay);
    // The number stays at its default, as closing this overlay records nothing; the call is there
    // for the closing callback.
    overlay->TutorialNo(CTutorialUtil::eTutorialNo{}, end);
    overlay->AnimeIn();
    return true;
}

}  // namespace CTutorialTrait
