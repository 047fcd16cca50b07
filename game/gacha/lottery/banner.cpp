/*
 * Builds the pages that turn above a gacha's buttons out of models in the owner's layout. The
 * constructor reads the pages from the first detail's banner row, lays out one dot for each page,
 * then clones the scroll view and has an index view fill its pages. The page index ties the parts
 * together: each dot carries it as its tag, the character models are stored under it, and the
 * carousel hands it to OnPage. The view and the dots hang in the owner's tree, so the destructor
 * has to take them out again.
 */
#include "game/gacha/lottery/banner.h"

#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/event/banner_trait.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/menu/dialog_node.h"
#include "game/menu/menu_trait.h"
#include "game/menu/routes/detail_openers.h"
#include "game/ui/chara/chara_menu.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/layout/widget_trait.h"
#include "game/ui/list/carousel.h"

using namespace CAppUIUtil;

namespace {

// By a character's group: the children of "img_frm_group" that hold the colours.
constexpr const char* kGroupColors[] = {"blue", "red", "green", "purple", "orange", "pink"};
// A character of rarity 5 still gets "gacha_banner_frame01", one of rarity 6 gets
// "gacha_banner_frame02". A page that names its own picture uses neither.
constexpr unsigned kRarestInPlainFrame = 5;

// The same flag shows the countdown panel and tells ShowRemaining whether there is a limit to
// write. An empty picture leaves the banner image of the layout as it is.
void showPublicity(Widget* panel, Time now, const tGachaParam& gacha, const std::string& picture) {
    bool ends = CMenuTrait::IsFinite(&gacha);
    Widget* countdown = Show(panel, "panel_countdown", ends);
    CMenuTrait::ShowRemaining(GetText(countdown, "txt_datetime"), ends,
                              CGameTool::MenuData::EventLimitSec(gacha.eventId, now));
    if (!picture.empty())
        SetImageAuto(panel, "banner_2", CBannerTrait::MakeImagePath<tGachaBannerParam>(now, picture.c_str()));
}

void showGroup(Widget* panel, unsigned group) {
    ImageView* frame = GetImage(panel, "img_frm_group");
    // The remainder keeps the index inside the table: group 7 of six colours gives entry 1, "red".
    // The name below is looked up by the full group number, so it does not wrap with the colour.
    if (Layout* color = GetLayout(frame, kGroupColors[group % std::size(kGroupColors)]))
        frame->setColor(color->getBackgroundColor());
    const tStringParam* name = tStringParam::Find("Assign", group);
    SetText(panel, "txt_group", name ? name->Value() : "");
}

void showValues(Widget* panel, const tCharaParam& chara) {
    CCharaOriginalStatus status(&chara);
    SetText(panel, "txt_num_2", std::to_string(status.HitPoint_Final()));
    SetText(panel, "txt_num_3", std::to_string(status.Strength_Final()));
    SetText(panel, "txt_num_4", CGameTool::AttackRangeToString(&chara));
    SetText(panel, "txt_num_5", CGameTool::AttackDistanceToString(&chara));
    SetImageAuto(panel, "img_icon_range", status.GetAttackRangeIconPath());
    SetImageAuto(panel, "img_chara_star", chara.GetRareImagePath());
    showGroup(panel, static_cast<unsigned>(chara.assign));
    if (const tCharaBaseParam* base = chara.FindBaseParam()) {
        SetImageAuto(panel, "img_chara_atr", CGameTool::ElementIconStr(static_cast<int>(base->element)));
        SetText(panel, "txt_chara_name", chara.GetName());
    }
    if (const tSpAttackParam* special = chara.FindSpAttackParam())
        SetText(panel, "txt_skill_name", CStringTrait::Escape(special->name));
    // Slots count from 0 and widgets from 1: slot 0 fills "txt_dna_name_1" and "img_line_1". An
    // empty slot clears the name and hides the line, so no text of the layout's model stays
    // behind.
    for (unsigned i = 0; i < 2; ++i) {
        const tDNAParam* dna = chara.FindDnaParam(i);
        SetText(panel, FormatText("txt_dna_name_%d", i + 1), dna ? dna->name.str() : "");
        Show(panel, FormatText("img_line_%d", i + 1), dna != nullptr);
    }
}

}  // namespace

CGachaBanner::CGachaBanner(CMenuDialogBaseNode* owner, Time now, const tGachaParam& gacha,
                           const CGachaTrait::Details& details)
    : owner_(owner) {
    std::vector<tPage> pages = CollectResources(details);
    // The dots come before the view because CreateView attaches the carousel, whose callback
    // OnPage goes through dots_.
    CreateIndex(pages.size());
    CreateView(now, gacha, pages);
}

CGachaBanner::~CGachaBanner() {
    // The parent holds these nodes as well, so giving up the references alone would leave them on
    // the screen. Either may be null if its model was not in the layout, and the view also when
    // there are no pages.
    if (view_) view_->removeFromParent();
    if (dots_) dots_->removeFromParent();
}

std::vector<CGachaBanner::tPage> CGachaBanner::CollectResources(const CGachaTrait::Details& details) {
    // Only the first detail decides the pages. Without details, or without a banner row for it,
    // the list is empty and CreateView makes no view.
    const tGachaBannerParam* banner =
        details.empty() ? nullptr : tGachaBannerParam::Find(details[0]->bannerId);
    if (!banner) return {};
    std::vector<tPage> pages;
    for (auto [picture, charaId] : banner->GetResourceList())
        pages.push_back({TextView(picture).str(), TextView(charaId).str()});
    return pages;
}

