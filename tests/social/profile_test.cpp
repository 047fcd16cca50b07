// The player's own profile and those of others.
#include "engine/platform/android.h"
#include "game/app/base/time/durations.h"
#include "game/menu/routes/params/social/friend_top.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/profile/request_buttons.h"
#include "tests/social/social_test.h"

using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Plays the player's own profile and those of others by taps, from searching and asking to
// unfriending and editing. The helpers form one path: openEdit goes from home through the own
// profile to the editor, and choose makes a round trip from there to a picker. Checks read the
// screen and, where something is saved, also tUserStatus or the server's record of requests. The
// last test needs no screen and compares the buttons made for a relation.
struct Profiles : SocialTest {
    void waitForProfile(const char* pictureName) {
        waitForScene("profile_detail");
        wait(0.6f);
        picture(pictureName);
    }
    void openEdit() {
        enterHome();
        wait(0.5f);
        tap("glmenu/img_icon_1");
        waitForProfile("own");
        tap("=Edit");
        waitForScene("menu_profile_edit");
    }
    // Expects the picker to close by itself after the choice, so it doesn't suit a choice the
    // server refuses. The screen's name goes before the choice because img_icon_bg, for one, is
    // found in the editor as well as in the background picker.
    void choose(const char* opener, const char* screen, const char* choice) {
        tap("menu_profile_edit/" + std::string(opener));
        waitForScene(screen);
        wait(0.3f);
        picture(screen);
        tap(screen + std::string("/") + choice);
        waitForScene("menu_profile_edit");
    }
};

TEST_F(Profiles, APlayerIsFoundAskedAndAccepts) {
    openFriends("button_3", "friendsearch");
    const std::pair<const char*, const char*> refused[] = {{"", "No Player ID\nwas entered."},
                                                           {"100000001", "This is your Player ID."},
                                                           {"42", "No players\nfound."}};
    for (auto [id, words] : refused) {
        write("textfield", id);
        tap("=Search");
        waitFor(std::string("=") + words);
        back();
        tap("button_1");
        wait(0.3f);
    }
    // The empty ID and the player's own are turned down without asking the server; 42 alone
    // accounts for the one request.
    EXPECT_EQ(server.requests("friend/search").size(), 1u);
    write("textfield", "100000019");
    picture("search");
    tap("=Search");
    waitForProfile("stranger");
    EXPECT_EQ(text("txt_name_1"), "Lotte");
    EXPECT_EQ(count("panel_home/panel_chara_touch"), 3u);
    EXPECT_FALSE(sees("bar_kizuna"));
    tap("=Send request");
    EXPECT_EQ(confirm("menu_friendaccept"), "Your request is on its way.");
    waitFor("=Request sent");
    back();
    waitForScene("friendsearch");

    // An hour on, Lotte has accepted. The field still holds her ID, so tapping Search is enough,
    // and her profile now has the bond bar it lacked before.
    skip(kHour);
    tap("=Search");
    waitForProfile("accepted");
    EXPECT_TRUE(sees("=Unfriend"));
    EXPECT_TRUE(sees("bar_kizuna"));
}

TEST_F(Profiles, AFriendIsFoughtAlsoWhenALessonBecomesPossibleMeanwhile) {
    change(R"({"status": {"tui": "255", "st": 0, "stu": "$now"}})");  // the second battle waits for AP
    openFriends("button_1", "friendpreviewlist");
    tap("scroll/panel_1=Mira");
    waitForProfile("friend");
    // The hour passes with the profile already open, so the AP come back between its opening and
    // the tap on Battle.
    skip(kHour);
    tap("panel_button/=Battle");
    waitForScene("menu_deckselect");
    // Gives a lesson's message time to appear before its absence is checked.
    wait(1);
    EXPECT_FALSE(sees("txt_message"));
    tap("menu_deckselect/button");
    waitForScene("battle_friendmatch");
}

TEST_F(Profiles, AFriendIsFoughtAndGivenUp) {
    openFriends("button_1", "friendpreviewlist");
    tap("scroll/panel_1=Mira");
    waitForProfile("friend");
    tap("panel_button/=Battle");
    waitForScene("menu_deckselect");
    tap("menu_deckselect/button_back");

    tap("=Unfriend");
    EXPECT_THAT(confirm("friend_communication"), HasSubstr("best friend"));
    // The words aren't checked here; what counts is that the same profile stays open and now
    // offers a request.
    confirm("menu_friendaccept");
    waitFor("=Send request");
    EXPECT_EQ(text("txt_name_1"), "Mira");
    tap("profile_detail/button_back");
    waitForScene("friendpreviewlist");
    wait(0.6f);
    EXPECT_EQ(listed(), "Bo Ada");
    EXPECT_EQ(text("txt_top_2"), "2/31");
    tap("button_shop");  // the bars are back
}

