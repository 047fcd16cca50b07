// "menu_raidrescuerequest": the players who call for help with their bosses. A tap on an open call offers to
// answer it, which costs a flare.
#include "game/app/base/text/text.h"
#include "game/app/stage/action_util.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/products.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/layout/widget_trait.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/widget/time_count.h"
#include "game/versus/raid/boss_view.h"
#include "game/versus/raid/params.h"

namespace UI = CAppUIUtil;

namespace {

// Lists the calls for rescue whose bosses are still there. CollectRecords copies them from
// tRaidData into requests_, and the row builders and tap handlers reach them there by index. When
// an answered call comes back, ReInitialize renews the copies in place, so the call keeps its row
// and shows its new status. The rows share the colours taken from the model panel and one hidden
// arrow that sets the pace for theirs. A tap ends in Rescue, which opens the question or says that
// the ticket is lacking.
constexpr const char* kTicket = "itm0020";

// The badges of the kinds of bosses are listed as "name:picture;name:picture".
std::string badgeOf(const std::string& stageName) {
    for (auto& entry : CAppTool::split(tStringParam::Value("Raid.Keyvalue.Stage.Badge"), ";")) {
        auto pieces = CAppTool::split(entry, ":");
        // The first match wins: in "a:x;b:y" the name "b" gives "y.png". An entry without a colon
        // is its own picture name, because front and back are then the same piece.
        if (!pieces.empty() && pieces.front() == stageName) return pieces.back() + ".png";
    }
    return "";
}

const char* statusText(int answer) {
    switch (answer) {
        case kRescued:
            return tStringParam::Value("Raid.Rescue.Request.Status.Rescued");
        case kRescueDefeated:
            return tStringParam::Value("Raid.Rescue.Request.Status.Defeated");
        case kRescueEscaped:
            return tStringParam::Value("Raid.Rescue.Request.Status.Escaped");
        default:
            // An open call lands here and has no status text.
            return "";
    }
}

Color3 tinted(Color3 color, const Layout* palette) {
    if (!palette) return color;
    const Color3 tint = palette->getBackgroundColor();
    // Multiplies the channels with 255 standing for one: 200 under a tint of 128 gives 200 * 128 /
    // 255 = 100, rounded down. White leaves a colour as it is.
    return {uint8_t(color.r * tint.r / 255), uint8_t(color.g * tint.g / 255),
            uint8_t(color.b * tint.b / 255)};
}

class CRaidRescueRequest : public TMenuSelection<tRaidOtherStageData> {
public:
    CRaidRescueRequest() : TMenuSelection(nAnimeMode::Fade, nAnimeMode::Fade) {}
    void ReInitialize(Ref* param) override;
    void AnimeIn(Done done = nullptr) override {
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
        TMenuSelection::AnimeIn(std::move(done));
    }

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/raid_rescuerequest.json" : "UI/raid_rescuerequest_panel.json";
    }
    // Rows are not made anew on return; ReInitialize refreshes them itself.
    bool ShouldRebuild(Ref*) override { return false; }
    unsigned CollectRecords(Time now) override;
    void BuildOtherLayout(Layout* layout) override;
    void PresetProductPanel(Layout* model) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;
    void BuildProfileView(Widget* panel, unsigned index);
    void BuildBossView(Widget* view, const tRaidBossData& boss);
    void BuildRescueView(Widget* panel, const tRaidOtherStageData& request);
    void Rescue(const tRaidOtherStageData& request);

    std::vector<tRaidOtherStageData> requests_;
    std::map<std::string, Color3> colors_;  // of a row's widgets, as the layout has them
    RefPtr<Widget> arrow_;                  // hidden; the arrows of all rows move with it
};

unsigned CRaidRescueRequest::CollectRecords(Time now) {
    // Without this a second collection would add the same calls again.
    requests_.clear();
    for (auto& request : tRaidData::Instance().otherStages)
        if (CRaidTrait::IsRaidBoss(request->boss, now)) requests_.push_back(*request);
    // The count bounds the index that the row builders use on requests_.
    return requests_.size();
}

void CRaidRescueRequest::ReInitialize(Ref* param) {
    TMenuSelection::ReInitialize(param);
    // Repeated on each return, since the number of tickets may have changed meanwhile.
    BuildOtherLayout(GetRoot());
    // Only the answer dialog returns with this param. After any other scene the rows stay as they
    // are.
    if (!CRescueAnsweredParam::Of(param)) return;
    for (auto& request : requests_)
        if (auto now = FindRescueRequest(request.boss)) request = *now;
    RefreshProductPanel();
}

void CRaidRescueRequest::BuildOtherLayout(Layout* layout) {
    Widget* plate = UI::GetWidget(layout, "panel_ticket");
    const tProductTexts ticket =
        CShopTrait::CreateProductTextDict(kTicket, CGameTool::MenuData::NumMergedItem(kTicket));
    // The number is left blank for goods that have no quantity.
    UI::SetText(plate, "txt_kake_nun", CShopTrait::HasQuantity(kTicket) ? ticket.count : "");
    UI::SetText(plate, "txt_tickets", ticket.name);
    CImageTrait::LoadData(plate, "img_icon", ticket.image);

    // This method runs again with each ReInitialize. Once arrow_ is set it stops here, or the
    // movement would be started a second time on the same arrow. A layout without the arrow stops
    // here too.
    if (arrow_ || !(arrow_ = UI::GetWidget(layout, "panel_yaji"))) return;
    arrow_->setVisible(false);
    // The rows' arrows copy this position outright, so the movement has to start from zero and not
    // from the place in the layout.
    arrow_->setPosition(0, 0);
    CAppActionUtil::CursorLRMove(arrow_.get());
}

