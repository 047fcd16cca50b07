// What the game says of its own accord, and how it forgets.
#include "game/app/base/dice.h"
#include "game/app/base/flow/background.h"
#include "game/app/base/time/device_clock.h"
#include "game/app/platform/java.h"
#include "game/data/device/look_data.h"
#include "game/data/device/system_data.h"
#include "game/data/rules/chara/diridi.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/quest/notices.h"
#include "game/data/user/status.h"
#include "game/data/user/telop.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/notifications.h"
#include "game/menu/routes/offers.h"
#include "game/menu/routes/resets.h"
#include "game/menu/routes/twitter_login.h"
#include "tests/support/master_data.h"
#include "tests/support/opened_scenes.h"
#include "tests/support/test_folder.h"

namespace {

using namespace CGameTool;

// The folder is declared before the save data, so it is in place when the save data is built and
// goes away after it.
struct PlayerMessages : OpenedScenes {
    PlayerMessages() {
        device_clock::stopAt(1000);
        android::clearCalls();
    }
    TestFolder device;
    CSaveData save;
};

TEST_F(PlayerMessages, RemindersComeForWhatIsNotFullYet) {
    MasterData data(
        R"({"const_list": {"recoverAP": 300}, "curve_list": {"cv_user_stamina_0000": {"Curve": [0, 20]}},
        "string_list": {"Push_ApRecover": "rested", "Push_EggHatch": "hatched", "Push_BackMax": "never full",
        "Push_After7Days": "a week"}})");
    Reply(
        "{'status': {'lv': '1', 'st': 10, 'stu': '900'}, 'brdmcn': {'ct': 1, 'bml': [{'mid': '1', 'ht': "
        "'4600'}]}}");
    CAppDelegateST background;
    LocalNotification::Startup();
    // Sends the game to the background and back, and answers what was planned in between. The
    // calls are read before the return, so that whatever the return calls is not mixed in. Cutting
    // at the first space drops method and signature and keeps the arguments.
    auto plan = [&] {
        android::clearCalls();
        background.applicationDidEnterBackground();
        std::string shown;
        for (auto& call : android::getCalls()) shown += call.text().substr(call.text().find(' ')) + ";";
        background.applicationWillEnterForeground();
        background.Update();
        return shown;
    };
    // Stamina misses 10 points at 300 seconds each, counted from 900: full at 3900, in 2900
    // seconds. The egg is due at 4600, in 3600. Push_BackMax has a text but no reminder.
    EXPECT_EQ(plan(), " \"rested\" 2900 1; \"hatched\" 3600 3; \"a week\" 604800 5;");
    // Full stamina leaves nothing to wait for, so that reminder goes while the others stay.
    Reply("{'status': {'st': 20}}");
    EXPECT_EQ(plan(), " \"hatched\" 3600 3; \"a week\" 604800 5;");
    // The option stops them all, even the weekly one that depends on no figure.
    Option(tSaveData::kPushNotifications, false);
    EXPECT_EQ(plan(), "");
}

TEST_F(PlayerMessages, RemindersOutlastAStartThatEndsAtTheTitle) {
    auto dropped = [] {
        return std::ranges::count(android::getCalls(), "cancelLocalNotification", &android::Call::method);
    };
    CAppDelegateST background;
    LocalNotification::Startup();
    background.applicationDidEnterBackground();
    background.applicationWillEnterForeground();
    // Coming back alone cancels nothing. That waits until a player is known and the menu begins,
    // so someone who leaves at the title keeps the reminders.
    EXPECT_EQ(dropped(), 0);
    Reply("{'status': {'id': '77'}}");
    MenuData::Begin();
    EXPECT_EQ(dropped(), 6);
}

