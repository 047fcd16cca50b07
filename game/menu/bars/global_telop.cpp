/*
 * Runs notices and players' comments through the menu bar one after another. Rebuild takes an
 * entry from the queue, fills either the plain text or the comment panel, and hands it to Run,
 * whose last step calls Rebuild again. Scene changes control the supply: some scenes set flags,
 * the running line is then the last, and the next change refills the queue and starts the ticker
 * again. StartUp must come first, since Rebuild does nothing without the text.
 */
#include "game/menu/bars/global_telop.h"

#include "engine/action/actions.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/scene_names.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/data/master/string_param.h"
#include "game/menu/flow/pending_requests.h"
#include "game/menu/routes/profile_openers.h"
#include "game/ui/layout/find.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

namespace {

bool bringsNews(const std::string& scene) {
    auto scenes = CStringTrait::Split(tStringParam::Value("Telop.Update.Scene"), ";");
    return std::ranges::find(scenes, scene) != scenes.end();
}

// Width as drawn in the parent: 300 at scale 0.5 counts as 150.
float widthOf(const Widget* widget) { return widget->getContentSize().width * widget->getScaleX(); }

}  // namespace

void CGlobalTelop::StartUp(Widget* view, TextBMFont* text) {
    if (!view || !text) return;
    view_ = view;
    text_ = text;
    // With the anchor at the left edge, x = 0 means flush with the view and x = its width means
    // just outside on the right, as Run assumes.
    text->setAnchorPoint({0, 0.5f});
    panel_ = CAppUIUtil::GetLayout(CAppTool::pWidgetLayout("UI/glmenu_menu_telop.json", 1), "panel_1");
    if (panel_) {
        panel_->setAnchorPoint(text->getAnchorPoint());
        panel_->setPosition(text->getPosition());
        text->getParent()->addChild(panel_.get(), text->getLocalZOrder());
    }
    // Both flags start out true, so this call fills the queue; it must precede Rebuild, which
    // takes the first entry.
    SetNowSceneTelopText();
    Rebuild(CGameTool::NowTime());
}

// --- What there is to tell ---

void CGlobalTelop::SetNowSceneTelopText() { SetSceneTelopText(CSceneManager::CurrentSceneName()); }

void CGlobalTelop::SetSceneTelopText(const std::string& scene) {
    scene_ = scene;
    Time now = CGameTool::NowTime();
    // The flags still belong to the scene being left. Going from a news scene A to B chooses anew
    // on arrival at B, once A has had its effect; the flags for B are set at the end.
    bool isNew = choosesAnew_ || meetsPlayers_;
    if (std::exchange(choosesAnew_, false)) queue_.Choose(now);
    if (std::exchange(meetsPlayers_, false)) queue_.MeetPlayers();
    // waits_ is set only while a flag is set, and flags change only here, so a halted ticker
    // resumes with the next change of scene.
    if (isNew && std::exchange(waits_, false)) Rebuild(now);
    choosesAnew_ = bringsNews(scene);
    meetsPlayers_ = choosesAnew_ || IsRequestSceneName(scene);
}

void CGlobalTelop::Rebuild(Time now) {
    if (!text_) return;
    CTelopQueue::tEntry entry = queue_.Next(now);
    bool isPlayer = entry.player && panel_;
    if (isPlayer) {
        BuildPanel(entry.player);
        // The panel is filled before this, because Run measures the comment to decide whether it
        // must scroll.
        Run(panel_.get(), CAppUIUtil::GetText(panel_.get(), "txt_comment"),
            CAppUIUtil::GetLayout(panel_.get(), "panel_comment"));
    } else {
        bool isNothing = entry.notice.empty();
        CStringTrait::SetValue(text_.get(),
                               isNothing ? tStringParam::Value("Telop.Message.Nothing") : entry.notice);
        Run(text_.get(), text_.get(), view_.get());
    }
    text_->setVisible(!isPlayer);
    if (panel_) panel_->setVisible(isPlayer);
}

void CGlobalTelop::BuildPanel(const std::shared_ptr<tFriendData>& player) {
    Widget* panel = panel_.get();
    CImageTrait::SetData(panel, "img_icon", *player);
    CAppUIUtil::SetText(CAppUIUtil::GetText(panel, "txt_name"), player->name);
    CAppUIUtil::SetText(CAppUIUtil::GetText(panel, "txt_comment"), player->comment);

    Widget* last = nullptr;
    // Placed from left to right, each where the one before ends, since the name's width varies. A
    // missing widget is skipped.
    for (const char* name : {"txt_name", "panel_pad", "panel_comment"}) {
        Widget* widget = CAppUIUtil::GetWidget(panel, name);
        if (!widget) continue;
        if (last) widget->setPositionX(last->getPositionX() + widthOf(last));
        last = widget;
    }
    if (last) {
        float room = last->getParent()->getContentSize().width - last->getPositionX();
        // The last one fills the rest of its parent. Content size is unscaled, hence the division:
        // 250 of room at scale 0.5 needs a width of 500.
        last->setContentSize({room / last->getScaleX(), last->getContentSize().height});
    }
    panel->setTouchEnabled(true);
    // The id is copied because the panel is used again for other players.
    panel->setClickFunction([userId = player->userId](Widget*) {
        gPlaySE("se_001_decide");
        nsCommunicationNeedsObserver::PushScene([userId] { nsProfileDetail::ReplaceScene(nullptr, userId); });
    });
}

// --- How it runs ---

void CGlobalTelop::Run(Widget* widget, Widget* text, Widget* window) {
    float width = view_->getContentSize().width;
    Sequence::Steps steps = {Ease::create(kExponentialOut, MoveBy::create(1, {-width, 0}))};
    float pause = 3;
    if (text && window) {
        text->stopAllActions();
        text->setPositionX(0);
        // Too long a text moves left until its end shows. At scale 1, a text of 600 in a window of
        // 400 moves by -200 in 600 / 400 * 3 = 4.5 seconds. The sequence waits just as long, so
        // the line does not leave before the scroll ends.
        if (widthOf(text) > widthOf(window)) {
            float room = window->getContentSize().width, length = text->getContentSize().width;
            float seconds = length / room * 3;
            auto scroll = [text, seconds, way = room - length] {
                text->runAction(MoveBy::create(seconds, {way, 0}));
            };
            steps.insert(steps.end(), {Wait::create(1), Call::create(scroll), Wait::create(seconds)});
            pause = 2.5f;
        }
    }
    // Holds a bare `this`, so the ticker must outlive the running action. While a flag is set it
    // halts instead of taking an entry from a queue about to be renewed.
    auto next = [this] {
        waits_ = choosesAnew_ || meetsPlayers_;
        if (!waits_) Rebuild(CGameTool::NowTime());
    };
    steps.insert(steps.end(), {Wait::create(pause), EaseIn::create(3, MoveBy::create(1, {-width, 0})),
                               Call::create(next)});
    widget->stopAllActions();
    // Starts just right of the view; the two moves by -width bring it to 0 and then out to the
    // left. A short line takes 1 + 3 + 1 = 5 seconds.
    widget->setPositionX(width);
    widget->runAction(Sequence::create(steps));
}
