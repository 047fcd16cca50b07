// The settled player among his aliens, with the server.
#pragma once

#include "engine/scene/node.h"
#include "game/data/user/chara/chara.h"
#include "game/menu/routes/detail_openers.h"
#include "tests/support/online_test.h"

class CharaTest : public OnlineTest {
protected:
    static inline const std::string kGold = "itm0003", kDetail = "menu_charadetail_custom";

    // With background and bars.
    void enterMenu(const std::string& screen = "menu_charatop") {
        open("glbg");
        open("glmenu");
        open(screen);
    }

    void enterDetail(int slotId) {
        enterMenu("menu_charalist");
        tap("chara_" + std::to_string(slotId));
        waitForScene(kDetail);
        wait(0.3f);
    }

    static tUserCharaOne mine(int slotId) {
        auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
        return chara ? *chara : tUserCharaOne();
    }

    // Through a tutorial: its messages go on with a tap anywhere, its finger with a tap on the widget.
    void follow(const std::string& widget, const std::string& until) {
        for (int taps = 0; taps < 12 && scene() != until; ++taps) {
            wait(0.7f);
            if (scene() != until && sees(widget)) tapAt(middleOf(widget));
        }
        waitForScene(until);
    }

    Vec2 middleOf(const std::string& widget) {
        waitFor(widget);
        Node* node = find(widget);
        return node ? node->toWorld({node->getContentSize().width / 2, node->getContentSize().height / 2})
                    : Vec2{};
    }
};
