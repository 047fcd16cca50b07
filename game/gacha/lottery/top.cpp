// The root screen "Gacha": a row of the gachas on offer, and the banners and buttons of the chosen one.
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/data/master/string_param.h"
#include "game/data/user/goods/gacha.h"
#include "game/gacha/lottery/banner.h"
#include "game/gacha/lottery/draw_flow.h"
#include "game/gacha/lottery/products.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/gacha/gacha_top.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/xae/xae.h"

using namespace CAppUIUtil;
using namespace nsMenu::nsGlobal;

namespace {

// BuildView works out the offer anew and makes the row and the page from it; a tap on the row
// replaces the page alone. The choice is kept as an id, because kinds_ is thrown away at each
// rebuild.
class CGachaTop : public CAbstractTop {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);
    // Writes out what CreatePageView has memorized as seen while the screen was open.
    void onExit() override { CGachaTrait::Save(); }

    void AnimeIn(Done done = nullptr) override {
        AnimeMode(nAnimeMode::Fade);
        CAbstractTop::AnimeIn(std::move(done));
    }
    void AnimeOut(Done done = nullptr) override {
        AnimeMode(nAnimeMode::None);
        CAbstractTop::AnimeOut(std::move(done));
    }

private:
    struct tKind {
        const tGachaParam* gacha;
        CGachaTrait::Details selection;
        // Stays null if the panel has no such button, so it is tested before use.
        Button* button = nullptr;  // in the list
    };

    void BuildView();
    void CreateKindView();
    void BuildKindButton(Widget* panel, tKind& kind);
    void AdjustScrollView();
    void UpdateArrows();
    void KindClickEvent(const std::string& id);
    void CreatePageView();
    void Purchase(const tGachaDetailParam* detail);
    void OpenWebView();
    void TryTutorial();
    // Points into kinds_, so the result must not be kept beyond the next BuildView. Null when the
    // chosen gacha is no longer on offer.
    const tKind* Selected() const;

    std::string selected_;  // the id of a gacha
    std::vector<tKind> kinds_;
    RefPtr<ScrollView> list_;
    RefPtr<Layout> page_;
    std::unique_ptr<CGachaBanner> banner_;
};

bool CGachaTop::Initialize(Ref* param) {
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
    gPlayBGM("bgm_002_home");
    gChangeBackground(tBackgroundType::Gacha);
    CMenuDialogBase::Initialize(this, "UI/gacha_top_3.json");
    Show(true);

    auto goHome = [] { gChangeRoot(kHome); };
    OnTap("button_back_1", Se::Cancel, goHome);
    OnBackKey(goHome);
    OnTap("button_1", Se::None, [this] { OpenWebView(); });
    // Parts of the layout that this screen does not use stay hidden.
    for (auto* model : {"scroll_banner", "checkbox_1"}) ShowWidget(model, false);
    CAppActionUtil::CursorLRMove(GetWidget("button_yazi_3"), /*left=*/true);
    CAppActionUtil::CursorLRMove(GetWidget("button_yazi_4"), /*left=*/false);
    if (Layout* place = GetLayout("panel_ef")) {
        CAppXae* light = CAppXae::create("gf002_001");
        place->addChild(light);
        light->Play(0, true);
        light->SetLabelLoop("loop", "loop_out");
    }

    // Must precede BuildView, which keeps this id if it is on offer and otherwise falls back to
    // the first of the row.
    if (auto* given = CGachaTopParam::Of(param)) selected_ = given->gachaId;
    BuildView();
    // Needs the page from BuildView, since it looks there for the button to point at.
    TryTutorial();
    AnimeIn();
    return true;
}

// A draw that was given up comes back with a parameter: nothing has changed then.
void CGachaTop::ReInitialize(Ref* param) {
    if (param) return;
    CSceneManager::SetSceneVisible("glmenu", true);
    BuildView();
    TryTutorial();
}

