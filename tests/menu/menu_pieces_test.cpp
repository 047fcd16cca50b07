// The small things that menu screens share.
#include "game/app/scene/scene_manager.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/user/status.h"
#include "game/menu/list/list_units.h"
#include "game/menu/menu_meta.h"
#include "game/menu/menu_trait.h"
#include "game/menu/point_row.h"
#include "game/ui/layout/bind.h"
#include "tests/support/game_test.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

// A record type of the test's own: the marks know it through numberOf, which gives the number they
// remember.
struct Record {
    int number;
    const char* eventId = nullptr;
};
int numberOf(const Record* record) { return record->number; }

struct Marks : GameTest {
    // All tutorial bits are set, because before that nothing counts as new and nothing is
    // memorized.
    Marks() { tUserStatus::Instance().tutorialProgress = ~0u; }
};

TEST_F(Marks, ARecordIsNewUntilThePlayerHasSeenIt) {
    Record old{1}, added{2};
    // The null entry must be skipped before numberOf is called, which would otherwise read through
    // it.
    std::vector<const Record*> records{nullptr, &old};
    EXPECT_TRUE(CMenuTrait::IsNewItem("shop", records, numberOf));
    CMenuTrait::Memorize("shop", records, numberOf);
    EXPECT_FALSE(CMenuTrait::IsNewItem("shop", records, numberOf));
    EXPECT_TRUE(CMenuTrait::IsNewItem("gacha", &old, numberOf)) << "each list has its own marks";
    // Save tells whether there was something to store. Memorizing the same record once more
    // changes nothing, so the second call returns false.
    EXPECT_TRUE(CMenuTrait::Save("shop"));
    CMenuTrait::Memorize("shop", &old, numberOf);
    EXPECT_FALSE(CMenuTrait::Save("shop")) << "nothing has changed";
    EXPECT_FALSE(CMenuTrait::IsNewItem("no such list", &added, numberOf));

    tUserStatus::Instance().tutorialProgress = 1;
    EXPECT_FALSE(CMenuTrait::IsNewItem("shop", &added, numberOf)) << "the tutorials go on";
    // Memorizing during the tutorials has no effect: once they are over, the record still counts
    // as new.
    CMenuTrait::Memorize("shop", &added, numberOf);
    tUserStatus::Instance().tutorialProgress = ~0u;
    EXPECT_TRUE(CMenuTrait::IsNewItem("shop", &added, numberOf));
}

TEST_F(Marks, OnlyLimitedGoodsShowATime) {
    RefPtr<TextBMFont> label = TextBMFont::create();
    // Time left until 1000. At 400 this gives 600 seconds, shown as "10 mins left".
    auto left = [](auto*, Time now) { return 1000 - now; };
    // One record has no event and the other names an event that does not exist. Neither has a time
    // to show, and the label gets hidden.
    Record always{1}, endless{2, "no such event"};
    EXPECT_FALSE(CMenuTrait::SetDuration(label.get(), &always, 0, left));
    EXPECT_FALSE(CMenuTrait::SetDuration(label.get(), &endless, 0, left));
    EXPECT_FALSE(label->isVisible());
    tShopVarietyParam daily{};
    // Shop goods with this group are limited although no event is named.
    daily.group = 1;
    EXPECT_TRUE(CMenuTrait::SetDuration(label.get(), &daily, 400, left));
    EXPECT_TRUE(label->isVisible());
    EXPECT_EQ(label->getString(), "10 mins left");
}

TEST_F(Marks, ATouchMaskKeepsTheFingerOff) {
    RefPtr<Button> button = Button::create();
    int presses = 0;
    CAppUIUtil::SetButton2(button.get(), "", nullptr, [&] { ++presses; });
    button->setPosition(320, 500);
    button->setContentSize({100, 100});
    CSceneManager::AddToStable(button.get(), 1);
    tapAt({320, 500});
    EXPECT_EQ(presses, 1);
    // The mask lies one level above the button. The tap before has shown that the point hits the
    // button, so an unchanged count means that the mask took the touch.
    CSceneManager::AddToStable(CMenuTrait::CreateTouchMask("Loading"), 2);
    tapAt({320, 500});
    EXPECT_EQ(presses, 1);
}

struct MenuPieces : UiTest {};

TEST_F(MenuPieces, AFrameGrowsWithItsText) {
    for (bool transposed : {false, true}) {
        Widget* root =
            show(R"({"image": "frame", "pic": "window01.png", "slice": 20, "size": [200, 100], "children": [
            {"text": "txt", "string": "abc", "pos": [100, 25]}]})");
        ImageView* frame = GetImage(root, "frame");
        TextBMFont* text = GetText(root, "txt");
        Size before = text->getContentSize();
        {
            // The inner block ends the adjuster's life: with AutoRecovery set, its destructor
            // gives back the text, the position and the frame size that are checked below.
            CMenuAdjuster adjuster(frame, text);
            adjuster.Transpose(transposed);
            adjuster.AutoRecovery(true);
            adjuster.SetString("$c{RED}abcdef");
            float grown = text->getContentSize().width - before.width;
            EXPECT_GT(grown, 10);
            // The frame grows by as much as the text got wider. Transposed, the same amount is
            // added to the height instead of the width.
            Size expected = transposed ? Size{200, 100 + grown} : Size{200 + grown, 100};
            EXPECT_EQ(frame->getContentSize(), expected);
            // The text keeps its relative place: it began at 100 of 200 and 25 of 100, so it stays
            // at half the width and a quarter of the height.
            EXPECT_FLOAT_EQ(text->getPositionX(), expected.width / 2);
            EXPECT_FLOAT_EQ(text->getPositionY(), expected.height / 4);
        }
        EXPECT_EQ(text->getString(), "abc");
        EXPECT_EQ(text->getPosition(), (Vec2{100, 25}));
        EXPECT_EQ(frame->getContentSize(), (Size{200, 100}));
    }
}

