// "menu_resultappear": an alien that is new to the player fills the screen until it is tapped away.
#include "game/chara/hatch/hatch_directions.h"
#include "game/chara/helper.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/result_params.h"

namespace {

// The fade brings the screen in, the hatched figure takes the taps, and one shared finish function
// ends it.
class CResultAppear : public CMenuDialogBaseNode {
public:
    using CInitParam = CResultAppearParam;

    bool Initialize(Ref* param) {
        // Without a parameter the default values are used instead of failing.
        tResultAppear shown = CInitParam::Of(param) ? *CInitParam::Of(param) : tResultAppear();
        addChild(CColorModalWindow::create());
        InitializeEmptyLayout();
        // The finish goes to the figure and perhaps to the fade as well, so it is wrapped to run
        // once; a second run would pop another scene. The caller's onEnd comes before the pop.
        Done finish = nsCharaHelper::JustOnceFunc([this, end = shown.onEnd] {
            callIfSet(end);
            PopScene();
        });
        bool isShown = nsDirectHatchedChara::CreateHatchedChara(
            this, shown.slotId, shown.onTapStart, finish, /*autoPlay=*/true, /*planetBackground=*/false);
        // If the figure couldn't be created there is nothing to tap, so the end of the fade closes
        // the screen.
        AnimeIn(isShown ? Done() : finish);
        return true;
    }

    void AnimeIn(Done done = nullptr) override { FadeAnimeIn(std::move(done)); }
    void AnimeOut(Done done = nullptr) override {
        AnimeMode(nAnimeMode::None);
        CMenuDialogBaseNode::AnimeOut(std::move(done));
    }
};

const CSceneFactoryMethod kScene("menu_resultappear", SceneOf<CResultAppear>,
                                 [](const std::string& slot) -> Ref* {
                                     // The slot comes as text; one that doesn't start with a
                                     // number becomes 0.
                                     return CResultAppearParam::create(std::atoi(slot.c_str()));
                                 });

}  // namespace
