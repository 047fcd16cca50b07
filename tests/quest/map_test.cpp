// The maps of the planets: turning from one to the next, the way to a new stage, and their files.
#include "engine/ui/scroll_view.h"
#include "game/data/device/save_data.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/world.h"
#include "game/net/file_util.h"
#include "game/quest/map/list_map.h"
#include "game/quest/map/pieces.h"
#include "tests/quest/quest_test.h"

namespace {

// Drives the planets' maps with the touches of a player, then builds single maps from short texts
// to check how their records are read. Map adds to QuestTest the turn from one planet to the next.
// BrokenMap is the same with damaged ground files, which have to be installed before the first map
// is opened. ListMap needs no screens: it analyzes a text, keeps the map that comes of it and
// looks at the nodes inside.
struct Map : QuestTest {
    void openAllPlanets() {
        change(R"({"quest": {"ql": {"wrd010003": {"wld": "wrd010003", "op": "2", "pl": "0", "cl": "0"}}}})");
    }
    void turn(const char* button) {
        // The wait outlasts the turning, so that what follows sees the new map at rest.
        tap(button);
        wait(1.2f);
    }
    Vec2 placeOf(const std::string& widget) { return find(widget)->getPosition(); }
};

TEST_F(Map, SwipesAndArrowsTurnTheWorldsAndTwoMapsAreKept) {
    openAllPlanets();
    toMap("Mossmoon");
    picture("first");
    // A weak pointer does not keep the map alive, so it can show later whether the screen has let
    // go of it.
    WeakPtr<Node> first = find("wrd010001");
    EXPECT_FALSE(sees("button_scroll1"));
    // None of the three may turn the map: 200 to the right has no planet before the first, 140 to
    // the left falls short, and 160 to the left comes with 400 of height.
    for (Vec2 way : {Vec2{200, 0}, Vec2{-140, 0}, Vec2{-160, 400}}) drag({350, 230}, Vec2{350, 230} + way);
    wait(1.2f);
    EXPECT_EQ(text("txt_plt"), "Mossmoon") << "beyond the end, too short, too steep";

    drag({560, 300}, {60, 300});
    // The tap lands during the turn that the drag began. Were it counted as a second turn, the
    // next line would read the third planet instead of Chirpia.
    tapAt({556, 568});  // the arrow, while it turns
    wait(1.2f);
    EXPECT_EQ(text("txt_plt"), "Chirpia");
    WeakPtr<Node> second = find("wrd010002");
    turn("button_scroll2");
    picture("third");
    EXPECT_FALSE(sees("button_scroll2"));
    // With the third map up, the first is gone and its ground picture has left the cache too. The
    // second must survive as the very same node, which the comparison of pointers after turning
    // back shows.
    EXPECT_FALSE(first);
    EXPECT_FALSE(TextureCache::get().find("UI/bg/menu_map/ground01.png"));
    turn("button_scroll1");
    EXPECT_EQ(find("wrd010002"), second.get());
}

TEST_F(Map, AfterAQuestTheShipFliesOnAndAFriendMakesRoom) {
    for (auto* list : {&tFriend::Instance().friends, &tFriend::Instance().realFriends})
        for (auto& player : *list) player->pgValue = "stg01000203";
    // The saved stage is one behind the next one, 1000202 against stg01000203, and this difference
    // is what sends the ship flying. The planet's name stays hidden until it has arrived.
    tSaveData::Instance().SetStageNum(1000202);
    tQuestGameData::Instance().nextText = "stg01000203";
    show("menu_map");
    EXPECT_FALSE(sees("txt_plt"));
    waitFor("txt_plt");
    frames(2);
    Vec2 goal = placeOf("img_map_ico_1_3");
    EXPECT_EQ(placeOf("own_ship"), goal);
    EXPECT_EQ(placeOf("cursor"), goal);
    // All friends stand on the goal's stage, yet exactly one ship may be shown 60 to the right of
    // it, leaving the place itself to the player's own.
    auto isAside = [&](Node* ship) { return ship->getPosition() == goal + Vec2{60, 0}; };
    EXPECT_EQ(std::ranges::count_if(find("panel_icon")->search("friend_ship"), isAside), 1);
    // The arrival is saved, so the same flight is not due again.
    EXPECT_EQ(tSaveData::Instance().GetStageNum(), 1000203u);
    EXPECT_FALSE(static_cast<Widget*>(find("img_map_ico_1_4"))->isTouchEnabled());
    back();
    waitForScene("menu_quest_top");
}

TEST_F(Map, AStagesBadgeKeepsWhatItPromises) {
    const std::string badge = "img_map_ico_1_6/txt_bonus";
    toMap("Mossmoon");
    EXPECT_EQ(text(badge), "Half AP on Mossmoon!");
    back();
    waitForScene("menu_quest_top");
    // The status changes while the map is closed, and the map is entered anew from the list, so
    // the badge is decided afresh.
    change(R"({"status": {"tui": "1023"}})");
    tap("panel_1=Mossmoon/panel_touch");
    waitForScene("menu_map");
    wait(0.3f);
    EXPECT_FALSE(sees(badge)) << "a beginner pays in full";
}

TEST_F(Map, WithoutAnyWorldThereIsStillAWayBack) {
    tWorldListData::Instance().Reset();
    show("menu_map");
    tap("button_back");
    waitForScene("menu_quest_top");
}

TEST_F(Map, OnlyRewardsThatAreWorthItAreAnnounced) {
    // Two items have a least number, tried on both sides of it: 499 and 500, 2 and 3. An alien is
    // announced with the picture of an item, and a missing id gives an empty name like any reward
    // not worth telling.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"itm0003", 499, ""},
        {"itm0003", 500, "itm0003.png"},
        {"itm0001", 2, ""},
        {"itm0001", 3, "itm0001.png"},
        {"cha0001", 1, "itm0002.png"},
        {"itm0201", 9, ""},
        {nullptr, 1, ""},
    };
    for (auto [id, number, picture] : cases)
        EXPECT_EQ(CMapPieceStageOne::CheckReward(id, number), picture) << number;
}

