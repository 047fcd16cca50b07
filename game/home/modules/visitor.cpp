/*
 * Brings guests to the home, either on a free visit that starts by itself when it is due, or on a
 * called one that is confirmed first and may cost gold. Both pass a tVisit along with their
 * request, and the result dialog calls its onChange at a marker of the cloud animation, so that
 * OnChange runs under the cloud. RebuildView lifts the touch block, starts a free visit that has
 * fallen due and refreshes the campaign label. Prices are worked out when the dialog opens and
 * again when the player agrees.
 */
#include "game/home/modules/visitor.h"

#include "game/app/base/text/text_format.h"
#include "game/app/scene/root.h"
#include "game/app/scene/z_orders.h"
#include "game/app/stage/screen.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/event/campaign_trait.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/home/recommender.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/shop/dialogs/shortage.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/xae/xae_trait.h"

namespace {

constexpr unsigned kVisitorCampaigns = 1 << 4;

// Passed from the confirmation to the result: the price agreed on, what to do when the guests
// change, and how to ask again if the price has risen. A free visit asks nothing, so it leaves
// askAgain unset.
struct tVisit {
    int price = 0;  // in gold
    std::function<void()> onChange;
    std::function<void()> askAgain = nullptr;
};
using CVisitDialog = TMenuDialog<tVisit>;

// The dialog's own parameter travels inside that of the request, so the visit and its callbacks go
// along with it.
CNetParam* requestFor(const Node* from, tVisit visit) {
    auto* param = CVisitDialog::CInitParam::Create(from, std::move(visit));
    param->setLocalZOrder(nsZOrder::kAboveTheBars);
    return CNetParam::create(param);
}

bool isFreeVisitDue(Time now) {
    // The moment itself counts: a visitorTime of 1000 is due at 1000. A time of 0, as set by
    // Accept, is due at once when the tutorial is over.
    return CTutorialUtil::IsFinished() && tUserStatus::Instance().visitorTime <= now;
}

// Null when guests cost what they always cost.
const tCampaignParam* runningCampaign(Time now) {
    const auto campaigns = CCampaignTrait::Select(now, kVisitorCampaigns);
    return campaigns.empty() ? nullptr : campaigns[0];
}

bool isFreeByLink() {
    // Holds for a linked account until its first visit of this kind has been counted.
    return tUserStatus::Instance().IsSNSLink() && tUserStatus::Instance().visitorSnsCount == 0;
}

int currentPrice() { return isFreeByLink() ? 0 : CHomeVisitor::QueryCost(); }

// The price fixed at opening decides the form: at 0 a plain question, otherwise one with the price
// and the gold display.
class CHomeVisitorConfirm : public CVisitDialog {
    bool SaysFree() const { return given_.price == 0; }

