// After a breeding: the partners, each with a yes and a no. Those with a yes are asked to be friends, or real
// friends when they were met on the spot. Then comes the new egg.
#include "engine/ui/scroll_view.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/stage/screen.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/breed.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/social/friend/friend_limit.h"
#include "game/social/friend/result_dialog.h"
#include "game/social/player_panel.h"
#include "game/ui/dialog/common_dialog.h"

namespace {

// True when there is no room and none can be bought. The yes and no buttons are then hidden, and
// OK goes on without a request.
bool isFriendCustomFrameMax() { return nsFriendLimit::IsFull() && !nsFriendLimit::CanBuySlots(); }

// Asks who of the partners of a breeding is to become a friend.
class CBreedFriendRelation : public CAbstractTop {
public:
    bool Initialize(Ref*) {
        const tUserBreed& breed = tUserBreed::Instance();
        // A state of 0 stands for partners met on the spot. It decides the title, the request
        // scene and the success text.
        isReal_ = breed.matchState == 0;
        // One partner or none uses the single dialog; from two on it is the layout for several.
        isSingle_ = breed.targets.size() < 2;
        nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Breeding);
        CMenuDialogBase::Initialize(
            this, isSingle_ ? "UI/friend_shinsei_dialog_single.json" : "UI/friend_05_kizuna_apply.json", 0,
            nBackMask::Dark);
        SetFriendPanel(breed.targets);
        SetText(isSingle_ ? "txt_mtittle" : "txt_mtittle1",
                tStringParam::ValueConvertByBR(isReal_ ? "gCommonText_FriendType_Real"
                                                       : "gCommonText_FriendType_Normal") +
                    tStringParam::ValueConvertByBR("Request"));
        CAppUIUtil::OnTap(GetLayout("panel_buttons"), 1, Se::Decide, [this] { OnTouch_OK(); });
        UpdateText();
        AnimeMode(nAnimeMode::None);
        AnimeIn();
        return true;
    }

    // The network callbacks only set `state_`; what follows from it happens here, when this screen
    // is on top again. While the player is still choosing, room may have been bought, so the count
    // is shown afresh and OK can be pressed again.
    void ReInitialize(Ref*) {
        if (state_ == State::Choosing) UpdateText();  // from the shop
        if (state_ == State::Sent) TellResult();
        if (state_ == State::Failed) NextScene();
    }

private:
    enum class State { Choosing, Sent, Failed };
    struct tRequestUserData {
        std::string userId, name;
        bool isRequest = true;
    };

    void SetFriendPanel(const std::vector<tBreedTargetResult>& partners) {
        Widget* holder = GetWidget("panel");
        for (const tBreedTargetResult& partner : partners) {
            Layout* panel = CAppTool::pWidgetLayout("UI/friend_shinsei_panel.json", 0);
            if (!holder || !panel) return;
            // Each user is added together with a panel and none is removed later, so the index
            // captured by the buttons stays right.
            const size_t index = users_.size();
            users_.push_back({partner.userId, partner.name});

            const Size size = panel->getContentSize();
            // Panels are stacked from the top, with y counted from the bottom. Three of height 200
            // in a holder of 500 make a height of 600 and stand at 400, 200 and 0; a single one
            // stands at 500 - 200 = 300.
            const float height = std::max(size.height * partners.size(), holder->getContentSize().height);
            if (auto* list = dynamic_cast<ScrollView*>(holder)) list->setInnerSize({size.width, height});
            panel->setPosition(0, height - size.height * (index + 1));
            holder->addChild(panel);

            FillPlayerPanel(panel, partner.userId, partner, partner.charaId, partner.charaLevel);
            CFriendWidget::FriendTypeSetUp(panel, tFriend::Guest);
            for (bool yes : {true, false}) {
                Widget* button = CAppUIUtil::OnTap(panel, yes ? 1 : 2, Se::Cancel,
                                                   [=, this] { Choose(panel, index, yes); });
                CAppUIUtil::Show(button, !isFriendCustomFrameMax());
            }
            // Yes is the default for each partner, and this call also sets the brightness of the
            // buttons to match.
            Choose(panel, index, true);
        }
    }

