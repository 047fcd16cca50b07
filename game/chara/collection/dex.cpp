// "menu_dextop": the collection, in three tabs. Others open it through "menu_dex_invoker", so that it always
// lies right above the bars.
#include "game/menu/routes/params/chara/dex.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/chara/collection/dex_views.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/relay.h"
#include "game/menu/routes/params/home/home_top.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/widget/tab_row.h"

// Expects the view's layout to be the last child of the region once the base class is initialized.
// The records are collected first, because the albums' BuildOtherLayout counts them for its
// totals.
void CDexView::Build(Widget* region, Time now) {
    now_ = now;
    CUnitSelection::Initialize(region);
    layout_ = region && region->getChildrenCount() ? dynamic_cast<Layout*>(region->getChildren().back().get())
                                                   : nullptr;
    unsigned count = CollectRecords(now);
    BuildOtherLayout(layout_);
    CreateProductView(layout_, count);
}

// Replaces only the product panels, for example after a filter was tapped; the rest of the layout
// isn't built again.
void CDexView::ShowAgain(unsigned count, unsigned focus) {
    StopProductPanel();
    FocusProductPanel(focus);
    CreateProductView(layout_, count);
}

std::vector<std::string> CDexView::SortButtons(Widget* layout, size_t count) {
    std::vector<std::string> names;
    if (Widget* row = CAppUIUtil::GetWidget(layout, "panel_buttons"))
        for (Node* button : row->search("//button_sort_[[:alnum:]]+")) names.push_back(button->getName());
    // Cut or padded to the count, so that callers can index by button without checking how many
    // the layout has.
    names.resize(count);
    return names;
}

namespace {

using eChangeAnime = CGlobalMenuManager::eChangeAnime;

// Indexed by tab, so the order must match that of the tab buttons.
constexpr decltype(&MakeDexCharaView) kViews[] = {MakeDexCharaView, MakeDexSpaceshipView, MakeDexRankingView};

class CDexTop : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        if (auto* given = CDexTopParam::Of(param)) kind_ = given->kind;
        CMenuDialogBase::Initialize(this, "UI/dex_top.json");
        OnBack([this] { FadeAnimeOut([this] { Return(); }); });
        tabs_.Bind(GetRoot(), {"button_tab_1", "button_tab_2", "button_tab_3"},
                   [this](unsigned tab) { OnClickTab(tab); });
        // Kinds count from 1: kind 3 opens tab 2. A kind of 0 wraps round to a huge unsigned
        // number and so falls back to the first tab.
        tabs_.Select(unsigned(kind_) - 1 < std::size(kViews) ? kind_ - 1 : 0);
        OnClickTab(tabs_.Current());
        // Hidden first, because AnimeIn chooses between Scale and no animation by IsShow.
        Show(false);
        AnimeIn();
        return true;
    }

    void AnimeIn(Done done = nullptr) override {
        nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Dex);
        CGlobalMenuManager::ChangeAnime(eChangeAnime::HideAll);
        AnimeMode(IsShow() ? nAnimeMode::None : nAnimeMode::Scale);
        CMenuDialogBase::AnimeIn([done] { gFadeInNext(done); });
    }

    // Who takes the dex off the stack from outside doesn't know that it leaves in the dark.
    void AnimeOut(Done done = nullptr) override {
        FadeAnimeOut([done = std::move(done)] {
            if (done) done();
            gFadeIn();
        });
    }

private:
    void OnClickTab(unsigned tab) {
        // The old view goes together with its widgets, whose tap handlers point into it. Without
        // an anchor no view is left.
        view_ = nullptr;
        Layout* anchor = GetLayout("panel_anchor");
        if (!anchor) return;
        anchor->removeAllChildren();
        view_ = kViews[tab](this);
        view_->Build(anchor, now_);
    }

    // Runs once the screen has faded out. Without the global menu on the stack it uncovers the
    // scene below; otherwise it replaces the dex with the screen that fits kind_ and brings the
    // bars back, which AnimeIn had hidden.
    void Return() {
        using namespace CGameTool::Scene;
        if (!CSceneManager::SearchScene("glmenu")) {
            CSceneManager::SafePop();
            return gFadeIn();
        }
        if (kind_ == tDexTop::kFromCharaTop)
            PopPush<nsScreen::CCharaTop>(nullptr);
        else if (kind_ == tDexTop::kRanking)
            PopPush<nsScreen::CHomeTop>(nullptr, CHomeParam::Create(CHomeParam::kFriend, ""));
        else
            PopPush<nsScreen::CHomeTop>(nullptr);
        CGlobalMenuManager::ChangeAnime(eChangeAnime::ShowAll);
    }

    tDexTop::tKind kind_ = tDexTop::kFromHome;
    // Taken once, so that each tab judges what is running by the same moment.
    const Time now_ = CGameTool::NowTime();
    CTabRow tabs_;
    std::unique_ptr<CDexView> view_;
};

class CDexInvoker : public CRelay {
public:
    CDexInvoker() : CRelay(nAnimeMode::None) {}

private:
    void Step(Ref* param) override {
        // Both fades end after Step has returned, so the parameter is held by a counted reference
        // until the new scene gets it.
        gAfterFade([held = RefPtr<Ref>(param)] {
            gFadeOut([held] { CSceneManager::SafePopPush("glmenu", "menu_dextop", held.get()); });
        });
    }
};

const CSceneFactoryMethod kTop("menu_dextop", SceneOf<CDexTop>);
const CSceneFactoryMethod kInvoker("menu_dex_invoker", SceneOf<CDexInvoker>);

}  // namespace