    const char* GetJsonPath() const override {
        return SaysFree() ? "UI/dialog_common_double.json" : "UI/dialog_common_consumption.json";
    }
    void SetUp() override {
        // Players without a linked account get this added to either text.
        const std::string hint =
            tUserStatus::Instance().IsSNSLink() ? "" : tStringParam::Value("gHomeVisitor_Dialog_Lower");
        if (SaysFree()) {
            // Reached at price 0, which comes from the link or from a cost of 0, such as under a
            // campaign with that value.
            const char* question =
                isFreeByLink() ? "gHomeVisitor_Dialog_SnsUpper" : "gHomeVisitor_Dialog_AloneUpper";
            Text("txt_main", tStringParam::Value(question) + hint);
        } else {
            const std::string price = CStringTrait::ConvertWithComma(given_.price);
            Text("txt_1", FormatText(tStringParam::Value("gHomeVisitor_Dialog_Upper"), price) + hint);
            CItemView(*this).Gold();
        }
        AskAbout(GetDialogRoot(), "home_guests.png");
        YesNo([this] {
            // Meanwhile the free ones may have fallen due, or a campaign may have ended.
            const bool isFreeVisit = isFreeVisitDue(CGameTool::NowTime());
            // Only a rise asks again: agreed on 100 and now 300, the dialog is dismissed and
            // opened afresh. If the price has dropped to 50, the visit goes on at the 100 agreed
            // on.
            if (!isFreeVisit && currentPrice() > given_.price) {
                Dismiss();
                return callIfSet(given_.askAgain);
            }
            tItemList::Instance().sendItem = nsItemId::kGold;
            tItemList::Instance().sendItemNum = given_.price;
            ReplaceScene(isFreeVisit ? "homevisitorfree_t" : "homevisitor_t", true, requestFor(this, given_));
        });
    }
};

// Shows no content of its own: the template is made transparent, and the cloud is started from a
// scheduled call after SetUp.
class CHomeVisitorResult : public CVisitDialog {
    const char* GetJsonPath() const override { return "UI/template.json"; }
    void SetUp() override {
        GetUnit()->setOpacity(0);
        scheduleOnce("@FadeIn", [this](float) { PlayCloud(); });
    }
    void PlayCloud() {
        CAppXae* cloud = CXaeTrait::Create("effect/hf003_001.xae", "Fade");
        cloud->SetLayerMarkerReceived([this](Node*, const std::string& marker, const Mat4&) {
            // Other markers are reported as not handled.
            if (marker == "change") callOnce(given_.onChange);
            return marker == "change";
        });
        // The cloud is deleted before the dialog closes, and Dismiss waits for the end of the
        // closing.
        cloud->EndDelegate([this, cloud] {
            CXaeTrait::Delete(cloud);
            Close([this] { Dismiss(); });
        });
        cloud->Play();
        GetUnit()->addChild(cloud);
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_homevisitorconfirm", SceneOf<CHomeVisitorConfirm>},
    {"menu_homevisitorresult", SceneOf<CHomeVisitorResult>},
};

}  // namespace

CHomeVisitor::~CHomeVisitor() {
    // The canvas hangs under CStable and not under the home, so it would stay there after this
    // module is gone.
    if (canvas_) canvas_->removeFromParent();
}

void CHomeVisitor::Initialize() {
    canvas_ = CAppTool::pWidgetLayout("UI/canvas.json", 1);
    region_ = CAppUIUtil::GetLayout(canvas_.get(), "region");
    // Without the region nothing is added to the stage, and Block has no effect.
    if (!region_) return;
    region_->setVisible(false);
    region_->setTouchEnabled(true);
    CStable::Instance()->addChild(canvas_.get(), nsZOrder::kTouchBlock);
}

void CHomeVisitor::BuildView(Layout* root, Time) {
    // Every build of the home allows a free visit to start by itself again.
    awaitsFreeVisit_ = true;
    Widget* node = CAppUIUtil::FindWidget(root, "panel_campaign_node");
    if (!node) return;
    campaignLabel_.emplace(CAppUIUtil::GetImage(node, "img_campaign"),
                           CAppUIUtil::GetText(node, "txt_campaign"));
    campaignLabel_->Transpose(true);
    campaignLabel_->SetVisible(false);
}

void CHomeVisitor::RebuildView(Layout*, Time now) {
    Block(false);  // also when the cloud has ended without its marker
    if (!CTutorialUtil::IsFinished()) return;
    // StartFreeVisit clears the flag, so rebuilds that follow do not start the same visit twice.
    if (awaitsFreeVisit_ && isFreeVisitDue(now)) StartFreeVisit();
    if (!campaignLabel_) return;
    const tCampaignParam* campaign = runningCampaign(now);
    campaignLabel_->SetVisible(campaign);
    if (campaign) campaignLabel_->SetString(CStringTrait::Escape(campaign->message));
}

void CHomeVisitor::Block(bool on) {
    if (region_) region_->setVisible(on);
}

// Starts nothing itself. It makes the free visit due, and the next RebuildView begins it if one is
// still awaited.
void CHomeVisitor::Accept() { tUserStatus::Instance().visitorTime = 0; }

// The block goes up before the request is pushed and stays until a RebuildView takes it down, so
// the home takes no taps in between.
void CHomeVisitor::StartFreeVisit() {
    awaitsFreeVisit_ = false;
    introducesVisitors_ = true;
    Block(true);
    GetParent()->PushScene("homevisitorfree_t", false, requestFor(GetParent(), {0, [this] { OnChange(); }}));
}

// Serves free and called visits alike. With visitorTime at 5000, a change at 4000 lets the next
// free visit start by itself later, while one at 5000 does not. The listener hears of the change
// before the guests are introduced.
void CHomeVisitor::OnChange() {
    // One that has fallen due under this cloud waits until the home is opened again.
    awaitsFreeVisit_ = CGameTool::NowTime() < tUserStatus::Instance().visitorTime;
    callIfSet(listener_);
    const Records<tFriendData>& visitors = tFriend::Instance().visitors;
    // The exchange comes first, so the flag is used up even if no guests are there. Called visits
    // do not set it and get no introduction.
    if (!std::exchange(introducesVisitors_, false) || visitors.empty()) return;
    std::map<std::string, std::string> names = {{"${訪問者①}", visitors[0]->name}};
    if (visitors.size() > 1) names["${訪問者②}"] = visitors[1]->name;
    recommender_->Accept("alienVisiting", nullptr, names);
}

// --- Calling them ---

int CHomeVisitor::QueryCount() {
    return tUserStatus::Instance().visitorNormalCount + tUserStatus::Instance().visitorSnsCount;
}

int CHomeVisitor::QueryCost() {
    // The step is that of the next paid visit, held at the limit: with a limit of 5, no visits so
    // far give step 1, and 7 give step 5, so the price stops rising there.
    const unsigned step = std::min(tUserStatus::Instance().visitorNormalCount + 1u,
                                   tConstParam::Value("alienVisitingLimit", 1));
    const int price = tCurveParam::Find("cv_visitor_cost_0000", step);
    const tCampaignParam* campaign = runningCampaign(CGameTool::NowTime());
    // A campaign can lower the price but not raise it: 300 with a campaign value of 100 costs 100,
    // and with 500 it stays 300.
    return campaign ? std::min<int64_t>(price, campaign->value) : price;
}

bool CHomeVisitor::IsFree() { return currentPrice() == 0; }

void CHomeVisitor::ShowDialog() {
    // Nobody pays for guests whom the next free ones would replace at once.
    if (isFreeVisitDue(CGameTool::NowTime())) return StartFreeVisit();
    CMenuDialogBaseNode* home = GetParent();
    // A price of 300 with 120 gold leaves 180 missing and leads to the shortage dialog; with
    // exactly 300 nothing is missing and the question is asked.
    const int price = currentPrice(), missing = price - CGameTool::MenuData::NumGold();
    if (missing > 0) return PushItemShortage(home, nsItemId::kGold, missing);
    // Asking again runs this whole method, so a free visit that has fallen due and the gold at
    // hand are checked anew.
    home->PushScene(
        "menu_homevisitorconfirm", false,
        CVisitDialog::CInitParam::Create(home, {price, [this] { OnChange(); }, [this] { ShowDialog(); }}));
}
