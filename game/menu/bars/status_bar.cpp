/*
 * Draws the player's state in the top bar and opens the shops, the profile and the Twitter entry
 * from it. RefreshAll takes a snapshot of the user data, compares it with the one drawn last and
 * redraws on a difference or when forced. Stamina also changes with time, so update() calls
 * UpdateAp each frame, which redraws when the clock has moved. Both UpdateAp and UpdateExp read
 * the level from the stored snapshot, which therefore has to be replaced before they run.
 */
#include "game/menu/bars/status_bar.h"

#include "game/app/base/numbers.h"
#include "game/app/base/time/dates.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/master/goods/emblem_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/status.h"
#include "game/menu/flow/pending_requests.h"
#include "game/menu/routes/params/title/menu_top.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/number.h"
#include "game/ui/widget/rounded_bar.h"

using namespace CGameTool;

namespace {

void openProfile() {
    Scene::PopPush<nsScreen::CMenuTop>(nullptr, CMenuTopParam::create(CMenuTopParam::kProfile));
}

}  // namespace

// What was drawn last.
struct CGlobalMenuForStatus::Shown {
    std::string name;
    uint32_t level = 0, exp = 0;
    int stamina = 0, breedEnergy = 0, breedEnergyMax = 0;
    // With these in the comparison, a new time alone causes a redraw, even if the amounts are the
    // same.
    uint32_t staminaTime = 0, breedEnergyTime = 0;
    int gems = 0, gold = 0;
    eProfileImage picture = 0;
    eSex sex = 0;
    std::string emblemId;

    // The values are matched to the fields by position, so a new field needs its value at the same
    // place in this list.
    static Shown Now() {
        const tUserStatus& status = tUserStatus::Instance();
        return {status.name,         static_cast<uint32_t>(status.level),
                status.exp,          status.stamina,
                status.breedEnergy,  status.breedEnergyMax,
                status.staminaTime,  status.breedEnergyTime,
                MenuData::NumGem(),  MenuData::NumGold(),
                status.profileImage, status.sex,
                status.emblemId};
    }
    // Compares every field, so a new one joins the check for changes by itself.
    bool operator==(const Shown&) const = default;
};

CGlobalMenuForStatus::CGlobalMenuForStatus() : CGlobalMenuBase(false), shown_(std::make_unique<Shown>()) {}

CGlobalMenuForStatus::~CGlobalMenuForStatus() {
    // The callbacks capture this bar, so they are withdrawn before it goes. The manager may
    // already be gone by then.
    if (auto* twitter = nsSNSProfileData::CTwitterManager::mpInstance)
        twitter->UnRegistLoginCallBack(loginHandle_);
}

bool CGlobalMenuForStatus::init() {
    root_ = Load("UI/glmenu_menu_top_4.json", "panel_top");
    if (root_) Bind();
    // Forced, because the stored snapshot holds just default values and nothing has been drawn
    // yet.
    RefreshAll(true);
    if (auto* twitter = nsSNSProfileData::CTwitterManager::mpInstance) {
        loginHandle_ =
            twitter->RegistLoginCallBack([this] { VisibleTwitter(false); }, [this] { VisibleTwitter(true); });
        VisibleTwitter(!twitter->IsSNSLogined());  // the start's silent login is over before there are bars
    }
    scheduleUpdate();
    return true;
}

