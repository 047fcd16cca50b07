// One battle: it builds the field, lets the wave script lead through it, and reports how it ended. As it
// stands it is the battle of a quest; the other modes (game/battle/mode) derive from it.
//
//     setup.cpp       the steps in which it is built, over seven frames
//     frame.cpp       what happens in every frame
//     fighters.cpp    the party, the helper and the enemies of a wave are made
//     waves.cpp       what it does when the wave script gets somewhere; the outcome
//     arrivals.cpp    spaceships, and helpers who join the fight
//     drops.cpp       what enemies leave behind
//     feedback.cpp    touches on fighters, numbers and balloons
#pragma once

#include <deque>
#include <map>

#include "game/app/base/time/timer.h"
#include "game/battle/rules/field_effect.h"
#include "game/battle/scene/drop_budget.h"
#include "game/battle/scene/layer.h"
#include "game/battle/scene/roster.h"
#include "game/battle/script/wave.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/user/people/friend.h"
#include "game/menu/routes/params/quest/quest_end.h"

namespace nsBattle::nsUI {
class CCommentary;
class CGameSpeed;
class CHeader;
class CSelection;
class CStatus;
class CUserIcon;
}  // namespace nsBattle::nsUI

namespace nsBattle::nsScene {

// What a mode changes without code of its own.
struct tMode {
    const char* settingsFileName = "lua/battle_settings_single.lua";
    const char* layerFileName = "UI/battle_layer_single.json";
    const char* winNetworkName = "battle_normal_success_t";
    const char* loseNetworkName = "battle_normal_failure_t";
    tQuestEnd::tType questEnd = tQuestEnd::kQuest;
    // Masks of the roster: who lands when the script says so, who lines up for a wave, and over whom balloons
    // tell of DNA and field effects.
    unsigned characterShowListingType = CRoster::kActive | CRoster::kPlayerSide;
    unsigned waveSetupPlayerListingType = CRoster::kPresent | CRoster::kPlayerSide;
    unsigned balloonListingType = CRoster::kActive | CRoster::kPlayerSide;
    bool hasMenu = true;
};

class CMain : public Node {
public:
    using CTargetable = nsCharacter::CTargetable;
    using tActors = nsCharacter::tActors;
    using CWave = nsScript::CWave;
    using CLayer = nsManager::CLayer;

    CMain();
    ~CMain() override;
    virtual const char* GetClassName() const { return "CMain"; }

    // The parameter is null, or the wave of the battle that is tried again.
    void Initialize(Ref* param);
    // A menu or a request has closed; what was decided there stands in CStatus.
    void ReInitialize();
    void KeybackClicked();
    void update(float time) override;
    // Remembers for the result screens who goes into the battle.
    virtual void StoreCharaData() const;

    tActors ListingCharacters(unsigned mask) const { return roster_.List(mask); }
    CWave* Wave() const { return wave_.get(); }
    nsUI::CHeader* Header() const { return header_; }
    float Clock() const { return clock_; }  // seconds of fighting

protected:
    // An entry of a wave's record, with its number there.
    using tEntry = std::pair<int, const tEnemyWaveParam::tSet*>;
    using tCreator = std::function<CTargetable*(const tEnemyParam*)>;

    // --- Setting up ---
    virtual void SetupStatus();
    virtual void SetupFieldEffect();
    virtual void SetupWave();
    virtual void SetupCharacter();
    virtual int CountWaves() const;
    virtual std::string BackgroundImagePath() const;
    // In place of those that it has; without a text they stay.
    void SetFieldEffects(RecordText ids);

    // --- Fighters ---
    virtual void SetupCharacter_Player();
    virtual void SetupCharacter_Helper();
    virtual void SetupCharacter_Enemy(int wave);
    // These are in no list of the roster yet. Null for one who can't be made.
    CTargetable* SetupCharacter_Player(const tUserCharaOne* chara);
    CTargetable* SetupCharacter_Helper(const std::shared_ptr<tFriendData>& helper);
    // The wave's enemies of these types, who join the list.
    tActors SetupCharacter_Enemy(int wave, std::initializer_list<int> types, const tCreator& create,
                                 CRoster::Members& list);
    // Gives a fighter of that side all that every fighter has, and puts it on the field.
    void Wire(CTargetable* fighter, unsigned side);
    // For one who belongs to a player. It stays hidden until it lands or walks in.
    void WireAlienOf(const tProfileData& owner, CTargetable* fighter, unsigned side);
    // Of those who land together only the first is seen with its ship.
    void BringsShip(const CTargetable* fighter) { spaceships_[fighter->getTag()] = fighter->Spaceship(); }
    static tActors Sort(tActors list);  // by their tags
    static void StandAt(CTargetable* fighter, int place);
    // The scene leads the fighter, whose own commands rest meanwhile.
    void Lead(CTargetable* fighter, CTargetable::tRun run);

    // --- The wave has got somewhere ---
    virtual void WaveListener_Beginning();
    virtual void WaveListener_Began();
    virtual void WaveListener_Won();
    virtual void WaveListener_Lost();
    virtual void WaveListener_Transitioned();
    virtual void WaveListener_Succeeded();
    virtual void WaveListener_Failed();
    virtual void WaveListener_Arrived();
    // Whom the script means by a number, and at which of the settings' places that one stands.
    virtual CTargetable* TryFind(unsigned mask, int index) const { return roster_.FindByTag(mask, index); }
    virtual int PlaceOf(const CTargetable* fighter, int index) const { return index; }

