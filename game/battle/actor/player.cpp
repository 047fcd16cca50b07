/*
 * Makes the actors that stand for players and gives their gauges their look. A factory creates the
 * actor and hands the user's record to `Load`, which reads the status before it builds the model.
 * A gauge passes through the `Attach` of the base classes first, so the colour set last is the one
 * that stays.
 */
#include "game/battle/actor/player.h"

#include "game/battle/ui/hit_point.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/people/rival.h"
#include "game/ui/chara/chara_spine.h"

namespace nsBattle::nsCharacter {
namespace {

constexpr Color3 kOwnGauge{83, 217, 109}, kHelperGauge{101, 202, 255};

}  // namespace

CPlayer* CPlayer::create(const tUserCharaOne* chara) {
    auto* player = makeRef<CPlayer>();
    player->Load(chara);
    return player;
}

void CPlayer::Load(const tUserCharaOne* chara) {
    // Without a record the actor stays as it was made, with neither status nor model.
    if (!chara) return;
    InitializeOriginalStatus(*chara);
    // After the status, because the model is picked by `Param().Id()`.
    LoadModel(true);
}

void CPlayer::LoadModel(bool poses) {
    CCharaSpine* model = CCharaSpine::create();
    model->Load(Param().Id(), 0);
    SetModel(model, poses);
}

void CPlayer::Attach(nsUI::CHitPoint* gauge) {
    // This makes it an enemy's gauge that hides by itself; the lines below undo both.
    CTargetable::Attach(gauge);
    if (!gauge) return;
    gauge->Color(kOwnGauge);
    gauge->AutoHide(false);
}

void CPlayer::Damage(const nsDamage::tData& data) {
    CAlien::Damage(data);
    command_.Push({.begin = [this](float, float) { LoseTarget(); }});
}

CHelper* CHelper::create(const tFriendData& helper) {
    auto* actor = makeRef<CHelper>();
    actor->Load(helper.Chara_Combat().get());
    return actor;
}

void CHelper::Attach(nsUI::CHitPoint* gauge) {
    CPlayer::Attach(gauge);
    // Replaces the colour that CPlayer has just set.
    if (gauge) gauge->Color(kHelperGauge);
}

CRival* CRival::create(const tRivalCharaData& chara) {
    auto* rival = makeRef<CRival>();
    rival->Load(chara);
    return rival;
}

void CRival::Load(const tRivalCharaData& chara) {
    InitializeOriginalStatus(chara);
    LoadModel(false);
}

}  // namespace nsBattle::nsCharacter
