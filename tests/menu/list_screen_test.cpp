// A list screen as features write them, with a thousand records.
#include "game/app/scene/scene_manager.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/layer_trait.h"
#include "game/ui/layout/text.h"
#include "tests/support/game_test.h"

namespace {

struct tBreeder {
    std::string name;
    unsigned rank;
    bool isNew;
};
// The records behind the lists. The ranking works on a copy, the two halves read this vector
// directly, and tests change it to see when a screen collects its records anew.
std::vector<tBreeder> breeders;
// The fixture fills these paths before it opens the screens. GetJsonPath returns pointers into
// them, so they must not change while such a pointer is in use.
std::string layoutPath, halvesPath;

// A ranking built on the list base class: CollectRecords takes the records and returns their
// number, and BuildProductPanel fills a panel for one index whenever the list needs it.
class CBreederRanking : public TMenuSelection<tBreeder> {
    const char* GetJsonPath() const override { return layoutPath.c_str(); }

    unsigned CollectRecords(Time now) override {
        // The copy keeps the indices of the panels valid when breeders shrinks while the screen is
        // open.
        ranking_ = breeders;
        return ranking_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        CAppUIUtil::SetText(layout, "txt_count", std::to_string(ranking_.size()) + " breeders");
    }

    // Panels are used again for other records while the list scrolls, so whatever depends on the
    // record is set on each call, including hiding the crown and the new mark left by the record
    // before.
    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tBreeder& breeder = ranking_[index];
        CAppUIUtil::SetText(panel, "txt_name", breeder.name);
        // The pattern takes in the four digit images of the layout, enough for the highest rank,
        // 1000.
        numbers_.Query(panel, "img_digit_[1-4]", UINumber::kCenter)->SetValue(breeder.rank);
        ImageView* crown = CAppUIUtil::GetImage(panel, "img_icon_crown");
        crown->setVisible(breeder.rank <= 3);
        BuildCrownWidget(crown, breeder.rank);
        CAppUIUtil::Show(panel, "img_new", breeder.isNew);
        BlinkWidget(CAppUIUtil::GetImage(panel, "img_new"));
        // The first callback answers a tap and the second a long tap. Both capture the index by
        // value, since they run long after this call has returned.
        SetTapEvent(
            panel, [this, index] { PushScene("test_breeder", true, CLayerTrait::CInitParam::Create(index)); },
            [this, index] { Forget(index); });
    }

    // Removes the record from the source and collects again before the refresh, so that the copy
    // and the number of panels agree. The index must mean the same record in both vectors.
    void Forget(unsigned index) {
        breeders.erase(breeders.begin() + index);
        RefreshProductPanel(CollectRecords(CGameTool::NowTime()), index);
    }

    std::vector<tBreeder> ranking_;
};

// Two lists side by side, each a class of its own.
class CHalf : public CUnitSelection {
public:
    explicit CHalf(bool odd) : odd_(odd) {}
    // Halving rounds down, so the last index stays within breeders: with 7 records there are 3
    // panels, and the odd half reads at most 2 * 2 + 1 = 5.
    unsigned CollectRecords(Time now) override { return breeders.size() / 2; }

private:
    const char* GetJsonPath() const override { return layoutPath.c_str(); }
    void BuildProductPanel(Layout* panel, unsigned index) override {
        // The left half shows the records 0, 2, 4 and the right half 1, 3, 5. Index 2 is therefore
        // record 4, "Breeder 5", on the left and record 5, "Breeder 6", on the right.
        CAppUIUtil::SetText(panel, "txt_name", breeders[index * 2 + odd_].name);
    }
    const bool odd_;
};

class CTwoLists : public CSceneSelection {
public:
    bool Initialize(Ref* param) override {
        // The base class goes first, as the lists are then given panels out of its layout.
        CSceneSelection::Initialize(param);
        left_.Initialize(GetLayout("panel_left"));
        right_.Initialize(GetLayout("panel_right"));
        return true;
    }

private:
    const char* GetJsonPath() const override { return halvesPath.c_str(); }
    void BuildView(Layout* layout) override {
        CSceneSelection::BuildView(layout);
        Time now = CGameTool::NowTime();
        // These lists are members and not screens of their own, so the screen that holds them
        // collects their records and passes the count on. Both get the same time.
        left_.CreateProductView(GetLayout("panel_left"), left_.CollectRecords(now));
        right_.CreateProductView(GetLayout("panel_right"), right_.CollectRecords(now));
    }
    CHalf left_{false}, right_{true};
};

struct CBreederScene : CSceneBase {};

// Nothing else refers to this table: constructing its entries is what makes the names known to
// open() and PushScene.
const CSceneFactoryMethod kScenes[] = {
    {"test_ranking", ISceneFactoryMethod<TScreenScene<CBreederRanking>>},
    {"test_two_lists", ISceneFactoryMethod<TScreenScene<CTwoLists>>},
    {"test_breeder", ISceneFactoryMethod<CBreederScene>},
};