void CGachaTop::BuildView() {
    const Time now = CGameTool::NowTime();
    // The old buttons are still on the screen, but their handlers hold copies of the ids and don't
    // refer to these entries.
    kinds_.clear();
    const CGachaTrait::Gachas offered = tGachaParam::Select(now);
    CGachaTrait::Gachas faulty;
    for (const tGachaParam* gacha : CGachaTrait::SortRecords(offered)) {
        const auto details = CGachaTrait::SelectDetails(now, *gacha);
        auto selection = CGachaPurchase::SelectRecords(*gacha, details);
        // A gacha with no details at all is faulty and gets reported below; one whose ways are
        // merely used up is left out silently.
        if (details.empty())
            faulty.push_back(gacha);
        else if (!CGachaPurchase::IsUsedUp(selection))
            kinds_.push_back({gacha, selection});
    }
    // The choice survives a rebuild as long as its gacha is on offer, so a draw doesn't throw the
    // player back to the start of the row.
    if (!Selected()) selected_ = kinds_.empty() ? "" : kinds_.front().gacha->id;
    // The row comes first: it gives the kinds their buttons, and CreatePageView then sets the look
    // of those buttons.
    CreateKindView();
    CreatePageView();
    // One error scene is enough, even for several faulty gachas. It names the first in the order
    // of `offered`, not in the sorted one.
    if (auto first = std::ranges::find_first_of(offered, faulty); first != offered.end())
        PushScene("menu_gachaerror", true, CGachaDrawParam::Create(this, {.gacha = *first}));
}

const CGachaTop::tKind* CGachaTop::Selected() const {
    auto kind = std::ranges::find_if(kinds_, [&](const tKind& one) { return selected_ == one.gacha->id; });
    return kind == kinds_.end() ? nullptr : &*kind;
}

// --- The row of gachas ---

void CGachaTop::CreateKindView() {
    // The row is a fresh clone of a model that stays hidden in the layout, so a rebuild starts
    // without panels of the last one.
    if (list_) list_->removeFromParent();
    ScrollView* model = GetScroll();
    if (!model) return;
    model->setVisible(false);
    list_ = static_cast<ScrollView*>(model->clone());
    // The clone is taken from a model that was just hidden, so it has to be shown again.
    list_->setVisible(true);
    model->getParent()->addChild(list_.get());

    auto panels = CAppUIUtil::CreateList(list_.get(), CAppUIUtil::GetLayout(list_.get(), "panel_1"),
                                         static_cast<int>(kinds_.size()));
    for (size_t i = 0; i < panels.size(); ++i) BuildKindButton(panels[i], kinds_[i]);
    ScrollForcus(list_.get(), true);
    list_->setBounceEnabled(false);
    list_->setScrollFunction([this](ScrollView*, ScrollView::Event) { UpdateArrows(); });
    // Comes after the buttons are built, as it scrolls to the chosen one.
    AdjustScrollView();
}

void CGachaTop::BuildKindButton(Widget* panel, tKind& kind) {
    // Tested before CreatePageView memorizes the chosen gacha, so its badge still shows until the
    // row is built again.
    CAppUIUtil::Show(panel, "img_bdg", CGachaTrait::IsNewItem(kind.gacha));
    kind.button = CAppUIUtil::GetButton(panel, "button_sort_1");
    if (!kind.button) return;
    std::string picture = kind.gacha->buttonTexture;
    if (picture.empty()) {
        auto names = CStringTrait::Split(tStringParam::Value("GachaButtons"), CStringTrait::Pattern{";"});
        // Without a picture of its own, a gacha takes one by its kind: with three names, kind 4
        // gets names[1]. The cast keeps a negative kind from giving a negative index.
        if (!names.empty()) picture = names[static_cast<uint32_t>(kind.gacha->kind) % names.size()];
    }
    if (!picture.empty()) {
        kind.button->loadTextureNormal(CGachaTrait::MakeImagePath(picture) + "_a.png", PictureSource::File);
        // The disabled picture marks the chosen gacha: CreatePageView turns off the brightness of
        // its button.
        kind.button->loadTextureDisabled(CGachaTrait::MakeImagePath(picture) + "_b.png", PictureSource::File);
    }
    kind.button->setName(kind.gacha->id);
    // The id is copied into the handler, which outlives the entry in kinds_ when the offer is
    // rebuilt.
    CAppUIUtil::OnTap(kind.button, Se::None,
                      [this, id = std::string(kind.gacha->id)] { KindClickEvent(id); });
}

void CGachaTop::AdjustScrollView() {
    const tKind* kind = Selected();
    if (kind && kind->button && IsNeedScroll(list_.get())) {
        // The inner position runs from 0 down to this. With 600 of 1000 visible it is -400, so a
        // panel at 300 scrolls to -300 and one at 700 stops at -400.
        float farthest = list_->getContentSize().width - list_->getInnerSize().width;
        float place = std::clamp(-kind->button->getParent()->getPositionX(), farthest, 0.0f);
        list_->setInnerPosition({place, list_->getInnerPosition().y});
    }
    // Called directly too, because a row that needs no scrolling must hide its arrows.
    UpdateArrows();
}

