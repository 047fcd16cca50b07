// "menu_rankingtop": the player among all friends, by aliens collected, quests cleared or eggs hatched. It
// needs no request.
#include "game/app/scene/fade.h"
#include "game/data/lists/friend_sort.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/ranking_row.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/widget/tab_row.h"

namespace {

// One entry for each tab, in the order of the buttons bound in BuildOtherLayout. The order and the
// score of an entry must speak of the same value, otherwise the places would be worked out from
// numbers that aren't sorted.
const struct {
    CFriendSort::eSortType order;
    uint32_t tFriendData::*score;
    const char* icon;
} kTabs[] = {{CFriendSort::kLtValue, &tFriendData::ltValue, "img_score_book"},
             {CFriendSort::kQscValue, &tFriendData::qscValue, "img_score_play"},
             {CFriendSort::kHcValue, &tFriendData::hcValue, "img_score_breed"}};

class CRankingTop : public TMenuSelection<tFriendData> {
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/ranking_list_3.json" : "UI/ranking_panel_3.json";
    }
    // Asks for a rebuild only when the parameter handed in is a profile's result that reports an
    // update.
    bool ShouldRebuild(Ref* param) override { return nsProfileDetail::ResultParam::IsUpdate(param); }

    // The player is no friend of his own, so he is added by hand, converted from his own data. The
    // mark tFriend::Me is what SortRecords finds him by afterwards. Even without friends the list
    // therefore has one row.
    unsigned CollectRecords(Time) override {
        entries_.clear();
        CFriendSort::CopyListAllFriends(entries_);
        auto own = std::make_shared<tFriendData>();
        own->MyDataConv();
        entries_.emplace_back(own, tFriend::Me);
        SortRecords();
        return entries_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        tabs_.Bind(layout, {"button_sort_1", "button_sort_2", "button_sort_3"},
                   [this](unsigned) { SortRecords(); });
    }

    // The current tab's entry holds a pointer to a member, which picks the number out of the
    // player's data.
    uint32_t Score(size_t index) const { return (*entries_[index].GetData()).*kTabs[tabs_.Current()].score; }

    // Runs when the records are collected and at each change of tab. The sort comes first, as the
    // scores, the places and the player's own index all refer to the sorted order.
    void SortRecords() {
        CFriendSort::Sort(entries_, kTabs[tabs_.Current()].order);
        std::vector<uint32_t> scores;
        unsigned own = 0;
        for (unsigned i = 0; i < entries_.size(); ++i) {
            scores.push_back(Score(i));
            if (entries_[i].GetFriendType() == tFriend::Me) own = i;
        }
        // Runs parallel to entries_ and must be renewed before the panels are refreshed, since
        // BuildProductPanel reads both with the same index.
        places_ = PlacesOf(scores);
        StopProductPanel();
        RefreshProductPanel(entries_.size(), own);
    }

    void PresetProductPanel(Layout* model) override { CEmblemTrait::PresetPanels(model); }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        // The taps below keep this shared pointer instead of the index, which would mean another
        // player after the next sort.
        std::shared_ptr<tFriendData> player = entries_[index].GetData();
        FillRankingRow(panel, *player, places_[index], std::to_string(Score(index)),
                       kTabs[tabs_.Current()].icon);
        SetTapEvent(panel, nullptr, WithSound(Se::Tap, [this, player] {
                        nsProfileDetail::PushSceneOwnerOrOther(this, nsProfileDetail::kRankingTop, *player);
                    }));
        // The icon has a tap of its own and leads to the character; the rest of the panel leads to
        // the profile.
        SetTapEvent(CAppUIUtil::GetWidget(panel, "img_icon_1"), nullptr, WithSound(Se::Tap, [player] {
                        if (!player->Chara_Combat()) return;  // nothing would end the fade
                        gFadeOut([player] {
                            CGameTool::Scene::PushCharaDetail_Other(player, /*movesMenuBars=*/true);
                        });
                    }));
    }

    CTabRow tabs_;
    CFriendSort::tSortList entries_;
    std::vector<unsigned> places_;
};

const CSceneFactoryMethod kScene("menu_rankingtop", SceneOf<CRankingTop>);

}  // namespace
