/*
 * Handles how a list screen comes, is returned to and leaves. The animations move what
 * `GetContent` answers, and the fade-in follows the opening one.
 */
#include "game/menu/list/selection_screen.h"

#include "game/app/scene/fade.h"
#include "game/app/sound/sound.h"

void CSelectionScreen::Appear() {
    // It grows out of its middle, not out of its corner.
    if (Widget* content = GetContent(); content && content->getAnchorPoint() == Vec2{}) {
        // The move by half the size makes up for the new anchor: 600 by 400 at (20, 30) goes to
        // (320, 230) and stays in place. Once the anchor is set, a second call skips this.
        Size size = content->getContentSize();
        content->setAnchorPoint({0.5f, 0.5f});
        content->setPosition(content->getPosition() + Vec2{size.width, size.height} * 0.5f);
    }
    AnimeMode(in_);
    AnimeIn();
}

void CSelectionScreen::ReInitialize(Ref* param) {
    if (ShouldRebuild(param)) BuildView(GetRoot());
    // A screen that is still shown must not play its entrance again.
    AnimeMode(IsShow() ? nAnimeMode::None : in_);
}

void CSelectionScreen::AnimeIn(Done done) {
    CMenuDialogBase::AnimeIn(GetContent(), [done] {
        if (done) done();
        gFadeIn();
    });
}

void CSelectionScreen::AnimeOut(Done done) {
    AnimeMode(out_);
    CMenuDialogBase::AnimeOut(GetContent(), std::move(done));
}

void CSelectionScreen::BuildReturnButton(Layout* layout) {
    if (!CAppUIUtil::FindWidget(layout, "button_back")) return;
    // No sound here, because the return event plays its own.
    OnBack(CreateReturnEvent(), Se::None);
}

std::function<void()> CSelectionScreen::CreateReturnEvent() {
    return [this] {
        gPlaySE("se_002_cancel");
        PopScene(true, CreateReturnParam());
    };
}
