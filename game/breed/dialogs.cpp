// The small windows of breeding. The first two send the request for a partner whom the player has chosen.
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_manager.h"
#include "game/breed/location.h"
#include "game/breed/params.h"
#include "game/breed/rules.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/people/contact.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/dialog_node.h"
#include "game/menu/item_view.h"
#include "game/menu/message_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {
namespace {

// Reads the state that the last reply left behind, so it only means something once a request has
// ended.
bool hasBred() { return tUserBreed::Instance().stateValue == BreedSuccess; }

// They are there at once.
class CBreedDialog : public CMenuDialogBaseNode {
protected:
    // The animation is switched off before the layout is opened. `AnimeIn` is still called, as the
    // dialog's way in.
    void Open(const char* layoutPath, nBackMask backMask, int zOrder = 0) {
        AnimeMode(nAnimeMode::None);
        CMenuDialogBase::Initialize(this, layoutPath, zOrder, backMask);
        AnimeIn();
    }
};

// Asks whether the fee is to be paid for the chosen partner and, on OK, sends the request as a
// scene on top. The callbacks of that scene only set flags; `ReInitialize` reads them once this
// dialog is in front again and decides how to close.
class CBreedSelectDialog : public CBreedDialog {
public:
    bool Initialize(Ref* param) {
        // Copied, because the choice is needed again when the button is tapped. Without the
        // parameter a default choice stands.
        if (auto* given = CBreedChoiceParam::Of(param)) choice_ = *given;
        Open("UI/dialog_common_consumption.json", nBackMask::Dark);
        CItemView(GetRoot()).Gold();
        // A partner may have no such character; the dialog then asks without an icon.
        if (auto partner = choice_.partner.Chara_Combat())
            AskAbout(GetRoot(), tCharaParam::GetIconPath(partner->charaId.c_str()));
        CAppUIUtil::SetText(GetRoot(), "txt_1", FormatText(gBreedText_Fee_Dialog, choice_.fee), true);
        CAppUIUtil::SetButtonText(GetButton(1), gCommonText_OK);
        CAppUIUtil::SetButtonText(GetButton(2), gCommonText_Cancel);
        OnTap(1, Se::Decide, [this] { Breed_Communication(); });
        OnTap(2, Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        return true;
    }

    // When the request has ended.
    void ReInitialize(Ref*) {
        // Three outcomes. Success closes with `kDone` for the scene below, and a failed request
        // closes without a result. Otherwise a reply has come whose state isn't success, and the
        // player is told why before the dialog closes.
        if (succeeded_) return PopScene(true, CBreedChoiceParam::create(tBreedChoice::kDone));
        if (failed_) return PopScene();  // the player has read why
        CCommonDialogEx::create(
            tStringParam::ValueConvertByBR(ResponseKey(tUserBreed::Instance().stateValue)),
            [dialog = WeakPtr(this)] {
                if (dialog) dialog->PopScene();
            });
    }

private:
    void Breed_Communication() {
        // Hidden and deaf to the back key while the request runs. Neither is undone here, because
        // every path of `ReInitialize` ends in closing.
        ShowWidget("img_window", false);
        EnableKeyback(false);
        const auto helper = choice_.partner.Chara_Combat();
        tFriend& target = tFriend::Instance();
        // The request takes no arguments of its own: partner, slot and price are left in the
        // shared user data, so they must be set before the scene is pushed.
        target.sendUserId = choice_.partner.userId;
        // Without a helper the slot is `kNoAlien` and the id an empty string.
        target.sendSlotId = helper ? helper->slotId : kNoAlien;
        target.sendUqId = helper ? helper->UniqueId() : "";
        tUserBreed::Instance().sendPrice = choice_.fee;
        PushScene("menu_breed_select_t", false,
                  CNetParam::create(
                      nullptr, [this] { succeeded_ = hasBred(); }, [this] { failed_ = true; }));
    }

    tBreedChoice choice_;
    bool succeeded_ = false, failed_ = false;
};

// Asks nothing.
class CBreedTutorialDialog : public CBreedDialog {
public:
    bool Initialize(Ref* param) {
        tTutorialBreeding breeding;
        if (auto* given = CTutorialBreedingParam::Of(param)) breeding = *given;
        Open("UI/template.json", nBackMask::Clear, 1);
        // Set even when nothing is sent from here.
        tUserBreed::Instance().sendPrice = breeding.fee;
        if (breeding.sends)
            PushScene("menu_breed_recomend_tutorial_t", false,
                      CNetParam::create(nullptr, [this] { succeeded_ = hasBred(); }));
        return true;
    }