TEST_F(PlayerMessages, NoticesOfEventsComeFirst) {
    MasterData data(
        R"({"event_list2": {"*": {"Enable": 1}, "open": {"StartTime": "1970/01/01"}, "over": {"StartTime": "1970/01/01", "EndTime": "1970/01/01 00:10:00"}},
        "telop_list": {"*": {"Enable": 1, "Scenes": "menu_home|menu_quest_top"},
            "tlp0001": {"Text": "always"}, "tlp0002": {"Text": "low", "EventId": "open", "Priority": 1},
            "tlp0003": {"Text": "high", "EventId": "open", "Priority": 5}, "tlp0004": {"Text": "over", "EventId": "over"},
            "tlp0005": {"Text": "elsewhere", "Scenes": "menu_quest_topmost"}}})");
    Reply("{'tlp': {'fct': 1, 'fli': [{'tlp': 'friend'}], 'ct': 1, 'li': [{'tlp': 'server'}]}}");
    tTelopList::Instance().shareItemTelop = "shared";
    // Notices tied to a running event lead, the higher priority first, and the one without an
    // event comes last. "over" ended at 600, before now. "menu_quest_topmost" only begins like a
    // scene of the others and doesn't match, so scene names are compared whole.
    EXPECT_EQ(Telop::GetTexts(),
              (std::vector<std::string>{"high", "low", "shared", "friend", "server", "always"}));
}

TEST_F(PlayerMessages, TheGuideSpeaksOfTheEgg) {
    MasterData data(R"({"egg_list": {"egg0001": {"Element": 2, "Rare": 4}},
        "chara_list2": {"cha0001": {"Enable": 1, "Name": "Krik", "Rare": 1}}, "rare_list2": {"r": {"Enable": 1, "Numeric": 1, "LevelLimit": 30}},
        "diridicomment_list": {"*": {"Enable": 1, "Weight": 1},
            "cmm0001": {"Text": "soon", "MinutesWithin": 10}, "cmm0002": {"Text": "later", "MinutesBefore": 10, "Ash": 1},
            "cmm0003": {"Text": "never", "Weight": 0}, "cmm0004": {"Text": "other", "Element": 1},
            "cmm0005": {"Text": "$PARENT_NAME$[BR]is grown, $PARENT_NAME", "ParentFullyGrown": 1, "Ash": 2}}})");
    // The egg's parent is the character in slot 7, so level sets how grown the parent is; 30 is
    // the limit for its rarity. The conditions leave at most one comment each time, which keeps
    // the weighted choice from being random.
    auto comment = [&](const char* machine, const char* level) {
        Reply("{'brdmcn': {'ct': 1, 'bml': [{'mid': '1', 'psid': 7, 'ceid': 'egg0001', " +
              std::string(machine) +
              "}]},"
              "'chara': {'ct': 1, 'cl': [{'so': 7, 'id': 'cha0001', 'lv': '" +
              level + "'}]}}");
        return Diridi::GetEggComment(1);
    };
    // 600 seconds are exactly 10 minutes and still count as within; one second more belongs to
    // MinutesBefore.
    EXPECT_EQ(comment("'ht': '1600'", "1"), "soon");
    EXPECT_EQ(comment("'ht': '1601'", "30"), "later");
    // With 'ash' set, "later" no longer fits, and the grown parent's comment needs one more level.
    EXPECT_EQ(comment("'ht': '1601', 'ash': '1'", "29"), "") << "nothing fits";
    // A placeholder needs its closing $ to be replaced; the second one lacks it and stays as text.
    EXPECT_EQ(comment("'ht': '1601', 'ash': '1'", "30"), "Krik\nis grown, $PARENT_NAME");
    EXPECT_EQ(Diridi::GetEggComment(2), "");
}