TEST_F(Profiles, TheWayBackFromABattleLeadsThroughTheListToTheFriend) {
    enterHome();
    // This one call has to lay the list and Ada's profile over the friend menu; the loop then goes
    // back through them in that order.
    open("menu_friendtop", CFriendTopParam::create(tFriendTop::kFriendList, "100000013"));
    waitForProfile("ada");
    EXPECT_EQ(text("txt_name_1"), "Ada");
    for (const char* below : {"friendpreviewlist", "menu_friendtop", "menu_home"}) {
        back();
        waitForScene(below);
        wait(0.6f);
    }
}

TEST_F(Profiles, OneFromTheTickerLeadsHome) {
    enterHome();
    nsProfileDetail::ReplaceScene(nullptr, "100000020");
    waitForProfile("ticker");
    EXPECT_EQ(text("txt_name_1"), "Nils");
    EXPECT_FALSE(sees("panel_button"));
    back();
    waitForScene("menu_home");
    tap("menu_home/button_friend");
}

TEST_F(Profiles, WhatIsEditedIsThereAfterARestart) {
    openEdit();
    // Sixteen letters go in and the first ten are kept, on the screen and after the restart alike.
    write("textfield_name", "Nova of the Nine");
    write("textfield_aisatsu", "Hello, moon.");
    tap("=Female");
    choose("img_icon_thumbnail", "menu_profilethumbnail", "img_icon04");
    choose("img_icon_bg", "menu_profile_background", "panel_1=Chirpia by Night/img_icon_bg");
    // Taking the emblem off changes the node that opens the picker, from img_emblem_icon to
    // button_emblem_set, so the next choice goes through the other one.
    choose("img_emblem_icon", "menu_profile_emblem", "button_off");
    choose("button_emblem_set", "menu_profile_emblem", "panel_1[0]");
    wait(0.2f);
    picture("edit");
    tap("button_ok");
    waitForProfile("edited");
    EXPECT_EQ(text("txt_name_1"), "Nova of th");
    EXPECT_EQ(find("panel_house/panel_spaceship")->getParent()->getPositionX(), 270) << "as by night";
    tap("panel_emblem_node/img_emblem_icon");
    EXPECT_EQ(text("menu_profile_emblem_detail/txt_emblem_detail"), "Fifty victories.");
    confirm("menu_profile_emblem_detail");
    tap("=Copy");
    EXPECT_THAT(android::getCalls().back().text(), HasSubstr("100000001"));
    back();
    waitForScene("menutop");
    wait(0.6f);
    EXPECT_EQ(text("txt_playername"), "Nova of th");
    EXPECT_EQ(pictureOf("glmenu/img_icon_1"), "UI/profile/prf_icn_f04.png");
    EXPECT_EQ(pictureOf("glmenu/img_emblem_icon"), "emb_icon_2.png");

    restart();
    const tUserStatus& own = tUserStatus::Instance();
    // Compares six fields at once, as they are after the restart. img_icon04 is stored as 3, since
    // the numbers count from 0.
    EXPECT_EQ(std::tie(own.name, own.comment, own.sex, own.profileImage, own.backgroundId, own.emblemId),
              std::tuple("Nova of th", "Hello, moon.", 1u, 3u, "pbg00002", "emb0002"));
}

TEST_F(Profiles, NoChangeSendsNothingAndCancelKeepsOnlyWhatWasChosen) {
    openEdit();
    // An emptied name by itself counts as no change: the editor closes and no update goes out.
    write("textfield_name", "");
    tap("button_ok");
    waitForScene("profile_detail");
    EXPECT_THAT(server.requests("status/update"), IsEmpty());

    tap("=Edit");
    write("textfield_aisatsu", "");
    tap("button_ok");
    waitForScene("profile_detail");
    wait(0.6f);
    EXPECT_EQ(text("txt_comment_1"), "") << "a greeting can be taken back";

    tap("=Edit");
    choose("img_icon_thumbnail", "menu_profilethumbnail", "img_icon05");
    tap("=Secret");
    // Together with Secret, the empty name does go out and is refused, and Retry fails in the same
    // way.
    write("textfield_name", "");
    tap("button_ok");  // the server wants a name
    tap("=Retry");
    tap("=Give Up");
    // The icon was saved when it was picked, so it outlives the cancel; the empty name was held by
    // the editor alone and Captain stays.
    tap("button_cancel");
    waitForScene("profile_detail");
    frames(3);
    EXPECT_EQ(text("txt_name_1"), "Captain");
    EXPECT_EQ(pictureOf("panel_player/img_icon_2"), "UI/profile/prf_icn_m05.png");
    back();
    waitForScene("menutop");
    EXPECT_EQ(text("txt_playername"), "Captain");
}

