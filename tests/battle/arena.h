// Actors without a battle around them: tables and scripts of the test's own, and fighters that are plain
// boxes.
//
//     load({.abilities = R"("up": {"Kind": 1, "TargetParam": 1, "Amount": 50})"});
//     Box* hero = ally("ene_fire");
#pragma once

#include "game/app/base/dice.h"
#include "game/battle/actor/figure.h"
#include "game/battle/script/settings.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/rules/chara/battle_data.h"
#include "tests/support/master_data.h"
#include "tests/support/test_folder.h"

using namespace nsBattle;
using namespace nsBattle::nsCharacter;

// 100 by 100, with the mind of all figures; its attack takes one step.
struct Box : CFigure {
    eType type = kAlien;
    bool facesRight = false, isInSpecialAttack = false;
    std::vector<tEventData::tDefend> taken;  // all but those of 0

    // The enemy's record has to be in the tables by now, so a test calls load before it makes its
    // boxes. The listener keeps the hits in their order, which lets tests count them and look at
    // where they landed.
    bool init(const char* enemy) {
        CFigure::init();
        InitializeOriginalStatus(tEnemyParam::Find(enemy));
        SetPicture(Node::create(), {100, 100});
        SetDefendListener([this](const tEventData& event) {
            if (event.defend.value) taken.push_back(event.defend);
        });
        Fix();
        return true;
    }
    void lose(int amount) { Defend({.final = amount}); }
    // What is written here counts after the next CalcCommonStatus.
    tParamOne& bonus() { return Status().blocks[tStatus::kOthers]; }

    eType Type() const override { return type; }
    void TurnLeft() override { facesRight = false; }
    void TurnRight() override { facesRight = true; }
    bool IsTurnRight() const override { return facesRight; }
    bool IsTriggeringSpecialAttack() const override { return isInSpecialAttack; }
    // Strikes at once, with no animation to wait for, so a test sees the hits as soon as the
    // attack is called.
    void DoAttacking() override { Attack(); }
    void ScalePicture(float) override {}
    void StopRunning() override {}
};

// Owns the world of one test. Boxes come from ally and foe, find each other through the two lists
// and move only when step is called.
class Arena : public testing::Test {
protected:
    // Records that are added to those that every test has.
    struct Records {
        // Each string is a piece of JSON put inside the braces of its table, without braces of its
        // own. Tests name the fields, and designated initializers must keep this order.
        std::string enemies, dna, abilities, buffers, attacks, curves, constants;
    };

    // The order matters: the settings script must be written before CSettings reads it, and the
    // battle data has begun before the first tables come in.
    Arena() {
        files.servePackage();
        // Tests count on these sizes: the short reach of 50 plus two half boxes lets an attacker
        // strike from 150 away, the long one of 400 from 500.
        files.write("settings.lua", R"(function settings()
            luaSetField(gInstance, 0, 0, 1000, 1000) luaSetTrackingTime(gInstance, 0.5)
            luaSetAttackRange(gInstance, RANGE_S, 50, 40) luaSetAttackRange(gInstance, RANGE_L, 400, 40)
            luaSetSpecialAttackRange(gInstance, RANGE_S, 200)
        end)");
        settings_ = nsScript::CSettings::create("settings.lua");
        CGameTool::BattleData::Begin();
        load({});
    }
    ~Arena() override {
        // The actors go while the battle data and the tables are still there.
        sendAllAway();
        CGameTool::BattleData::End();
    }