    // The bright button is the one that can still be pressed.
    void Choose(Widget* panel, size_t index, bool yes) {
        users_[index].isRequest = yes;
        // After a yes button 2 is bright, after a no button 1.
        for (int number : {1, 2})
            if (Button* button = CAppUIUtil::GetButton(panel, number))
                button->setBright(yes == (number == 2));
    }

    void UpdateText() {
        SetText("txt_friendfrm_num", nsFriendLimit::CountText());
        if (!isSingle_) return;
        for (const char* hint : {"txt_1", "txt_2"}) ShowWidget(hint, isFriendCustomFrameMax());
    }

    std::vector<tRequestUserData> Chosen() const {
        // Filters a copy; `users_` keeps its order and size, on which the indices held by the
        // panels depend.
        auto chosen = users_;
        std::erase_if(chosen, [](auto& user) { return !user.isRequest; });
        return chosen;
    }

    void OnTouch_OK() {
        // With nobody chosen, or no way to get room, the egg comes next. With a full list the shop
        // is opened and the player presses OK again afterwards; if nothing is on sale, the egg
        // comes as well.
        if (Chosen().empty() || isFriendCustomFrameMax()) return NextScene();
        if (!nsFriendLimit::IsFull()) return PushFriendRequest();
        if (!nsFriendLimit::OfferSlots(this)) NextScene();
    }

    void PushFriendRequest() {
        std::string ids;
        // The ids are joined by commas with none in front: "12" and "34" become "12,34".
        for (auto& user : Chosen()) ids += (ids.empty() ? "" : ",") + user.userId;
        tFriend::Instance().sendUserId = ids;
        // Set before the push, so that `TellResult` doesn't read a result left from an earlier
        // request.
        tFriend::Instance().friendResult = kFriendDone;  // unless the server says otherwise
        auto* param = CNetParam::create(
            nullptr, [this] { state_ = State::Sent; }, [this] { state_ = State::Failed; });
        PushScene(isReal_ ? "menu_breed_realfriend_t" : "menu_breed_friend_t", false, param);
    }

    std::string SuccessText() const {
        const auto chosen = Chosen();
        // Several requests are told by their number, a single one by the partner's name. `front`
        // needs at least one entry, which `OnTouch_OK` ensures by sending nothing when `Chosen` is
        // empty.
        if (chosen.size() > 1)
            return FormatText(gEtcMenu_Friend_Request_Multiple, static_cast<int>(chosen.size()));
        const char* grade = isReal_ ? gCommonText_FriendType_Real : gCommonText_FriendType_Normal;
        return tIrregularNounsParam::TopTransform(grade, true) + " " +
               tIrregularNounsParam::TopTransform(gEtcMenu_Friend_Request_Single, false) + " to " +
               chosen.front().name + ".";
    }

    void TellResult() {
        const int code = tFriend::Instance().friendResult;
        auto* dialog =
            CCommonDialog::Message(IsFriendSuccess(code) ? SuccessText() : FriendErrorText(code).message,
                                   gCommonText_OK, CCommonDialog::kAnimeIn);
        // After a success and after an error alike, the button leads on to the egg.
        dialog->CloseOnTap(1, Se::Decide, [this] { NextScene(); });
        addChild(dialog);
    }

    void NextScene() {
        const tUserBreedMachine& machines = tUserBreedMachine::Instance();
        if (!machines.Find(machines.getMachineId())) return PopScene();  // no egg to show
        CGameTool::Scene::ToEggDetail(machines.getMachineId());
    }

    std::vector<tRequestUserData> users_;
    State state_ = State::Choosing;
    bool isReal_ = false, isSingle_ = true;
};

const CSceneFactoryMethod kScene("breed_friend_relation", SceneOf<CBreedFriendRelation>);

}  // namespace
