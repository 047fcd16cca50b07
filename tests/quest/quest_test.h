// The ways into a quest, for tests that begin further along them.
#pragma once

#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/battle/mode/scene.h"
#include "tests/support/online_test.h"

class QuestTest : public OnlineTest {
protected:
    // Between the bars, with the parameter that the screen makes of a text.
    void show(const std::string& screen, const std::string& text = "") {
        if (scene() != "glmenu") {
            open("glbg");
            open("glmenu");
        }
        open(screen, CSceneFactory::MakeParam(screen, text));
        wait(0.5f);
    }
    void toMap(const std::string& planet) {
        show("menu_quest_top");
        tap("panel_1=" + planet + "/panel_touch");
        waitForScene("menu_map");
        wait(0.3f);
    }
    // The map reaches under the bars, so the stage is dragged to the middle first.
    void tapStage(int number) {
        std::string icon = "img_map_ico_1_" + std::to_string(number);
        waitUntil(icon + " in view", [&] {
            float above = sees(icon) ? find(icon)->getWorldBox().midY() - 568 : 0;
            if (std::abs(above) < 330) return true;
            drag({320, 568}, {320, above > 0 ? 268.0f : 868.0f}, 0.5f);
            return false;
        });
        tap(icon);
    }

    using CRoster = nsBattle::nsScene::CRoster;
    // Fells whoever of that side comes to fight.
    void decide(unsigned side, const std::string& battleScene = "battle") {
        waitUntil("the end of the fight", [&] {
            if (scene() == "battle_menu_continue") return true;
            auto* host = static_cast<nsBattle::CBattleScene*>(CSceneManager::SearchScene(battleScene));
            if (!host || host->Battle()->Wave()->State() != nsBattle::nsScript::CWave::kFight) return !host;
            for (auto* fighter : host->Battle()->ListingCharacters(CRoster::kActive | side)) {
                nsBattle::nsDamage::tData blow;
                blow.final = fighter->HitPoint();
                fighter->Defend(blow);
            }
            return false;
        });
    }
};