    // Those who were there leave. Everybody has 1000 hit points and 10000 attack points.
    void load(const Records& more) {
        // The boxes were made from records of the tables that are replaced next, so they leave
        // first. Pointers to boxes from before a load must not be used after it.
        sendAllAway();
        // The flat curves give everybody a speed of 100 and a sight of 500. The text before some
        // additions ends in a comma even when nothing is added, which the loader has to accept.
        data_.load(R"({
            "charabase_list": {"cha0000": {"Element": 0}, "cha0001": {"Element": 1}, "cha0002": {"Element": 2}, "cha0003": {"Element": 3}},
            "enemy_list2": {
                "*": {"SourceChara": "cha0001", "Type": 2, "Scale": 1, "Hp": 1000, "AttackPoint": 10000, "AttackCount": 1,
                      "AtkWait": 2, "AbnormalRegistPoint": [10, 10]},
                "ene_none": {"SourceChara": "cha0000"}, "ene_fire": {}, "ene_wood": {"SourceChara": "cha0002"},
                "ene_water": {"SourceChara": "cha0003"},)" +
                   more.enemies + R"(},
            "dna_list3": {"*": {"Rate": 10000},)" +
                   more.dna + R"(},
            "ability_list": {)" +
                   more.abilities + R"(},
            "buff_list": {
                "buff_jp_stun_01": {"Time": 2000, "Interval": -1}, "buff_jp_poison_01": {"Time": 3000, "Interval": 1000},)" +
                   more.buffers + R"(},
            "spattack_list": {)" +
                   more.attacks + R"(},
            "curve_list": {"cv_chara_speed_0000": {"Curve": "0:100 100:100"}, "cv_chara_search_0000": {"Curve": "0:500 100:500"},)" +
                   more.curves + R"(},
            "const_list": {
                "damageGainMax": 10000, "recoverGainMax": 10000, "damageReduceMaxByAbility": 8000, "evasionRateMax": 10000,
                "minSize": 0, "maxSize": 100, "damageReduceMinByPersonality": 0,)" +
                   more.constants + "}}");
    }

    Box* ally(const char* enemy = "ene_fire", Vec2 place = {}) { return add(enemy, place, allies, foes); }
    Box* foe(const char* enemy = "ene_fire", Vec2 place = {}) { return add(enemy, place, foes, allies); }

    // A step and its frame for everybody.
    void step(float time, int count = 1) {
        // Everybody progresses before anybody updates, so no one's frame is drawn from a step that
        // others have yet to take. A time of 0 still lets actors choose and lists settle without
        // aging anything.
        while (count-- > 0) {
            for (auto& box : all_) box->Progress(time);
            for (auto& box : all_) box->Update();
        }
    }

    // Declared first and so destroyed last, after the members that may still release nodes.
    ReleasePool pool;
    TestFolder files;
    tActors allies, foes, entering;  // the last ones are allies, too

private:
    Box* add(const char* enemy, Vec2 place, tActors& side, tActors& others) {
        Box* box = all_.emplace_back(makeRef<Box>(enemy)).get();
        // Tags count from 1 and differ among those present; damage is looked up by them.
        box->setTag(static_cast<int>(all_.size()));
        box->setPosition(place);
        // Nobody acts unasked: a test that wants an actor to choose and walk calls AutoMode.
        box->ManualMode();
        // The getter refers to the list itself and copies it at each call, so a test may change
        // allies, foes or entering at any time. Those entering are added for the allies' list
        // alone.
        auto getter = [this](tActors& list) {
            return [this, &list](unsigned states) {
                tActors found = states & kActive ? list : tActors();
                if (states & kEntering && &list == &allies)
                    found.insert(found.end(), entering.begin(), entering.end());
                return found;
            };
        };
        box->SetFriendListGetter(getter(side));
        box->SetTargetListGetter(getter(others));
        side.push_back(box);
        return box;
    }
    void sendAllAway() {
        // The exchanged vector lives until the loop ends, so each box is still there while the
        // others terminate. The lists hold plain pointers and are cleared next, before the pool
        // lets go of the rest.
        for (auto& box : std::exchange(all_, {})) box->Terminate();
        allies = foes = entering = {};
        pool.empty();
    }

    MasterData data_{"{}"};
    RefPtr<Node> settings_;
    std::vector<RefPtr<Box>> all_;
};