TEST_F(PlayerMessages, WithoutTwitterThePlayerIsTold) {
    std::string log;
    auto act = [&] { log += "act "; };
    CMenuDialogBaseNode* nobody = nullptr;
    // Without an account the action never runs. A given alternative takes the place of the
    // message; without one the message box opens, so there is one box after two tries.
    EXPECT_FALSE(Twitter::TryExecute(nobody, act, [&] { log += "else "; }));
    EXPECT_FALSE(Twitter::TryExecute(nobody, act));
    EXPECT_EQ(stack(), "glmenu messagebox");
    EXPECT_EQ(param<Node>()->getLocalZOrder(), 9760);
    tUserStatus::Instance().twitterId = "1";
    EXPECT_TRUE(Twitter::TryExecute(nobody, act));
    EXPECT_EQ(log, "else act ");
}

TEST_F(PlayerMessages, TheServiceForOffersKnowsThePlayer) {
    android::registerFunction(java::kPackage + std::string("TapjoyManager"), "getContext",
                              "()Landroid/content/Context;", [this](auto&) { return android::Object(this); });
    EXPECT_FALSE(TapjoyPlacement(kOfferHome, nullptr, nullptr));
    // Called twice on purpose: a repeated setup must leave the placements working.
    TapjoyPlacementSetup();
    TapjoyPlacementSetup();
    std::string log;
    auto show = [&](nTapjoyPlacementID id) {
        auto* placement = tapjoy::TJPlacement::find(CTapjoyPlacementNode::PlacementName(id));
        placement->getListener()->onContentReady(placement, CTapjoyPlacementNode::PlacementName(id));
        EXPECT_TRUE(IsTapjoyPlacementReady(id));
        EXPECT_TRUE(TapjoyPlacement(
            id, [&] { log += "closed "; }, [&] { log += "second "; }));
        // Showing uses the offer up, so it stops being ready even before it is dismissed.
        EXPECT_FALSE(IsTapjoyPlacementReady(id));
        placement->getListener()->onContentDismiss(placement, CTapjoyPlacementNode::PlacementName(id));
        // The answer isn't needed here; the log is read after this call, when the callbacks have
        // run.
        stack();
        return std::exchange(log, "");
    };
    // A plain offer runs both callbacks. The video further down was dismissed without being
    // completed, so its second one stays out.
    EXPECT_EQ(show(kOfferHome), "closed second ");
    auto* shop = tapjoy::TJPlacement::find("shop");
    shop->getListener()->onRewardRequest(shop, "shop", "quest_event");
    EXPECT_EQ(stack(), "glmenu menu_quest_top");
    EXPECT_EQ(show(kOfferVideoQuestLose), "closed ") << "it wasn't watched";
    // These are static and would otherwise outlive the fixture that answers getContext.
    CTapjoyPlacementNodeEx::mpNode = nullptr;
    CTapjoyPlacementNodeEx::mpVideoNode = nullptr;
}

TEST_F(PlayerMessages, AnotherAccountFindsTheResourcesButNothingElse) {
    CSystemData system;
    system.SetSystemIDs("1234567", "key");
    tSaveData::Instance().SetResourceVersion(7);
    tSaveData::Instance().SetStageNum(3);
    CSaveData::mpInstance->Find<tLookData>("gacha")->Looked(1);
    Reply("{'status': {'lv': '9'}}");
    // The last part of the version is the resource version, and the id is written in groups of
    // three.
    EXPECT_EQ(TitleVersion() + " " + TitleUserId(), "1.1.1.7 1,234,567");

    ModelChange();
    EXPECT_EQ(TitleVersion() + " " + TitleUserId(), "1.1.1.7 1,234,567");
    // Both are unsigned, so a sum of 0 shows that the stage and the level are each back at 0.
    EXPECT_EQ(tSaveData::Instance().GetStageNum() + tUserStatus::Instance().level, 0u);
    EXPECT_FALSE(CSaveData::mpInstance->Find<tLookData>("gacha")->IsLooked(1));
    // Each reset takes what the one before it left: ModelChange kept the id and the resource
    // version, GameReset drops the id, and ResourceReset the version.
    GameReset();
    EXPECT_EQ(TitleUserId(), "0");
    ResourceReset();
    EXPECT_EQ(TitleVersion(), "1.1.1.0");
}

}  // namespace
