// The title: the first screen that the player can touch, and the one that every serious failure leads back
// to. A touch on the picture asks for the terms, where they are not agreed to yet, and then starts the game.
#include <deque>

#include "engine/action/actions.h"
#include "game/app/base/flow/step_queue.h"
#include "game/app/platform/locale_utils.h"
#include "game/app/platform/services.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/z_orders.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/rules/labels.h"
#include "game/menu/bars/background.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/xae/xae.h"

namespace nsMenu::nsTitle {

class CTop : public CMenuDialogBaseNode {
public:
    static CTop* create(Ref*) { return makeRef<CTop>(); }
    const char* GetClassName() const override { return "tType"; }
    bool init() override;
    void ReInitialize(Ref*);
    void update(float) override;

private:
    // One runs each frame. After one that answers false the others wait until the title is shown again: it
    // has opened another screen, or there is nothing more to do.
    using Step = std::function<bool()>;
    void Run(std::deque<Step> steps);

    void Setup_Text();
    void Setup_Button();
    void Setup_Opening();
    void OnInterfaceDue();
    void OnTouchDue();

    void OnTouch_Picture();
    void TouchPicture(bool on) {
        if (ImageView* picture = GetImage("img_tittle")) picture->setTouchEnabled(on);
    }
    // Opens the terms unless the player has agreed; without consent the start ends there.
    using Consent = bool (tSaveData::*)() const;
    void AddQuestion(Consent isAgreed);
    bool Startup();
    void OnTouch_Menu();
    void TakeBackKey() {
        Keyback([this] { OnPress_BackKey(); });
    }
    void OnPress_BackKey();

    std::deque<Step> steps_;
    RefPtr<CAppXae> opening_;
    RefPtr<Layout> skip_;  // takes all touches until the opening lets them through
};

bool CTop::init() {
    AnimeMode(nAnimeMode::None);
    CPillerUI::create();
    CPillerUI::Show(true);
    Initialize(this, "UI/tittle_tittle.json");
    Show(true);
    Setup_Text();
    Setup_Button();
    gPlayBGMInLoop("bgm_001_tittle_intro", "bgm_001_tittle_loop");
    Setup_Opening();
    gFadeInNext([held = RefPtr(this)] { held->TakeBackKey(); });
    return true;
}

void CTop::Setup_Text() {
    SetText("txt_version", "version:" + CGameTool::TitleVersion());
    SetText("txt_id", "ID:" + CGameTool::TitleUserId());
}

void CTop::Setup_Button() {
    CAppUIUtil::SetButton2(GetRoot(), "button_menu", nullptr, [this] { OnTouch_Menu(); });
    if (ImageView* picture = GetImage("img_tittle")) {
        picture->setTouchEnabled(true);
        picture->setClickFunction([this](Widget*) { OnTouch_Picture(); });
    }
}

void CTop::Setup_Opening() {
    Visible(false);
    opening_ = CAppXae::create("op001_001");
    opening_->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    opening_->SetLayerMarkerReceived([this](Node*, const std::string& marker, const Mat4&) {
        if (marker == "UI") OnInterfaceDue();
        if (marker == "touch") OnTouchDue();
        return marker == "UI" || marker == "touch";
    });
    // An effect that has no markers, or isn't there, must not keep the player out.
    opening_->EndDelegate([this] {
        OnInterfaceDue();
        OnTouchDue();
    });
    addChild(opening_.get());
    opening_->Play();

    skip_ = Layout::create();
    skip_->setTouchEnabled(true);
    skip_->setContentSize(CAppTool::WinSize());
    skip_->setClickFunction([this](Widget*) {
        auto jump = static_cast<float>(opening_->LabelFrame("jump"));
        if (opening_->CurrentFrame() < jump) opening_->CurrentFrame(jump);
        OnInterfaceDue();
    });
    addChild(skip_.get());
}

void CTop::OnInterfaceDue() { Visible(true); }

void CTop::OnTouchDue() {
    if (!skip_->isTouchEnabled()) return;
    skip_->setTouchEnabled(false);
    Button* start = GetButton("button_tittle");
    if (!start) return;
    start->setTouchEnabled(false);  // the whole picture takes the touch
    start->runAction(RepeatForever::create(Sequence::create({
        Wait::create(1),
        Ease::create(kCubicInOut, ScaleTo::create(0.3f, 1.1f)),
        Ease::create(kCubicInOut, ScaleTo::create(0.3f, 1)),
    })));
}

// --- What touches and keys start ---

void CTop::Run(std::deque<Step> steps) {
    TouchPicture(true);  // a start that is broken off here can be tried again
    steps_ = std::move(steps);
    scheduleUpdate();
}

void CTop::update(float) {
    if (steps_.empty()) return;
    Step step = takeFront(steps_);
    if (!step()) unscheduleUpdate();
}

void CTop::ReInitialize(Ref*) {
    TakeBackKey();
    if (steps_.empty()) return;
    steps_.push_front([] { return true; });
    scheduleUpdate();
}

void CTop::OnTouch_Picture() {
    gPlaySE("se_001_decide");
    Run({[this] {
        TouchPicture(false);
        return true;
    }});
    AddQuestion(&tSaveData::IsAgreeToPolicy);
    if (LocaleUtils::getInstance()->getEuropeanUnionFlg()) AddQuestion(&tSaveData::IsAgreeToGDPR);
    steps_.push_back([this] { return Startup(); });
}

void CTop::AddQuestion(Consent isAgreed) {
    steps_.push_back([this, isAgreed] {
        if ((tSaveData::Instance().*isAgreed)()) return true;
        PushScene("termsofservice", false);
        return false;
    });
    steps_.push_back([this, isAgreed] {
        if ((tSaveData::Instance().*isAgreed)()) return true;
        TouchPicture(true);
        return false;
    });
}

bool CTop::Startup() {
    Sorvel::Firebase::CrashLog("Title_top : startup begin : sysId[" + CGameTool::TitleUserId() + "]");
    auto toMenus = [] { gFadeOut([] { CSceneManager::SafePopPush("", "title_to_menu"); }, true); };
    PushScene("startup_t", false, CNetParam::create(nullptr, toMenus));
    return false;
}

void CTop::OnTouch_Menu() {
    gPlaySE("se_001_decide");
    Run({[this] {
        PushScene("menu_title_menu_top", false);
        return false;
    }});
}

void CTop::OnPress_BackKey() {
    gPlaySE("se_003_tap");
    Run({[this] {
        auto* param = TMenuDialog<std::string>::CInitParam::Create(this, "");
        param->setLocalZOrder(nsZOrder::kAboveTheBars);
        PushScene("applicationcloseconfirm", false, param);
        return false;
    }});
}

namespace {
const CSceneFactoryMethod kScene("menu_title", ISceneFactoryMethod<TScreenScene<CTop>>);
}  // namespace

}  // namespace nsMenu::nsTitle
