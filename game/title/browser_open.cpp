/*
 * Asks whether an address may be opened outside the game and, on yes, hands it to Browser::Open.
 * Initialize copies the address and the optional mission from the CInitParam, and the button
 * handlers work from those copies alone. Yes goes through ReportMissionThen, which may first send
 * a mission request; no and the back key both just pop the scene.
 */
#include "game/title/browser_open.h"

#include "game/app/base/text/texts.h"
#include "game/app/platform/services.h"
#include "game/app/sound/sound.h"
#include "game/menu/scene_wrappers.h"
#include "game/title/mission/report.h"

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
    // A null parameter or one of another type fails the cast: the dialog still comes up, with an
    // empty address and the mission defaults.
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
    // The address is captured by value because the function may run later, from the callback of a
    // request, and so needs nothing of this screen.
    ReportMissionThen(this, missionTerm_, missionType_, [address = address_] { Browser::Open(address); });
}

void CBrowserOpenScene::OnTouch_Cancel() {
    gPlaySE("se_002_cancel");
    PopScene();
}

namespace {

const CSceneFactoryMethod kScene("menu_browser_open", ISceneFactoryMethod<TScreenScene<CBrowserOpenScene>>,
                                 [](const std::string& address) -> Ref* {
                                     // Opened by a string, the scene never gets SetMission, so the
                                     // term stays kNoMission and the type 0.
                                     return CBrowserOpenScene::CInitParam::create(address);
                                 });

}  // namespace
