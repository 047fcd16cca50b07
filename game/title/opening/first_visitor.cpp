// Another player's alien comes to see the newcomer's. The guide introduces it, and a long press on it opens
// its details, where the first breeding begins. The screen stays beneath until that takes all menus away.
#include "engine/action/actions.h"
#include "game/app/base/dice.h"
#include "game/app/base/text/text.h"
#include "game/app/scene/fade.h"
#include "game/app/sound/sound.h"
#include "game/data/lists/deck_util.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/tutorial_fixture.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/people/friend.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_trait.h"
#include "game/ui/chara/chara_menu.h"
#include "game/ui/layout/image_trait.h"

namespace {

using eAnime = CCharaSpine::eAnime;

// SetState drives the scene: the guide's onTap passes in the number of the next step, and each
// state shows one message until kOpenDetail leaves for the details. The walk starts at state 4 and
// is over by state 6 at the latest.
class CTutorialHomeRecommend : public CMenuDialogBaseNode {
public:
    // The guide's onTap holds a bare this, so it has to be cut before the screen goes.
    ~CTutorialHomeRecommend() override { CloseGuide(); }
    bool Initialize(Ref*);

private:
    // One for each of the guide's messages, and the end.
    enum eState : unsigned { kGreeting, kWalkIn = 4, kHoldVisitor = 6, kOpenDetail };

    // A missing panel gives an empty area at 0, 0. The box is in world coordinates yet is used for
    // positions of children, so this node has to lie at the world's origin, unscaled.
    Rect AreaOf(const char* panel);
    CCharaMenu* CreateChara(const tUserCharaOne* chara, Vec2 place);
    void PutPhotoOnGuest();
    void SetState(unsigned state);
    void MoveCharacterSuitably();
    void FinishWalk();
    void CloseGuide();

