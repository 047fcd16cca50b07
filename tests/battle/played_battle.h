// A battle in the running game, with its server. Tests let it be fought, or decide it with `fell`.
#pragma once

#include "game/app/base/dice.h"
#include "game/app/scene/scene_manager.h"
#include "game/battle/mode/scene.h"
#include "game/battle/ui/header.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/quest/quest.h"
#include "game/net/net_param.h"
#include "tests/support/online_test.h"

class PlayedBattle : public OnlineTest {
protected:
    using CRoster = nsBattle::nsScene::CRoster;
    using CWave = nsBattle::nsScript::CWave;
    using Fighter = nsBattle::nsCharacter::CTargetable;
    static constexpr unsigned kParty = CRoster::kActive | CRoster::kPlayerSide;
    static constexpr unsigned kEnemies = CRoster::kActive | CRoster::kEnemySide;

    enum class Menus { kBlank, kReal };

    explicit PlayedBattle(const std::string& player = "settled", Menus menus = Menus::kBlank)
        : OnlineTest(player) {
        patience = 30;
        if (menus == Menus::kReal) return;
        // The player's state stays as the battle has left it.
        standIn({"menu_resulttop", "glmenu"});
        open("glbg");
    }

    static tQuestGameData& quest() { return tQuestGameData::Instance(); }

    // As the deck selection does it: the server hears of it, then the battle opens.
    void startQuest(const std::string& stage, const std::string& scene = "battle", int deck = 0) {
        quest().stageId = stage;
        quest().worldId = tStageParam::WorldIdOf(stage.c_str());
        CGameTool::MenuData::UseCharaDeck(deck);
        bool allowed = false;
        open("battle_t", CNetParam::create(nullptr, [&] { allowed = true; }));
        waitUntil("the start", [&] { return allowed; });
        waitForScene("glbg");
        enter(scene);
    }
    void enter(const std::string& scene) {
        CAppTool::InitRand(7);
        srand48(7);  // enemies choose among their targets by this one
        open(scene_ = scene);
    }

    // A battle that the menus open.
    void follow(const std::string& scene) { waitForScene(scene_ = scene); }

    // Null when it is over.
    nsBattle::nsScene::CMain* battle() const {
        auto* scene = static_cast<nsBattle::CBattleScene*>(CSceneManager::SearchScene(scene_));
        return scene ? scene->Battle() : nullptr;
    }
    nsBattle::nsCharacter::tActors fighters(unsigned mask) const {
        return battle() ? battle()->ListingCharacters(mask) : nsBattle::nsCharacter::tActors();
    }

    void waitForState(CWave::tState state) {
        waitUntil("the wave's state " + std::to_string(state),
                  [&] { return battle() && battle()->Wave()->State() == state; });
    }
    void waitForFight(int wave = 0) {
        waitUntil("the fight of wave " + std::to_string(wave), [&] {
            return battle() && battle()->Wave()->State() == CWave::kFight &&
                   battle()->Wave()->Current() == wave;
        });
    }
    // Until it has made way for the results.
    void waitForEnd() {
        waitUntil("the end of the battle", [&] { return !battle(); });
        EXPECT_TRUE(CSceneManager::SearchScene("scenescheduler_questend"));
    }
    // At the highest speed.
    void hurry() {
        tap("btl_button_speed_1");
        tap("btl_button_speed_2");
    }

    static void wound(Fighter* fighter, int damage) {
        nsBattle::nsDamage::tData blow;
        blow.final = damage;
        fighter->Defend(blow);
    }
    void fell(unsigned mask) {
        for (Fighter* fighter : fighters(mask)) wound(fighter, fighter->HitPoint());
        frames(2);
    }

    // What the last request to that path has said, without the fields that all have.
    std::string lastRequest(const std::string& path) const {
        const std::vector<std::string> lines = server.requests(path);
        return lines.empty() ? "" : lines.back().substr(0, lines.back().find("realId"));
    }

private:
    std::string scene_;
};