void CGlobalMenuForStatus::Bind() {
    using nsCommunicationNeedsObserver::PushScene;
    auto onTap = [this](const char* widget, Se sound, std::function<void()> function) {
        // The conditions are asked at the moment of the tap, not when it is bound. The sound
        // belongs to the wrapped function and OnTap gets none, so a refused tap is silent.
        CAppUIUtil::OnTap(root_.get(), widget, Se::None, [this, tapped = WithSound(sound, function)] {
            if (IsResting() && !IsLessonDue()) tapped();
        });
    };
    onTap("button_stonecount", Se::Decide,
          [] { PushScene([] { Scene::PopPush<nsScreen::CShopGem>(nullptr); }); });
    onTap("button_goldcount", Se::Decide,
          [] { PushScene([] { Scene::PopPush<nsScreen::CShopGold>(nullptr); }); });
    onTap("img_icon_1", Se::None, [] { PushScene([] { gFadeOut(openProfile); }); });
    onTap("panel_twitter", Se::Decide, [] { PushScene("common_to_menutop"); });

    Layout* emblemPlace = CAppUIUtil::GetLayout(root_.get(), "panel_emblem_icon");
    CAppTool::AddLayout(emblemPlace, "UI/emblem_icon.json");
    if (ImageView* digit = CAppUIUtil::GetImage(root_.get(), "img_rank_num")) {
        rank_ = std::make_unique<UINumber>();
        rank_->Initialize(digit, 3, UINumber::kCenter, /*showZeros=*/false, /*clamp=*/true);
        MenuData::SetRankMargin(rank_.get(), digit);
    }
    // The layout's own bar serves as the source for a rounded one. The result is null when the
    // layout lacks it, which is why users of stamina_ and exp_ test them.
    auto bar = [&](const char* name) {
        LoadingBar* source = CAppUIUtil::GetLoadingBar(root_.get(), name);
        return source ? UIRoundedLoadingBar::create(source, true) : nullptr;
    };
    stamina_ = bar("bar_st");
    exp_ = bar("bar_exp");
    // This bar only lends its picture, registered with the value 100, and is then hidden itself.
    // UpdateAp can pass more than 100 percent when the player has more stamina than the maximum.
    if (LoadingBar* over = CAppUIUtil::GetLoadingBar(root_.get(), "bar_st_over"); over && stamina_) {
        stamina_->RegistTextureSet(100, over->getPictureName(), over->getPictureSource());
        over->setVisible(false);
    }
}

void CGlobalMenuForStatus::update(float) { UpdateAp(NowTime()); }

void CGlobalMenuForStatus::RefreshAll(bool force) {
    Shown now = Shown::Now();
    if (!root_ || (!force && now == *shown_)) return;
    *shown_ = now;
    // Clears the time of the last drawing; otherwise UpdateAp would skip new stamina values while
    // the clock still shows the same time.
    drawn_ = -1;
    UpdateAp(NowTime());
    UpdateExp();
    Layout* root = root_.get();
    CImageTrait::SetData(root, "img_icon_1", tUserStatus::Instance());
    CAppUIUtil::SetText(root, "txt_playername", now.name);
    if (rank_) rank_->SetValue(now.level);
    CAppUIUtil::SetText(root, "txt_stonecount_1", std::to_string(now.gems));
    CAppUIUtil::SetText(root, "txt_goldcount_1", CAppTool::StringConvertByComma(now.gold));
    CEmblemTrait::BuildPanel(CAppUIUtil::GetLayout(root, "panel_emblem_icon"),
                             tEmblemParam::Find(tUserStatus::Instance().emblemId.c_str()));
}

void CGlobalMenuForStatus::UpdateAp(Time now) {
    // Called each frame, but the work is done once for each value of the clock.
    if (!root_ || now == drawn_) return;
    drawn_ = now;
    // With 120 points of 100 the number is yellow, the countdown is hidden and the bar gets 120
    // percent. With 50 of 100 the number is white, the countdown shows and the bar gets 50.
    int points = MenuData::NowAp(), most = MenuData::MaxAp(shown_->level);
    CAppUIUtil::SetTextTag(
        CAppUIUtil::GetText(root_.get(), "txt_st_2"),
        FormatText("%s%d%s/%d", points > most ? "$c{YELLOW}" : "$c{WHITE}", points, "$c{WHITE}", most));
    if (TextBMFont* text = CAppUIUtil::GetText(root_.get(), "txt_time")) {
        text->setVisible(points < most);
        if (points < most)
            text->setString(
                CAppTool::RemainingTimeBySecond(MenuData::ApRemainSec(), CAppTool::kAsMinutesAndSeconds));
    }
    // A maximum below 1 gives an empty bar instead of a division by zero.
    if (stamina_) stamina_->setPercent(most < 1 ? 0 : points * 100.0f / most);
}

void CGlobalMenuForStatus::UpdateExp() {
    uint32_t next = MenuData::NextExp(shown_->level);
    // At the highest rank the bar is drawn full: where the next level needs 120, the text reads
    // 120/120. Below it, 30 of 120 gives 25 percent.
    uint32_t exp = MenuData::IsRankMax(shown_->level) ? next : shown_->exp;
    CAppUIUtil::SetText(root_.get(), "txt_exp_2", FormatText("%u/%u", exp, next));
    if (exp_) exp_->setPercent(next == 0 ? 0 : exp * 100.0f / next);
}

void CGlobalMenuForStatus::VisibleTwitter(bool visible) {
    Widget* panel = CAppUIUtil::FindWidget(root_.get(), "panel_twitter");
    if (!panel) return;
    panel->setVisible(visible);
    // Touch follows visibility, so the hidden panel takes no taps.
    panel->setTouchEnabled(visible);
}
