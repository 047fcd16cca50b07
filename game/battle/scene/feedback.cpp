/*
 * Answers touches and blows with marks, numbers and balloons. A fighter's touch panel calls
 * Select, which fills the status panel and hands the current selection and user icon over to that
 * fighter. The Register methods make a fighter's gauge, marks and special attack and keep them in
 * the scene's lists. DefendListener writes the number of a blow, Shake lets a special attack move
 * the scenery, and ShowBalloonsOver settles who gets balloons when the wave's script asks for
 * them.
 */
#include "game/app/base/dice.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/utility.h"
#include "game/battle/scene/main.h"
#include "game/battle/script/settings.h"
#include "game/battle/script/special_attack.h"
#include "game/battle/ui/hit_point.h"
#include "game/battle/ui/marks.h"
#include "game/battle/ui/null_tracer.h"
#include "game/battle/ui/popups.h"
#include "game/battle/ui/status_panel.h"
#include "game/data/master/chara/dna_param.h"
#include "game/ui/xae/xae_manager.h"

namespace nsBattle::nsScene {
namespace {

using namespace nsCharacter;
using namespace nsUI;
using nsUtility::gAbsoluteLocation;

// Whatever isn't named here counts as an opponent, a rival too, and so would a new type.
bool isOpponent(const CTargetable* fighter) {
    return fighter->Type() != kBase && fighter->Type() != kPlayer && fighter->Type() != kHelper;
}
int gSelectionType(const CTargetable* fighter) {
    return isOpponent(fighter) ? CSelection::kEnemy : CSelection::kAlly;
}
// It belongs to another player.
bool gUserShowable(const CTargetable* fighter) {
    return fighter && (fighter->Type() == kHelper || fighter->Type() == kRival);
}

float jitter() { return CAppTool::RandArea(-16, 16); }

void pointOut(CSelection* mark, CTargetable* fighter, bool autoHide) {
    mark->SetOwner(fighter);
    mark->Show(gSelectionType(fighter));
    mark->AutoHide(autoHide);
    // handOver looks the mark up by this tag.
    mark->setTag(fighter->getTag());
}

void pointOut(CUserIcon* icon, CTargetable* fighter, bool autoHide) {
    // Covers null as well: RegisterUserIcon passes its fighter on as it is.
    if (!gUserShowable(fighter)) return icon->Hide();
    icon->SetOwner(fighter);
    icon->Show();
    icon->AutoHide(autoHide);
    icon->setTag(fighter->getTag());
}

// The fighter's own marker becomes the current one; without one the current one goes over to it.
template <class Marker>
void handOver(Marker*& current, const Layout* panel, CTargetable* fighter) {
    if (!current) return;
    current->Hide();
    current->SetOwner(nullptr);
    // A helper's own marker was made to hide by itself; as the current one it is shown again and
    // stays.
    if (auto* own = dynamic_cast<Marker*>(panel->getChildByTag(fighter->getTag()))) current = own;
    pointOut(current, fighter, /*autoHide=*/false);
}

// A pool hands the same ones out again.
template <class Marker>
void keep(std::vector<Marker*>& markers, Marker* marker) {
    if (std::ranges::find(markers, marker) == markers.end()) markers.push_back(marker);
}

// A heavy blow is written large.
float scaleOfNumber(int amount, int maximum) {
    // With a maximum of 200, 40 is 20% and stays at 1, 60 is 30% and gets 1.25, and 100 is 50% and
    // gets 1.5. Healing is below 0 and so stays at 1.
    int percent = nsUtility::gPercent(std::min(amount, maximum), maximum);
    return percent < 25 ? 1 : percent < 50 ? 1.25f : 1.5f;
}

// A value below 0 is healing. 0 gets no number, so a blow that does nothing doesn't show one.
CNumber* takeNumber(const CTargetable::tEventData::tDefend& hit) {
    if (hit.value == 0) return nullptr;
    if (hit.value < 0) return CNumberRecovery::create();
    return hit.critical ? CNumberCritical::create() : CNumberDamage::create();
}

std::string gBalloonMessage(const tDNAParam* dna) { return dna->name.str(); }
std::string gBalloonMessage(const tFieldEffectParam* effect) { return effect->simple.str(); }

// Over each fighter who has a record at that place of its list. Answers the last one.
template <class Record>
Node* showBalloons(Layout* panel, const tActors& fighters, CBalloon::tType type,
                   const std::vector<const Record*>& (CTargetable::*list)() const, size_t index) {
    // Stays null when no fighter has a record at this index.
    CBalloon* last = nullptr;
    for (const CTargetable* fighter : fighters) {
        const std::vector<const Record*>& records = (fighter->*list)();
        // The lists differ in length; a fighter whose list has ended is passed over while the
        // others go on.
        if (!panel || index >= records.size() || !records[index]) continue;
        last = CBalloon::create(gBalloonMessage(records[index]));
        panel->addChild(last);
        gAbsoluteLocation(last, gAbsoluteLocation(fighter) + Vec2{jitter(), fighter->HitRect().height});
        last->Start(type);
    }
    return last;
}

}  // namespace

// --- Touching a fighter ---

Layout* CMain::CreateTouchPanel(CTargetable* fighter) {
    Layout* panel = Layout::create();
    panel->setName("panel_touch");
    panel->setAnchorPoint({0.5f, 0});
    panel->setContentSize(fighter->HitRect().size());
    panel->setTouchEnabled(true);
    panel->setClickFunction([this, fighter](Widget*) { Select(fighter); });
    // SetTouchable finds the panel by the fighter's address, so the entry has to go when the
    // fighter does; RemoveEnemies sees to that for enemies.
    touchPanels_[fighter] = panel;
    return panel;
}

void CMain::SetTouchable(CTargetable* fighter, bool touchable) {
    auto panel = touchPanels_.find(fighter);
    if (panel != touchPanels_.end()) panel->second->setTouchEnabled(touchable);
}

void CMain::Select(CTargetable* fighter) {
    if (statusPanel_) {
        using Panel = nsUI::CStatus;
        statusPanel_->SetOwner(fighter);
        statusPanel_->ShowUser(gUserShowable(fighter));
        // A rival gets the enemy's view, though with the user shown as for a helper.
        statusPanel_->Show(isOpponent(fighter)          ? Panel::kEnemy
                           : fighter->Type() == kHelper ? Panel::kHelper
                                                        : Panel::kOwn);
        statusPanel_->setTag(fighter->getTag());
    }
    handOver(selection_, layer_->Get(CLayer::kSelection), fighter);
    handOver(userIcon_, layer_->Get(CLayer::kUserIcon), fighter);
}

void CMain::HideSelection() {
    if (statusPanel_) statusPanel_->Hide();
    if (selection_) selection_->Hide();
    if (userIcon_) userIcon_->Hide();
}

// HideSelection doesn't clear the owners itself. This does, so that these three no longer refer to
// a fighter who may go away.
void CMain::ForgetSelection() {
    if (statusPanel_) statusPanel_->SetOwner(nullptr);
    if (selection_) selection_->SetOwner(nullptr);
    if (userIcon_) userIcon_->SetOwner(nullptr);
}

// --- What goes with a fighter ---

CSelection* CMain::RegisterSelection(CTargetable* fighter, bool autoHide) {
    CSelection* mark = CSelection::create();
    // Without a fighter the mark is still made and kept, but pointed at no one.
    if (fighter) pointOut(mark, fighter, autoHide);
    keep(selections_, mark);
    layer_->Add(CLayer::kSelection, mark);
    return mark;
}

CUserIcon* CMain::RegisterUserIcon(CTargetable* fighter, bool autoHide) {
    CUserIcon* icon = CUserIcon::create();
    icon->setPosition(nsScript::CSettings::UserIconOffset());
    icon->setScale(nsScript::CSettings::UserIconScale());
    pointOut(icon, fighter, autoHide);
    keep(userIcons_, icon);
    layer_->Add(CLayer::kUserIcon, icon);
    return icon;
}

// That of a raid boss stands at the top of the screen; all others hang on their fighters.
CHitPoint* CMain::RegisterHitPointGuage(const CTargetable* fighter) {
    bool isRaidBoss = fighter->Type() == kRaidBoss;
    CHitPoint* gauge = isRaidBoss ? CHitPoint::create<CRaidBoss>() : CHitPoint::create();
    // The others get their parent from Wire, which attaches the gauge to the fighter.
    if (isRaidBoss) layer_->Add(CLayer::kHitPoint, gauge);
    gauges_.emplace_back(gauge);
    return gauge;
}

nsScript::CSpecialAttack* CMain::RegisterSpecialAttack(const tSpAttackParam* record) {
    auto* attack = nsScript::CSpecialAttack::create(record);
    if (!attack) return nullptr;
    attack->SetShakeListener(
        [this](const std::string& effect, const std::string& layer) { Shake(effect, layer); });
    specialAttacks_.emplace_back(attack);
    return attack;
}

void CMain::Shake(const std::string& effect, const std::string& layer) {
    for (CLayer::tType type : CLayer::kScenery) {
        Layout* panel = layer_->Find<Layout>(type, "panel_trace_shake");
        CXaeNullTracer* tracer = panel ? CXaeNullTracer::create(effect, layer) : nullptr;
        // A layer without this panel is passed over, and the others still shake.
        if (!tracer) continue;
        tracer->Start();
        tracer->AutoRelease();
        panel->addChild(tracer);
        // Puts the panel back, which would otherwise keep whatever shift, size and tint the trace
        // ended with.
        tracer->SetFinishedListener([panel] {
            panel->setPosition(0, 0);
            panel->setScale(1);
            panel->setColor(Color3::kWhite);
            panel->setOpacity(255);
        });
    }
}

// --- Numbers and balloons ---

void CMain::DefendListener(const CTargetable::tEventData& event) {
    const CTargetable::tEventData::tDefend& hit = event.defend;
    // Drawn once, so that the number and the sign of a miss are at the same place.
    Vec2 place = hit.location + Vec2{jitter(), jitter()};
    Layout* panel = layer_->Get(CLayer::kDamage);
    if (!panel) return;
    if (CNumber* number = takeNumber(hit)) {
        number->setScale(scaleOfNumber(hit.value, event.actor->HitPointMax()));
        panel->addChild(number);
        gAbsoluteLocation(number, place);
        // In 64 bits, since the lowest int has no positive counterpart: -2147483648 becomes
        // 2147483648, which fits unsigned.
        number->Value(static_cast<unsigned>(std::abs(int64_t{hit.value})));
        number->setColor(hit.value < 0 ? Color3::kGreen : event.actor->DamageColor(hit));
        number->Start();
    }
    if (hit.evaded) gAbsoluteLocation(CAppXaeManager::Create("hit_miss", panel), place);
}

// From now on, when the script shows DNA or field effects.
void CMain::ShowBalloonsOver(unsigned mask) {
    // The roster is asked when the script shows a balloon, not now, so whoever has joined or left
    // these groups by then is taken into account.
    wave_->SetShowListener(CWave::DNA, [this, mask](int index) {
        return showBalloons(layer_->Get(CLayer::kDna), roster_.List(mask), CBalloon::kDna,
                            &CTargetable::DNAList, index);
    });
    wave_->SetShowListener(CWave::FIELDEFFECT, [this, mask](int index) {
        return showBalloons(layer_->Get(CLayer::kFieldEffect), roster_.List(mask), CBalloon::kFieldEffect,
                            &CTargetable::FieldEffectList, index);
    });
}

}  // namespace nsBattle::nsScene
