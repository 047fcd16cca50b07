/*
 * Leads a battle through its waves by running one script function per state. Enter() merely notes
 * the new state; the next Progress() calls the opening listener and starts the function, and its
 * return leads on to the next state and the closing listener. While fighting, the script is told
 * each frame which actors there are, and it answers through luaJudge(). What it wants shown comes
 * back as effect names or as codes that pick a listener.
 */
#include "game/battle/script/wave.h"

#include "engine/base/callback.h"
#include "game/app/base/text/text_format.h"
#include "game/app/sound/sound.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/lua/modules.h"
#include "game/data/master/quest/field_effect_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"

namespace nsBattle::nsScript {
namespace {

using namespace nsCharacter;

constexpr int kVersion = 10500;
// A code carries its type in the low 16 bits and a number counted from 0 above them.
constexpr int kMemberShift = 16, kTypeMask = (1 << kMemberShift) - 1;

// Indexed by state. A null means that entering the state starts no function.
constexpr const char* kFunctions[CWave::kStates] = {nullptr,  "begin",      nullptr,   "win",
                                                    "lose",   "transition", "succeed", "fail",
                                                    "finish", "revive",     "arrive",  "retry"};

constexpr std::pair<const char*, int> kGlobals[] = {
    {"gVersion", kVersion},
    {"MEMBER_SHIFT", kMemberShift},
    {"PLAYERS", CWave::PLAYERS},
    {"ENEMIES", CWave::ENEMIES},
    {"WAVE", CWave::WAVE},
    {"VERSUS", CWave::VERSUS},
    {"HEADER", CWave::HEADER},
    {"FIELDEFFECT", CWave::FIELDEFFECT},
    {"XAE", CWave::XAE},
    {"SE", CWave::SE},
    {"BGM", CWave::BGM},
    {"JINGLE", CWave::JINGLE},
    {"NORMAL", CWave::NORMAL},
    {"FIRST", CWave::FIRST},
    {"LAST", CWave::LAST},
    {"BOSS", CWave::BOSS},
    {"MID_BOSS", CWave::MID_BOSS},
    {"DIRECTION", CWave::DIRECTION},
    {"FOREGROUND", CWave::FOREGROUND},
    {"BACKGROUND", CWave::BACKGROUND},
    {"BRIDGE", CWave::BRIDGE},
};

// Codes that are numbered from 1: DNA1, DNA2 and so on.
struct Codes {
    // DNA3, for example, becomes the DNA type plus 2 << 16, that is 131072 more than DNA1.
    const char* name;
    int type, count;
};
constexpr Codes kCodes[] = {
    {"DNA", CWave::DNA, 5},
    {"PLAYER", CWave::CHARACTER, 6},
    {"DNA_ABILITY", CWave::DNA_ABILITY, 6},
    {"STAGE_ABILITY", CWave::STAGE_ABILITY, 6},
};

tActors request(const CWave::Getter& getter, unsigned states) { return getter ? getter(states) : tActors(); }

// A copy is called: a listener may replace itself.
template <size_t N>
Node* callByCode(const std::array<CWave::ShowListener, N>& listeners, int code) {
    // Takes apart what SetGlobals() has put together: the listener for DNA3 receives 2. A type
    // beyond the table, or one without a listener, gives null.
    size_t type = code & kTypeMask;
    CWave::ShowListener listener = type < N ? listeners[type] : nullptr;
    return listener ? listener(code >> kMemberShift) : nullptr;
}

}  // namespace

CWave* CWave::create(int waves, const std::string& script) {
    auto* wave = makeRef<CWave>();
    if (!wave) return nullptr;
    wave->count_ = waves;
    wave->script_.Open(script, tolua_vexaWave_open, wave);
    wave->SetGlobals();
    return wave;
}

CWave::~CWave() {
    // The effects may hang on layers outside this node, and their marker functions hold a pointer
    // to the wave, so they must not stay behind in the scene.
    for (auto& [name, effect] : effects_) effect->removeFromParent();
}

void CWave::SetGlobals() {
    CAppLua& host = script_.Host();
    for (auto [name, value] : kGlobals) host.SetGlobal(name, value);
    for (auto [name, type, count] : kCodes) {
        for (int i = 0; i < count; ++i)
            host.SetGlobal((name + std::to_string(i + 1)).c_str(), type + (i << kMemberShift));
    }
}

void CWave::Attach(const std::vector<const tFieldEffectParam*>& effects) {
    for (const tFieldEffectParam* effect : effects)
        script_.Host().Func1<const char*>("pushFieldEffect", effect->id);
}

void CWave::SetListeners(tState state, Listener opening, Listener closing) {
    listeners_[state] = {std::move(opening), std::move(closing)};
}

void CWave::SetMarkerCallback(const std::string& marker, CAppXae::MarkerFunction callback) {
    markers_[marker] = std::move(callback);
}

// --- States ---

void CWave::Start(int wave) {
    current_ = wave;
    // The script's begin runs in the next Progress(), so the globals set below are there in time
    // for it.
    Enter(kBegin);
    CAppLua& host = script_.Host();
    if (world_) {
        host.SetGlobal<const char*>("WORLD", world_->id);
        host.SetGlobal("PLANET_TYPE", world_->type);
    }
    if (stage_) host.SetGlobal("PLANET_BG", stage_->bgNo);
}

void CWave::Arrive() {
    // Arrivals and judgements count only during the fight; later ones cannot disturb a state that
    // has already followed.
    if (state_ == kFight) Enter(kArrive);
}

void CWave::luaJudge(int winner) {
    if (state_ == kFight && (winner == PLAYERS || winner == ENEMIES)) Enter(winner == PLAYERS ? kWin : kLose);
}

void CWave::Enter(tState state) {
    state_ = state;
    starting_ = true;
    // Ends whatever the former state's function was still doing, so two states' functions don't
    // run side by side.
    script_.Stop();
}

float CWave::Progress(float time) {
    // Read before the script runs, so the frame that decides the fight still counts in full. In
    // other states the answer is 0 and the battle's time stands still.
    bool timePasses = state_ == kFight || state_ == kArrive;
    script_.CountDown(time);
    // The mark is cleared before the call because a function that returns at once may enter
    // another state and set it again. Then the fight below waits for the next frame.
    if (std::exchange(starting_, false) && kFunctions[state_]) ExecuteScript();
    if (state_ == kFight && !starting_) Fight();
    script_.ResumeIfDue();
    return timePasses ? time : 0;
}

void CWave::ExecuteScript() {
    // Kept for the function below, which may run frames later, when the script returns.
    tState state = state_;
    callIfSet(listeners_[state].first);
    script_.Run(kFunctions[state], [this, state] {
        // The new state is entered before the closing listener is called, so the listener sees it
        // and may enter another. States not named here last until something else moves the wave
        // on.
        if (state == kBegin || state == kRevive || state == kArrive) Enter(kFight);
        if (state == kTransition) Start(current_ + 1);
        if (state == kFinish) Enter(kNone);
        callIfSet(listeners_[state].second);
    });
}

// The script is told who is there, and judges.
void CWave::Fight() {
    static constexpr struct {
        const char* function;
        Getter CWave::*getter;
        unsigned states;
    } kPushes[] = {
        {"pushRunningPlayer", &CWave::players_, kActive},
        {"pushRunningEnemy", &CWave::enemies_, kActive},
        {"pushSuspendPlayer", &CWave::players_, kStopping},
        {"pushSuspendEnemy", &CWave::enemies_, kStopping},
        {"pushReservedPlayer", &CWave::players_, kWaiting},
        {"pushArrivedPlayer", &CWave::players_, kEntering},
    };
    // The pushes must come before "exec", which judges by them.
    for (auto [function, getter, states] : kPushes) {
        for (void* actor : request(this->*getter, states)) script_.Host().Func1(function, actor);
    }
    script_.Run("exec");
}

CWave::tWaveType CWave::WaveType() const {
    auto isBoss = [](const CTargetable* enemy) {
        return enemy->Type() == kBoss || enemy->Type() == kRaidBoss;
    };
    // A boss decides before the wave's number does, and counts as MID_BOSS while waves follow.
    if (std::ranges::any_of(request(enemies_, kActive), isBoss)) return HasNext() ? MID_BOSS : BOSS;
    // FIRST is tested before LAST, so a battle whose only wave is number 0 gives FIRST.
    return current_ == 0 ? FIRST : current_ == Maximum() ? LAST : NORMAL;
}

// --- What the script shows ---

Node* CWave::luaPlay(int kind, const char* name, int layer) {
    std::string text = name ? name : "";
    if (kind == XAE) return Play(text, layer);
    if (kind == SE) gPlaySE(text);
    // Background music has two parts: a name "x" plays "x_intro" and then loops "x_loop".
    if (kind == BGM) gPlayBGMInLoop(text + "_intro", text + "_loop");
    if (kind == JINGLE) gPlayEnvironment(name, /*loop=*/false);
    return nullptr;
}

CAppXae* CWave::Play(const std::string& name, int layer) {
    // One effect is kept for each name. Playing a name again moves and restarts the same effect
    // instead of showing a second one.
    RefPtr<CAppXae>& effect = effects_[name];
    if (!effect) {
        effect = CAppXae::create(name);
        effect->SetLayerMarkerReceived([this](Node* node, const std::string& marker, const Mat4& transform) {
            // Looked up when the marker arrives, so callbacks set after the effect was made count
            // too.
            auto found = markers_.find(marker);
            return found != markers_.end() && found->second && found->second(node, marker, transform);
        });
    }
    // An unknown layer, or one that is not there, leaves the effect on the wave itself.
    Node* parent = layer >= 0 && layer < kLayers ? layers_[layer].get() : nullptr;
    // A node can have one parent only, so it leaves the old one first; without cleanup it keeps
    // its actions and schedules.
    effect->removeFromParent(/*cleanup=*/false);
    (parent ? parent : this)->addChild(effect.get());
    effect->pPlayer()->scheduleUpdate();  // the scene before a retry has ended it
    effect->Play();
    return effect.get();
}

CAppXae* CWave::ShowWaveNumber() {
    CAppXae* banner = Play("bf001_002", DIRECTION);
    // Waves count from 0 but are shown from 1: wave 1 with a maximum of 2 shows the pictures for 2
    // and 3.
    banner->ChangeTexture("wave_num1", FormatText("wave_num%1d.png", Current() + 1));
    banner->ChangeTexture("wave_num3", FormatText("wave_num%1d.png", Maximum() + 1));
    return banner;
}

Node* CWave::luaShow(int code) {
    // The wave number is built in; the other types go to the listeners.
    return (code & kTypeMask) == WAVE ? ShowWaveNumber() : callByCode(shows_, code);
}

Node* CWave::luaTrigger(int code) { return callByCode(triggers_, code); }

int CWave::luaEventType() const { return world_ ? world_->eventType : 0; }

}  // namespace nsBattle::nsScript
