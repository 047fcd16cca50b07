/*
 * Counters made of digit pictures are set to values and then read back from the node tree. The
 * fixture lays out one digit as a model and three named places. seen() turns the visible pictures
 * back into text plus the x of the leftmost one. A number is built either from copies of the model
 * or from the places, and the places flag tells seen() which of the two to read.
 */
#include "game/ui/widget/number.h"

#include "tests/ui/ui_test.h"

namespace {

struct Numbers : UiTest {
    Numbers() {
        Texture2D* texture = Texture2D::create(Bitmap::create(20, 30));
        for (int i = 1; i <= 10; ++i) {
            // Names carry two digits so that seen() can cut the number out at a fixed spot:
            // num_07.png gives 7, and num_10.png gives 10 % 10 = 0, so it stands for zero.
            std::string name = std::string("num_") + (i < 10 ? "0" : "") + std::to_string(i) + ".png";
            SpriteFrameCache::get().add(name, SpriteFrame::create(texture, {0, 0, 20, 30}));
        }
        root = show(R"({"panel": "root", "children": [
            {"image": "digit", "pic": "num_10.png", "pos": [300, 100]},
            {"image": "place_*", "repeat": 3, "pic": "num_10.png", "pos": [300, 200], "step": [-50, 0]}]})");
        model = dynamic_cast<ImageView*>(root->getChildByName("digit"));
    }
    // The digits in view from left to right, and where the first one stands.
    std::pair<std::string, float> seen() {
        std::map<float, char> digits;
        for (Node* node : root->search("//.*")) {
            auto* image = dynamic_cast<ImageView*>(node);
            if (!image || !image->isVisible() || image->getName().starts_with("place") != places) continue;
            int number = std::stoi(image->getPictureName().substr(4, 2));
            // Keyed by world x, the map reads from left to right whatever order the nodes have in
            // the tree.
            digits[image->toWorld(image->getAnchorPointInPoints()).x] = static_cast<char>('0' + number % 10);
        }
        std::string text;
        for (auto& [x, digit] : digits) text += digit;
        return {text, digits.begin()->first};
    }

    Widget* root;
    ImageView* model;
    bool places = false;
};

TEST_F(Numbers, KeepToTheirPlaceWhateverTheirLength) {
    struct Case {
        UINumber::tAlignment alignment;
        bool showZeros, clamp;
        unsigned value;
        std::pair<std::string, float> seen;
    };
    // Digits are 20 wide and the model stands at 300. Right-aligned 15 has its 5 at 300 and its 1
    // at 280; centred 123 stands at 280, 300 and 320. With three digits, 1234 is clamped to 999,
    // or keeps its last three, 234, without clamping.
    const Case cases[] = {
        {UINumber::kRight, false, true, 5, {"5", 300}},
        {UINumber::kRight, false, true, 15, {"15", 280}},
        {UINumber::kLeft, false, true, 5, {"5", 300}},
        {UINumber::kLeft, false, true, 15, {"15", 300}},
        {UINumber::kCenter, false, true, 123, {"123", 280}},
        {UINumber::kRight, false, true, 0, {"0", 300}},
        {UINumber::kRight, false, true, 1234, {"999", 260}},
        {UINumber::kRight, false, false, 1234, {"234", 260}},
        {UINumber::kRight, true, true, 7, {"007", 260}},
    };
    for (const Case& test : cases) {
        UINumber number;
        number.Initialize(model, 3, test.alignment, test.showZeros, test.clamp);
        EXPECT_TRUE(number.SetValue(test.value));
        EXPECT_FALSE(number.SetValue(test.value));
        EXPECT_EQ(seen(), test.seen) << test.value;
        auto widget = RefPtr<Widget>(UINumberWidget::create(static_cast<ImageView*>(model->clone()), 3,
                                                            test.alignment, test.showZeros, test.clamp));
        dynamic_cast<UINumberWidget*>(widget.get())->SetValue(test.value);
        number.Terminate();
        // With the number terminated and the model hidden, seen() finds just the digits of the
        // cloned widget.
        model->setVisible(false);
        root->addChild(widget->clone());
        EXPECT_EQ(seen().first, test.seen.first) << "as a widget, copied";
        root->removeChild(root->getChildren().back().get());
        model->setVisible(true);
    }
    EXPECT_EQ(root->getChildrenCount(), 4u) << "nothing is left behind";
}

TEST_F(Numbers, NineDigitsAreExact) {
    UINumber number;
    number.Initialize(model, 9, UINumber::kRight, false, true);
    // A float would turn 123456789 into 123456792.
    number.SetValue(123456789);
    EXPECT_EQ(seen().first, "123456789");
    number.SetValue(4000000000);
    EXPECT_EQ(seen().first, "999999999");
}

TEST_F(Numbers, PlacedDigitsStayAroundTheirPlaces) {
    places = true;
    // The places are at 300, 250 and 200. Two digits take 250 and 300 or 200 and 250; centred,
    // they stand between the places, at 225 and 275.
    for (auto [alignment, x] :
         {std::pair{UINumber::kRight, 250}, {UINumber::kCenter, 225}, {UINumber::kLeft, 200}}) {
        UINumber number;
        number.Initialize(root, "place_[0-9]", alignment, false, true);
        number.SetValue(42);
        EXPECT_EQ(seen(), (std::pair<std::string, float>("42", x)));
    }
}

}  // namespace
