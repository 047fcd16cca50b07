// The parts that are buttons, and the two panels that buttons open.
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/stage/action_util.h"
#include "game/chara/detail/part.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/growth/dna_board.h"
#include "game/chara/growth/tree_button.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/user/chara/breed.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/time_count.h"

using namespace CAppUIUtil;

namespace nsCharaParts {
namespace {

// The button never changes its own picture on a tap. The toggle changes the player's record, and
// the update action makes the screen fetch that record and hand it to the list, which calls ReInit
// here.
class CPartsLockButton : public CCharaDetailPartsUI {
public:
    void Init() override {
        OnTap(Root(), "button_lok", Se::Tap, [this] {
            nsChara::ToggleLock(Chara().slotId);
            Actions().update(kRefresh);
        });
        // The first picture and the first lock value to send are set by the same code as later
        // ones.
        ReInit(kRefresh);
    }

    void ReInit(eUpdateType) override {
        tUserChara::Instance().sendLock = Chara().lockValue;  // every request about the alien says it
        SetButtonImageAuto(Root(), "button_lok",
                           Chara().lockValue == 1 ? "btn_lok01b.png" : "btn_lok01a.png");
    }
};

// A panel with its button, which is lit while it is open.
class CPartsPanel : public CCharaDetailPartsUI {
public:
    // The list calls this on both panels at each tap, with true for the one whose button was
    // tapped. A tap on the open panel gives true && !true and closes it; the other panel gets
    // false and closes too.
    bool TapGroupUniq(bool selected) override {
        Open(selected && !isOpen_);
        return isOpen_;
    }

protected:
    // The tap goes to the list and not straight to Open, since the other panel has to close as
    // well. Call this in Init, because Open works on the widgets kept here.
    Widget* Bind(const char* button, const char* panel, CPartsUIList::ePanel which) {
        button_ = OnTap(Root(), button, Se::Tap, [this, which] { List().TapPanel(which); });
        return panel_ = GetWidget(Root(), panel);
    }

    // The open look of the button is its not-bright state, hence the negation.
    virtual void Open(bool open) {
        isOpen_ = open;
        CAppUIUtil::Show(panel_, open);
        if (button_) button_->setBright(!open);
    }

private:
    Widget *button_ = nullptr, *panel_ = nullptr;
    bool isOpen_ = false;
};

class CPartsSpAtk : public CPartsPanel {
public:
    void Init() override {
        Widget* panel = Bind("button_spatk", "panel_skill", CPartsUIList::kSkillPanel);
        // The texts are filled once, in Init. An alien without a special attack gets two empty
        // lines.
        auto* attack = Status().Param().FindSpAttackParam();
        SetText(panel, "txt_skill_name", attack ? CAppTool::StringConvertByBR(attack->name) : "");
        SetText(panel, "txt_skill_content", attack ? CAppTool::StringConvertByBR(attack->text) : "");
    }

    void ReInit(eUpdateType type) override {
        // Awakening brings the DNA panel forward, and the two share a place, so this one gives
        // way. Neither goes through TapPanel here, so the saved choice of panel stays as it was.
        if (type == kAwakened) Open(false);
    }
};

class CPartsDNA : public CPartsPanel {
public:
    void Init() override {
        Bind("button_personal", "panel_dna", CPartsUIList::kDnaPanel);
        // One class serves both DNA bits of the select type; the last argument tells the board
        // which of the two cases it is.
        board_.Initialize(Root(), Detail().ownerId, Chara(), Detail().Has(tCharaDetail::kEditableDnaPart));
        board_.ChangeCommunicate_Care();
        // A release changes what the traits add to the status, so the whole list is shown anew,
        // this board included.
        board_.onReleased = [this] { Actions().update(kDnaReleased); };
    }

    void ReInit(eUpdateType type) override {
        // The board gets the new copy of the alien before the panel may open, so it does not open
        // on the old one.
        board_.ReInitialize(Chara());
        if (type == kAwakened) Open(true);
    }

    bool KeyBack() override { return board_.KeyBack(); }

private:
    void Open(bool open) override {
        // The board goes back to its default view as it closes, so the next opening does not begin
        // where the last one stopped. The board must be initialized by then: the list opens and
        // closes panels only after the Init of its parts.
        if (!open) board_.DefaultView();
        CPartsPanel::Open(open);
    }

    CCharaDNABoard_Custom board_;
};

// The egg that the alien is a parent of.
class CPartsEggIcon : public CCharaDetailPartsUI {
public:
    void Init() override {
        // Null when the alien is not a parent in the breeding machine. Then both widgets are
        // hidden and neither the timer nor the tap is set up.
        auto machine = tUserBreedMachine::Instance().Find_ParentSlotId(Chara().slotId);
        for (const char* name : {"img_egg", "img_txtfrm2"}) SetVisible(Root(), name, machine != nullptr);
        if (!machine) return;
        CTimeHH02MMCount::create(GetText(Root(), "txt_timer_num"), machine->hatchTime, [this] {
            SetText(Root(), "txt_timer_num", gEggDetail_Hatch, /*withTags=*/true);
        });
        // The picture depends on the child's egg id and on whether the ash value is exactly 1.
        ImageView* egg =
            SetImageAuto(Root(), "img_egg",
                         tEggParam::GetUiImagePath(machine->childEggId.c_str(), machine->ashValue == 1));
        CAppActionUtil::CursorUDMove(egg);
        OnTap(egg, Se::Decide, Actions().showEgg);
    }
};

class CPartsFamilyTreeButton : public CCharaDetailPartsUI {
public:
    void Init() override {
        nsCharaHelper::InitTreeButton_Chara(Chara(), Detail().ownerId, GetButton(Root(), "button_kkz"),
                                            Actions().showFamilyTree);
    }
    // The button is set up again from the current alien, as the list has replaced its copy by
    // then.
    void ReInit(eUpdateType) override { Init(); }
};

class CPartsBreed : public CCharaDetailPartsUI {
public:
    void Init() override {
        OnTap(Root(), "button_breed", Se::Decide, Actions().breed);
        // The frame is shown when the machine has no room left.
        SetVisible(Root(), "img_txtfrm_3", tUserBreedMachine::Instance().IsFull());
    }
};

}  // namespace

CCharaDetailPartsUI* MakePartsLockButton() { return makeRef<CPartsLockButton>(); }
CCharaDetailPartsUI* MakePartsSpAtk() { return makeRef<CPartsSpAtk>(); }
CCharaDetailPartsUI* MakePartsDNA() { return makeRef<CPartsDNA>(); }
CCharaDetailPartsUI* MakePartsEggIcon() { return makeRef<CPartsEggIcon>(); }
CCharaDetailPartsUI* MakePartsFamilyTreeButton() { return makeRef<CPartsFamilyTreeButton>(); }
CCharaDetailPartsUI* MakePartsBreed() { return makeRef<CPartsBreed>(); }

}  // namespace nsCharaParts