// An arrow shows while more than a button's share of the way lies on its side.
void CGachaTop::UpdateArrows() {
    bool left = false, right = false;
    if (IsNeedScroll(list_.get())) {
        float whole = list_->getInnerSize().width;
        // With 600 of 1000 visible and the row at -100, 0.25 of the way is passed. A button of 150
        // makes a share of 0.15, so both arrows show. The division needs a row longer than its
        // view, or the divisor could be 0.
        float passed = std::abs(list_->getInnerPosition().x / (list_->getContentSize().width - whole));
        float button = GetLayout("panel_1")->getContentSize().width / whole;
        left = passed > button;
        right = passed < 1 - button;
    }
    ShowWidget("img_frm_yazi_3", left);
    ShowWidget("img_frm_yazi_4", right);
}

// The first tap of a frame counts; the page changes in the next one.
void CGachaTop::KindClickEvent(const std::string& id) {
    // A tap on the gacha already chosen would just rebuild the same page.
    if (id == selected_ || isScheduled("Switch")) return;
    scheduleOnce("Switch", [this, id](float) {
        gPlaySE(Se::Tap);
        selected_ = id;
        CreatePageView();
    });
}

// --- The chosen one ---

void CGachaTop::CreatePageView() {
    // The old banner and page go before the check below, so neither is left standing when nothing
    // is on offer.
    banner_ = nullptr;
    if (RefPtr<Layout> old = std::exchange(page_, nullptr)) old->removeFromParent();
    const tKind* chosen = Selected();
    for (const tKind& kind : kinds_) {
        // Compares addresses, which works because `chosen` points into the very vector that is
        // walked here. With nothing chosen, all buttons stay bright.
        if (kind.button) kind.button->setBright(&kind != chosen);
    }
    ShowWidget("button_1", chosen && chosen->gacha->detailVisible != 0);
    if (!chosen || !GetRoot()) return;

    banner_ = std::make_unique<CGachaBanner>(this, CGameTool::NowTime(), *chosen->gacha, chosen->selection);
    page_ = CGachaPurchase::CreateLayout(*chosen->gacha, chosen->selection,
                                         [this](auto* detail) { Purchase(detail); });
    // There is no page for a kind that CreateLayout doesn't know; the banner and the row remain
    // usable.
    if (page_) GetRoot()->addChild(page_.get());
    // Opening the page is what makes a gacha seen; onExit saves it.
    CGachaTrait::Memorize(chosen->gacha);
}

// Reached from the buttons of the page and from the lesson in TryTutorial. Nothing is drawn here:
// the pushed scene gets the detail, and this screen hands it AnimeOut to call as onDrawn.
void CGachaTop::Purchase(const tGachaDetailParam* detail) {
    gPlaySE(Se::Decide);
    PushScene("menu_gachaobserver", false,
              CGachaDrawParam::Create(this, {.detail = detail, .onDrawn = [this] { AnimeOut(); }}));
}

void CGachaTop::OpenWebView() {
    const tGachaProduct* product = Selected() ? tGachaProduct::Find(*Selected()->gacha) : nullptr;
    if (!product) return;
    // The scene is pushed without a parameter, so the id has to be in tUserGacha before that.
    tUserGacha::Instance().rateGachaId = selected_;
    gPlaySE(Se::Decide);
    PushScene(product->ratesScene);
}

void CGachaTop::TryTutorial() {
    const tGachaDetailParam* taught = CGachaTrait::TaughtDraw(CGameTool::NowTime());
    Widget* button = FindWidget(page_.get(), "button_gacha_1");
    // The lesson runs if the open page is the one whose first way is to be taught; otherwise it
    // would point at the wrong button. A button on the page implies a chosen gacha, so Selected()
    // is not null here.
    if (button && button->isEnabled() && Selected()->selection[0] == taught) {
        // The lesson calls Purchase itself with the taught detail.
        CTutorialTrait::Lead(CTutorialUtil::kFirstGacha, {{.target = [button] { return button; },
                                                           .then = [this, taught] { Purchase(taught); }}});
    }
    CTutorialTrait::Try(CTutorialUtil::kOrganisation, kHome,
                        tStringParam::ValueConvertByBR("Tutorial_Organization_00"),
                        WithSound(Se::Decide, [this] { ReplaceScene("menu_home"); }));
}

// A text given to the scene is the id of the gacha to open; Initialize reads it from the
// parameter.
const CSceneFactoryMethod kScene("menu_gacha", SceneOf<CGachaTop>,
                                 [](const std::string& id) -> Ref* { return CGachaTopParam::create(id); });
// The menu's badge follows the same marks as the row, but counts just the gachas with which the
// player can draw.
const CGlobalMenuForMenu::Badge kBadge(kGacha, CGachaTrait::HasNewItem);

}  // namespace