    // --- Joining the fight ---
    virtual void Arriving(CTargetable* fighter, int place, std::function<void()> done);
    void Arrived(CTargetable* fighter);

    // Somebody was hit, missed or healed.
    virtual void DefendListener(const CTargetable::tEventData& event);

    tMode mode_;
    CRoster roster_;
    CLayer* layer_ = nullptr;  // a child
    RefPtr<CWave> wave_;
    nsFieldEffect::tEffects fieldEffects_;

private:
    struct tStep {
        void (CMain::*run)();
        bool endsPass;
    };
    struct tTimer {
        CAppTimer timer;
        std::function<void()> due;
    };

    // setup.cpp
    void RunSetupPass();
    void SetupPool();
    void SetupQuestData();
    void SetupSettings();
    void SetupBackground();
    void SetupLayer();
    void SetupHud();
    void TriggerCommonDna();
    void Start() { wave_->Start(0); }
    void StartUpdate() { scheduleUpdate(); }
    void SetupGraphicsLevel();
    void SetupElementRelation();

    // frame.cpp
    float Progress(float time);
    void ProgressWidgets(float time);
    void ProgressCharacters(float fieldTime, float highlightTime);
    void MoveInRoster(CRoster::tGroup& group, CRoster::Members& dying);
    void Mourn(CTargetable* dead);
    void UpdateCharacters();
    void RunDueTimers();
    void OrderCharacters();
    void HideStaleMarks();
    bool IsHighlighting() const;

    // fighters.cpp
    void SetupEnemySet();
    std::multimap<int, tEntry> ClassifyEnemies(int wave) const;
    void SettingPlayer(const tProfileData& owner, CTargetable* fighter);
    void RemoveEnemies();
    int Guid() { return nextTag_++; }

    // waves.cpp
    void ConnectWave();
    void LineUpParty();
    void WaveListener_Winning();
    void WaveListener_Losing();
    void WaveListener_Transitioning();
    void WaveListener_Succeeding();
    void WaveListener_Failing();
    void WaveListener_Finished();
    void WaveListener_Reviving();
    void WaveListener_Revived();
    void WaveListener_Retried();
    int BestPlayer() const;
    void SendOutcome(tQuestEnd::tRoute route);
    Node* ShowRevival(int tag);
    Node* TriggerDnaAbility(int tag);
    Node* TriggerStageAbility(int index);
    // An event of nsUI::CCommentary.
    void Comment(int event, const CTargetable* about = nullptr);

    // arrivals.cpp
    void CallHelpers(float from, float to);
    void WaveListener_Arriving();
    Node* ShowCharacter(int index);
    Node* Appearance(CTargetable* fighter, const std::string& spaceship, int place,
                     std::function<void()> done);
    void Reveal(CTargetable* fighter);

    // drops.cpp
    void SetupDrop();
    void SettingDrop(const tActors& enemies, tEntry entry);
    void ShareDrops(const tActors& enemies);
    void Drop(CTargetable* enemy);

    // feedback.cpp
    Layout* CreateTouchPanel(CTargetable* fighter);
    void SetTouchable(CTargetable* fighter, bool touchable);
    void Select(CTargetable* fighter);
    void HideSelection();
    void ForgetSelection();
    nsUI::CSelection* RegisterSelection(CTargetable* fighter, bool autoHide);
    nsUI::CUserIcon* RegisterUserIcon(CTargetable* fighter, bool autoHide);
    nsUI::CHitPoint* RegisterHitPointGuage(const CTargetable* fighter);
    nsScript::CSpecialAttack* RegisterSpecialAttack(const tSpAttackParam* record);
    void Shake(const std::string& effect, const std::string& layer);
    void ShowBalloonsOver(unsigned mask);

    std::deque<tStep> setup_;
    float clock_ = 0;
    int nextTag_ = 0, specialAttacksUsed_ = 0, playersLost_ = 0;
    unsigned graphics_ = CTargetable::kModelEffects | CTargetable::kSpecialAttackEffects;
    tQuestEnd::tRoute outcome_ = tQuestEnd::kLost;

    std::vector<std::string> waveIds_;
    CDropBudget drops_;
    std::vector<tTimer> timers_;

    // By the fighters' tags.
    std::map<int, nsCharacter::CCommand> commands_;
    std::map<int, std::shared_ptr<tFriendData>> helperFriends_;
    std::map<int, std::string> spaceships_;
    std::map<const CTargetable*, RefPtr<Layout>> touchPanels_;
    std::vector<RefPtr<nsScript::CSpecialAttack>> specialAttacks_;
    std::vector<RefPtr<nsUI::CHitPoint>> gauges_;

    // The panels and the pools hold these. Each is null when the layout has no panel for it.
    nsUI::CHeader* header_ = nullptr;
    nsUI::CStatus* statusPanel_ = nullptr;
    nsUI::CGameSpeed* gameSpeed_ = nullptr;
    nsUI::CCommentary* commentary_ = nullptr;
    nsUI::CSelection* selection_ = nullptr;  // of the fighter that was touched last
    nsUI::CUserIcon* userIcon_ = nullptr;
    std::vector<nsUI::CSelection*> selections_;
    std::vector<nsUI::CUserIcon*> userIcons_;
};

}  // namespace nsBattle::nsScene