TEST_F(Profiles, WhatWasRefusedIsNotSentWithTheNextChoice) {
    auto retryInVain = [this] {
        tap("=Retry");
        tap("=Give Up");
    };
    openEdit();
    write("textfield_name", "");
    write("textfield_aisatsu", "Who am I?");
    tap("button_ok");
    retryInVain();
    server.refuse("status/update");
    // Tapped step by step because choose would wait for the editor, while a refused choice leaves
    // the picker open until back().
    tap("menu_profile_edit/img_icon_bg");
    tap("panel_1=Chirpia by Night/img_icon_bg");
    retryInVain();
    back();
    server.mend("status/update");

    // The name field is still empty, so this save succeeds only if the icon travels without the
    // refused text. The greeting must stay in its field all the same.
    choose("img_icon_thumbnail", "menu_profilethumbnail", "img_icon05");
    EXPECT_EQ(text("textfield_aisatsu"), "Who am I?");
    tap("button_cancel");
    waitForScene("profile_detail");
    const tUserStatus& own = tUserStatus::Instance();
    EXPECT_EQ(std::tie(own.name, own.profileImage, own.backgroundId), std::tuple("Captain", 4u, "pbg00001"));
}

TEST_F(Profiles, OddNamesAndCommentsAreShownAsTheyAre) {
    mayMiss("letter: *");
    // Format marks, wide letters at the full ten of a name, signs beyond ASCII, and nothing at
    // all.
    const std::pair<std::string, std::string> cases[] = {{"$c{RED}%s", "%n%s[BR]$c{RED}$f${name}"},
                                                         {"WWWWWWWWWW", std::string(30, 'W')},
                                                         {"\U0001F600\u0416", ""},
                                                         {"", ""}};
    enterHome();
    for (auto& [name, comment] : cases) {
        // The list's type is spelled out because the two pointers differ in type and need
        // tProfileData as their common base.
        for (tProfileData* profile : std::initializer_list<tProfileData*>{
                 &tUserStatus::Instance(), tFriend::Instance().friends[0].get()}) {
            profile->name = name;
            profile->comment = comment;
        }
        open("friendpreviewlist");
        wait(0.3f);
        picture("list" + std::to_string(comment.size()));
        EXPECT_EQ(text("scroll/panel_1[0]/txt_name_1"), name);
        Node* words = find("scroll/panel_1[0]/txt_comment_1");
        ASSERT_TRUE(words);
        EXPECT_LE(words->getWorldBox().maxX(), words->getParent()->getWorldBox().maxX());
        tap("scroll/panel_1[0]");
        // The first pass looks at the friend's profile opened by the tap above; the second pushes
        // the player's own over the same list, so both lead back there.
        for (bool own : {false, true}) {
            if (own) nsProfileDetail::PushSceneOwner(nullptr);
            waitForProfile("odd");
            EXPECT_EQ(text("txt_name_1") + text("txt_comment_1"), name + comment);
            back();
            waitForScene("friendpreviewlist");
            wait(0.6f);
        }
        back();
    }
}

TEST_F(GameTest, AProfileHasTheButtonsOfItsRelation) {
    using namespace CProfileRequestButtonDetail;
    // keys names the buttons in order, in brackets when they have no action. The time skipped for
    // a case isn't taken back, so the one with later set stands last: ten days on, Bo can be
    // unfriended but not fought.
    const struct {
        const char* id;
        tProfileView::tLayoutType layout;
        const char* keys;
        Time later = 0;
    } cases[] = {
        {"100000012", tProfileView::kFriend, "FriendRelease FriendBattle "},
        {"100000011", tProfileView::kStranger, "RealFriendRelease "},
        {"100000099", tProfileView::kFriend, "FriendRequest "},
        {"100000014", tProfileView::kStranger, "(FriendRequestAlready) "},
        {"100000015", tProfileView::kLandlord, "Refuse Approval RecommendBattle "},
        {"100000012", tProfileView::kFriend, "FriendRelease (FriendBattle) ", 10 * kDay},  // no world for it
    };
    for (auto& each : cases) {
        skip(each.later);
        std::string keys;
        for (auto& [key, action] : MakeButtonParameters(FindRequestStatus(each.id), {}, each.layout))
            keys += action ? key + std::string(" ") : "(" + std::string(key) + ") ";
        EXPECT_EQ(keys, each.keys);
    }
}

}  // namespace
