// The shop's top: banners, a button for each kind of goods, and when the variety shop gets new ones.
#include "game/app/base/time/dates.h"
#include "game/app/sound/sound.h"
#include "game/data/device/save_data.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/status.h"
#include "game/home/modules/banner.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/list/list_units.h"
#include "game/menu/routes/params/shop/shop_place.h"
#include "game/menu/routes/recovery_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/rules.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/time_count.h"

using namespace CGameTool::MenuData;
using namespace nsMenu::nsGlobal;

namespace {

// Both the taps and a place handed to Initialize go through this table, so a kind without a row
// can't be opened by parameter.
constexpr std::pair<eShopKind, const char*> kButtons[] = {
    {kShopGold, "button_2"},    {kShopAlienBox, "button_4"}, {kShopFriendList, "button_5"},
    {kShopStamina, "button_6"}, {kShopBreed, "button_7"},    {kShopGemBalance, "button_8"},
    {kShopVariety, "button_9"},
};

// Whether a button's goods include one with a limited badge, and one the player hasn't seen.
struct tMarks {
    bool isLimited, isNew;
};

// Variety goods point into the local documents, so only the two flags may leave. Each call starts
// with an empty cache and reads the lineup files again.
template <class Product>
tMarks marksOf(Time now) {
    tLineupDocuments documents;
    auto goods = CShopTrait::ListRecords<Product>(now, documents);
    return {CShopTrait::HasLimitedItem(goods), CShopTrait::IsNewItem(goods)};
}

// A remaining time of 0 or less counts as reached, so no countdown of zero is shown.
class CTimeToNewGoods : public TTimeCount<CTimeToNewGoods> {
    void LocalUpdate() override {
        Show(remaining_ > 0 ? tStringParam::ValueWithFormat(
                                  "Shop.Top.Variety.Time.Unreached",
                                  CAppTool::RemainingTimeBySecond(remaining_, CAppTool::kAsHoursAndMinutes))
                            : tStringParam::ValueConvertByBR("Shop.Top.Variety.Time.Reached"));
    }
};

// Initialize sets up what stays and calls ReInitialize for what goes stale: background, menu bar,
// marks and banners. Taps on the kind buttons and a place given at the start both end in Open,
// which pushes a list or chooses between a question and a refusal.
class CShopTop : public CAbstractTop {
public:
    // For the mark on the menu bar.
    static bool HasNewItem(Time now);

    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);
    // Runs only after scheduleUpdate in Initialize, when the banners have been built.
    void update(float) override { banner_.UpdateView(GetRoot(), CGameTool::NowTime()); }

    // Scales in only when not shown yet. The mode has to be set before the base class starts the
    // animation.
    void AnimeIn(Done done = nullptr) override {
        AnimeMode(IsShow() ? nAnimeMode::None : nAnimeMode::Scale);
        CAbstractTop::AnimeIn(std::move(done));
    }
    void AnimeOut(Done done = nullptr) override {
        AnimeMode(nAnimeMode::None);
        CAbstractTop::AnimeOut(std::move(done));
    }

private:
    void RebuildView(Time now);
    void ShowMarks(Widget* button, tMarks marks, const char* limitedBadge, const char* newBadge);

    // `goodsId` is what a list shows first.
    void Open(eShopKind kind, const std::string& goodsId);
    // Opens `question` while the extension fits under the limit, otherwise `refusal`.
    void Expand(const char* useId, const char* limitName, int bought, const char* question,
                const char* refusal);
    void Recover(const char* useId, bool isNeeded, const char* question, const char* refusal);

    CUnitBlink blinking_;
    CHomeBanner banner_{this, CHomeBanner::kShop};
};

// Static, so the menu bar can ask without a shop top. A first visit answers at once and spares the
// reading of both lists.
bool CShopTop::HasNewItem(Time now) {
    return tShop::Instance().IsFirstVisit(tSaveData::Instance().GetShopLastVisitTime()) ||
           marksOf<tShopGoldParam>(now).isNew || marksOf<tShopVarietyParam>(now).isNew;
}

bool CShopTop::Initialize(Ref* param) {
    // Stored on entry, so that HasNewItem measures from this visit afterwards.
    tSaveData::Instance().SetShopLastVisitTime(CGameTool::NowTime());
    gPlayBGM("bgm_002_home");
    CMenuDialogBase::Initialize(this, "UI/shop_top_5.json");
    Show(true);
    blinking_.Initialize(GetRoot());
    OnBack([] { gChangeRoot(kHome); });
    // Copies the kind, as the loop's binding is gone by the time of a tap. The empty id asks for
    // no particular goods.
    for (auto [kind, button] : kButtons) OnTap(button, Se::Decide, [this, kind = kind] { Open(kind, ""); });
    banner_.Initialize();
    banner_.BuildView(GetRoot(), CGameTool::NowTime());
    scheduleUpdate();
    // Comes before the branch below, so the marks are set even when another scene opens at once.
    ReInitialize(nullptr);

    auto* place = CShopTopParam::Of(param);
    // `place` may be null. A kind outside the table falls back to the normal entrance, so the top
    // still gets its AnimeIn.
    if (place && std::ranges::count(kButtons, place->kind, &std::pair<eShopKind, const char*>::first)) {
        // No button was tapped here, so the sound of a tap is played by hand; the two list screens
        // go without it.
        if (place->kind != kShopGold && place->kind != kShopVariety) gPlaySE(Se::Decide);
        Open(place->kind, place->text);
    } else {
        AnimeIn();
    }
    return true;
}