void CGachaBanner::CreateView(Time now, const tGachaParam& gacha, const std::vector<tPage>& pages) {
    ScrollView* model = owner_->GetScroll("scroll_banner");
    if (!model || pages.empty()) return;
    // The pages are built from a copy, so the layout's own scroll view stays unchanged.
    RefPtr<ScrollView> copy = static_cast<ScrollView*>(model->clone());

    auto fill = [&](Layout* layout, int index) {
        CWidgetTrait::Recurse(layout, [](Widget* widget) { ResetColorAndOpacity(widget); });
        const tPage& page = pages[index];
        // An empty charaId marks a page that advertises the gacha; any other presents a character.
        // The two conditions are opposite, so one panel is shown and the other hidden.
        Widget* publicity = Show(layout, "panel_publicity", page.charaId.empty());
        Show(layout, "panel_status", !page.charaId.empty());
        if (page.charaId.empty())
            showPublicity(publicity, now, gacha, page.picture);
        else
            CreateCharacterView(GetLayout(layout, "panel_status"), page);
    };
    view_ =
        CGameTool::IndexView::CreateByScrollView(copy.get(), "panel_2", static_cast<int>(pages.size()), fill,
                                                 /*loop=*/true);
    if (!view_) return;
    view_->setName("view_banner");
    // The new view joins the model's parent at the model's own depth, so it is covered by the same
    // widgets as the model was.
    model->getParent()->addChild(view_.get(), model->getLocalZOrder());
    // The models are put into pages of view_, so the view must exist by now. They are made before
    // the carousel is attached, since OnPage looks them up.
    CreateModels(pages);
    CCarousel::Attach(view_.get(), [this](int index) { OnPage(index); })->StartTurning();
}

void CGachaBanner::CreateCharacterView(Layout* panel, const tPage& page) {
    const tCharaParam* chara = tCharaParam::Find(page.charaId.c_str());
    // An id that the table does not know leaves the panel with the contents of its layout.
    if (!panel || !chara) return;
    const char* frame = chara->rare > kRarestInPlainFrame ? "gacha_banner_frame02" : "gacha_banner_frame01";
    SetImageAuto(panel, "banner_1",
                 tGachaBannerParam::MakeImagePath(page.picture.empty() ? frame : page.picture));
    showValues(panel, *chara);
    for (const char* name : {"panel_chara_touch", "button_detail"}) {
        // The owner's pointer is copied into the handler in place of `this`, so a tap does not go
        // through the banner object.
        OnTap(panel, name, Se::Decide, [owner = owner_, chara] {
            CGameTool::Scene::PushCharaDetail_Library(*chara, nullptr, [owner] { owner->AnimeOut(); });
        });
    }
}

void CGachaBanner::CreateModels(const std::vector<tPage>& pages) {
    view_->ForEachPage([&](Widget* page, int index) {
        // A page without a known character, or without the node to stand on, gets no model. OnPage
        // then finds an empty range for that index and plays nothing.
        const tCharaParam* chara = tCharaParam::Find(pages[index].charaId.c_str());
        Widget* stand = GetWidget(page, "panel_chara_node");
        if (!chara || !stand) return;
        CCharaMenu* model = CCharaMenu::create();
        model->Load(chara);
        model->RequestAction(CCharaMenu::eAction::Idle);
        model->setName(chara->id);
        stand->addChild(model);
        // The map holds plain pointers; the models are kept alive by the page they were added to.
        // Several models may share one index, and OnPage reaches all of them.
        models_.emplace(index, model);
    });
}

void CGachaBanner::CreateIndex(size_t count) {
    CheckBox* model = GetCheckBox(owner_->GetRoot(), "checkbox_1");
    if (!model) return;
    auto [width, height] = model->getContentSize();
    dots_ = Layout::create();
    dots_->setContentSize({width * count, height});
    // Shifting the row left by half its width centres it on the model. With three dots of width 40
    // the row is 120 wide and starts 60 to the left; the dots lie at 20, 60 and 100, so the middle
    // one falls on the model's place.
    dots_->setPosition(model->getPosition() - Vec2{width * count / 2, 0});
    model->getParent()->addChild(dots_.get());
    for (size_t i = 0; i < count; ++i) {
        auto* dot = static_cast<CheckBox*>(model->clone());
        dot->setName("checkbox_page");
        dot->setPosition(width / 2 + width * i, 0);
        // The clone copies the model's state, so it is shown explicitly in case the model is
        // hidden in the layout.
        dot->setVisible(true);
        dot->setTag(static_cast<int>(i));
        dot->setSelected(i == 0);
        dots_->addChild(dot);
    }
}

void CGachaBanner::OnPage(int index) {
    // Every dot is set, not just the new one, so the dot of the page before is cleared in the same
    // pass.
    for (CheckBox* dot : CWidgetTrait::Select<CheckBox>(dots_.get()))
        dot->setSelected(dot->getTag() == index);
    for (auto [model, end] = models_.equal_range(index); model != end; ++model)
        model->second->PlayAnime(CCharaMenu::eAnime::Win, 1);
}