TEST_F(MenuPieces, ANumberGetsANewDigitWhenItNeedsOne) {
    Widget* root =
        show(R"({"panel": "root", "children": [{"image": "digit", "pic": "num_10.png", "pos": [100, 50]}]})");
    ImageView* digit = GetImage(root, "digit");
    CUnitNumber numbers;
    // One digit, then two, then one again: the second digit made for 10 must be hidden, not left
    // standing, when 7 follows.
    for (unsigned value : {9u, 10u, 7u}) {
        numbers.Query(digit, value)->SetValue(value);
        int visible = 0;
        for (auto& child : root->getChildren()) visible += child->isVisible();
        EXPECT_EQ(visible, value > 9 ? 2 : 1) << value;
        // The image from the layout shows the last digit, and the picture for zero is numbered 10.
        // So 9 gives "num_09.png" and 10 gives "num_10.png".
        EXPECT_EQ(digit->getPictureName(),
                  "num_" + std::string(value == 10 ? "10" : "0" + std::to_string(value)) + ".png");
    }
    numbers.Terminate();
    EXPECT_EQ(digit->getPosition(), (Vec2{100, 50}));
}

TEST_F(MenuPieces, WidgetsOfAllPanelsBlinkInStep) {
    Widget* root = show(R"({"panel": "root", "children": [{"image": "a"}, {"image": "b"}]})");
    Widget *a = GetWidget(root, "a"), *b = GetWidget(root, "b");
    CUnitBlink blinking;
    blinking.Initialize(root);
    blinking.Query(a);
    // The second widget joins 1.2 seconds late. Equal opacities show that the phase comes from a
    // shared clock and not from the moment a widget was added.
    pass(1.2f);
    blinking.Query(b);
    // Asking twice for one widget must not keep it twice. After Terminate the parent holds the one
    // reference left.
    blinking.Query(b);
    pass(0.1f);
    EXPECT_LT(a->getOpacity(), 200);
    EXPECT_EQ(a->getOpacity(), b->getOpacity());
    blinking.Terminate();
    EXPECT_EQ(b->getReferenceCount(), 1u);
    pass(0.1f);
}

TEST_F(MenuPieces, PointsLightUp) {
    Widget* root = show(R"({"panel": "root", "children": [
        {"panel": "panel_bp", "size": [30, 30], "scale": 2},
        {"image": "img_bp", "pic": "bdg_sp01.png", "pos": [10, 5]}]})");
    CSpUI points;
    points.Init(root, 3);
    // The count of -1 changes nothing: two points stay lit and Count still returns 2.
    for (int count : {2, -1}) points.Update(count);
    std::string lights;
    for (auto& child : root->getChildren()) {
        auto* light = dynamic_cast<ImageView*>(child.get());
        if (light && light->isVisible())
            lights += light->getPictureName() + " at " +
                      std::to_string(static_cast<int>(light->getPositionX())) + "; ";
    }
    // The distance between the lights is the width of panel_bp with its scale, 30 * 2 = 60, which
    // gives 10, 70 and 130. The first two have the lit picture.
    EXPECT_EQ(lights, "bdg_sp02.png at 10; bdg_sp02.png at 70; bdg_sp01.png at 130; ");
    EXPECT_EQ(points.Count(), 2);
}

TEST_F(MenuPieces, RememberedLooksAreGivenToOtherWidgets) {
    // Looks are kept by name and by type, so a position and a scale can share the name "icon". A
    // type that was not added gives its default, which turns the gray widget white.
    CMenuMeta looks;
    looks.Add("icon", Vec2{5, 6});
    looks.Add("icon", Vec2{7, 8});
    looks.Add("icon", std::pair(2.0f, 3.0f));
    RefPtr<Widget> widget = ImageView::create();
    widget->setColor(Color3::kGray);
    looks.Apply<Vec2>(widget.get(), "icon");
    looks.Apply<CMenuMeta::Scale>(widget.get(), "icon");
    looks.Apply<Color3>(widget.get(), "icon");
    EXPECT_EQ(widget->getPosition(), (Vec2{5, 6})) << "the first one stays";
    EXPECT_EQ(widget->getScaleY(), 3);
    EXPECT_EQ(widget->getColor(), Color3::kWhite);
}

}  // namespace
