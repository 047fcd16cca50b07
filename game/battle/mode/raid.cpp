// A boss that keeps its wounds from one battle to the next. The larger it has grown, the smaller all others
// are drawn. Rescuers fight beside the party, and the characters that the event names deal more damage.
// Without such a boss in the player's state it is a battle like any other.
#include "game/data/user/quest/raid.h"
#include "game/battle/actor/alien.h"
#include "game/battle/actor/slayer.h"
#include "game/battle/mode/scene.h"
#include "game/battle/rules/utility.h"
#include "game/battle/script/settings.h"
#include "game/battle/ui/hit_point.h"
#include "game/battle/ui/null_tracer.h"
#include "game/data/master/curve_param.h"
#include "game/data/rules/quest/event_rules.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/quest/quest.h"

namespace nsBattle::nsScene {
namespace {

constexpr const char *kCharaScale = "cv_raid_chara_scale_0000", *kBossScale = "cv_raid_boss_scale_0000";
constexpr const char* kTracer = "nulltracer";
constexpr unsigned kBosses = CRoster::kActive | CRoster::kBosses;

// Null when the player has no such boss, so callers check it. They also hold on to the result for
// as long as they use the `boss` inside it.
std::shared_ptr<tRaidMyStageData> FindRaid() {
    return CRaidTrait::BossData::Find(tQuestGameData::Instance().raidPopId);
}

// Multiplies the scale that a fighter already has: a factor of 0.5 turns 1.2 into 0.6. A second
// pass over the same fighter would shrink it again, so it must run once for each.
void ReflectScale(const nsCharacter::tActors& fighters, const char* curve, const tRaidBossData& boss) {
    // The curve is read at a tenth of the boss's size, so a size of 50 reads it at 5.
    float factor = nsUtility::gCurveValue(tCurveParam::Find(curve), boss.size / 10);
    for (auto* fighter : fighters)
        fighter->setScale(fighter->getScaleX() * factor, fighter->getScaleY() * factor);
}

class CRaid : public CMain {
public:
    CRaid() {
        mode_.settingsFileName = "lua/battle_settings_raid.lua";
        mode_.layerFileName = "UI/battle_layer_raid.json";
        mode_.winNetworkName = "battle_raid_success_t";
        mode_.loseNetworkName = "battle_raid_failure_t";
        mode_.questEnd = tQuestEnd::kRaid;
    }
    const char* GetClassName() const override { return "CRaid"; }

private:
    void SetupWave() override;
    void SetupCharacter() override;
    void SetupCharacter_Rescue(const Records<tFriendData>& rescuers);
    void GiveBonuses(const tActors& party);
    void SetupCharacter_Enemy(int wave) override;

    void DefendListener(const CTargetable::tEventData& event) override;
    void WaveListener_Succeeded() override;
    void WaveListener_Failed() override;
    void StoreBossHitPoint() const;

    // --- The boss's entrance: an effect of the wave script moves it and the scenery ---
    struct tActing {
        // The reference is weak, as a boss may be removed during the wave. Whoever uses the node
        // checks it first.
        WeakPtr<Node> node;
        std::string role;
        Vec2 position, scale;  // before the entrance
        int zOrder = 0;
    };
    void WaveListener_Beginning() override;
    void Attach(const std::string& role, CAppXae* effect, const std::string& layer);
    void BeginEntrance();
    void EndEntrance();

