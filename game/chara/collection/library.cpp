// "menu_charalibrary": every kind of alien in the grid of a list; those that the player has never had are
// blank. Sorted by anything but their number, only those are shown that he has had.
#include "game/data/user/chara/library.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/chara/helper.h"
#include "game/chara/list/list_screen.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/menu/bars/background.h"
#include "game/menu/dialog_node.h"
#include "game/menu/list/unit_selection.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"

using CCharaSort::tSortNode;

namespace {

// Shows the alien library as a grid and keeps its sort key and direction in the save data.
// Initialize fills all_ once from the master records; after that CollectRecords makes shown_ from
// it by copying, filtering, sorting and perhaps reversing. BuildProductPanel reads shown_ by
// index, while ShowCounts works on all_, so the totals do not depend on the sorting. A change of
// key or direction is saved first and then goes through ShowList, which reads the saved direction
// for the label and the order.
bool isOwned(const tSortNode& entry) { return tUserLibrary::Instance().HasChara(entry.CharaParam()->id); }

class CCharaLibrary : public CMenuDialogBaseNode, private CUnitSelection {
public:
    bool Initialize(Ref*) {
        CMenuDialogBase::Initialize(this, "UI/charalist_collect.json", 0, nBackMask::None);
        addChild(nsMenu::nsGlobal::CTemporaryBackground::create(nsMenu::nsGlobal::tBackgroundType::Aliens));
        for (auto* record : tCharaParam::Select(CGameTool::NowTime()))
            if (record->IsIncludedInLibrary()) all_.emplace_back(record, /*libraryOnly=*/false);

        // Comes before the first ShowList, since CollectRecords asks sort_ for its key.
        sort_.Init(GetRoot(), Save().GetLibCardSortType(), CSortOperator::kLibrary, [this] {
            Save().SetLibCardSortType(sort_.Key());
            ShowList();
        });
        OnTap("button_sort3", Se::Tap, [this] {
            // This flips the order: at 0 IsReversed is true and 1 is stored, at 1 it is false and
            // 0 is stored.
            Save().SetLibCharaSortOrder(IsReversed());
            ShowList();
        });
        OnBack(
            [this] {
                // KeyBack may use up the key press, and then the scene stays and makes no cancel
                // sound. That is why OnBack gets Se::None and the sound is played by hand.
                if (sort_.KeyBack()) return;
                gPlaySE(Se::Cancel);
                PopScene();
            },
            Se::None);
        ShowList();
        ShowCounts();
        ListAnimeIn([this] { AnimeMode(nAnimeMode::None); });
        return true;
    }

    void ReInitialize(Ref*) {
        AnimeMode(nAnimeMode::None);
        RefreshProductPanel();
    }

private:
    static tSaveData& Save() { return tSaveData::Instance(); }
    static bool IsReversed() { return Save().GetLibCharaSortOrder() == 0; }

    const char* GetJsonPath(tJson kind) const override {
        return kind == kPanel ? "UI/charalist_icon_2.json" : nullptr;
    }

    unsigned CollectRecords(Time) override {
        // Starts from the full list each time, because the filter below erases entries for good.
        shown_ = all_;
        if (sort_.Key() != CCharaSort::tSortListType::BookId) std::erase_if(shown_, std::not_fn(isOwned));
        CCharaSort::Sort(shown_, sort_.Key());
        // Turned round after the sort, so entries that compare equal change their order too.
        if (IsReversed()) std::ranges::reverse(shown_);
        return shown_.size();
    }

    void ShowList() {
        SetText("txt_sort_3", IsReversed() ? gCommonText_Asc : gCommonText_Des);
        CreateProductView(GetRoot(), CollectRecords(0));
    }

    void ShowCounts() {
        SetText("txt_top_2", FormatText("%d/%d", std::ranges::count_if(all_, isOwned), all_.size()));
        unsigned element = kElementBeast;
        for (const char* name : {"txt_animal_nun", "txt_animal_nun_1", "txt_mushi_nun", "txt_nazo_nun"}) {
            // Takes element by reference and so counts the value of the current pass: the third
            // name gets kElementBeast + 2. The names must keep the order of the element values.
            auto counts = [&](auto& entry) {
                return isOwned(entry) && entry.BaseParam() && entry.BaseParam()->element == element;
            };
            SetText(name, std::to_string(std::ranges::count_if(all_, counts)));
            ++element;
        }
    }

    void PresetProductPanel(Layout* model) override {
        for (const char* name : {"img_bdg_sell", "img_bdg_pty", "img_select_num", "img_egg", "img_lock",
                                 "img_black_1", "img_element", "img_rare"})
            CAppUIUtil::SetVisible(model, name, false);
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tCharaParam* record = shown_[index].CharaParam();
        bool owned = isOwned(shown_[index]);
        CImageTrait::SetData(panel, "img_icon",
                             owned ? record->GetIconPath() : tCharaParam::GetErrorIconPath());
        CAppUIUtil::SetVisible(panel, "img_new", owned && !Save().IsLookLibCardList(record->libNo));
        CAppUIUtil::SetText(panel, "txt_lv", shown_[index].GetSortText(sort_.Key()));

        // Keeps the record and not the index, which could mean another alien after a new sort.
        auto open = [this, record] {
            gPlaySE(Se::Decide);
            Save().SetLookLibCardList(record->libNo);
            FadeAnimeOut([record] { CGameTool::Scene::PushCharaDetail_Library(*record); });
        };
        Widget* touch = CAppUIUtil::GetWidget(panel, "panel_touch");
        SetTapEvent(touch, open, open);
        // A blank entry gets the handler too, but its touch is switched off, so no detail opens
        // for an alien that the player never had.
        if (touch) touch->setTouchEnabled(owned);
    }

    std::vector<tSortNode> all_, shown_;
    CSortOperator sort_;
};

const CSceneFactoryMethod kScene("menu_charalibrary", SceneOf<CCharaLibrary>);

}  // namespace
