/*
 * Shows the current banners in a carousel and leads the player on when one is tapped. RebuildView
 * collects the records, and builds a new layout only if their ids differ from those in shown_;
 * UpdateView then scales and fades the pages by their distance from the middle. A tap goes through
 * OnTap to Follow, which picks the destination by the beginning of the link. Marks of novelty come
 * either from the record that a banner links to or from the memory in CHomeTrait.
 */
#include "game/home/modules/banner.h"

#include <numbers>

#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/app/sdk/tapjoy_scene.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/data/master/event/banner_trait.h"
#include "game/data/master/goods/gacha_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/status.h"
#include "game/gacha/lottery/rules.h"
#include "game/home/home_trait.h"
#include "game/home/recommender.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/params/gacha/gacha_top.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/quest/quest_trait.h"
#include "game/shop/rules.h"
#include "game/shop/top.h"
#include "game/ui/layout/look.h"
#include "game/ui/list/carousel.h"

using CAppUIUtil::FindWidget;

namespace {

constexpr const char* kLayoutName = "BannerJson";
enum { kMarksNew = 1, kShowsTime = 2 };  // flags of a banner

// Links that name a record, which knows itself whether it is new.
struct tTarget {
    const char* link;
    bool (*isNew)(const char* id);
    // Null where offers aren't checked; such banners never count as sold out.
    bool (*isOffered)(const char* id, Time now) = nullptr;
};

// The lambdas capture nothing, as they must to be stored as plain function pointers. A product is
// on offer if its record is among those selected for the moment.
template <class Product>
constexpr tTarget shopTarget(const char* link) {
    return {link, [](const char* id) { return CShopTrait::IsNewItem(Product::Find(id)); },
            [](const char* id, Time now) {
                return std::ranges::count(CShopTrait::SelectRecords<Product>(now), Product::Find(id)) > 0;
            }};
}

const tTarget kTargets[] = {
    shopTarget<tShopGemParam>("shop::gem"),
    shopTarget<tShopGoldParam>("shop::gold"),
    shopTarget<tShopShipParam>("shop::ship"),
    {"gacha", [](const char* id) { return CGachaTrait::IsNewItem(tGachaParam::Find(id)); }},
    {"quest", [](const char* id) { return CQuestTrait::IsNewItem(tWorldParam::Find(id)); }},
};

// The whole link has to match, whereas Follow compares beginnings: "shop::gem" has a target, a
// bare "shop" has none.
const tTarget* targetOf(const tBannerParam& banner) {
    auto found = std::ranges::find_if(kTargets, [&](auto& target) { return banner.jump == target.link; });
    return found == std::end(kTargets) ? nullptr : found;
}

bool isMarkedNew(const tBannerParam& banner) {
    // A banner without the flag or without a link is never marked. One with a target also needs
    // the id of its record, and the others ask whether they have been tapped.
    if (!banner.IsEnabled(kMarksNew) || !banner.jump) return false;
    const tTarget* target = targetOf(banner);
    return target ? banner.jumpParam && target->isNew(banner.jumpParam) : CHomeTrait::IsNewItem(&banner);
}

}  // namespace

CHomeBanner::CHomeBanner(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeRecommender> recommender)
    : CHomeModule(owner), recommender_(std::move(recommender)), displayRange_(kHome) {}

// Without a recommender RebuildView ends once the banners are in place, and the guide gets no
// hint.
CHomeBanner::CHomeBanner(CMenuDialogBaseNode* owner, unsigned displayRange)
    : CHomeModule(owner), displayRange_(displayRange) {}

// Taps are only memorized while the module lives; they are saved together here.
CHomeBanner::~CHomeBanner() { CHomeTrait::Save(); }