void CRaidRescueRequest::PresetProductPanel(Layout* model) {
    // Takes the colours from the model, before any row is tinted. They are kept by name, and
    // emplace keeps the first, so widgets of the same name share one colour.
    CWidgetTrait::Recurse(model,
                          [this](Widget* widget) { colors_.emplace(widget->getName(), widget->getColor()); });
}

void CRaidRescueRequest::BuildProductPanel(Layout* panel, unsigned index) {
    BuildProfileView(UI::GetWidget(panel, "panel_profile"), index);
    BuildBossView(UI::GetWidget(panel, "panel_boss"), requests_[index].boss);
    BuildRescueView(panel, requests_[index]);
}

void CRaidRescueRequest::BuildProfileView(Widget* view, unsigned index) {
    const tRaidOtherStageData& request = requests_[index];
    FillPlayerPanel(view, request.finder->userId, *request.finder, "", 0);
    // Captures the index and not the record, so the tap uses the call as it was last refreshed.
    auto rescue = WithSound(Se::Decide, [this, index] { Rescue(requests_[index]); });
    auto profile = WithSound(Se::Decide, [this, finder = request.finder] {
        nsProfileDetail::PushScene(this, nsProfileDetail::kRaidRescueRequest, *finder);
    });
    // Se::None, because WithSound already gives the handler its sound; another here would play on
    // top of it.
    Widget *picture = UI::GetWidget(view, "img_icon_2"),
           *row = UI::OnTap(view, "panel_touch", Se::None, rescue);
    SetTapEvent(picture, rescue, profile);
    // A call that can't be answered takes no touch at all, so its picture doesn't open the profile
    // either.
    for (Widget* widget : {picture, row})
        if (widget) widget->setTouchEnabled(CRaidTrait::IsAvailable(request));
}

void CRaidRescueRequest::BuildBossView(Widget* view, const tRaidBossData& boss) {
    const tRaidBossParam* record = CRaidTrait::Find(boss);
    const std::string badge = record ? badgeOf(record->stageName.str()) : "";
    // The badge is hidden when the boss has no record or its stage name isn't in the list, rather
    // than left with another picture.
    UI::Show(view, "img_size", !badge.empty());
    if (!badge.empty()) CImageTrait::LoadData(view, "img_size", badge);
    UI::SetText(view, "txt_size", nsRaidView::GradeText(boss));

    if (TextBMFont* time = UI::GetText(view, "txt_time")) {
        // The countdown hangs on the text widget as its user object, so a refreshed panel finds it
        // again and only restarts it with the boss's endTime. Without the test each refresh would
        // make another one.
        if (!time->getUserObject()) time->setUserObject(CRaidBossCountDown::create(time, boss.endTime));
        static_cast<CRaidBossCountDown*>(time->getUserObject())->ReStart(boss.endTime);
    }
    if (auto* bar = nsRaidView::RoundedBar(view, "bar_hp")) {
        bar->setPercent(nsBossStatus::HitPointPercent(boss.hp, boss.hpMax));
        UI::SetText(bar, "txt_hp", FormatText("%d/%d", boss.hp, boss.hpMax));
    }
    const std::string look = CRaidTrait::CreateEnemyParam(boss)->Resource();
    CImageTrait::SetData(view, "img_icon",
                         look.empty() ? "chara/chr_htn_icon.png" : "icon/raid/icn_" + look + ".png");
}

void CRaidRescueRequest::BuildRescueView(Widget* panel, const tRaidOtherStageData& request) {
    const bool isOpen = CRaidTrait::IsAvailable(request);
    Widget* window = UI::GetWidget(panel, "img_window_1");
    Layout *ofWindow = UI::GetLayout(panel, "panel_pallete_1"),
           *ofContent = UI::GetLayout(panel, "panel_pallete_2");
    // Starts from the stored colour each time and not from the present one, or each refresh would
    // darken a closed call further. An open call gets its own colour back. The window itself is
    // tinted by the first palette, what lies in it by the second; names not in colors_ are left
    // alone.
    CWidgetTrait::Recurse(window, [&](Widget* widget) {
        auto color = colors_.find(widget->getName());
        if (color == colors_.end()) return;
        widget->setColor(isOpen ? color->second
                                : tinted(color->second, widget == window ? ofWindow : ofContent));
    });

    if (Widget* arrow = UI::Show(panel, "panel_yaji", isOpen); arrow && arrow_) {
        // Each row's arrow copies the place and opacity of the one leader, so all move in step
        // whenever their rows were built. The lambda's copy of arrow_ keeps the leader alive.
        arrow->schedule("follow", [arrow, leader = arrow_](float) {
            arrow->setPosition(leader->getPosition());
            arrow->setOpacity(leader->getOpacity());
        });
    }
    UI::SetText(panel, "txt_rank_1", statusText(request.answer));
}

void CRaidRescueRequest::Rescue(const tRaidOtherStageData& request) {
    // The tickets are counted at the tap and not when the row is built, so one spent since then is
    // noticed.
    if (CGameTool::MenuData::NumMergedItem(kTicket) > 0)
        return PushScene("menu_raid_rescuerequestconfirm", false,
                         TMenuDialog<tRaidOtherStageData>::CInitParam::Create(this, request));
    const std::string text = CStringTrait::Escape(tStringParam::Value("Raid.Rescue.Shortage.Ticket"));
    PushScene("messagebox", false, TMenuDialog<std::string>::CInitParam::Create(this, text));
}

const CSceneFactoryMethod kScene("menu_raidrescuerequest", SceneOf<CRaidRescueRequest>);

}  // namespace
