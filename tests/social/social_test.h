// The game with its server, at home. Of the sample people Mira is a real friend, Bo and Ada are friends, Ines
// has asked and Theo was asked.
#pragma once

#include <gmock/gmock.h>

#include "engine/ui/edit_box.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "tests/support/online_test.h"

struct SocialTest : OnlineTest {
    explicit SocialTest(const std::string& player = "settled") : OnlineTest(player) {}

    void openFriends(const std::string& button, const std::string& scene) {
        enterHome();
        tap("menu_home/button_friend");
        waitForScene("menu_friendtop");
        wait(0.3f);
        picture("top");
        tap("menu_friendtop/" + button);
        waitForScene(scene);
        wait(0.3f);
    }

    // The dialog's message, after which its first button is tapped.
    std::string confirm(const std::string& scene) {
        waitForScene(scene);
        wait(0.3f);
        picture(scene);
        std::string message = text("txt_main");
        tap("button_1");
        waitUntil("the end of " + scene, [&] { return this->scene() != scene; });
        return message;
    }

    // In place of what the field holds.
    void write(const std::string& field, const std::string& words) {
        tap(field);
        while (EditBox::getOpen() && !EditBox::getOpen()->getText().empty())
            EditBox::getOpen()->deleteBackward();
        type(words);
        tapAt({320, 20});
    }

    // The names of the list that is open, from the top.
    std::string listed() {
        std::string all;
        for (int i = 0; sees(scene() + "/txt_name_1[" + std::to_string(i) + "]"); ++i)
            all += (i ? " " : "") + text(scene() + "/txt_name_1[" + std::to_string(i) + "]");
        return all;
    }

    static std::string namesOf(const Records<tFriendData>& players) {
        std::string all;
        for (auto& player : players) all += (all.empty() ? "" : " ") + player->name;
        return all;
    }
};
