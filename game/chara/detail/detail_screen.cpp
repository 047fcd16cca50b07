// "menu_charadetail_custom": one alien in full, whoever's it is. Its parts change the player's own at once;
// every way out of the screen first tells the server.
#include "game/app/base/flow/call.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/chara/detail/part.h"
#include "game/chara/growth/tree_button.h"
#include "game/chara/helper.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/breed/breed_main.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/routes/params/chara/detail_update.h"
#include "game/menu/routes/params/chara/egg_detail.h"
#include "game/menu/routes/params/chara/list_update.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/look.h"
#include "game/ui/list/index_view.h"
#include "game/ui/xae/xae.h"

using namespace nsCharaDetailHelper;
using namespace nsCharaParts;
using eChangeAnime = CGlobalMenuManager::eChangeAnime;

namespace {

// The screen owns the parameter and the list of parts, and the parts reach it only through the
// actions it hands them. A change in a part comes back as an update, which reads the alien from
// the player's data and passes it to the list. Most exits go through CharaCommunicate, so the next
// scene opens after the pending request is done.
class CCharaDetailLayout_Custom : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);
    // It stays to be seen until the next screen is there.
    void AnimeOut(Done done) override { callIfSet(done); }

private:
    void InitPartsUI();
    void InitGrowthPages();
    void InitBackGround();
    void SetTutorial();
    void ReInitStatuses(eUpdateType type);

    // Runs the action on the frame after the server has heard of what is pending.
    void CharaCommunicate(std::function<void()> action);
    void SendPending(std::function<void()> then);
    // From the colosseum some ways are closed; tells the player if this one is.
    bool IsAllowed(unsigned bit);

    void PushBackButton();
    void BackScene();
    void PushPersonalReSet();
    void ReplaceEggDetail();
    void MoveAwakeSelect();
    void PushBreedScene();

    // Its screen member is written to while the screen is open: isChanged gathers whether anything
    // was altered, and is read on the way back or handed on to the egg's screen.
    RefPtr<CCharaDetailParam> param_;
    CPartsUIList* parts_ = nullptr;
    // Set by the first step back and not cleared again.
    bool isLeaving_ = false;
};

bool CCharaDetailLayout_Custom::Initialize(Ref* param) {
    param_ = CCharaDetailParam::Of(param);
    // Nothing has been built or cleared yet when this fails.
    if (!param_ || !param_->chara) return false;
    // This must come before the parts are built: the lock part writes the lock value to send in
    // its Init, and clearing later could wipe it.
    tUserChara::Instance().ClearSendingParam();
    CMenuDialogBase::Initialize(this, "UI/chara_detail_custom_5.json");
    AnimeMode(nAnimeMode::None);
    Show(true);
    // The parts come before the pages: they look up their widgets and hide those left out while
    // the layout is still as it was loaded. InitGrowthPages then moves three of the panels into
    // the pages.
    InitPartsUI();
    InitGrowthPages();
    InitBackGround();
    OnBackKey(
        [this] {
            // An open view inside a part takes the key first; the screen is left only when no part
            // wants it.
            if (!parts_->KeyBack()) PushBackButton();
        },
        Se::None);
    SetTutorial();

    gFadeInNext(nullptr);
    if (param_->screen.movesMenuBars) CGlobalMenuManager::ChangeAnime(eChangeAnime::HideAll);
    callIfSet(param_->onShown);
    return true;
}