struct ListScreen : GameTest {
    ListScreen() {
        // Ranks run from 1 to 1000 in order, so the record at index i is "Breeder i+1". Records
        // whose rank divides by three are marked as new.
        for (unsigned i = 1; i <= 1000; ++i)
            breeders.push_back({"Breeder " + std::to_string(i), i, i % 3 == 0});
        layoutPath = device.write("ranking.json", R"({"panel": "root", "background": "#18203a", "children": [
            {"text": "txt_count", "pos": [320, 1080]},
            {"scroll": "scroll", "pos": [20, 160], "size": [570, 880], "children": [
                {"panel": "panel_1", "size": [570, 110], "touch": true, "children": [
                    {"image": "", "pic": "frm_bse01.png", "slice": 20, "size": [560, 104]},
                    {"image": "img_icon_crown", "pic": "bdg_rnk01.png", "pos": [50, 55]},
                    {"image": "img_digit_*", "repeat": 4, "pic": "num_gld10.png", "pos": [190, 55], "step": [-28, 0]},
                    {"text": "txt_name", "pos": [230, 55], "align": "left", "anchor": [0, 0.5]},
                    {"image": "img_new", "pic": "star.png", "pos": [510, 55]}
                ]}]},
            {"image": "img_scrollbar", "pic": "slider_bar.png", "slice": 8, "pos": [612, 600], "size": [20, 880],
             "children": [{"slider": "slider_1", "rotation": 90, "pos": [10, 440], "size": [860, 14]}]},
            {"button": "button_back", "pos": [110, 80], "caption": "Back"}
        ]})");
        halvesPath = device.write("halves.json", R"({"panel": "root", "children": [
            {"panel": "panel_left", "scale": 0.5}, {"panel": "panel_right", "scale": 0.5, "pos": [320, 0]},
            {"button": "button_back", "pos": [110, 1050], "caption": "Back"}]})");
        // The blank scene lies beneath the ranking, so that going back has somewhere to arrive.
        open("test_blank");
        open("test_ranking");
        waitFor("txt_name");
        wait(0.5f);
    }
    // The panel of a record, as the player reads it.
    std::string row(int index) {
        // A panel carries the index of its record as its tag. The result is empty when the list is
        // missing or no panel shows that record at the moment.
        Node* list = find("scroll");
        Node* panel = list ? list->findByTag(index) : nullptr;
        return panel ? CAppUIUtil::GetText(static_cast<Widget*>(panel), "txt_name")->getString() : "";
    }
};

TEST_F(ListScreen, ShowsAThousandRecords) {
    EXPECT_EQ(text("txt_count"), "1000 breeders");
    EXPECT_EQ(row(0), "Breeder 1");
    picture("top");
    // Moving 600 units in a tenth of a second is a flick. The view holds eight panels of 110
    // units, so the drag alone would reach about record 13; seeing record 22 means that the list
    // ran on.
    drag({300, 300}, {300, 900}, 0.1f);
    wait(1);
    EXPECT_EQ(row(0), "") << "its panel shows another one now";
    EXPECT_EQ(row(22), "Breeder 23");
    picture("flicked");
}

TEST_F(ListScreen, ATapOpensARecordAndALongTapChangesTheList) {
    // The scroll view reaches from 160 to 1040 in height and a panel is 110 high, so 985 is the
    // middle of the first one.
    tapAt({300, 985});
    waitForScene("test_breeder");
    // Takes a record away while the list is covered. Coming back with an answer does not collect
    // again, so the count still says 1000.
    breeders.pop_back();
    CSceneManager::SafePop(CLayerTrait::CInitParam::create());
    waitForScene("test_ranking");
    EXPECT_EQ(text("txt_count"), "1000 breeders") << "back with an answer: the list stays as it was";
    wait(0.5f);

    // A drag that stays on one point for 0.8 seconds is a long tap. It forgets record 0 and
    // collects the list anew, so "Breeder 2" moves up to the first row.
    drag({300, 985}, {300, 985}, 0.8f);
    EXPECT_EQ(row(0), "Breeder 2");
    EXPECT_EQ(scene(), "test_ranking") << "a long tap is no tap";
}

TEST_F(ListScreen, TheBackKeyAndTheButtonLeadBack) {
    back();
    waitForScene("test_blank");
    open("test_ranking");
    wait(0.5f);
    tap("button_back");
    waitForScene("test_blank");
}

TEST_F(ListScreen, AScreenMayHoldSeveralLists) {
    open("test_two_lists");
    wait(0.5f);
    picture("two lists");
    for (auto [half, name] : {std::pair{"panel_left", "Breeder 5"}, {"panel_right", "Breeder 6"}}) {
        // Both halves have a panel with the tag 2, so the search has to start from the half and
        // not from the whole screen.
        auto* panel = static_cast<Widget*>(find(half)->findByTag(2));
        EXPECT_EQ(CAppUIUtil::GetText(panel, "txt_name")->getString(), name);
    }
    back();
    waitForScene("test_ranking");
}

TEST_F(ListScreen, AnEmptyListIsHiddenUntilThereIsSomething) {
    auto records = std::exchange(breeders, {});
    // Covers the list with another scene and closes that without an answer. Unlike a return with
    // an answer, this makes the list collect its records again.
    auto showAgain = [this] {
        open("test_breeder");
        CSceneManager::SafePop();
        waitForScene("test_ranking");
    };
    showAgain();
    EXPECT_FALSE(sees("scroll") || sees("img_scrollbar"));
    breeders = records;
    showAgain();
    EXPECT_EQ(row(0), "Breeder 1");
    EXPECT_TRUE(sees("img_scrollbar"));
}

}  // namespace
