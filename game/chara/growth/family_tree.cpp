// "menu_familytree": the parents and grandparents of an alien or an egg, or the players who owned them.
#include "game/menu/routes/params/chara/family_tree.h"
#include "game/app/base/text/texts.h"
#include "game/chara/growth/ancestor_card.h"
#include "game/chara/helper.h"
#include "game/chara/model.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/tree.h"
#include "game/menu/bars/effect_background.h"
#include "game/menu/dialog_node.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"

namespace {

// The numbers in the widgets' names, in the order of the server's list: the parents first.
constexpr int kRelationShip[] = {5, 6, 1, 2, 3, 4};

// Ancestor data is read once, when the node is constructed, and every row is drawn from that copy.
// A row index from 0 to 5 picks both the entry in the server's list and, through kRelationShip,
// the numbered widgets that show it.
class CFamilyTree : public CMenuDialogBaseNode {
public:
    // Fails before anything is built if the param is of another kind. The card has to exist before
    // the rows are set up, since the tap handlers of their icons open it.
    bool Initialize(Ref* param) {
        auto* given = CFamilyTreeParam::Of(param);
        if (!given) return false;
        auto* background = CBackGroundEffectPlayer::create();
        background->Initialize("UI/chara_detail_bg_effect.json", /*playEffects=*/true,
                               /*withBackdrop=*/false);
        addChild(background, -2);
        CMenuDialogBase::Initialize(this, "UI/chara_detail_familytree_2.json");
        AnimeMode(nAnimeMode::None);
        Show(true);
        addChild(card_ = CFamilyTreeDetail::create(), 1);

        // Whichever branch runs fills the same "panel_chara" and name text.
        given->kind == tFamilyTree::kChara ? ShowChara(given->id) : ShowEgg(given->id);
        for (size_t i = 0; i < std::size(kRelationShip); ++i) InitImagesAndNames(i);
        ShowNames();
        OnTap("button_change", Se::Tap, [this] {
            showsPlayers_ = !showsPlayers_;
            ShowNames();
        });
        // The first press only puts away an open card; the scene is popped when Close() reports
        // that there was nothing to close. Se::None keeps the binding silent, so the cancel sound
        // is heard only on leaving.
        OnBack(
            [this] {
                if (card_->Close()) return;
                gPlaySE(Se::Cancel);
                PopScene();
            },
            Se::None);
        // An empty list means that there is no tree to show. The dialog is pushed from the
        // scheduler because this node is still being initialized here and is not running yet.
        if (ancestors_.empty()) scheduleOnce("error", [this](float) { TellOfError(); });
        return true;
    }

private:
    void TellOfError() {
        std::string text = tStringParam::ValueConvertByBR("FamilyTree_AcquisitionError");
        PushScene("menu_familytree_errordialog", false,
                  TMenuDialog<std::string>::CInitParam::Create(this, text));
    }

    // Both records are looked up before anything is drawn, so an unknown id leaves the panel
    // untouched instead of half filled.
    void ShowChara(const std::string& id) {
        auto* record = tCharaParam::Find(id.c_str());
        auto* base = record ? record->FindBaseParam() : nullptr;
        if (!base) return;
        nsCharaHelper::AddModel(GetLayout("panel_chara"), id);
        SetText("txt_arienname_7", record->name);
        nsCharaHelper::SetElementIcon(GetRoot(), "img_icnzoku", base->element);
    }

    // The name is masked, and the element comes from the egg's own id, so both appear even when no
    // machine is found for the picture.
    void ShowEgg(const std::string& id) {
        SetText("txt_arienname_7", "???");
        nsCharaHelper::SetElementIcon(GetRoot(), "img_icnzoku", tEggParam::GetElement(id.c_str()));
        auto& machines = tUserBreedMachine::Instance().machines;
        // PushTreeScene stored the egg's childSlotId as sendSlotId before it asked for the tree,
        // so that number leads back to the machine.
        auto machine = std::ranges::find_if(
            machines, [](auto& one) { return one->childSlotId == tUserTree::Instance().sendSlotId; });
        Layout* place = GetLayout("panel_chara");
        if (machine == machines.end() || !place) return;
        ImageView* egg = ImageView::create(tEggParam::GetImagePath(id.c_str(), (*machine)->ashValue == 1));
        // With the centred default anchor, half the height puts the egg's lower edge on the
        // panel's origin: 200 high gives y = 100 and a bottom at 0.
        egg->setPosition(0, egg->getContentSize().height / 2);
        place->addChild(egg);
    }