void CCharaDetailLayout_Custom::InitPartsUI() {
    // The closures hold a plain pointer to the screen, which is the parent of the list that keeps
    // them. Those that lead to another scene mostly go through CharaCommunicate, so that care
    // given here reaches the server before the other scene asks for data.
    tActions actions{
        .update = [this](eUpdateType type) { ReInitStatuses(type); },
        .back = [this] { PushBackButton(); },
        .showEgg =
            [this] {
                // The permission is checked first, so a refused tap shows the warning and sends
                // nothing.
                if (IsAllowed(tCharaDetail::kMayOpenEgg)) CharaCommunicate([this] { ReplaceEggDetail(); });
            },
        .showFamilyTree =
            [this] {
                CharaCommunicate([this] { nsCharaHelper::PushTreeScene(*param_->chara, param_->ownerId); });
            },
        .breed = [this] { PushBreedScene(); },
        .resetFood = [this] { PushPersonalReSet(); },
        .awake = [this] { CharaCommunicate([this] { MoveAwakeSelect(); }); },
        .lackGold =
            [this](int missing) {
                // The missing amount is captured by value, since the action may run after this
                // call has returned.
                CharaCommunicate(
                    [this, missing] { CGameTool::Scene::PushShortage<nsScreen::CShopGold>(this, missing); });
            },
        .obtainItem =
            [this](const std::string& itemId) {
                auto showBars = [] { CGlobalMenuManager::ChangeAnime(eChangeAnime::ShowAll); };
                // The item id arrives as a reference and is copied into the closure, because the
                // request may outlast the caller's string.
                if (IsAllowed(tCharaDetail::kMayObtainItems))
                    CharaCommunicate(
                        [itemId, showBars] { CGameTool::Scene::PushItemObtain(itemId, showBars); });
            },
    };
    // The list copies the detail. Later changes to the alien reach the parts through its ReInit
    // and not through param_.
    addChild(parts_ = CPartsUIList::create(GetRoot(), *param_, std::move(actions)));
}

void CCharaDetailLayout_Custom::InitGrowthPages() {
    static constexpr const char* kPages[] = {"panel_grow_food", "panel_grow_training", "panel_grow_special"};
    // Has is satisfied by any one of the bits it is given, so asking for both parts takes two
    // calls.
    bool grows = param_->Has(tCharaDetail::kFeedingPart) && param_->Has(tCharaDetail::kTrainingPart);
    ShowWidget("img_board_detail", grows);
    ShowWidget("img_board_collect", param_->Has(tCharaDetail::kCollectionLook));
    if (!grows) return;

    auto fill = [this](Layout* page, int index) {
        // The panel is held by a reference while it moves from its old parent to the page. A panel
        // that is not in the layout leaves its page empty.
        if (RefPtr<Widget> content = GetWidget(kPages[index])) page->addChild(content.get());
    };
    UIIndexView* view =
        CGameTool::IndexView::CreateByPanel(GetLayout("panel_1"), std::size(kPages), fill,
                                            /*loop=*/false, ScrollView::Direction::Horizontal);
    if (!view) return;
    view->setClippingEnabled(true);
    view->setChildFocusDistance(
        std::numeric_limits<float>::max());  // food is dragged without turning the page
    // An arrow is shown only where there is a page to go to. With three pages, index 0 shows the
    // right one, index 1 both, and index 2 the left one.
    auto showArrows = [this](UIIndexView* pages) {
        ShowWidget("button_left", pages->GetCurrentIndex() > 0);
        ShowWidget("button_right", pages->GetCurrentIndex() + 1 < pages->NumItems());
    };
    showArrows(view);
    // The closure remembers the page last shown, starting at 0. Going from 0 to 1, exchange gives
    // 0, which differs, so the sound plays and the arrows change; a touch that ends on page 1
    // again gives 1 and does nothing.
    view->addEventListenerIndexMoveStart([showArrows, shown = 0](UIIndexView* moved) mutable {
        const int page = moved->GetCurrentIndex();
        if (std::exchange(shown, page) == page) return;  // after any touch it comes to rest
        gPlaySE("se_004_swipe");
        showArrows(moved);
    });
    for (auto [name, step] : {std::pair{"button_left", -1}, {"button_right", 1}}) {
        // The arrows have no tap sound, as the listener above plays the swipe when the page
        // changes.
        Widget* arrow = OnTap(name, Se::None, [view, step = step] {
            view->MoveToOffset(step, /*animated=*/true, /*fire=*/true);
        });
        CAppActionUtil::CursorLRMove(arrow, step < 0);
    }
}

