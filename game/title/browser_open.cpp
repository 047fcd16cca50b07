#include "game/title/browser_open.h"

#include "game/app/base/call.h"
#include "game/app/base/texts.h"
#include "game/app/platform/services.h"
#include "game/app/sound/sound.h"
#include "game/data/master/mission_param.h"
#include "game/data/user/mission.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"

CBrowserOpenScene::CInitParam* CBrowserOpenScene::CInitParam::create(const std::string& address) {
    auto* param = makeRef<CInitParam>();
    param->address = address;
    return param;
}

void CBrowserOpenScene::CInitParam::SetMission(int term, int type) {
    missionTerm = term;
    missionType = type;
}

CBrowserOpenScene* CBrowserOpenScene::create(Ref* param) {
    auto* screen = makeRef<CBrowserOpenScene>();
    screen->Initialize(param);
    return screen;
}

void CBrowserOpenScene::Initialize(Ref* param) {
    if (auto* given = dynamic_cast<CInitParam*>(param)) {
        address_ = given->address;
        missionTerm_ = given->missionTerm;
        missionType_ = given->missionType;
    }
    AnimeMode(nAnimeMode::None);
    CMenuDialogBase::Initialize(this, "UI/dialog_common_double.json", 0, nBackMask::Dark);
    CAppUIUtil::SetButton2(GetRoot(), "button_1", nullptr, [this] { OnTouch_Ok(); });
    CAppUIUtil::SetButton2(GetRoot(), "button_2", nullptr, [this] { OnTouch_Cancel(); });
    SetText("txt_main", gEtcMenu_Browser);
    SetText("txt_1", gCommonText_Yes);
    SetText("txt_2", gCommonText_No);
    AnimeIn([this] { Keyback([this] { OnTouch_Cancel(); }); });
}

void CBrowserOpenScene::OnTouch_Ok() {
    gPlaySE("se_001_decide");
    std::shared_ptr<tMissionData> mission;
    if (missionTerm_ != kNoMission && missionType_ != 0)
        mission = tUserMission::Instance().GetMissionData(missionTerm_, missionType_);
    if (!mission || mission->IsCleared()) return Browser::Open(address_);

    const tMissionParam* step = mission->FindMissionParam(0);
    if (!step) return;
    tUserMission::Instance().sendMissionId = step->id;
    auto open = [address = address_] { CAppCall::RegistOnce([address] { Browser::Open(address); }); };
    PushScene("mission_clear_t", false, CNetParam::create(nullptr, open));
}

void CBrowserOpenScene::OnTouch_Cancel() {
    gPlaySE("se_002_cancel");
    PopScene();
}

namespace {

const CSceneFactoryMethod kScene("menu_browser_open", ISceneFactoryMethod<TScreenScene<CBrowserOpenScene>>,
                                 [](const std::string& address) -> Ref* {
                                     return CBrowserOpenScene::CInitParam::create(address);
                                 });

}  // namespace
