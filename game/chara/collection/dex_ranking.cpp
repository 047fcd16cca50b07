// The dex's third tab: the player among his friends, by one of four counts.
#include "game/app/base/text/text_format.h"
#include "game/chara/collection/dex_views.h"
#include "game/data/lists/friend_sort.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/ranking_row.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/tap.h"
#include "game/ui/widget/tab_row.h"

using namespace CAppUIUtil;

namespace {

// Ranks the player among his friends by one of the four counts in this table and shows them as a
// list. CollectRecords puts friends and player into entries_, sorts them by the chosen row, and
// derives ranks_ and ownPlace_ from that order. BuildProductPanel reads entries_ and ranks_ by the
// same index, so the two must be rebuilt together. A tap on a category button collects again
// before the list is shown anew.
constexpr struct {
    const char *icon, *unit;
    CFriendSort::eSortType sort;
    // Must be the same count that sort orders by, since entries_ is ordered by the one and the
    // places and figures come from the other.
    uint32_t tFriendData::*value;
} kCategories[] = {
    {"img_score_alien", "txt_score_alien", CFriendSort::kLtValue, &tFriendData::ltValue},
    {"img_score_ship", "txt_score_ship", CFriendSort::kSpValue, &tFriendData::spValue},
    {"img_score_play", "txt_score_play", CFriendSort::kQscValue, &tFriendData::qscValue},
    {"img_score_breed", "txt_score_breed", CFriendSort::kHcValue, &tFriendData::hcValue},
};

class CDexRankingView : public CDexView {
public:
    using CDexView::CDexView;

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/dex_friend_ranking.json" : "UI/dex_friend_ranking_panel.json";
    }

    unsigned CollectRecords(Time) override {
        auto& category = kCategories[categories_.Current()];
        auto own = std::make_shared<tFriendData>();
        own->MyDataConv();
        entries_.clear();
        CFriendSort::CopyListAllFriends(entries_);
        entries_.emplace_back(own, tFriend::Me);
        CFriendSort::Sort(entries_, category.sort);

        // Read after the sort, so that ranks_[i] belongs to entries_[i].
        std::vector<uint32_t> values;
        for (auto& entry : entries_) values.push_back(*entry.GetData().*category.value);
        ranks_ = PlacesOf(values);
        // Compares the pointers, not the contents, so a friend with equal counts is not taken for
        // the player.
        ownPlace_ = std::ranges::find(entries_, own, &CFriendSort::tSortData::GetData) - entries_.begin();
        return entries_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        categories_.Bind(layout, SortButtons(layout, std::size(kCategories)), [this](unsigned) {
            // Needs a statement of its own: as an argument of ShowAgain it might run after
            // ownPlace_ had been read, and the old place would get the focus.
            unsigned count = CollectRecords(now_);
            ShowAgain(count, ownPlace_);
        });
        FocusProductPanel(ownPlace_);
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        auto player = entries_[index].GetData();
        const bool isCrowned = FillRankedPlayer(panel, *player, ranks_[index]);
        Widget* place = SetVisible(panel, "panel_ranking_num", !isCrowned);
        numbers_.Query(place, "img_ranking_digit_[[:digit:]]", UINumber::kCenter)->SetValue(ranks_[index]);
        // The handler holds a share of the data, which stays valid when entries_ is cleared for
        // another category.
        OnTap(panel, "img_icon_2", Se::Tap, [this, player] {
            nsProfileDetail::PushSceneOwnerOrOther(screen_, nsProfileDetail::kDexRankingView, *player);
        });

        auto& chosen = kCategories[categories_.Current()];
        // By reference, because the chosen row is recognised by its address; a copy would match
        // nothing and hide every icon and unit.
        for (auto& category : kCategories)
            for (const char* name : {category.icon, category.unit})
                SetVisible(panel, name, &category == &chosen);
        UINumber* score = numbers_.Query(GetWidget(panel, "panel_score_num"), "img_score_digit_[[:digit:]]",
                                         UINumber::kCenter);
        score->SetTextureSelector([](unsigned digit) { return FormatText("num_gld%02d.png", digit); });
        score->SetValue(*player.*chosen.value);
    }

    CTabRow categories_;
    CFriendSort::tSortList entries_;
    std::vector<unsigned> ranks_;
    unsigned ownPlace_ = 0;
};

}  // namespace

std::unique_ptr<CDexView> MakeDexRankingView(CMenuDialogBaseNode* screen) {
    return std::make_unique<CDexRankingView>(screen);
}