void CCharaDetailLayout_Custom::InitBackGround() {
    // The whole value is compared here, not single bits. A type that carries any further bit
    // beside one of these gets the picture of the current planet.
    unsigned type = param_->selectType;
    bool isStudio = type == tCharaDetail::kWon || type == tCharaDetail::kLibrary;
    std::string picture = isStudio                       ? "UI/bg/menu/bg_training.png"
                          : type == tCharaDetail::kOther ? "UI/bg/bg_cmn02.png"
                                                         : CGlobalBgManager::GetCurrentPlanetBgPath(0);
    ImageView* background = CAppUIUtil::SetImageAuto(GetRoot(), "img_bg", picture);
    if (!background || !isStudio) return;
    CAppXae* effect = CAppXae::create("tb001_001");
    // The effect becomes a child of the background, so the origin of the root is taken to world
    // space and from there into the background's own space. It thus sits at the root's origin
    // wherever the picture lies.
    effect->setPosition(background->toLocal(GetRoot()->toWorld({})));
    background->addChild(effect);
    effect->Play(0, true);
}

void CCharaDetailLayout_Custom::SetTutorial() {
    auto text = [](const char* key) { return tStringParam::ValueConvertByBR(key); };
    // Unlike Has, this wants every bit of the mask. With a mask of two bits, a type that has just
    // one of them does not match.
    auto hasAll = [this](unsigned bits) { return (param_->selectType & bits) == bits; };
    if (hasAll(tCharaDetail::kOtherAtHome)) {
        CTutorialTrait::Lead(CTutorialUtil::kHomeRecommend,
                             {
                                 {.text = text("Tutorial_SelectBreed_CharaDetail_00")},
                                 {.text = text("Tutorial_SelectBreed_CharaDetail_01")},
                                 {.target = [this] { return GetWidget("button_breed"); },
                                  .then = WithSound(Se::Decide, [this] { PushBreedScene(); })},
                             });
    } else if (hasAll(tCharaDetail::kOwn)) {
        // The back step needs no sound of its own, because PushBackButton plays one. The breeding
        // step above adds it, since PushBreedScene is silent.
        CTutorialTrait::Lead(
            CTutorialUtil::kFirstBattle,
            {
                {.text = text("Tutorial_Generation_CharaDetail_00")},
                {.target = [this] { return GetWidget("button_back"); }, .then = [this] { PushBackButton(); }},
            });
    }
}

void CCharaDetailLayout_Custom::ReInitialize(Ref* param) {
    auto* update = CUpdatePartsParam::Of(param);
    // A missing parameter, or one that is no CUpdatePartsParam, counts as a plain refresh.
    ReInitStatuses(update && update->isAwakened ? kAwakened : kRefresh);
    // Another scene may have brought the bars back, so they are hidden again. Once the player is
    // leaving they are left alone, or this would work against BackScene, which shows them.
    if (!isLeaving_ && param_->screen.movesMenuBars) CGlobalMenuManager::ChangeAnime(eChangeAnime::HideAll);
}

void CCharaDetailLayout_Custom::ReInitStatuses(eUpdateType type) {
    // Only the player's own alien can be read again from the player's data. That of another owner
    // stays as it was given.
    if (param_->owner || param_->ownerId != tUserStatus::Instance().userId) return;
    // The slot may be empty by now or hold a different alien, so the unique id must match as well.
    // param_->chara itself keeps the record from the opening and serves only to find the current
    // one.
    auto now = tUserChara::Instance().GetUserCharaBySlotId(param_->chara->slotId);
    if (now && now->UniqueId() == param_->chara->UniqueId()) parts_->ReInit(type, *now);
}

// The reference keeps the screen alive while the request is under way. If it has left the stage by
// the time of the answer, the action is dropped, as it would push or replace scenes on behalf of a
// screen that is gone.
void CCharaDetailLayout_Custom::CharaCommunicate(std::function<void()> action) {
    SendPending(CreateCharaCommunicateFunc([held = RefPtr(this), action] {
        if (held->isRunning()) action();
    }));
}

void CCharaDetailLayout_Custom::SendPending(std::function<void()> then) {
    // With nothing pending there is no request, and the continuation is called at once.
    if (!tUserChara::Instance().isSendPending) return then();
    // Noted before the request goes out, so that the continuation already sees it. After a
    // feeding, for example, stepping back passes through here and BackScene then tells the list
    // that something changed.
    param_->screen.isChanged = true;
    CSceneManager::SafePush("chara_care_t", CreateNetParam_CharaUpdate(std::move(then)));
}

