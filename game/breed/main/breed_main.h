// "menu_breed_main": one of the player's aliens on the left, a partner on the right. The partner is somebody
// near by, found by shaking the phone (Easy), a friend from the list (Friend), or was given to the screen
// (Recommend).
//
// breed_main.cpp opens the screen and takes it back from others, modes.cpp switches it, aliens.cpp fills its
// two sides, start.cpp starts a breeding or says why not, notices.cpp has energy, campaigns and the guide,
// tutorials.cpp the two lessons.
#pragma once

#include "game/breed/main/chooser.h"
#include "game/breed/params.h"
#include "game/menu/abstract_top.h"
#include "game/menu/routes/params/breed/breed_main.h"

class CAppXae;
class CForceOperationTutorial;
class CHomeBanner;
struct tTutorialStep;

namespace nsMenu::nsBreed {

class CBreedDNA;
class CShakeDetector;

class CBreedMain : public CAbstractTop {
public:
    using CInitParam = CBreedMainParam;
    using CInitParam2 = CBreedChoiceParam;
    using CInitParam3 = CTutorialBreedingParam;

    CBreedMain();
    ~CBreedMain() override;
    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);
    void update(float time) override;

    using CAbstractTop::AnimeIn;
    using CAbstractTop::AnimeOut;
    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;

    // For the badge of the menu bar.
    static bool HasNewItem(Time now);

private:
    enum class eMode { Easy, Friend, Recommend };
    // What the screen was doing when another one came over it.
    enum class eReturn {
        Idle,
        Locating,
        ChoosingFriend,
        Matching,
        Result,
        ChoosingAlien,
        Recommend,
        Tutorial
    };
    enum class eLocatePermission { Unasked, Waiting };
    enum class eButton { Off, Dimmed, On };

    struct tParam {
        tFriendData player;
        tFriend::eFriendType friendType = tFriend::Normal;
        unsigned fee = 0;
        eMode mode = eMode::Recommend;  // in which it was chosen
    };

    // --- breed_main.cpp ---
    void Initialize_Default();
    void Initialize_SceneStart();
    void Initialize_Setup_Recomend(const tFriendData& partner);
    void Setup_Button();
    void Setup_Particle();
    void ToResult(bool isTutorial);
    // Of the front layout.
    void ButtonConfig(const char* name, eButton state);
    void ShowFront(const char* name, bool visible);
    void ShowEggTexts(bool visible);
    void SetHeading(const char* key);
    // Of the base layout.
    void EnableTouch(std::initializer_list<const char*> names, bool enabled);
    void ActionButtonsOff();
    void AllButtonDisable();

    // --- modes.cpp ---
    void Setup_ModeButton();
    void SetupBreedModeButton(eMode mode);
    void BreedImpossibleState();
    void SetBreedImpossibleTag();
    void SwitchTo(eMode mode);
    void OnTouch_Friend();
    void OnTouch_Easy();
    void SetLocatePermissionState();
    void UpdateLocatePermission();
    void Initialize_GpsCheck();
    void SetAfterGpsCheck();
    // By its place among those that the button offers; the first is anybody.
    void SetGender(size_t filter);
    void OnClicked_Button_Gender();
    // `onShaken` runs from the second shake in a row on.
    void Setup_Detector(std::function<void()> onShaken);
    void EnableDetector(bool enabled);

    // --- aliens.cpp ---
    void Setup_UserData();
    void Setup_UserChara();
    void SetUserDnaData();
    void OnTouch_CharaSelectButton(CAppTool::eFlick flick);
    void OnTouchCharacter(Widget::TouchEvent event);
    void ShowChosenAlien();
    void ChooseShownAlien();
    void SetAfterCharaSelectScene();
    void OnClicked_Button_Friend();
    void SetAfterFriendSelectScene(const tBreedChoice* choice);
    void SetOpponentData(const tFriendData& player, eMode mode);
    void SetOpponentWindow(const tFriendData& player);
    void OnMarkerReceived_Partner_On();
    // The place in the partners' chooser of the one that belongs to a mode.
    std::optional<size_t> ExistingId(eMode mode) const;
    bool ShowPartnerAgain();
    void HidePartner();
    CBreedDNA* AddDnaPanel(int side);

    // --- start.cpp ---
    void PrepareRequest();
    void ReCalcBreedFee();
    void Setup_EggCreateButton();
    void ShowFee(bool visible);
    bool IsHaveEgg() const;
    // Whether something keeps the alien from breeding; the player is told then.
    bool TellIfBlocked();
    void OnTouch_Egg();
    void Egg_Generation_Dialog();
    void OnTriggerDetected();
    void StartMatching();
    void Initialize_Matching();
    void OnTouch_BreedEnergyRecover();
    void SetupGemShortageDialog(unsigned price);
    void PushDialog(const std::string& text, Done then = nullptr);

    // --- notices.cpp ---
    void Setup_BreedEnergy();
    void Setup_Campaign();
    void Initialize_Diridi();
    void ClearDiridiComment();

    // --- tutorials.cpp ---
    void Teach(unsigned tutorialNo, std::vector<tTutorialStep> steps);
    void TutorialRecomendState();
    void TutorialEasyState_1();
    void TutorialEasyState_2();
    void TutorialEasyState_End();

    // All but the first two may be null.
    Layout *front_ = nullptr, *blocker_ = nullptr, *fee_ = nullptr, *guide_ = nullptr;
    CBreedCharaSwipe *own_ = nullptr, *partners_ = nullptr;
    CBreedDNA *ownDna_ = nullptr, *partnerDna_ = nullptr;
    CShakeDetector* detector_ = nullptr;
    CAppXae* waiting_ = nullptr;
    std::unique_ptr<CHomeBanner> banner_;
    WeakPtr<CForceOperationTutorial> tutorial_;

    tParam partner_;
    eMode mode_ = eMode::Friend;
    eReturn return_ = eReturn::Idle;
    eLocatePermission permission_ = eLocatePermission::Unasked;
    Vec2 partnerWindowHome_;
    size_t sexFilter_ = 0;
    int litEnergy_ = -1;
    bool isLocationAsked_ = false;
    bool isTutorial_ = false;  // from its first step for as long as the screen lives
};

}  // namespace nsMenu::nsBreed
