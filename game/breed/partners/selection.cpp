// The friends with whom the player can breed, in two views behind a switch. View, sort, order and refinement
// are remembered in the save data.
#include "engine/action/actions.h"
#include "game/app/sound/sound.h"
#include "game/breed/params.h"
#include "game/breed/partners/choices.h"
#include "game/breed/partners/views.h"
#include "game/data/device/save_data.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {
namespace {

constexpr float kSwitchSeconds = 0.1f;

// Keeps the friends in all_, derives shown_ from it by the saved refinement, sort and order, and
// gives each view a copy of shown_. The three choice screens are pushed with the saved value and
// come back through ReInitialize, which saves the new one. A new sort or order only refreshes the
// rows, while a changed refinement rebuilds the views. Both views are filled all the time and the
// switch just changes which is visible.
class CBreedOpponentSelection : public CSceneSelection {
public:
    using CInitParam = COpponentSelectionParam;

    bool Initialize(Ref* param) override {
        CSceneSelection::Initialize(nullptr);
        if (auto* given = CInitParam::Of(param)) focusId_ = given->focusId;
        all_ = CollectRecords(CGameTool::NowTime());
        AddView<CBreedOpponentUserView>("user");
        AddView<CBreedOpponentDnaView>("dna");
        return true;
    }

    void ReInitialize(Ref* param) override {
        // Read before the result is saved, to tell below whether the refinement has really
        // changed.
        const uint32_t refinedBy = saved_.GetBreedOpponentRefineType();
        if (auto* sort = CBreedOpponentSort::CResultParam::Of(param)) {
            saved_.SetBreedOpponentSortType(sort->value);
            Reorder();
        } else if (auto* order = CBreedOpponentOrder::CResultParam::Of(param)) {
            saved_.SetBreedOpponentOrderType(order->value);
            Reorder();
        } else if (auto* refine = CBreedOpponentRefine::CResultParam::Of(param)) {
            saved_.SetBreedOpponentRefineType(refine->value);
        }
        // The param is passed on only for a changed refinement, and ShouldRebuild then answers
        // yes. After a sort, an order or an unchanged refinement the base gets null, which spares
        // the rebuild.
        CSceneSelection::ReInitialize(saved_.GetBreedOpponentRefineType() != refinedBy ? param : nullptr);
    }

    using CSceneSelection::AnimeIn;
    void AnimeIn(Done done = nullptr) override {
        CSceneSelection::AnimeIn(std::move(done));
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    }

private:
    // The list is owned here; the layout belongs to the region it was added to.
    struct tView {
        std::string name;  // ends those of its icon and of its place for the switch
        std::unique_ptr<CBreedOpponentView> list;
        Layout* layout;
    };

    const char* GetJsonPath() const override { return "UI/breed_select_list_3.json"; }
    bool ShouldRebuild(Ref* param) override { return CBreedOpponentRefine::CResultParam::Of(param); }

    template <class View>
    void AddView(const char* name) {
        // The views lie on top of each other in this region. Without it none is added, so users of
        // views_ must allow for an empty one.
        Layout* region = GetLayout("panel_anchor_view");
        if (!region) return;
        Layout* layout = Layout::create();
        layout->setContentSize(region->getContentSize());
        region->addChild(layout);
        views_.push_back({name, std::make_unique<View>(this), layout});
        views_.back().list->Initialize(layout);
    }

    void BuildView(Layout* layout) override {
        CSceneSelection::BuildView(layout);
        // Must come first: the views, the frame for an empty list and the search for the focus all
        // use shown_.
        Derive();
        for (tView& view : views_)
            view.list->CreateProductView(view.layout, view.list->CollectRecords(shown_));
        ShowWidget("img_txtfrm_1", shown_.empty());
        RefreshLayout();
        // Current() divides by the number of views, so it mustn't be reached with none.
        if (views_.empty()) return;
        OnSwitchedButton(Current());
        // Comes after OnSwitchedButton, which moves the list to row 0 and would undo the focus.
        // The exchange clears the id, so a rebuild after refining doesn't jump to that player
        // again. A player who isn't in shown_ leaves the list at row 0.
        auto focus = std::ranges::find(shown_, std::exchange(focusId_, {}),
                                       [](auto& one) { return one.GetData()->userId; });
        if (focus != shown_.end()) views_[Current()].list->FocusProductPanel(focus - shown_.begin());
    }