// A refusal puts the warning on top of this screen and the caller simply stops.
bool CCharaDetailLayout_Custom::IsAllowed(unsigned bit) {
    if (!param_->Has(bit)) addChild(GetColossemuWarningDialog());
    return param_->Has(bit);
}

void CCharaDetailLayout_Custom::PushBackButton() {
    // The button and the back key both lead here, and the request can take a while. A second press
    // would otherwise pop one scene too many.
    if (std::exchange(isLeaving_, true)) return;
    gPlaySE(Se::Cancel);
    CharaCommunicate([this] { BackScene(); });
}

void CCharaDetailLayout_Custom::BackScene() {
    // A copy, because the closure may run after a fade, when this screen need not exist any more.
    // It is taken after the request, so isChanged is final.
    const tAlienScreen screen = param_->screen;
    auto leave = [screen] {
        if (screen.movesMenuBars) CGlobalMenuManager::ChangeAnime(eChangeAnime::ShowAll);
        if (screen.back == tAlienScreen::kToHome) return CSceneManager::SafeReplace("menu_home");
        // The scene below gets a parameter only when it is a list that wants to know of changes;
        // otherwise it gets null.
        CSceneManager::SafePop(screen.back == tAlienScreen::kToChangedList
                                   ? CUpdateListParam::create(screen.isChanged)
                                   : nullptr);
    };
    // The way home waits for a running fade and then fades out before the scene is replaced. The
    // other ways pop at once.
    screen.back == tAlienScreen::kToHome ? gAfterFade([leave] { gFadeOut(leave); }) : leave();
}

void CCharaDetailLayout_Custom::PushPersonalReSet() {
    // The slot to reset is written only when this runs. Set any earlier, it would be lost with the
    // rest of what the first request empties.
    auto reset = [slotId = param_->chara->slotId] {
        tUserChara::Instance().sendSlotId = slotId;
        CSceneManager::SafePush("chara_reset_t",
                                CreateNetParam_CharaUpdate(CreateCharaCommunicateFunc(nullptr)));
    };
    // Set by hand, since SendPending does so only when something was pending, and the reset is a
    // change in any case.
    param_->screen.isChanged = true;
    // Behind the end of the first request, which empties what the second is to say.
    CharaCommunicate([reset] { CAppCall::RegistOnce(reset); });
}

void CCharaDetailLayout_Custom::ReplaceEggDetail() {
    // Looked up again at the time of leaving; without an egg the screen just stays.
    auto machine = tUserBreedMachine::Instance().Find_ParentSlotId(param_->chara->slotId);
    if (!machine) return;
    // The egg's screen takes the place of this one, so it is given the same way back and the
    // change flag gathered so far. The reference keeps the parameter alive through the fade.
    gFadeOut([egg = RefPtr(CEggDetailParam::create(param_->screen, machine))] {
        CSceneManager::SafeReplace("menu_eggdetail", egg.get());
        gFadeIn();
    });
}

void CCharaDetailLayout_Custom::MoveAwakeSelect() {
    // The screen must outlive the fade, because the closure still reads its parameter.
    gFadeOut([held = RefPtr(this)] {
        const tUserCharaOne& chara = *held->param_->chara;
        held->param_->screen.isChanged = true;
        // Hidden only once the picture is dark. The selection is pushed on top, so this screen
        // stays below it and is still there afterwards.
        held->Show(false);
        CSceneManager::SafePush("menu_charalist_awakeselect",
                                nsChara::List::CInitParamAwakeSelect::create(chara.charaId, chara.slotId));
    });
}

void CCharaDetailLayout_Custom::PushBreedScene() {
    const tFriend& others = tFriend::Instance();
    auto partner = tFriend::Find(others.visitors, param_->ownerId);  // who visits need not be a friend
    if (!partner) partner = others.Find(param_->ownerId).first;
    // Without a partner nothing may change, so this stands before home is hidden.
    if (!partner) return;
    CSceneManager::SetSceneVisible("menu_home", false);
    CSceneManager::SafeReplace("menu_breed_main", CBreedMainParam::create(partner));
}

// Constructed at program start, this registers the screen under the name by which other scenes
// open it.
const CSceneFactoryMethod kScene("menu_charadetail_custom", SceneOf<CCharaDetailLayout_Custom>);

}  // namespace