std::vector<const tBannerParam*> CHomeBanner::CollectRecords(unsigned displayRange, Time now) {
    std::vector<const tBannerParam*> banners = tBannerParam::Select(now);
    std::erase_if(banners, [&](const tBannerParam* banner) {
        // Without a parameter there is no product to ask about, so the banner can't be sold out.
        const tTarget* target = banner->jumpParam ? targetOf(*banner) : nullptr;
        const bool isSoldOut = target && target->isOffered && !target->isOffered(banner->jumpParam, now);
        // The range is a set of bits, and one in common is enough: 3 & 2 keeps a banner, 1 & 2
        // drops it.
        return !(banner->displayRange & displayRange) || isSoldOut;
    });
    std::ranges::reverse(banners);  // of equal ones the later record comes first
    // The sort must be stable to keep the reversed order among equals. Records A, B, C with
    // priorities 1, 2, 1 become C, B, A and then B, C, A.
    std::ranges::stable_sort(banners, std::greater(), &tBannerParam::priority);
    return banners;
}

// --- What is seen ---

void CHomeBanner::BuildView(Layout* root, Time) { node_ = CAppUIUtil::GetLayout(root, "panel_banner_node"); }

void CHomeBanner::RebuildView(Layout*, Time now) {
    if (!node_) return;
    std::vector<std::string> due;
    for (const tBannerParam* banner : CollectRecords(displayRange_, now)) due.push_back(banner->id);
    // Stores the new ids and compares the old ones in one step. With the same banners the carousel
    // is left alone and keeps its position. BuildMainWidget reads shown_, so it has to be set
    // before the layout is built.
    if (std::exchange(shown_, due) == due) return;
    // Cleared before the old layout goes, since UpdateView takes a set view_ to be on the screen.
    // If there is nothing to show, it stays null.
    view_ = nullptr;
    if (Node* old = node_->getChildByName(kLayoutName)) old->removeFromParent();
    RefPtr<Layout> layout = due.empty() ? nullptr : CAppTool::pWidgetLayout("UI/home_banner3.json", 1);
    if (!layout || !BuildMainWidget(layout.get(), now)) return;
    layout->setName(kLayoutName);
    layout->setPosition(0, 0);
    node_->addChild(layout.get());
    if (!recommender_) return;
    Layout* locator = CHomeCommentary::QueryLocator(node_, node_->getName() + "@cursor");
    locator->setPosition(layout->getContentSize().width / 2, layout->getContentSize().height / 2);
    // Both hints point at the middle of the banner, whichever one is shown.
    for (const char* key : {"gacha", "event"}) recommender_->Accept(key, locator);
}

bool CHomeBanner::BuildMainWidget(Layout* layout, Time now) {
    ScrollView* scroll = CAppUIUtil::GetScrollView(layout, "scroll_1");
    // The scale of the layout's own image is kept, because UpdateView sets the scale anew and
    // multiplies by it.
    if (Widget* image = FindWidget(scroll, "img_banner_1")) imageScale_ = image->getScaleX();
    view_ = CGameTool::IndexView::CreateByScrollView(scroll, "panel_banner_1", shown_.size(), nullptr, true);
    if (!view_) return false;
    view_->ForEachPage([&](Widget* page, int index) {  // of two banners each has a double
        // The record is used unchecked: its id has come from CollectRecords just before, in the
        // same RebuildView.
        BuildPage(page, *tBannerParam::Find(shown_[index].c_str()), now);
    });
    CAppTool::SetCascadeOpacityEnabled(view_, true);
    CAppTool::SetCascadeColorEnabled(view_, true);
    CCarousel* carousel = CCarousel::Attach(view_);
    carousel->StartTurning();
    carousel->BindArrow(FindWidget(layout, "button_left"), FindWidget(layout, "panel_mask_left"), -1);
    carousel->BindArrow(FindWidget(layout, "button_right"), FindWidget(layout, "panel_mask_right"), 1);
    return true;
}

void CHomeBanner::BuildPage(Widget* page, const tBannerParam& banner, Time now) {
    // OnTap finds all pages of a banner by this name.
    page->setName(banner.id);
    page->setTouchEnabled(true);
    // The handler keeps a copy of the id and not the reference, and OnTap looks the record up
    // again.
    page->setClickFunction([this, id = std::string(banner.id)](Widget*) { OnTap(id); });
    const std::string picture = CBannerTrait::MakeImagePath<tBannerParam>(now, banner.resource);
    ImageView* image = CAppUIUtil::SetImage(page, "img_banner_1", picture, PictureSource::File);
    if (Widget* mark = FindWidget(image, "img_bdg_1")) mark->setVisible(isMarkedNew(banner));
    Widget* badge = FindWidget(image, "img_bdg_2");
    if (!badge) return;
    auto left = [](const tBannerParam* record, Time time) {
        return CGameTool::MenuData::EventLimitSec(record->eventId, time);
    };
    // The time is set only for banners with the flag, as the second half isn't evaluated
    // otherwise. If SetDuration returns false, the badge is hidden as well.
    badge->setVisible(banner.IsEnabled(kShowsTime) &&
                      CMenuTrait::SetDuration(CAppUIUtil::GetText(badge, "txt_bdg_2"), &banner, now, left));
}

