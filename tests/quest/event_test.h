// The way from the home to an event, and through the results of its battles.
#pragma once

#include <gmock/gmock.h>

#include "engine/ui/scroll_view.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/quest_worlds.h"
#include "tests/quest/quest_test.h"

// Gives the event tests their way in and their way out, on top of QuestTest. toEvent() goes from
// the home to the event list and taps the banner of one world, and readResults() taps through the
// screens after a battle and collects the texts of the event dialogs. Both work on what is on
// screen, so the battle has to be decided before readResults() is called.
class EventTest : public QuestTest {
protected:
    using Texts = std::vector<std::string>;
    EventTest() { patience = 40; }

    void toEvent(const std::string& worldId) {
        enterHome();
        tap("button_quest");
        tap("button_sort_2");
        auto listed = gListedEventWorlds(CGameTool::NowTime());
        // A world that isn't listed gives the size of the list, which no banner has as its tag,
        // and so ends in the failure below.
        auto place = std::ranges::find(listed, tWorldParam::Find(worldId.c_str())) - listed.begin();
        auto* list = static_cast<ScrollView*>(find("menu_quest_top/scroll"));
        list->jumpToTop();
        // Rows are 166 high, and the last four need no further scrolling: with 10 worlds, place 8
        // scrolls by 6 rows, or 996.
        list->scrollToPosition(
            list->getInnerPosition() + Vec2{0, 166.0f * std::min<int>(place, listed.size() - 4)}, 0, false);
        frames(2);
        for (Node* banner : list->search("//img_banner")) {
            if (banner->getParent()->getTag() == place) return tapAt(banner->getWorldBox().center());
        }
        ADD_FAILURE() << worldId << " has no banner";
    }

    // Taps on until that screen is back, and answers what the event's own dialogs have said.
    Texts readResults(const std::string& backAt) {
        struct Dialog {
            const char *scene, *text, *button;
        };
        const Dialog kDialogs[] = {
            {"menu_resultbosspoint", "txt_lower", "button_ok"},
            {"menu_resultbossreward", "txt_upper", "button_ok"},
            {"menu_resultchallengepoint", "txt_main", "button_1"},
            {"menu_resultchallengereward", "txt_upper", "button_ok"},
            {"menu_resulttowerchallengewin", "txt_main", "button_back"},
            {"menu_resulttowerchallengereward", "txt_upper", "button_ok"},
        };
        Texts said;
        waitUntil(backAt, [&] {
            // These dialogs come first because their names also begin with menu_result; the
            // general tap further down would dismiss them unread.
            for (auto& dialog : kDialogs) {
                if (scene() != dialog.scene) continue;
                wait(0.5f);
                picture(dialog.scene);
                said.push_back(text(scene() + "/" + dialog.text));
                tap(scene() + "/" + dialog.button);
                // Waits until the dialog has gone, or the next round would read the same text
                // again.
                waitUntil("its end", [&] { return scene() != dialog.scene; });
                return false;
            }
            if (scene() == "menu_friendrequest") tap("button_back");
            if (Node* button = scene() == "menu_resultrankup" ? find("button_1") : nullptr)
                tapAt(button->getWorldBox().center());
            if (scene().starts_with("menu_result")) tapAt({320, 200});
            return scene() == backAt;
        });
        wait(1);
        return said;
    }
};