    // The boss's hit points as last seen. They are kept here so that the result can be stored when
    // the boss itself is gone.
    int bossHitPoint_ = 0;
    // Shares ownership of the bonuses, which keeps them alive as long as the scene.
    std::vector<std::shared_ptr<nsAttachment::CSlayer>> slayers_;
    std::vector<tActing> acting_;
};

// --- Fighters ---

void CRaid::SetupCharacter() {
    auto raid = FindRaid();
    SetupCharacter_Player();
    // Rescuers come before the regular helper and so take free places on the field first.
    if (raid) SetupCharacter_Rescue(raid->helpers);
    SetupCharacter_Helper();
    if (!raid) return;
    // Waiting and scheduled members are listed too, because they are scaled and given their bonus
    // here and not when they step in.
    tActors party =
        roster_.List(CRoster::kActive | CRoster::kWaiting | CRoster::kPlayerSide | CRoster::kScheduled);
    ReflectScale(party, kCharaScale, raid->boss);
    GiveBonuses(party);
}

void CRaid::SetupCharacter_Rescue(const Records<tFriendData>& rescuers) {
    CRoster::tGroup& party = roster_.Players();
    for (const auto& rescuer : rescuers) {
        CTargetable* helper = SetupCharacter_Helper(rescuer);
        if (!helper) continue;
        // The field fills up inside this loop. With a capacity of 5 and 4 on the field, the first
        // rescuer takes the last place and the second one waits. Those who wait bring no ship and
        // aren't entered among the quest's helpers.
        if (std::ssize(party.onField) >= nsScript::CSettings::Capacity()) {
            party.waiting.emplace_back(helper);
            continue;
        }
        tQuestGameData::Instance().helpers.push_back(rescuer);
        nsUtility::gDiscover(std::vector<const tFriendData*>{rescuer.get()});
        BringsShip(helper);
        party.onField.emplace_back(helper);
    }
}

void CRaid::GiveBonuses(const tActors& party) {
    auto bonuses =
        CEventTrait::GetBonusChara<float>(CGameTool::NowTime(), tQuestGameData::Instance().worldId);
    // Each member who is entitled gets a bonus object of their own, with the factor found for
    // their original status. The others get none, rather than one with a neutral factor.
    for (CTargetable* member : party) {
        auto [factor, hasBonus] = CEventTrait::GetBonusValue(bonuses, member->OriginalStatus());
        if (hasBonus) member->Attach(slayers_.emplace_back(std::make_shared<nsAttachment::CSlayer>(factor)));
    }
}

void CRaid::SetupCharacter_Enemy(int wave) {
    CMain::SetupCharacter_Enemy(wave);
    auto raid = FindRaid();
    if (!raid) return;
    const tRaidBossData& boss = raid->boss;
    // The list is taken before the raid bosses are created below, so the curve for ordinary
    // fighters doesn't reach them.
    ReflectScale(roster_.List(CRoster::kActive | CRoster::kEnemySide), kCharaScale, boss);

    constexpr int kRaidBossType = 5;
    // Passes the stored state along with the table's entry, so that the boss is built from both.
    auto create = [&](const tEnemyParam* enemy) { return nsCharacter::CRaidBoss::create(enemy, boss); };
    ReflectScale(CMain::SetupCharacter_Enemy(wave, {kRaidBossType}, create, roster_.Bosses().onField),
                 kBossScale, boss);
    // Set in the first wave alone. If a boss with 9000 hit points fell there, setting it again in
    // the next wave would report 9000 instead of 0.
    if (wave == 0) bossHitPoint_ = static_cast<int>(boss.hp);  // enemies may follow the boss
}

// --- Its wounds ---

void CRaid::DefendListener(const CTargetable::tEventData& event) {
    CMain::DefendListener(event);
    // Blows against other fighters pass through here too and must not change the boss's value. It
    // is read after the base class has handled the event.
    if (event.actor->Type() == nsCharacter::kRaidBoss) bossHitPoint_ = event.actor->HitPoint();
}

void CRaid::StoreBossHitPoint() const {
    CRaidTrait::BossData::SetNowHitPoint(tQuestGameData::Instance().raidPopId, bossHitPoint_);
}

void CRaid::WaveListener_Succeeded() {
    // Stored first, so that whatever the base class starts next already finds the new value.
    // WaveListener_Failed() keeps the same order: a lost battle counts as well.
    StoreBossHitPoint();
    CMain::WaveListener_Succeeded();
}

void CRaid::WaveListener_Failed() {
    StoreBossHitPoint();
    CMain::WaveListener_Failed();
}

// --- Its entrance ---

void CRaid::SetupWave() {
    CMain::SetupWave();
    // Wraps a function for one marker of the wave script and drops the marker's name and matrix.
    // The cast is unchecked, so these markers must come from a CAppXae.
    auto onMarker = [this](const std::string& marker, std::function<void(CAppXae*)> function) {
        wave_->SetMarkerCallback(marker, [=](Node* effect, const std::string&, const Mat4&) {
            function(static_cast<CAppXae*>(effect));
            return true;
        });
    };
    onMarker("attach:background", [this](CAppXae* effect) { Attach("background", effect, "null_bg"); });
    onMarker("attach:raidboss", [this](CAppXae* effect) { Attach("raidboss", effect, "null_boss"); });
    onMarker("begin", [this](CAppXae*) { BeginEntrance(); });
    onMarker("end", [this](CAppXae*) { EndEntrance(); });
}

// Collects anew what takes part in this wave's entrance: the scenery panels, where a layer has
// one, and the bosses. Positions and scales are filled in later, by BeginEntrance().
void CRaid::WaveListener_Beginning() {
    CMain::WaveListener_Beginning();
    acting_.clear();
    for (CLayer::tType type : CLayer::kScenery) {
        if (Widget* panel = layer_->Find<Widget>(type, "panel_trace_introduction"))
            acting_.push_back({panel, "background"});
    }
    for (CTargetable* boss : roster_.List(kBosses)) acting_.push_back({boss, "raidboss"});
}

void CRaid::Attach(const std::string& role, CAppXae* effect, const std::string& layer) {
    for (const tActing& acting : acting_) {
        // A marker may be told twice.
        if (acting.role != role || !acting.node || acting.node->getChildByName(kTracer)) continue;
        auto* tracer = nsUI::CXaeNullTracer::create(effect, layer);
        // The tracer gets the scale that the node has at this moment. For a boss that includes the
        // factor from ReflectScale().
        tracer->setScale(acting.node->getScaleX(), acting.node->getScaleY());
        acting.node->addChild(tracer, 0, kTracer);
    }
}

// Remembers where everything stood, to be restored by EndEntrance(). The script must therefore
// tell "begin" before "attach" and "end" last.
void CRaid::BeginEntrance() {
    for (tActing& acting : acting_) {
        // A node with a tracer is already being moved by the effect. Saving it now would replace
        // its proper place with one from the middle of the entrance.
        if (!acting.node || acting.node->getChildByName(kTracer)) continue;
        acting.position = acting.node->getPosition();
        acting.scale = {acting.node->getScaleX(), acting.node->getScaleY()};
        acting.zOrder = acting.node->getLocalZOrder();
    }
    for (CTargetable* boss : roster_.List(kBosses)) {
        boss->Appearance();
        // The gauge is hidden during the entrance and comes back in EndEntrance(). A boss may have
        // none.
        if (auto* gauge = boss->HitPointGuage()) gauge->Hide();
    }
}

// Puts back place, scale and drawing order, since the effect may have left them changed, and cuts
// the tie by removing the tracer. The bosses then go over to idling, forced out of their
// appearance.
void CRaid::EndEntrance() {
    for (const tActing& acting : acting_) {
        if (!acting.node) continue;
        acting.node->setPosition(acting.position);
        acting.node->setScale(acting.scale.x, acting.scale.y);
        acting.node->setLocalZOrder(acting.zOrder);
        if (Node* tracer = acting.node->getChildByName(kTracer)) tracer->removeFromParent();
    }
    for (CTargetable* boss : roster_.List(kBosses)) {
        boss->Idle(/*force=*/true);
        if (auto* gauge = boss->HitPointGuage()) gauge->Show();
    }
}

const CSceneFactoryMethod kScene("battle_raid", ISceneFactoryMethod<TScene<CRaid>>);

}  // namespace
}  // namespace nsBattle::nsScene