// Those beside the middle shrink, and their badges fade.
void CHomeBanner::UpdateView(Layout*, Time) {
    // A single banner keeps the look it was built with.
    if (!view_ || view_->NumItems() < 2) return;
    for (auto& page : view_->getChildren()) {
        // A cosine gives a smooth change: distance 0 yields 1, 0.5 yields 0.5 and 1 yields 0. The
        // scale is then 1, 0.85 or 0.7 of the layout's, and the badges go from opaque to
        // invisible.
        const float nearness = (std::cos(view_->DistanceOf(page.get()) * std::numbers::pi_v<float>) + 1) / 2;
        for (auto& image : page->getChildren()) {
            image->setScale((0.7f + 0.3f * nearness) * imageScale_);
            for (auto& badge : image->getChildren()) badge->setOpacity(nearness * 255);
        }
    }
}

// --- Where they lead ---

void CHomeBanner::OnTap(const std::string& bannerId) {
    gPlaySE(Se::Decide);
    const tBannerParam* banner = tBannerParam::Find(bannerId.c_str());
    // Only a followed banner with the flag and without a target is memorized here; a target's
    // record knows itself whether it is new.
    if (!banner || !Follow(*banner) || !banner->IsEnabled(kMarksNew) || targetOf(*banner)) return;
    CHomeTrait::Memorize(banner);
    for (auto& page : view_->getChildren()) {  // of two banners each has a double
        Widget* mark = FindWidget(dynamic_cast<Widget*>(page.get()), "img_bdg_1");
        if (mark && page->getName() == bannerId) mark->setVisible(false);
    }
}

// Returns whether the link is of a known kind, not whether a scene has opened: an event page
// without its parameter still gives true. For an unknown link it is false, and OnTap then leaves
// the mark in place.
bool CHomeBanner::Follow(const tBannerParam& banner) {
    CMenuDialogBaseNode* owner = GetParent();
    const std::string link = banner.jump;
    if (link.starts_with("web")) {
        const bool isOfEvent = link.starts_with("web::event");
        if (isOfEvent && !banner.jumpParam) return true;
        // Set before the push, and emptied for other web links, so that the parameter of an
        // earlier event doesn't stay behind.
        tUserStatus::Instance().webViewParam = isOfEvent ? banner.jumpParam.str() : "";
        owner->PushScene("webview_eventnotice_w");
    } else if (link.starts_with("shop")) {
        CGameTool::Scene::PopPush<nsScreen::CShopTop>(owner, ShopBannerPlace(banner));
    } else if (link.starts_with("gacha")) {
        owner->PopPushScene("glmenu", "menu_gacha", true, CGachaTopParam::create(banner.jumpParam.str()));
    } else if (link.starts_with("quest")) {
        CGameTool::Scene::PushQuestScene(link, banner.jumpParam);
    } else if (link.starts_with("lobi")) {
        OpenOfferWall();
    } else if (link.starts_with("breed")) {
        owner->PopPushScene("glmenu", "menu_breed_main");
    } else {
        return false;
    }
    return true;
}

void CHomeBanner::OpenOfferWall() {
    auto* wall = Orul10n::TapjoyScene::create();
    // Where no wall can be created, the tap has no further effect.
    if (!wall) return;
    Engine::get().getScene()->addChild(wall);
    // The wall belongs to the running scene and can outlive this module. The weak pointer then
    // fails to lock, and nothing is called.
    wall->setCallback([closed = std::weak_ptr(onOffersClosed_)] {
        if (auto function = closed.lock()) callIfSet(*function);
    });
}
