// The course of a battle, as the wave script directs it: begin, fight, win or lose, and on to the next wave.
//
// Each state runs the script's function of its name. The battle's scene hears of a state when its function
// starts and when it has returned, and answers with the next transition. The script alone says who has won.
// A function that is missing or fails leaves the wave where it is.
#pragma once

#include <array>
#include <map>

#include "game/battle/actor/actor_list.h"
#include "game/battle/script/paced_script.h"
#include "game/ui/xae/xae.h"

struct tFieldEffectParam;
struct tStageParam;
struct tWorldParam;

namespace nsBattle::nsScript {

class CWave : public Node {
public:
    enum tState {
        kNone,
        kBegin,
        kFight,
        kWin,
        kLose,
        kTransition,
        kSucceed,
        kFail,
        kFinish,
        kRevive,
        kArrive,
        kRetry,
        kStates
    };
    // The script knows these by their names.
    enum tWinner { PLAYERS, ENEMIES };
    enum tShowType { WAVE, VERSUS, HEADER, DNA, CHARACTER, FIELDEFFECT, kShowTypes };
    enum tTriggerType { DNA_ABILITY, STAGE_ABILITY, kTriggerTypes };
    enum tPlayType { XAE, SE, BGM, JINGLE };
    enum tWaveType { NORMAL, FIRST, LAST, BOSS, MID_BOSS };
    enum tPriority { DIRECTION, FOREGROUND, BACKGROUND, BRIDGE, kLayers };

    using Listener = std::function<void()>;
    // Gets the number of a member, a DNA slot or a field effect; answers what it has shown, or null.
    using ShowListener = std::function<Node*(int index)>;
    using Getter = nsCharacter::tListGetter;

    static CWave* create(int waves, const std::string& script = "lua/battle_wave_single.lua");
    ~CWave() override;
    const char* GetClassName() const { return "CWave"; }

    // Answers how much time passes in the battle: none, unless it is being fought.
    float Progress(float time);

    // --- Transitions. A state's function starts with the next Progress ---
    void Start(int wave);
    void Next() { Enter(kTransition); }
    void Succeed() { Enter(kSucceed); }
    void Fail() { Enter(kFail); }
    void Retire() { Enter(kFail); }
    void Finish() { Enter(kFinish); }
    void Revive() { Enter(kRevive); }
    void Retry() { Enter(kRetry); }
    // Only while the wave is being fought.
    void Arrive();

    tState State() const { return state_; }
    int Current() const { return current_; }
    int Maximum() const { return std::max(count_ - 1, 0); }  // the last wave's index
    bool HasNext() const { return Current() < Maximum(); }
    tWaveType WaveType() const;

    // --- What the scene gives it ---
    void Attach(const tWorldParam* world) { world_ = world; }
    void Attach(const tStageParam* stage) { stage_ = stage; }
    void Attach(const std::vector<const tFieldEffectParam*>& effects);
    void SetListeners(tState state, Listener opening, Listener closing);
    void SetShowListener(tShowType type, ShowListener listener) { shows_[type] = std::move(listener); }
    void SetTriggerListener(tTriggerType type, ShowListener listener) {
        triggers_[type] = std::move(listener);
    }
    void SetPlayersGetter(Getter getter) { players_ = std::move(getter); }
    void SetEnemiesGetter(Getter getter) { enemies_ = std::move(getter); }
    void SetLayer(tPriority priority, Node* layer) { layers_[priority] = layer; }
    // For the markers of the effects that the script plays.
    void SetMarkerCallback(const std::string& marker, CAppXae::MarkerFunction callback);

    // --- What the script calls (game/battle/lua/wave.cpp) ---
    void luaWait(float seconds) { script_.Wait(seconds); }
    Node* luaPlay(int kind, const char* name, int layer);
    void luaJudge(int winner);
    // The type in the low 16 bits, the index above them.
    Node* luaShow(int code);
    Node* luaTrigger(int code);
    int luaEventType() const;

private:
    void SetGlobals();
    void Enter(tState state);
    void ExecuteScript();
    void Fight();
    CAppXae* Play(const std::string& name, int layer);
    CAppXae* ShowWaveNumber();

    CPacedScript script_;
    tState state_ = kNone;
    bool starting_ = false;  // the state's function has not been called yet
    int current_ = 0, count_ = 0;
    const tWorldParam* world_ = nullptr;
    const tStageParam* stage_ = nullptr;

    std::array<std::pair<Listener, Listener>, kStates> listeners_;
    std::array<ShowListener, kShowTypes> shows_;
    std::array<ShowListener, kTriggerTypes> triggers_;
    Getter players_, enemies_;

    // After a retry the wave serves the next scene, and the layers of the last one are gone.
    std::array<WeakPtr<Node>, kLayers> layers_;
    std::map<std::string, RefPtr<CAppXae>> effects_;
    std::map<std::string, CAppXae::MarkerFunction> markers_;
};

}  // namespace nsBattle::nsScript