    // Closes in either case. The scene below gets `kDoneInTutorial` after a success and null
    // otherwise, which also covers a request that never called back.
    void ReInitialize(Ref*) {
        PopScene(true, succeeded_ ? CBreedChoiceParam::create(tBreedChoice::kDoneInTutorial) : nullptr);
    }

private:
    bool succeeded_ = false;
};

// No meeting gives an empty text, and several give only their number. A single one names the
// friend and the present: its text takes name, item and count in that order.
std::string firstMeetText(const std::vector<tContactData>& met) {
    constexpr const char* kKey = "gFirstMeet_Single";
    if (met.empty()) return "";
    if (met.size() > 1) return FormatText(tStringParam::ValueMulti(kKey, met.size()), met.size());
    const tContactData& one = met.front();
    // An unknown item leaves the name of the present blank, but the count is still passed on.
    const tItemParam* item = tItemParam::Find(one.itemId.c_str());
    const std::string present =
        item ? tIrregularNounsParam::GetMultiplyName(item->GetName(), one.itemCount) : "";
    return FormatText(tStringParam::Value(kKey), CAppUIUtil::Unmarked(one.name), present, one.itemCount);
}

class CBreedFirstMeet : public CBreedDialog {
public:
    bool Initialize(Ref*) {
        Open("UI/dialog_common_first_meet.json", nBackMask::Dark);
        const std::string text = firstMeetText(tUserContact::Instance().contacts);
        CAppUIUtil::SetText(GetRoot(), "txt_1", tStringParam::StringConvertByBR(text.c_str()), true);
        auto close = [this] {
            // Cleared on closing, so the same meetings aren't announced again. Both the button and
            // the back key come through here.
            tUserContact::Instance().contacts.clear();
            PopScene();
        };
        OnTap(1, Se::Decide, close);
        OnBackKey(close, Se::Decide);
        return true;
    }
};

// Goes by itself when there is nothing to ask for.
class CBreedGpsDialog : public CBreedDialog {
public:
    // With GPS on, no layout is opened and the scene leaves after a tenth of a second, not from
    // within `Initialize`. The animation has to be switched off here because `Open`, which does it
    // otherwise, is skipped.
    bool Initialize(Ref*) {
        if (IsGpsEnabled()) {
            AnimeMode(nAnimeMode::None);
            scheduleOnce(
                "timeout", [this](float) { PopScene(); }, 0.1f);
            return true;
        }
        Open("UI/dialog_common_single.json", nBackMask::Clear);
        SetText("txt_main", gBreedGPSDialog);
        SetText("txt_1", gCommonText_OK);
        OnTap(1, Se::Decide, [this] { PopScene(); });
        return true;
    }
};

class CBreedReGpsConnect : public CBreedDialog {
public:
    bool Initialize(Ref*) {
        Open("UI/dialog_common_double.json", nBackMask::Clear, 1);
        SetText("txt_main", gBreedGPSReDialog);
        SetText("txt_1", gBreedGPSReacquisition);
        SetText("txt_2", gCommonText_Stop);
        OnTap(1, Se::Decide, [] {});
        OnTap(2, Se::Cancel, [this] {
            // Goes back to the main scene of breeding if that is among the open ones, closing
            // whatever lies between; otherwise only this dialog closes.
            CSceneManager::SearchScene("menu_breed_main") ? PopRepeatScene("menu_breed_main") : PopScene();
        });
        return true;
    }
};

// The exchange that it offers is the shop's business; its button only sounds.
class CBreedMoneyShortageDialog : public CBreedDialog {
public:
    bool Initialize(Ref*) {
        Open("UI/breed_select_dialog.json", nBackMask::Dark);
        SetText("txt_1", "ゴールドが足りません。");
        SetText("txt_2", "宇宙石をゴールドに変換しますか?");
        SetText("txt_ok", "ゴールド変換");
        ShowWidget("txt_0000", false);
        ShowWidget("img_stn", false);
        OnTap(1, Se::Decide, [] {});
        OnTap(2, Se::Cancel, [this] { PopScene(); });
        return true;
    }
};

// Ties each dialog to its scene name. A new dialog needs a row here, and a renamed one needs the
// same change wherever it is opened by name.
const CSceneFactoryMethod kScenes[] = {
    {"breed_select_dialog", SceneOf<CBreedSelectDialog>},
    {"breed_tutorial_dialog", SceneOf<CBreedTutorialDialog>},
    {"breed_first_meet", SceneOf<CBreedFirstMeet>},
    {"breed_gps_dialog", SceneOf<CBreedGpsDialog>},
    {"breed_gps_re_connect", SceneOf<CBreedReGpsConnect>},
    {"breed_money_shortage_dialog", SceneOf<CBreedMoneyShortageDialog>},
};

constexpr int kTimesChosen = 10;  // no reply tells

// Messages that need no class of their own: each name has a function that yields the text. The
// parameter is ignored by both.
const CMessageScenes kMessages{
    {"breed_failure_dialog", [](Ref*) { return gBreedText_Failure; }},
    {"breed_fee_grant_dialog",
     [](Ref*) {
         // The first line of the message comes out as 交配相手に10回選ばれました。
         return FormatText("交配相手に%d回選ばれました。\n交配料がプレゼントボックスに\n送られました。",
                           kTimesChosen);
     }},
};

}  // namespace
}  // namespace nsMenu::nsBreed
