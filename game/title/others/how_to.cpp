// How to play: shows the picture tutorials again, due or not, and leads to the help page.
#include "game/chara/helper.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_trait.h"

namespace {

using namespace CTutorialUtil;

// Of the buttons 1 to 6.
constexpr eTutorialNo kTutorials[] = {kAlienTraining, kFeeding,      kBreedShake1,
                                      kBreedShake2,   kFirstBattle1, kFirstBattle2};

// A tap on a tutorial takes this screen off, plays the tutorial, and lets its callback bring the
// screen back.
class COthersHowTo : public CMenuDialogBaseNode {
public:
    bool init() override {
        Initialize(this, "UI/others_howtoplay_top_2.json");
        // Buttons count from 1 and the table from 0: button 3 has i = 2 and replays kBreedShake1.
        for (int i = 0; i < std::ssize(kTutorials); ++i)
            OnTap(i + 1, Se::Decide, [this, i] { Replay(kTutorials[i]); });
        OnTap("button_7", Se::Decide, [this] {
            // Set anew for this way out, as Replay may have left the mode at None.
            AnimeMode(nAnimeMode::Scale);
            PushScene("webview_help_w");
        });
        OnBack([this] {
            AnimeMode(nAnimeMode::None);
            PopScene(false);
        });
        AnimeIn();
        return true;
    }

private:
    void Replay(eTutorialNo number) {
        // A weak pointer, because the screen may be gone when the tutorial ends; then the callback
        // does nothing.
        auto comeBack = [screen = WeakPtr<COthersHowTo>(this)] {
            if (screen) screen->ScaleAnimeIn();
        };
        AnimeMode(nAnimeMode::None);
        // Started from the exit's callback. kFeeding has a starter of its own, the others go by
        // number.
        AnimeOut([=] {
            if (number == kFeeding)
                nsCharaHelper::CallFeedTutorial(comeBack);
            else
                CreateTutorial(number, comeBack);
        });
    }
};

const CSceneFactoryMethod kScene("menu_others_how_to",
                                 ISceneFactoryMethod<TMenuDialogBaseScene<COthersHowTo>>);

}  // namespace
