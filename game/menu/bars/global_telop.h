// The ticker in the menu bar: one line after the other comes in from the right, is shown in full, and leaves
// to the left. A tap on what a player has written opens that player's profile.
#pragma once

#include "engine/ui/widgets.h"
#include "game/app/base/time/time.h"
#include "game/menu/bars/telop_queue.h"

class CGlobalTelop {
public:
    // The text lies in the view, and so will the players' comments.
    void StartUp(Widget* view, TextBMFont* text);

    // After a change of scene. On some screens, and after requests, there may be something new to tell: it is
    // taken up with the next change.
    void SetSceneTelopText(const std::string& scene);
    void SetNowSceneTelopText();
    const std::string& GetCurrentTelopScene() const { return scene_; }

private:
    void Rebuild(Time now);
    void BuildPanel(const std::shared_ptr<tFriendData>& player);
    // Runs the widget through the view; `text` is the part of it that may be too long for `window`.
    void Run(Widget* widget, Widget* text, Widget* window);

    RefPtr<Widget> view_;
    RefPtr<TextBMFont> text_;
    RefPtr<Widget> panel_;  // a player's comment
    CTelopQueue queue_;
    std::string scene_;
    bool choosesAnew_ = true, meetsPlayers_ = true;
    bool waits_ = false;  // the last line has left; the next one comes with the next change of scene
};
