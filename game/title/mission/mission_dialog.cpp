// One mission with its reward, which can be claimed here; and the emblem that it has brought.
#include "game/menu/routes/params/title/mission_dialog.h"
#include "game/data/master/goods/emblem_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/rules/products.h"
#include "game/data/user/status.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/title/mission/mission_widgets.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/widget/thing_panels.h"

namespace nsMenu::nsMission {
namespace {

constexpr int kClaimed = 1, kNoRoom = -1;  // what came of the last claim

// Leaves without a parameter after a claim; one with a parameter ends the observer below.
class CMissionDialog : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);

private:
    void OnTouch_Recieve();
    void Cancel(bool animated = true);
    void Leave(bool animated = true) { PopScene(animated, Node::create()); }

    const tMissionParam* step_ = nullptr;
    // Waits until the request has left the screen: that would take the parameter of a pop for its own.
    std::function<void()> next_;
};

bool CMissionDialog::Initialize(Ref* param) {
    CMenuDialogBase::Initialize(this, "UI/mission_dialog.json");
    if (auto* given = CMissionDialogParam::Of(param)) step_ = tMissionParam::Find(given->missionId.c_str());
    const auto line =
        step_ ? tUserMission::Instance().GetMissionData(step_->missionClass, step_->type) : nullptr;
    if (step_) {
        SetText("txt_1", CStringTrait::Escape(step_->description));
        SetText("txt_item_name", CShopTrait::ProductName(step_->rewardId));
        ShowReward(GetRoot(), *step_, "img_icon_item", "icon_panel_layout");
    }
    PresetProgress(GetRoot());
    if (line) ShowProgress(GetRoot(), {line, step_});

    const bool isClaimable = line && line->IsCleared();
    CAppUIUtil::Show(OnTap("button_1", Se::None, [this] { OnTouch_Recieve(); }), isClaimable);
    CAppUIUtil::Show(OnTap("button_2", Se::None, [this] { Cancel(); }), isClaimable);
    CAppUIUtil::Show(OnTap("button_3", Se::Decide, [this] { Leave(); }), !isClaimable);
    if (isClaimable) Cheer(GetRoot());
    OnBackKey([this] { Cancel(); }, Se::None);
    ScaleAnimeIn();
    return true;
}

void CMissionDialog::ReInitialize(Ref*) {
    if (!next_) return;
    Show(false);  // or it would begin a closing animation, which being shown again cuts short
    std::exchange(next_, nullptr)();
}

void CMissionDialog::OnTouch_Recieve() {
    const tUserStatus& status = tUserStatus::Instance();
    tUserMission& missions = tUserMission::Instance();
    const std::string reward = step_->rewardId;
    // A refusal counts once: the player makes room, and the server is asked again.
    const bool wasRefused = std::exchange(missions.resultState, kClaimed) == kNoRoom;
    if (reward.starts_with("cha")) {
        if (wasRefused || status.charaNum > status.charaMax) return PushScene("menu_excesschara", false);
    } else if (!tItemParam::Find(reward.c_str()) && !tSpaceshipParam::Find(reward.c_str())) {
        return;
    }
    missions.sendMissionId = step_->id;
    gPlaySE(Se::Decide);
    auto failed = [this] { next_ = [this] { Cancel(false); }; };
    auto claimed = [=, this] {
        if (tUserMission::Instance().resultState != kNoRoom)
            next_ = [this] { PopScene(false); };
        else if (reward.starts_with("cha"))
            next_ = [this] { OnTouch_Recieve(); };  // says why
        else
            failed();
    };
    PushScene("mission_dialog_t", false, CNetParam::create(nullptr, claimed, failed, failed));
}

void CMissionDialog::Cancel(bool animated) {
    gPlaySE(Se::Cancel);
    tUserMission::Instance().sendMissionId.clear();
    Leave(animated);
}

class CMissionEmblemGetDialog : public TMenuDialog<const tEmblemParam*> {
    const char* GetJsonPath() const override { return "UI/present_detail.json"; }
    void SetUp() override {
        GetUnit()->setOpacity(0);  // the observer below has darkened the screen
        CThingPanel::SetIcon(GetDialogRoot(), "img_icon", given_->id);
        Text("txt_item_name", CShopTrait::ProductName(given_->id));
        Text("txt_1", given_->message);
        Cheer(GetDialogRoot());
        for (const char* unused : {"txt_icon", "img_textframe"}) GetUnit()->Visible(unused, false);
        CAppUIUtil::OnTap(GetDialogRoot(), "button_1", Se::Decide, [this] { Close([this] { PopScene(); }); });
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"mission_dialog", SceneOf<CMissionDialog>,
     [](const std::string& id) -> Ref* { return CMissionDialogParam::create(id); }},
    {"menu_mission_emblem_get_dialog", SceneOf<CMissionEmblemGetDialog>,
     [](const std::string& id) -> Ref* {
         return CMissionEmblemGetDialog::CInitParam::Create(nullptr, tEmblemParam::Find(id.c_str()));
     }},
};

}  // namespace
}  // namespace nsMenu::nsMission
