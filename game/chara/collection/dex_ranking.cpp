// The dex's third tab: the player among his friends, by one of four counts.
#include "game/app/base/text/text_format.h"
#include "game/chara/collection/dex_views.h"
#include "game/chara/helper.h"
#include "game/data/lists/friend_sort.h"
#include "game/data/rules/labels.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/tab_row.h"

using namespace CAppUIUtil;

std::vector<unsigned> RanksOf(const std::vector<uint32_t>& values) {
    std::vector<unsigned> ranks;
    for (uint32_t value : values)
        ranks.push_back(std::ranges::upper_bound(values, value, std::greater()) - values.begin());
    return ranks;
}

namespace {

constexpr struct {
    const char *button, *icon, *unit;
    CFriendSort::eSortType sort;
    uint32_t tFriendData::*value;
} kCategories[] = {
    {"button_sort_Chara", "img_score_alien", "txt_score_alien", CFriendSort::kLtValue, &tFriendData::ltValue},
    {"button_sort_Spaceship", "img_score_ship", "txt_score_ship", CFriendSort::kSpValue,
     &tFriendData::spValue},
    {"button_sort_Quest", "img_score_play", "txt_score_play", CFriendSort::kQscValue, &tFriendData::qscValue},
    {"button_sort_Hatching", "img_score_breed", "txt_score_breed", CFriendSort::kHcValue,
     &tFriendData::hcValue},
};
constexpr unsigned kCrowns = 3;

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

        std::vector<uint32_t> values;
        for (auto& entry : entries_) values.push_back(*entry.GetData().*category.value);
        ranks_ = RanksOf(values);
        ownPlace_ = std::ranges::find(entries_, own, &CFriendSort::tSortData::GetData) - entries_.begin();
        return entries_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        std::vector<std::string> buttons;
        for (auto& category : kCategories) buttons.push_back(category.button);
        categories_.Bind(layout, buttons, [this](unsigned) {
            unsigned count = CollectRecords(now_);
            ShowAgain(count, ownPlace_);
        });
        FocusProductPanel(ownPlace_);
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        auto player = entries_[index].GetData();
        SetVisible(panel, "img_window_1", index == ownPlace_);
        SetVisible(panel, "img_window_2", index != ownPlace_);
        SetText(panel, "txt_name_1", player->name);
        SetText(panel, "txt_rank_num", std::to_string(player->level));
        SetImageAuto(panel, "img_icon_man", CGameTool::GetSexIconPath(player->sex));
        CFriendWidget::FriendTypeSetUp(panel, player->userId);
        CEmblemTrait::BuildPanel(GetWidget(panel, "panel_emblem_node"),
                                 tEmblemParam::Find(player->emblemId.c_str()));
        ImageView* icon = GetImage(panel, "img_icon_2");
        nsCharaHelper::SetUserIconAsyncLoad(icon, player.get());
        OnTap(icon, Se::Tap, [this, player] {
            nsProfileDetail::PushSceneOwnerOrOther(screen_, nsProfileDetail::kDexRankingView, *player);
        });

        auto& chosen = kCategories[categories_.Current()];
        for (auto& category : kCategories)
            for (const char* name : {category.icon, category.unit})
                SetVisible(panel, name, &category == &chosen);
        UINumber* score = numbers_.Query(GetWidget(panel, "panel_score_num"), "img_score_digit_[[:digit:]]",
                                         UINumber::kCenter);
        score->SetTextureSelector([](unsigned digit) { return FormatText("num_gld%02d.png", digit); });
        score->SetValue(*player.*chosen.value);
        ShowRank(panel, ranks_[index]);
    }

    void ShowRank(Layout* panel, unsigned rank) {
        SetVisible(panel, "img_icon_crown", rank <= kCrowns);
        BuildCrownWidget(GetImage(panel, "img_icon_crown"), rank);
        SetVisible(panel, "img_frm_ranking", rank > kCrowns);
        numbers_
            .Query(SetVisible(panel, "panel_ranking_num", rank > kCrowns), "img_ranking_digit_[[:digit:]]",
                   UINumber::kCenter)
            ->SetValue(rank);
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
