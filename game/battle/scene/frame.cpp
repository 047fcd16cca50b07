// A frame is one step of the simulation, or up to three at a higher speed, and then the decisions that
// follow.
//
// Three times run in it. The engine's is 0 while anything pauses the game. The widgets' goes on through a
// cut-in, and stands only under the menu. The field's is what the wave lets pass, and stands during a cut-in.
#include "game/app/base/time/speed.h"
#include "game/app/stage/screen.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/scene/collision.h"
#include "game/battle/scene/main.h"
#include "game/battle/script/settings.h"
#include "game/battle/script/special_attack.h"
#include "game/battle/ui/commentary.h"
#include "game/battle/ui/header.h"
#include "game/battle/ui/hit_point.h"
#include "game/battle/ui/marks.h"
#include "game/battle/ui/status_panel.h"
#include "game/ui/chara/chara_spine.h"

namespace nsBattle::nsScene {
namespace {

using nsCharacter::CTargetable;
using nsCharacter::TList;
using nsUtility::gAbsoluteLocation;

constexpr unsigned kOnStage = CRoster::kActive | CRoster::kEntering | CRoster::kEverybody;

bool IsCutIn() { return CAppSpeed::IsPause(CAppSpeed::kBattleWindow); }

// Gives time that the engine has not given. A model gets it from its fighter.
void UpdateDescendants(Node* node, float time) {
    if (node->getChildren().empty()) return;
    // A copy, since an update may add children or take them away.
    const TList<RefPtr<Node>> children(node->getChildren().begin(), node->getChildren().end());
    for (const RefPtr<Node>& child : children) {
        if (child->isUpdateScheduled() && !dynamic_cast<CCharaSpine*>(child.get())) child->update(time);
        UpdateDescendants(child.get(), time);
    }
}

// What is to move during a cut-in needs its time from here.
void KeepMoving(Node* node, float time) {
    if (!IsCutIn() || time == 0) return;
    node->update(time);
    UpdateDescendants(node, time);
}

template <class Widget>
void ProgressWidget(Widget* widget, float time) {
    if (!widget) return;
    widget->Progress(time);
    KeepMoving(widget, time);
}

void Collision(const nsCharacter::tActors& fighters) {
    TList<tBody> bodies;
    bodies.reserve(fighters.size());
    for (const CTargetable* fighter : fighters)
        bodies.push_back({nsUtility::gAbsoluteCenter(fighter), fighter->Size().width / 2, fighter->Weight()});
    const TList<tBody> before = bodies;
    gCollision(bodies);
    for (size_t i = 0; i < bodies.size(); ++i) {
        if (bodies[i].centre == before[i].centre) continue;
        gAbsoluteLocation(fighters[i], bodies[i].centre - Vec2{0, fighters[i]->Size().height / 2});
    }
}

// Its abilities run at the end of the frame.
void Arm(CTargetable* fighter, nsAbility::eTiming timing) {
    fighter->AbilityPurge(timing);
    fighter->AbilityCheckAndRegist(timing);
}

}  // namespace

bool CMain::IsHighlighting() const {
    Layout* panel = layer_->Get(CLayer::kHighlight);
    return panel && panel->getChildrenCount() > 0;
}

void CMain::update(float time) {
    bool highlighting = IsHighlighting();
    CAppSpeed::Pause(highlighting, CAppSpeed::kBattleWindow);
    unsigned extraSteps = gameSpeed_ ? gameSpeed_->Level() : 0;
    for (unsigned step = 0; step <= extraSteps; ++step) Progress(time);

    UpdateCharacters();
    for (auto& gauge : gauges_) gauge->Update();
    RunDueTimers();
    if (extraSteps > 0 && time > 0) UpdateDescendants(this, time * static_cast<float>(extraSteps));
    roster_.ForEach(CRoster::kActive | CRoster::kEverybody,
                    [](CTargetable* fighter) { fighter->ExecRegistAbility(); });
    if (!IsCutIn()) Collision(roster_.List(kOnStage));
    OrderCharacters();
    layer_->Show(CLayer::kHighlight, IsHighlighting());
    HideStaleMarks();
}

// --- A step ---

float CMain::Progress(float time) {
    bool highlighting = IsHighlighting();
    float widgetTime = CAppSpeed::IsPause(CAppSpeed::kBattleMenu) ? 0 : CAppTool::dtTrue();
    float offered = std::max(time, widgetTime);
    float passed = std::min(offered, wave_->Progress(offered));
    float before = std::exchange(clock_, clock_ + passed);

    ProgressWidgets(widgetTime);
    for (tTimer& entry : timers_) entry.timer.Update(time);
    for (auto& attack : specialAttacks_) {
        attack->Progress(attack->IsBeginning() ? widgetTime : time);
        if (attack->IsStuck()) attack->Stop();
    }
    for (auto& gauge : gauges_) gauge->Progress(time);
    for (auto& [tag, command] : commands_) command.Progress(time);
    ProgressCharacters(highlighting ? 0 : passed, widgetTime);

    std::array<CRoster::Members, CRoster::kGroups> dying;
    for (size_t i = 0; i < dying.size(); ++i) MoveInRoster(roster_.groups[i], dying[i]);
    CallHelpers(before, clock_);
    for (size_t i = 0; i < dying.size(); ++i) {
        for (auto& dead : dying[i]) Mourn(dead.get());
        CRoster::Members& stopping = roster_.groups[i].stopping;
        stopping.insert(stopping.end(), dying[i].begin(), dying[i].end());
    }
    return passed;
}

void CMain::ProgressWidgets(float time) {
    ProgressWidget(header_, time);
    ProgressWidget(statusPanel_, time);
    if (gameSpeed_) KeepMoving(gameSpeed_, time);
    ProgressWidget(commentary_, time);
    for (nsUI::CSelection* mark : selections_) ProgressWidget(mark, time);
    for (nsUI::CUserIcon* icon : userIcons_) ProgressWidget(icon, time);
}

void CMain::ProgressCharacters(float fieldTime, float highlightTime) {
    auto progress = [](const CRoster::Members& members, float time) {
        for (auto& fighter : members) ProgressWidget(fighter.get(), time);
    };
    for (const CRoster::tGroup& group : roster_.groups) {
        progress(group.onField, fieldTime);
        progress(group.stopping, fieldTime);
        progress(group.stopped, fieldTime);
        progress(group.highlighted, highlightTime);
    }
}

// One who is highlighted dies only when it is back on the field.
void CMain::MoveInRoster(CRoster::tGroup& group, CRoster::Members& dying) {
    for (auto& fighter : group.onField) {
        if (fighter->IsHighlight()) {
            group.highlighted.push_back(fighter);
            layer_->Add(CLayer::kHighlight, fighter.get(), fighter->getLocalZOrder());
        } else if (fighter->HitPoint() < 1) {
            fighter->Kill();
            dying.push_back(fighter);
        }
    }
    std::erase_if(group.onField,
                  [](auto& fighter) { return fighter->HitPoint() < 1 || fighter->IsHighlight(); });

    for (auto& fighter : group.highlighted) {
        if (fighter->IsHighlight()) continue;
        group.onField.push_back(fighter);
        layer_->Add(CLayer::kCharacter, fighter.get(), fighter->getLocalZOrder());
    }
    std::erase_if(group.highlighted, [](auto& fighter) { return !fighter->IsHighlight(); });
}

void CMain::Mourn(CTargetable* dead) {
    nsUtility::gAbilityCheckAndExec(nsAbility::kDied, dead);
    if (dead->Type() != nsCharacter::kHelper) {
        for (CTargetable* ally : dead->RequestFriendList(nsCharacter::kActive))
            if (ally != dead) Arm(ally, nsAbility::kAllyDied);
    }
    if (CTargetable* killer = dead->LatestAttackedTarget()) Arm(killer, nsAbility::kKilledSomeone);
}

// --- Once a frame ---

void CMain::UpdateCharacters() {
    for (CRoster::tGroup& group : roster_.groups) {
        auto hasStopped = [](auto& dead) { return !dead->IsAbilityRunning(); };
        std::ranges::copy_if(group.stopping, std::back_inserter(group.stopped), hasStopped);
        std::erase_if(group.stopping, hasStopped);
    }
    roster_.ForEach(CRoster::kDead | CRoster::kEverybody, [](CTargetable* dead) { dead->Unthink(); });

    Rect field = nsScript::CSettings::Field();
    roster_.ForEach(CRoster::kPresent | CRoster::kEverybody, [&](CTargetable* fighter) {
        fighter->Update();
        if (!fighter->IsAutoMode()) return;
        Vec2 place = gAbsoluteLocation(fighter), inside = nsUtility::gNearestLocation(field, place);
        if (inside != place) gAbsoluteLocation(fighter, inside);
    });
}

void CMain::RunDueTimers() {
    std::vector<tTimer> timers = std::exchange(timers_, {});
    for (tTimer& entry : timers)
        if (!entry.timer.IsTime()) entry.due();
    std::erase_if(timers, [](const tTimer& entry) { return !entry.timer.IsTime(); });
    timers_ = std::move(timers);
}

// Lower on the screen is nearer; on one line the left one is.
void CMain::OrderCharacters() {
    auto [width, height] = CAppTool::WinSize();
    roster_.ForEach(kOnStage | CRoster::kDead, [=](CTargetable* fighter) {
        constexpr float kFarOff = 1e9f;  // still a number that an int can hold
        Vec2 place = gAbsoluteLocation(fighter);
        float order = width * height - (place.y * width + place.x);
        fighter->setLocalZOrder(static_cast<int>(std::clamp(order, -kFarOff, kFarOff)));
    });
}

// Each carries the tag of the fighter that it speaks of.
void CMain::HideStaleMarks() {
    auto hideIfStale = [this](auto* mark) {
        if (mark && !roster_.FindByTag(kOnStage, mark->getTag())) mark->Hide();
    };
    hideIfStale(statusPanel_);
    hideIfStale(userIcon_);
    hideIfStale(selection_);
}

}  // namespace nsBattle::nsScene
