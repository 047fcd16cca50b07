// The variety shop: the goods of all lineups, each group under a banner. A tap buys, a long tap shows a
// character.
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/data/picture.h"
#include "game/data/user/goods/shop.h"
#include "game/menu/menu_meta.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/dialogs/shortage.h"
#include "game/shop/lists/selection.h"
#include "game/shop/lists/view.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/layout/widget_trait.h"

using namespace CAppUIUtil;
using namespace CShopTrait;

namespace {

// A banner named by the goods themselves is looked for in the first folder, one named by the
// group's texts in the second.
constexpr const char *kLineupBanner = "banner/shop/%s.png", *kGroupBanner = "UI/banner/shop/%s.png";

std::string defaultBanner() {
    return FormatText(kGroupBanner, tStringParam::Value("Shop.Variety.Banner.Default"));
}

// A group outside 0 to 5 has no key and gives an empty string. std::ssize is signed, so a negative
// group is compared as it is and not turned into a large number.
std::string groupBanners(int group) {
    constexpr const char* kKeys[] = {"Shop.Variety.Banner.Normal", "Shop.Variety.Banner.Random",
                                     "Shop.Variety.Banner.Event1", "Shop.Variety.Banner.Event2",
                                     "Shop.Variety.Banner.Event3", "Shop.Variety.Banner.Event4"};
    return group >= 0 && group < std::ssize(kKeys) ? tStringParam::Value(kKeys[group]) : "";
}

// The lineup's own banners, or those of its group, take turns from visit to visit.
std::string bannerOf(const tShopVarietyParam* goods) {
    auto names = CStringTrait::Split(goods->banner ? goods->banner.str() : groupBanners(goods->group), ";");
    // This has to come before the next line, where a remainder by zero names would be undefined.
    if (names.empty()) return defaultBanner();
    // With three names and a tick of 7 the remainder is 1, so the second name is taken; at 8 it is
    // the third, and at 9 the first again.
    const std::string& name = names[tShop::Instance().lineupTick % names.size()];
    const char* folder = goods->banner ? kLineupBanner : kGroupBanner;
    // A name whose picture can't be found gives way to the default banner.
    return HasPicture(folder, name.c_str()) ? FormatText(folder, name) : defaultBanner();
}

// An emblem's picture is a frame of its sheet, all others are files.
ImageView* setProductPicture(Layout* panel, const char* name, const tShopVarietyParam* goods) {
    std::string sheet = CreateProductTextDict(goods->productId, 0).plist;
    if (sheet.empty()) return CImageTrait::SetData(panel, name, MakeIconPath(goods));
    ImageView* image = GetImage(panel, name);
    // The panel may still wait for the picture of its last goods.
    for (auto* loader : CWidgetTrait::Select<CAsyncLoadTextureWidget>(image)) loader->Cancel();
    // The sheet has to be loaded before a frame of it can be asked for by name. A loader left
    // running above could put its own picture over that frame later.
    CImageTrait::LoadPList(sheet);
    CImageTrait::LoadData(image, MakeIconPath(goods));
    return image;
}

// Banners and goods stand in one list of rows. CollectRecords() makes rows_ from records_, and
// from then on each index, in IndexOf() as in BuildProductPanel(), counts rows and not records.
// The two differ by the banners above, so one must not be used for the other.
class CShopVarietyView : public TShopView<tShopVarietyParam> {
public:
    using TShopView::TShopView;

    unsigned CollectRecords(Time now) override {
        TShopView::CollectRecords(now);
        // Two events at once may have one priority. Each keeps its goods under its banner.
        std::ranges::stable_sort(records_, {}, [](const Product* goods) {
            // The bits of the priority above the lowest 16 decide first, and the minus puts high
            // ones in front. 0x30005 and 0x30009 both give 3, so the group decides between them;
            // 0x20009 gives 2 and comes later. Goods equal in both keep the order of the base
            // class, because the sort is stable.
            return std::pair(-(goods->priority >> 16), goods->group);
        });
        rows_.clear();
        for (const Product* goods : records_) {
            // A banner is added wherever the group differs from that of the row before. Five goods
            // in two adjoining groups make seven rows. A group that returns after another one gets
            // a second banner.
            if (rows_.empty() || rows_.back().goods->group != goods->group)
                rows_.push_back({goods, bannerOf(goods)});
            rows_.push_back({goods});
        }
        // TShopSelection passes this number on as the count of panels, so it has to include the
        // banners.
        return rows_.size();
    }