    void BuildOtherLayout(Layout*) override {
        // Takes the getter and not its value, so that each tap passes what is saved at that
        // moment.
        auto choice = [this](const char* button, const char* scene, auto value) {
            OnTap(button, Se::Tap, [=, this] {
                PushScene(scene, false, TMenuDialog<unsigned>::CInitParam::Create(this, (saved_.*value)()));
            });
        };
        choice("button_sort", "menu_breed_opponent_sort", &tSaveData::GetBreedOpponentSortType);
        choice("button_order", "menu_breed_opponent_order", &tSaveData::GetBreedOpponentOrderType);
        choice("button_refine", "menu_breed_opponent_refine", &tSaveData::GetBreedOpponentRefineType);
        OnTap("img_bar_frame", Se::None, [this] {
            gPlaySE("se_004_swipe");
            // Steps to the next view and wraps round: with two views, 0 leads to 1 and 1 back to
            // 0.
            if (!views_.empty()) OnSwitchingButton((Current() + 1) % views_.size());
        });
    }

    // --- The list ---

    void Derive() {
        shown_ = SortRecords(RefineRecords(all_, saved_.GetBreedOpponentRefineType()),
                             saved_.GetBreedOpponentSortType(), saved_.GetBreedOpponentOrderType());
    }

    // Sort and order don't change how many friends are shown, so the rows can stay and only be
    // filled anew. The hidden view is refreshed as well, since switching to it doesn't do so.
    void Reorder() {
        Derive();
        for (tView& view : views_)
            if (view.list->CollectRecords(shown_) > 0) view.list->RefreshProductPanel();
        RefreshLayout();
    }

    void RefreshLayout() {
        const uint32_t word = saved_.GetBreedOpponentRefineType();
        CAppUIUtil::SetText(GetButton("button_sort"), "txt_1",
                            CBreedOpponentSort::GetItemName(saved_.GetBreedOpponentSortType()));
        CAppUIUtil::SetText(GetButton("button_order"), "txt_1",
                            CBreedOpponentOrder::GetItemName(saved_.GetBreedOpponentOrderType()));
        Button* refine = GetButton("button_refine");
        CAppUIUtil::SetText(refine, "txt_1", CBreedOpponentRefine::GetItemName(word));
        // Dimmed while a refinement is in force.
        if (refine) refine->setBright(!tRefine::IsRefined(word));
    }

    // --- The switch ---

    size_t Current() const { return saved_.GetBreedOpponentViewType() % views_.size(); }
    Widget* Anchor(size_t view) const { return GetLayout("panel_anchor_" + views_[view].name); }

    // The view changes only when the knob has arrived. Touches are masked until then, so a second
    // tap can't start another move. Without a knob or an anchor the view changes at once.
    void OnSwitchingButton(size_t view) {
        Widget* knob = GetWidget("button_switch");
        if (!knob || !Anchor(view)) return OnSwitchedButton(view);
        TouchMask(true);
        knob->runAction(Sequence::create(
            {MoveTo::create(kSwitchSeconds, Anchor(view)->getPosition()), Call::create([this, view] {
                 OnSwitchedButton(view);
                 TouchMask(false);
             })}));
    }

    void OnSwitchedButton(size_t view) {
        // Needed for the first build too, where no movement brings the knob here.
        if (Widget* knob = GetWidget("button_switch"); knob && Anchor(view))
            knob->setPosition(Anchor(view)->getPosition());
        for (size_t i = 0; i < views_.size(); ++i) {
            ShowWidget(("img_icn_" + views_[i].name).c_str(), i == view);
            views_[i].layout->setVisible(i == view);
        }
        views_[view].list->FocusProductPanel(0);
        // Saved as an index into views_, so the order of the AddView calls matters. Current()
        // reduces it: a saved 3 with two views gives 1.
        saved_.SetBreedOpponentViewType(view);
    }

    tSaveData& saved_ = tSaveData::Instance();
    std::string focusId_;
    // all_ is never narrowed, so a looser refinement can bring friends back. The row numbers of
    // the views are indices into shown_.
    tCandidates all_, shown_;
    std::vector<tView> views_;
};

const CSceneFactoryMethod kScene("menu_breed_opponent_selection", SceneOf<CBreedOpponentSelection>);

}  // namespace
}  // namespace nsMenu::nsBreed