    // Row 0 gives "img_charaicon_5" and row 2 gives "img_charaicon_1".
    ImageView* Icon(const char* name, size_t row) const {
        return GetImage(name + std::to_string(kRelationShip[row]));
    }
    // The panel of a row is reached as the parent of its alien icon. Null if the icon is absent or
    // its parent is no Widget.
    Widget* Place(size_t row) const {
        ImageView* alien = Icon("img_charaicon_", row);
        return alien ? dynamic_cast<Widget*>(alien->getParent()) : nullptr;
    }
    // Null for a row that the list doesn't reach: with two entries, rows 2 to 5 have none. The
    // pointer stays valid as long as the node, because ancestors_ is const and never reallocates.
    const tTreeData* Ancestor(size_t row) const {
        return row < ancestors_.size() ? &ancestors_[row] : nullptr;
    }

    // An ancestor without a charaId still gets its frame and friend label, but keeps the
    // placeholder icons and can't be tapped.
    void InitImagesAndNames(size_t row) {
        ImageView *alien = Icon("img_charaicon_", row), *owner = Icon("img_icnuser_", row);
        Widget* place = Place(row);
        const tTreeData* ancestor = Ancestor(row);
        // Placeholders come first: the early returns below leave them standing, and they fill the
        // time until the asynchronous loads are done.
        CAppUIUtil::SetImageAuto(alien, "chara/chr_no_icon.png");
        CAppUIUtil::SetImageAuto(owner, "chara/prf_no_icon.png");
        CAppUIUtil::SetVisible(place, "img_frm1", ancestor != nullptr);
        if (!ancestor) return;
        CFriendWidget::FriendTypeSetUp(CAppUIUtil::GetText(place, "txt_frend"),
                                       CAppUIUtil::GetImage(place, "img_frm1"), ancestor->userId);
        if (ancestor->charaId.empty()) return;
        nsCharaHelper::SetCharaIconAsyncLoad(alien, tCharaParam::Find(ancestor->charaId.c_str()));
        nsCharaHelper::SetUserIconAsyncLoad(owner, ancestor);
        // ShowNames shows one of the two icons at a time, so both need the handler for the card to
        // open in either mode.
        for (ImageView* icon : {alien, owner})
            CAppUIUtil::OnTap(icon, Se::Tap, [this, ancestor] { card_->Open(*ancestor); });
    }

    // Runs once at the start and again after each switch. It only flips visibility and texts; the
    // pictures were set by InitImagesAndNames and are not loaded again.
    void ShowNames() {
        SetText("txt_top_1", showsPlayers_ ? gFamilyTree_User : gFamilyTree_Chara);
        for (size_t row = 0; row < std::size(kRelationShip); ++row) {
            CAppUIUtil::Show(Icon("img_charaicon_", row), !showsPlayers_);
            CAppUIUtil::Show(Icon("img_icnuser_", row), showsPlayers_);
            const tTreeData* ancestor = Ancestor(row);
            if (ancestor) CAppUIUtil::SetVisible(Place(row), "img_iconframe", showsPlayers_);
            auto* record = ancestor ? tCharaParam::Find(ancestor->charaId.c_str()) : nullptr;
            std::string name =
                showsPlayers_ ? (ancestor ? ancestor->name : "") : (record ? record->GetName() : "");
            // An absent ancestor, an unknown alien and an empty player name all end in the same
            // placeholder text.
            SetText(FormatText("txt_username_%d", kRelationShip[row]),
                    name.empty() ? gCommonText_EmptyDNA : name);
        }
    }

    const std::vector<tTreeData> ancestors_ = tUserTree::Instance().trees;
    CFamilyTreeDetail* card_ = nullptr;
    bool showsPlayers_ = false;
};

// The name must stay the one that PushTreeScene pushes.
const CSceneFactoryMethod kScene("menu_familytree", SceneOf<CFamilyTree>);

}  // namespace
