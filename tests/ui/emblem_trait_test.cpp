/*
 * Fills a panel from the master data of an emblem and looks at which widgets stay visible. Widgets
 * for which the emblem has no data are hidden, and without an emblem the whole panel is.
 */
#include "game/ui/layout/emblem_trait.h"

#include "game/ui/layout/find.h"
#include "tests/support/master_data.h"
#include "tests/ui/ui_test.h"

namespace {

using Emblems = UiTest;

TEST_F(Emblems, APanelShowsWhatTheEmblemHas) {
    MasterData data(
        R"({"emblem_list": {"emb0001": {"Name": "$c{RED}Top[BR]ten", "Image": {"Icon": "star"}}}})");
    Widget* panel = show(R"({"panel": "panel", "children": [
        {"text": "txt_emblem_name"}, {"text": "txt_emblem_detail"}, {"image": "img_emblem_icon"}, {"image": "img_emblem_value"}]})");
    auto visible = [&](const char* name) { return CAppUIUtil::GetWidget(panel, name)->isVisible(); };

    EXPECT_EQ(CEmblemTrait::BuildPanel(panel, tEmblemParam::Find("emb0001")), panel);
    EXPECT_TRUE(visible("txt_emblem_name") && visible("img_emblem_icon"));
    EXPECT_FALSE(visible("txt_emblem_detail") || visible("img_emblem_value"));
    // The text shows [BR] as a line break, while GetName keeps it as written; the colour mark is
    // gone from both.
    EXPECT_EQ(CAppUIUtil::GetText(panel, "txt_emblem_name")->getString(), "Top\nten");
    EXPECT_EQ(tEmblemParam::Find("emb0001")->GetName(), "Top[BR]ten");

    // Without an emblem the panel still comes back, so a caller can go on with it.
    EXPECT_EQ(CEmblemTrait::BuildPanel(panel, nullptr), panel);
    EXPECT_FALSE(panel->isVisible());
    EXPECT_EQ(CEmblemTrait::BuildPanel(nullptr, nullptr), nullptr);
}

}  // namespace