void CShopTop::ReInitialize(Ref*) {
    gChangeBackground(tBackgroundType::Shop);
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
    RebuildView(CGameTool::NowTime());
}

void CShopTop::RebuildView(Time now) {
    // Made anew at each rebuild, because lineupNext may have moved on.
    CTimeToNewGoods::create(CAppUIUtil::GetText(GetWidget("img_update"), "txt_1"),
                            tShop::Instance().lineupNext);
    // The button numbers here and below must match the rows of kButtons for gold and variety
    // goods.
    ShowMarks(GetButton(2), marksOf<tShopGoldParam>(now), "img_bard_2", "img_bdg_2");
    ShowMarks(GetButton(9), marksOf<tShopVarietyParam>(now), "img_bard_4", "img_bdg_4");
    banner_.RebuildView(GetRoot(), now);
}

void CShopTop::ShowMarks(Widget* button, tMarks marks, const char* limitedBadge, const char* newBadge) {
    // Looked up in their button: the banners have badges of the same names.
    blinking_.Query(CAppUIUtil::Show(button, limitedBadge, marks.isLimited));
    CAppUIUtil::Show(button, newBadge, marks.isNew);
}

// Only the two list screens use `goodsId`; the other kinds ignore it.
void CShopTop::Open(eShopKind kind, const std::string& goodsId) {
    using CGameTool::Scene::Push;
    const tUserStatus& status = tUserStatus::Instance();
    switch (kind) {
        case kShopGold:
            return Push<nsScreen::CShopGold>(this,
                                             TShopParam<nsScreen::CShopGold>::create(kShopTop, goodsId));
        case kShopVariety:
            return Push<nsScreen::CShopVariety>(
                this, TShopParam<nsScreen::CShopVariety>::create(kShopTop, goodsId));
        case kShopAlienBox:
            return Expand(nsUseItemId::kAlienPlaces, "alienFramePurchaseMax", status.charaBuyMax,
                          "menu_shopalienconfirm", "menu_shopaliendisallow");
        case kShopFriendList:
            return Expand(nsUseItemId::kFriendPlaces, "friendFramePurchaseMax", status.friendBuyMax,
                          "menu_shopfriendconfirm", "menu_shopfrienddisallow");
        case kShopStamina:
            return Recover(nsUseItemId::kStamina, IsRecoverableAp(), "menu_shopstaminaconfirm",
                           "menu_shopstaminadisallow");
        case kShopBreed:
            return Recover(nsUseItemId::kBreedEnergy, IsRecoverableBreedCount(), "menu_shopbreedconfirm",
                           "menu_shopbreeddisallow");
        case kShopGemBalance:
            return PushScene("menu_shopgemdetail", false);
        default:
            return;
    }
}

// With a limit of 100 and a step of 10, 90 bought still gets the question, since reaching the
// limit exactly is allowed, and 95 gets the refusal. The sum is 64-bit so that it can't overflow.
// An unknown use item opens nothing.
void CShopTop::Expand(const char* useId, const char* limitName, int bought, const char* question,
                      const char* refusal) {
    const tUseItemParam* use = tUseItemParam::Find(useId);
    if (!use) return;
    // As `tFriend::IsExtension`, which other screens ask.
    bool hasRoom = int64_t{bought} + use->value <= tConstParam::Value(limitName, 1);
    PushScene(hasRoom ? question : refusal, false, RecordParam(this, use));
}

// When nothing needs recovery the refusal opens directly; otherwise BranchForRecovery gets the
// question and decides what follows. As in Expand, an unknown use item opens nothing.
void CShopTop::Recover(const char* useId, bool isNeeded, const char* question, const char* refusal) {
    const tUseItemParam* use = tUseItemParam::Find(useId);
    if (!use) return;
    isNeeded ? BranchForRecovery(this, question, use, 0) : PushScene(refusal, false, RecordParam(this, use));
}

const CSceneFactoryMethod kScene("menu_shop", SceneOf<CShopTop>);
// Hands over the function, not a result, so the badge can be worked out again for a later time.
const CGlobalMenuForMenu::Badge kBadge(kShop, CShopTop::HasNewItem);

}  // namespace
