/*
 * Turns a text field of a layout into an edit box, types into it and closes it. The box takes the
 * size of the image around the field, limits the text by characters and hands it to a callback on
 * closing.
 */
#include "game/ui/widget/edit_box.h"

#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct TextEntry : UiTest {
    Widget* root = show(R"({"panel": "root", "children": [{"image": "frame", "size": [300, 50], "children": [
        {"field": "textfield_name", "max": 5}]}]})");
};

TEST_F(TextEntry, AFieldOfTheLayoutBecomesAnEditBox) {
    std::string entered;
    EditBox* box = CreateEditBox(root, "textfield_name", "old", 0, nullptr,
                                 [&](EditBox* sender) { entered = sender->getText(); });
    ASSERT_TRUE(box);
    EXPECT_EQ(GetEditBox(root, "textfield_name"), box);
    EXPECT_EQ(box->getContentSize(), (Size{300, 50}));
    tap(box);
    // Of five characters "old" takes three, which leaves room for the two symbols but not for
    // "abc".
    box->type("\U0001F47D星abc");
    EXPECT_EQ(box->getText(), "old\U0001F47D星");
    box->close();
    EXPECT_EQ(entered, "old*星") << "the font has no such character";
    EXPECT_EQ(CreateEditBox(root, "textfield_name"), nullptr) << "it is no field any more";
}

TEST_F(TextEntry, ALongTextIsCutBetweenItsCharacters) {
    // The limit of 8 given here replaces the layout's 5. A character takes three bytes in UTF-8,
    // so a cut by bytes could split one.
    EditBox* box = CreateEditBox(root, "textfield_name", "星星星星星星星星星星", 8);
    EditBoxFinishCallback(box);
    EXPECT_EQ(box->getText(), "星星星星星星星星");
}

}  // namespace
