// "menu_charatop": the aliens' menu, which leads to the parties, the list, the sale and the dex.
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/menu_roots.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/routes/params/chara/chara_top.h"
#include "game/menu/routes/params/chara/dex.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"

namespace {

// Shows the menu, or passes straight on to one of its four destinations when the parameter names
// one. Whether it is shown at the moment decides which of its animations scale: AnimeIn scales
// when it is hidden, AnimeOut when it is shown.
class CCharaTop : public CAbstractTop {
public:
    bool Initialize(Ref* param) {
        CMenuDialogBase::Initialize(this, "UI/chara_top_3.json", 0, nBackMask::None);
        OnBack([] { nsMenu::nsGlobal::gChangeRoot(nsMenu::nsGlobal::kHome); });
        // The value of the kind is also the number of its button.
        for (auto kind : {tCharaTop::kParty, tCharaTop::kList, tCharaTop::kSale, tCharaTop::kDex})
            OnTap(int{kind}, Se::Decide, [this, kind] { Open(kind); });

        // The menu stays hidden under the scene it opens, so a later AnimeIn scales it in. The
        // return also skips the tutorial.
        if (auto* given = CCharaTopParam::Of(param); given && given->kind != tCharaTop::kTop) {
            Show(false);
            Open(given->kind);
            gFadeInNext(nullptr);
            return true;
        }
        // Must come before AnimeIn, which then finds the menu shown and picks no animation.
        Show(true);
        AnimeIn();
        // The tutorial step replaces this scene, while Open pushes the same one on top of it.
        CTutorialTrait::Lead(
            CTutorialUtil::kOrganisation,
            {{.target = [this] { return GetButton(1); },
              .then = WithSound(Se::Decide, [this] { ReplaceScene("menu_spaceship_deck"); })}});
        return true;
    }

    void AnimeIn(Done done = nullptr) override {
        nsMenu::nsGlobal::gShowHomePlanet();
        AnimeMode(IsShow() ? nAnimeMode::None : nAnimeMode::Scale);
        CAbstractTop::AnimeIn(std::move(done));
    }

    void AnimeOut(Done done = nullptr) override {
        AnimeMode(IsShow() ? nAnimeMode::Scale : nAnimeMode::None);
        CAbstractTop::AnimeOut(std::move(done));
    }

private:
    // kTop matches none of these and does nothing.
    void Open(tCharaTop::tKind kind) {
        if (kind == tCharaTop::kParty) PushScene("menu_spaceship_deck");
        if (kind == tCharaTop::kList) PushScene("menu_charalist");
        if (kind == tCharaTop::kSale) nsChara::Select::Push(nsChara::Select::kSell, this);
        if (kind == tCharaTop::kDex)
            PushScene("menu_dex_invoker", true, CDexTopParam::create(tDexTop::kFromCharaTop));
    }
};

const CSceneFactoryMethod kScene("menu_charatop", SceneOf<CCharaTop>);

}  // namespace