    std::shared_ptr<tFriendData> visitor_;
    WeakPtr<CForceOperationTutorial> guide_;
    CCharaMenu *own_ = nullptr, *guest_ = nullptr;  // children
    Vec2 goal_;                                     // of the guest's walk
};

bool CTutorialHomeRecommend::Initialize(Ref*) {
    if (CTutorialUtil::IsFinished()) return false;  // the lesson's aliens would take the place of his own
    CMenuDialogBase::Initialize(this, "UI/tutorial_recommend.json");
    // Stands before the visitor and the deck are read, so that both come from the lesson's data.
    // There has to be at least one visitor, as front() on an empty list is undefined.
    CTestData::OverWrite("tutorial_recommend");
    visitor_ = tFriend::Instance().visitors.front();

    CCharaDeckUtil decks(&tUserChara::Instance(), &tUserDeck::Instance());
    own_ = CreateChara(decks.GetDeckCharaData(0, 0).get(), AreaOf("panel_mychara").center());
    own_->setFlippedX(true);  // towards the guest
    const Rect door = AreaOf("panel_other_1");
    guest_ = CreateChara(visitor_->Chara_Combat().get(), {door.x, door.y});
    PutPhotoOnGuest();

    guide_ =
        dynamic_cast<CForceOperationTutorial*>(CTutorialUtil::CreateTutorial(CTutorialUtil::kHomeRecommend));
    if (guide_) guide_->onTap = [this](unsigned step) { SetState(step); };
    // Without a guide nobody leads on, and without the layout the visitor stands where no finger gets.
    SetState(guide_ && GetRoot() ? kGreeting : kOpenDetail);

    gPlayBGMInLoop("bgm_035_story_intro", "bgm_035_story_loop");
    AnimeMode(nAnimeMode::None);
    AnimeIn();
    if (auto* bars = CGlobalMenuManager::pInstance()) bars->RequestVisible(/*show=*/false, /*animate=*/false);
    nsMenu::nsGlobal::gShowHomePlanet();
    gFadeIn();
    return true;
}

Rect CTutorialHomeRecommend::AreaOf(const char* panel) {
    Widget* widget = GetWidget(panel);
    return widget ? widget->getWorldBox() : Rect();
}

CCharaMenu* CTutorialHomeRecommend::CreateChara(const tUserCharaOne* chara, Vec2 place) {
    auto* model = CCharaMenu::create();
    // Without a character, or when loading fails, the model is still made and added, so own_ and
    // guest_ are not null afterwards.
    if (chara && model->Load(chara->charaId.c_str())) model->PlayAnime(eAnime::Idle, CCharaMenu::kForever);
    model->ShadowEnable(true);
    model->setPosition(place);
    addChild(model);
    return model;
}

void CTutorialHomeRecommend::PutPhotoOnGuest() {
    // Held by a counted reference, because leaving its parent could otherwise destroy the photo
    // before the guest takes it.
    RefPtr<Widget> photo = GetWidget("panel_photo_root");
    if (!photo) return;
    CImageTrait::SetData(photo.get(), "img_photo", *visitor_);
    photo->removeFromParent(/*cleanUp=*/false);
    // One body height above the guest's origin; as the guest's child it goes along on the walk.
    photo->setPosition(0, guest_->BodySize().height);
    guest_->addChild(photo.get());
}

// States below kOpenDetail use guide_ unchecked. Initialize sees to that by starting at
// kOpenDetail when there is no guide.
void CTutorialHomeRecommend::SetState(unsigned state) {
    if (state >= kOpenDetail) {
        gPlaySE(Se::Tap);
        // Comes before the models are removed: it cuts onTap, so no later tap can get here again
        // when own_ and guest_ are null.
        CloseGuide();
        for (CCharaMenu** model : {&own_, &guest_}) std::exchange(*model, nullptr)->removeFromParent();
        return CGameTool::Scene::PushCharaDetail_OtherFromHome(visitor_);
    }
    // The text's number is the state itself and the guide's is one higher: state 4 takes
    // "Tutorial_HomeRecommend_04" and passes 5.
    const std::string text =
        tStringParam::ValueConvertByBR(CAppTool::FStr("Tutorial_HomeRecommend_%02u", state).c_str());
    if (state == kWalkIn) MoveCharacterSuitably();
    if (state != kHoldVisitor) return guide_->SetMessage(state + 1, text);

    // A quick player can arrive here while the guest is still running. The walk is cut short, so
    // that the area measured next lies where the guest will stay.
    FinishWalk();
    // An empty node that only marks the place and size of the guest for the long press.
    RefPtr<Node> body = Node::create();
    body->setContentSize(guest_->BodySize());
    // The guest's origin is at the middle of its lower edge, so the area is anchored there too. A
    // body of 100 by 200 at 300, 50 covers x from 250 to 350 and y from 50 to 250.
    body->setAnchorPoint({0.5f, 0});
    body->setPosition(guest_->toWorld({}));
    guide_->SetMessage(state + 1, text, body.get(), /*longTap=*/true);
}

void CTutorialHomeRecommend::MoveCharacterSuitably() {
    const Rect area = AreaOf("panel_other_2");
    goal_.x = area.x + area.width * CAppTool::Rand(0);
    goal_.y = area.y + area.height * CAppTool::Rand(0);
    guest_->stopAllActions();
    // Flipped means facing right, as with own_ above, so the guest looks where it runs.
    guest_->setFlippedX(goal_.x > guest_->getPositionX());
    guest_->PlayAnime(eAnime::Run, CCharaMenu::kForever);
    guest_->runAction(Sequence::create(
        {Ease::create(kSineOut, MoveTo::create(1, goal_)), Call::create([this] { FinishWalk(); })}));
}

// Runs at the end of the walk and again at state 6; the second time changes nothing in its place.
// It relies on goal_, which MoveCharacterSuitably sets at state 4.
void CTutorialHomeRecommend::FinishWalk() {
    guest_->stopAllActions();
    guest_->PlayAnime(eAnime::Idle, CCharaMenu::kForever);
    guest_->setPosition(goal_);
}

void CTutorialHomeRecommend::CloseGuide() {
    // Emptying guide_ first makes a second call harmless, such as the destructor's after SetState
    // has already closed the guide. The weak pointer also gives null if the guide has gone by
    // itself.
    if (auto guide = std::exchange(guide_, nullptr)) {
        guide->onTap = nullptr;
        guide->AnimeOut();
    }
}

const CSceneFactoryMethod kScene("tutorial_homerecommend", SceneOf<CTutorialHomeRecommend>);

}  // namespace
