/*
 * Dresses up the window of a dialog: a picture in the guide's thoughts, or a cheering figure on
 * the window's upper edge. Both functions find their widgets by name in the layout they are given.
 * The figure comes from the last battle or the decks; without one, nothing is added.
 */
#include "game/menu/dialog_figures.h"

#include "engine/ui/widgets.h"
#include "game/data/lists/deck_util.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/menu_temp.h"
#include "game/ui/chara/chara_menu.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/xae/xae.h"

namespace {

constexpr float kBannerWidth = 400, kBannerSunk = 10;  // how deep it stands behind the window's edge

// One of the last battle, or else of the first deck.
std::shared_ptr<tUserCharaOne> findSomebody() {
    // The first member whose slot still leads to a character is taken. The result can be null,
    // which `Cheer` checks.
    for (const tQuestCharaData& member : CMenuTemp::Instance().GetQuestCharaData())
        if (auto chara = tUserChara::Instance().GetUserCharaBySlotId(member.slotId)) return chara;
    CCharaDeckUtil decks(&tUserChara::Instance(), &tUserDeck::Instance());
    return decks.GetDeckCharaData(0, 0);
}

}  // namespace

void AskAbout(Widget* layout, const std::string& picture) {
    CAppUIUtil::Show(layout, "img_thought", !picture.empty());
    CAppUIUtil::SetImageAuto(layout, "img_thing", picture);
}

void Cheer(Widget* layout, const std::string& banner) {
    Widget* window = CAppUIUtil::FindWidget(layout, "img_window_1");
    if (!window) window = CAppUIUtil::FindWidget(layout, "img_window");
    auto chara = findSomebody();
    // The name marks a window that has its stage already, so a second call adds nothing.
    if (!window || !chara || window->getChildByName("cheer")) return;

    auto* stage = Node::create();
    stage->setName("cheer");
    stage->setPosition(window->getContentSize().width / 2, window->getContentSize().height);
    // A child below zero is drawn before its parent, so the window covers what reaches under its
    // edge.
    window->addChild(stage, -1);
    CAppUIUtil::Show(CAppUIUtil::FindWidget(layout, "panel_guide"), false);

    CAppXae* light = CAppXae::create("cheer");
    stage->addChild(light);
    light->PlayIn();
    float ground = 0;
    if (!banner.empty()) {
        auto* picture = ImageView::create(banner);
        picture->setScale(kBannerWidth / picture->getContentSize().width);
        picture->setAnchorPoint({0.5f, 0});
        picture->setPosition(0, -kBannerSunk);
        stage->addChild(picture);
        // The figure stands on the banner's upper edge: a picture of 800 by 240 is scaled by 0.5
        // to a height of 120 and sunk by 10, so `ground` is 110.
        ground = picture->getContentSize().height * picture->getScaleY() - kBannerSunk;
    }
    light->setPosition(0, ground);
    CCharaMenu* figure = CCharaMenu::create();
    stage->addChild(figure);
    figure->Load(chara->FindParam());
    figure->SetOption(*chara);
    figure->setPosition(0, ground);
    figure->PlayAnime(CCharaMenu::eAnime::Win, CCharaMenu::kForever);
}
