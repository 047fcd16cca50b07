// The shared parts of layouts, filled with the sample world. VEXA_PICTURES names a folder to look at them.
#include "engine/base/missing.h"
#include "engine/ui/layout_file.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "tests/support/screen.h"

namespace {

using namespace CAppUIUtil;

struct LookGallery : ScreenTest {
    Widget* show(const std::string& layout) {
        Widget* root = loadLayoutFile("UI/" + layout + ".json");
        scene->addChild(root);
        return root;
    }
    void expectWhole() {
        showFrame();
        EXPECT_EQ(missing::list(), std::set<std::string>());
    }
};

TEST_F(LookGallery, AListLiesBetweenTheBars) {
    show("glbg");
    Widget* root = show("gallery_screen");
    Widget* top = GetLayout(show("glmenu_menu_top_4"), "panel_top");
    Widget* bottom = GetLayout(show("glmenu_menu_buttom_2"), "panel_buttom");
    ScrollView* list = GetScrollView(root, "scroll");
    for (Widget* row : CreateList(list, GetLayout(list, 1), 12, GetSlider(root, "slider_1"))) {
        CImageTrait::LoadData(row, "img_icon", "UI/item/itm0008_icon.png");
        SetText(row, "txt_name", "Warm Blanket");
        SetText(row, "txt_sub", "An egg hatches sooner.");
    }
    expectWhole();
    EXPECT_GE(list->toWorld({}).y, bottom->getContentSize().height);
    Widget* header = GetLayout(root, "panel_header");
    EXPECT_LE(header->getPositionY() + header->getContentSize().height, top->getPositionY());
}

TEST_F(LookGallery, Dialog) {
    show("glbg");
    show("gallery_dialog");
    expectWhole();
}

TEST_F(LookGallery, Parts) {
    show("glbg");
    show("gallery_parts");
    expectWhole();
}

}  // namespace
