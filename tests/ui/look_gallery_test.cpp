// The shared parts of layouts, filled with the sample world. VEXA_PICTURES names a folder to look at them.
#include "engine/base/missing.h"
#include "engine/ui/layout_file.h"
#include "game/app/scene/root.h"
#include "game/data/user/chara/chara.h"
#include "game/social/player_panel.h"
#include "game/social/ranking_row.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/widget/thing_panels.h"
#include "tests/support/game_test.h"

namespace {

using namespace CAppUIUtil;

struct LookGallery : GameTest {
    // Hangs the layout on the shared CStable layer, after those shown before; the order of the
    // calls is thus the order of the children.
    Widget* show(const std::string& layout) {
        Widget* root = loadLayoutFile("UI/" + layout + ".json");
        CStable::Instance()->addChild(root);
        return root;
    }
    // Gives started loads a moment before the list of missing things is read. One entry is enough
    // to fail, and the message then names it, because whole sets are compared.
    void expectWhole() {
        wait(0.2f);
        EXPECT_EQ(missing::list(), std::set<std::string>());
    }
};

TEST_F(LookGallery, AListLiesBetweenTheBars) {
    show("glbg");
    Widget* root = show("gallery_screen");
    Widget* top = GetLayout(show("glmenu_menu_top_4"), "panel_top");
    Widget* bottom = GetLayout(show("glmenu_menu_buttom_2"), "panel_buttom");
    ScrollView* list = GetScrollView(root, "scroll");
    // The list's first panel is the template for twelve rows, and the slider is tied to the same
    // list.
    for (Widget* row : CreateList(list, GetLayout(list, 1), 12, GetSlider(root, "slider_1"))) {
        CImageTrait::LoadData(row, "img_icon", "UI/item/itm0008_icon.png");
        SetText(row, "txt_name", "Warm Blanket");
        SetText(row, "txt_sub", "An egg hatches sooner.");
    }
    expectWhole();
    // The lower left corner of the list must not lie below the upper edge of the bottom bar, which
    // is taken to stand at height 0.
    EXPECT_GE(list->toWorld({}).y, bottom->getContentSize().height);
    Widget* header = GetLayout(root, "panel_header");
    // Likewise the header's upper edge, its position plus its height, may touch the top bar but
    // not reach into it.
    EXPECT_LE(header->getPositionY() + header->getContentSize().height, top->getPositionY());
}

TEST_F(LookGallery, Dialog) {
    show("glbg");
    // The same call fills reward panels inside a larger screen further down; here the whole dialog
    // serves as the panel.
    CThingPanel::SetReward(show("gallery_dialog"), "itm0008", 1);
    expectWhole();
}

TEST_F(LookGallery, EveryKindOfThingFillsItsPart) {
    show("glbg");
    Widget* root = show("gallery_parts");
    // The ids differ in their first three letters, and each goes through the same SetReward call
    // with the same number.
    const char* const rewards[] = {"itm0003", "cha0019", "shi0003", "emb0002", "xyz0001"};
    for (int i = 0; i < 5; ++i) {
        std::string number = std::to_string(i + 1);
        CThingPanel::SetReward(GetLayout(root, "reward_" + number), rewards[i], 1500);
        CThingPanel::SetChara(GetLayout(root, "card_" + number),
                              i < 4 ? tUserChara::Instance().charas.at(i).get() : nullptr);
    }
    CThingPanel::SetItem(GetLayout(root, "panel_item"), "itm0008");
    CEmblemTrait::BuildPanel(GetLayout(root, "panel_emblem"), tEmblemParam::Find("emb0001"));
    expectWhole();

    // The panels repeat the same child names, so a text has to be looked up inside its own panel.
    auto in = [&](const char* panel, const char* name) { return GetText(GetLayout(root, panel), name); };
    EXPECT_EQ(in("reward_1", "txt_num")->getString(), "x1500");
    EXPECT_EQ(in("reward_3", "txt_reward_name")->getString(), "Teapot");
    // The number is the same 1500 as for the first reward, yet this kind shows its name and hides
    // the count.
    EXPECT_FALSE(in("reward_3", "txt_num")->isVisible());
    EXPECT_TRUE(in("card_1", "txt_lv")->getString().starts_with("Lv."));
    // Without a chara the level is hidden, so the template's text doesn't show through.
    EXPECT_FALSE(in("card_5", "txt_lv")->isVisible());
}

TEST_F(LookGallery, PlayersShowHowTheyStandToTheOneWhoLooks) {
    show("glbg");
    Widget* root = show("gallery_players");
    const tFriend& known = tFriend::Instance();
    // The stranger is a copy of a friend with another user id, so a difference in the frame can
    // come only from looking up the id.
    tFriendData own, stranger = *known.friends.at(1);
    own.MyDataConv();
    stranger.userId = "999";
    constexpr Color3 kOthers{36, 126, 152};
    // The rows refer to the players and don't copy them, so own and stranger must be complete and
    // outlive the loop.
    const struct {
        const tFriendData& player;
        const char* frame;
        Color3 balloon;
    } rows[] = {{*known.friends.at(0), "bar_bar03.png", kOthers},
                {*known.realFriends.at(0), "bar_bar01.png", kOthers},
                {own, "bar_bar02.png", {6, 85, 118}},
                {stranger, "", kOthers}};
    // Panels are numbered from 1, in the order of the rows; the number is also printed when a
    // check fails.
    for (int number = 0; auto& [player, frame, balloon] : rows) {
        Widget* panel = GetLayout(root, "player_" + std::to_string(++number));
        FillPlayerPanel(panel, player);
        ImageView* relation = GetImage(panel, "img_frm_2");
        // A hidden frame is read as an empty name. That way the stranger's row checks that no
        // frame is shown, whatever picture the hidden image still holds.
        EXPECT_EQ(relation->isVisible() ? relation->getPictureName() : "", frame) << number;
        EXPECT_EQ(GetImage(panel, "img_balloon_1")->getColor(), balloon) << number;
    }
    CEmblemTrait::PresetPanels(root);
    FillRankingRow(GetLayout(root, "ranking_1"), *known.friends.at(0), 1, "12,500", "img_score_medal");
    // One row belongs to a friend and one to the player. Their texts aren't compared; the check
    // below just makes sure that nothing they use is missing.
    FillRankingRow(GetLayout(root, "ranking_2"), own, 48, "900", "img_score_medal");
    expectWhole();
}

}  // namespace