    std::optional<unsigned> IndexOf(const std::string& id) const override {
        // A banner row points to the first goods of its group and so has a matching id too.
        // Without the test for an empty banner, a search for those goods would stop one row too
        // early, at the banner.
        auto found =
            std::ranges::find_if(rows_, [&](auto& row) { return row.banner.empty() && id == row.goods->id; });
        if (found == rows_.end()) return std::nullopt;
        return found - rows_.begin();
    }

private:
    // An empty `banner` marks a row of goods. The two can't be confused, since bannerOf() returns
    // a formatted path, which has text in it even when the name is empty.
    struct tRow {
        // In a banner row these are the first goods of the group, and the banner's remaining time
        // is taken from them.
        const Product* goods;
        std::string banner;  // the row is the banner above these goods
    };

    const char* GetJsonPath() const override { return "UI/shop_variety_normal.json"; }
    void BuildOtherLayout(Layout* layout) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;
    void BuildBanner(Layout* panel, const tRow& row);
    void BuildGoods(Layout* panel, const Product* goods);
    void BuildTaps(Layout* panel, const Product* goods);
    void Buy(const Product* goods);

    std::vector<tRow> rows_;
    CMenuMeta icons_, plates_, prices_;
};

// The layout says where the picture of each kind of goods stands, and which colours plates and prices have.
void CShopVarietyView::BuildOtherLayout(Layout* layout) {
    Widget* elements = GetWidget(layout, "panel_elements");
    auto samples = [&](const char* name) { return CWidgetTrait::Select<Layout>(GetWidget(elements, name)); };
    // Emptied first, so that building the layout again doesn't leave entries of the former one.
    icons_ = plates_ = prices_ = {};
    for (Layout* sample : samples("icon")) {
        // Position and scale are stored under the same name and told apart by type; BuildGoods()
        // fetches each with its own Apply. The sample's name in the layout must equal what
        // ProductIdentity() returns for the goods.
        icons_.Add(sample->getName(), sample->getPosition());
        icons_.Add(sample->getName(), CMenuMeta::Scale{sample->getScaleX(), sample->getScaleY()});
    }
    for (Layout* sample : samples("textbg")) plates_.Add(sample->getName(), sample->getBackgroundColor());
    for (Layout* sample : samples("price")) prices_.Add(sample->getName(), sample->getBackgroundColor());
}

void CShopVarietyView::BuildProductPanel(Layout* panel, unsigned index) {
    // Each panel has the parts for both kinds of row. Both are shown or hidden explicitly, so a
    // panel that was a banner can become goods and the other way round.
    const tRow& row = rows_[index];
    bool isBanner = !row.banner.empty();
    Show(panel, "img_banner", isBanner);
    Show(panel, "button_1", !isBanner);
    isBanner ? BuildBanner(panel, row) : BuildGoods(panel, row.goods);
}

void CShopVarietyView::BuildBanner(Layout* panel, const tRow& row) {
    CImageTrait::SetData(panel, "img_banner", row.banner, defaultBanner());
    // The badge and its swelling appear only when there is a time to tell. Hiding it otherwise
    // also clears it from a panel that had one.
    bool isTimed = SetItemDuration(GetText(panel, "txt_badge_1"), row.goods, CGameTool::NowTime());
    Widget* badge = Show(panel, "img_badge_1", isTimed);
    if (isTimed) swelling_.Query(badge);
}

void CShopVarietyView::BuildGoods(Layout* panel, const Product* goods) {
    Memorize(goods);
    BuildTaps(panel, goods);
    SetItemTray(GetButton(panel, "button_1"), ToTrayPath(goods));

    ImageView* icon = setProductPicture(panel, "img_icon_1", goods);
    Show(icon, !MakeIconPath(goods).empty());  // a row may still have the picture of its former goods
    icons_.Apply<Vec2>(icon, goods->ProductIdentity());
    icons_.Apply<CMenuMeta::Scale>(icon, goods->ProductIdentity());

    // Both plates take the colour stored under the name of the goods' group; the names come from
    // the layout's "textbg" samples.
    for (auto* plate : {"img_name_bg_1", "img_name_bg_2"})
        plates_.Apply<Color3>(GetWidget(panel, plate), ToGroupText(goods));
    SetText(panel, "txt_name", MakeProductName(goods), true);
    SetText(panel, "txt_num", MakeProductNotation(goods), true);
    CImageTrait::SetData(panel, "img_icon_2", MakePriceImagePath(goods));
    // The two words are names of samples under "price" in the layout and must match them. The
    // colour reflects what the player holds while the panel is built, so it has to be built again
    // after a purchase.
    prices_.Apply<Color3>(SetText(panel, "txt_price", MakePriceNotation(goods)),
                          IsExchangeable(goods) ? "Enough" : "Shortage");

    Widget* node = GetWidget(panel, "panel_catchphrase_node");
    CMenuAdjuster* catchphrase =
        adjusters_.Query(GetImage(node, "img_catchphrase"), GetText(node, "txt_catchphrase"));
    // Set for goods with and without a catchphrase, since the panel may have shown one before. The
    // text is escaped before it is set.
    catchphrase->SetVisible(!goods->catchphrase.empty());
    catchphrase->SetString(CStringTrait::Escape(goods->catchphrase));
}

// The button and the picture over it are separate targets, so both get the purchase, and the
// picture gets the long tap as well.
void CShopVarietyView::BuildTaps(Layout* panel, const Product* goods) {
    bool isAcquired = HasAquiredMark(goods);
    Show(panel, "panel_settled", isAcquired);

    // The sound is part of the action, so that button and picture sound alike. That is why the
    // button below is given Se::None: with a sound of its own it would play two.
    auto buy = WithSound(Se::Decide, [this, goods] { Buy(goods); });
    auto preview = [this, goods] {
        // Goods that aren't a character have nothing to preview, so a long tap on them does
        // nothing and makes no sound.
        if (!tCharaParam::IsValid(goods->productId)) return;
        gPlaySE(Se::Tap);
        owner_->PushScene("menu_shopvarietydetail", false, RecordParam(owner_, goods));
    };
    Widget *button = OnTap(panel, "button_1", Se::None, buy), *icon = GetWidget(panel, "img_icon_1");
    SetTapEvent(icon, buy, preview);
    for (Widget* widget : {button, icon}) {
        // Acquired goods take no touch at all, which turns off the preview along with the
        // purchase. Either widget may be absent from the layout.
        if (widget) widget->setTouchEnabled(!isAcquired);
    }
}

// Checks at the moment of the tap, in order: goods that have expired, then a shortage, then the
// question. A shortage of 0 means that the player can pay; any other number is handed on as the
// number missing.
void CShopVarietyView::Buy(const Product* goods) {
    if (IsExpired(goods, CGameTool::NowTime()))
        return owner_->PushScene("menu_shopvarietyexpired", false, RecordParam(owner_, goods));
    if (unsigned missing = ComputeShortage(goods))
        return PushItemShortage(owner_, goods->expendableId, missing);
    owner_->PushScene("menu_shopvarietyconfirm", false, RecordParam(owner_, goods));
}

class CShopVariety : public TShopSelection<nsScreen::CShopVariety, CShopVarietyView> {
    const char* GetJsonPath() const override { return "UI/shop_variety_selection.json"; }
};

const CSceneFactoryMethod kScene("menu_shopvariety", SceneOf<CShopVariety>);

}  // namespace