// Answers the ground files of the first two planets with a text of the test's.
struct BrokenGround : CCFileUtilsApp {
    unsigned char* getFileData(const std::string& name, const char* mode, size_t* size) const override {
        if (!name.starts_with("UI/bg/menu_map/map0")) return CCFileUtilsApp::getFileData(name, mode, size);
        // The size is set within the allocation, so an empty text still gives a pointer that is
        // not null, with size 0. No closing zero is added, so a reader has to go by the size.
        auto* data = new unsigned char[*size = text.size()];
        std::ranges::copy(text, data);
        return data;
    }
    std::string text;
};

struct BrokenMap : Map, testing::WithParamInterface<const char*> {};
// One file is empty, the other breaks off inside its first record, after the picture has already
// been named.
INSTANTIATE_TEST_SUITE_P(Files, BrokenMap, testing::Values("", R"({"a": {"_name": "ground01.png", "_x": 3)"));

TEST_P(BrokenMap, HasNoGroundButItsStagesArePlayed) {
    auto files = std::make_unique<BrokenGround>();
    files->text = GetParam();
    ASSERT_TRUE(FileUtils::install(std::move(files)));
    mayMiss("*menu_map/map0*");
    toMap("Mossmoon");
    // The broken text does name this picture, so its absence shows that half a record is not used.
    EXPECT_FALSE(sees("ground01.png"));
    turn("button_scroll2");
    EXPECT_FALSE(sees("img_ground"));
    tapStage(3);
    waitForScene("menu_questsolomultiselect");
}

struct ListMap : GameTest {
    // The answer is null when the map has no direct child of that name. The node belongs to the
    // map, so it lasts until the next build replaces that.
    Node* build(const std::string& text) {
        map = makeRef<CMap_v010100>(CMapAnalyzer_v010100::Analyze(text));
        return map->getChildByName("cog.png");
    }
    RefPtr<CMap_v010100> map;
};

TEST_F(ListMap, RecordsKeepTheirOrderAndWrongTypesCountAsDefaults) {
    // The keys run backwards from "z", so a reader that sorted them would put "a" first. In the
    // first record the text for "_x" and the fraction for "_priority" both count as 0, and a flip
    // of -1 does not flip while 2 does.
    auto* cog = static_cast<Sprite*>(build(R"({
        "z": {"_name": "cog.png", "_x": "far", "_y": 100, "_pattern": 1, "_flipX": -1, "_flipY": 2, "_priority": 1.5},
        "y": 7, "x": {"_name": 3}, "w": {"_name": "nothing.png"}, "v": {"_name": "mf001_nothing.xae"},
        "a": {"_name": "tree.png", "_actionId": 1}, "b": {"_name": "a_base_scrollview", "_flipY": 1}})"));
    ASSERT_TRUE(cog);
    // Heights are counted from the top of a map 2272 high: 2272 - 100 = 2172.
    EXPECT_EQ(cog->getPosition(), Vec2(0, 2172));
    EXPECT_EQ(std::tuple(cog->getTag(), cog->getLocalZOrder(), cog->isFlippedX(), cog->isFlippedY()),
              std::tuple(0xAA0000, 0, false, true));
    EXPECT_EQ(map->getChildrenCount(), 2u) << "no stardust: only the first record switches it on";
    EXPECT_TRUE(map->IsUIFlipped());
    // The map's origin lands on the opposite corner, as after a half turn.
    EXPECT_EQ(map->toWorld({}), Vec2(640, 2272));
}

TEST_F(ListMap, APictureCirclesAboutTheLowerEdgeAndJumpsBack) {
    build(R"({"a": {"_name": "cog.png", "_x": 320, "_y": 1000, "_actionId": 2}})");
    // A picture with this action is not sought as a direct child, hence the search through all
    // depths.
    Node* cog = map->search("//cog.png").at(0);
    EXPECT_EQ(cog->getWorldBox().center(), Vec2(320, 1000));
    float leftmost = 320, rightmost = 320;
    for (int second = 0; second < 310; ++second) {
        map->update(1);
        leftmost = std::min(leftmost, cog->getWorldBox().midX());
        rightmost = std::max(rightmost, cog->getWorldBox().midX());
    }
    // 966 is 1000 times the sine of 75 degrees. A picture that went on to a quarter turn would
    // reach 1000, which the tolerance of 10 rules out.
    EXPECT_NEAR(leftmost, 320 - 966, 10);
    EXPECT_NEAR(rightmost, 320 + 966, 10);
}

}  // namespace
