/*
 * Runs a result screen as a queue of steps. Initialize loads the layout, lets the derived class
 * build its view and then switches on the frame updates, where UpdateView starts the next step
 * whenever ready_ is set. Animations, counts and effects report their end through that one flag,
 * so a step that doesn't lead to Ready() holds up all that follow. Taps go to a single function on
 * the window, which steps exchange as the screen moves on.
 */
#include "game/quest/result/result_module.h"

#include "game/app/base/text/text.h"
#include "game/app/stage/modal_window.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/status.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae_manager.h"

bool CResultModule::Initialize(Ref*) {
    CMenuDialogBase::Initialize(this, GetJsonPath());
    Show(true);
    Time now = CGameTool::NowTime();
    BuildView(GetRoot(), now);
    RebuildView(GetRoot(), now);
    scheduleUpdate();
    return true;
}

void CResultModule::ReInitialize(Ref*) {
    RebuildView(GetRoot(), CGameTool::NowTime());
    returning_ = true;
}

void CResultModule::AnimeIn(Done done) {
    // On the way back the flag is used up and `done` isn't called. A screen that waits for it has
    // to call Ready() in its ReInitialize().
    if (!std::exchange(returning_, false)) ScaleAnimeIn(std::move(done));
}

void CResultModule::AnimeOut(Done done) { ScaleAnimeOut(std::move(done)); }

void CResultModule::UpdateView(Layout*, Time) {
    // The queue is asked first, so a Ready() that comes before any step was added isn't lost. The
    // flag is cleared before the step runs, which lets a step call Ready() itself.
    if (steps_.IsEmpty() || !std::exchange(ready_, false)) return;
    steps_.Next();
}

std::pair<std::string, std::string> CResultModule::CreateTitleCaption(const tQuestGameData& quest) {
    auto* world = quest.FindWorld();
    if (!world) return {};
    std::string name;
    // The first value is the world's name, the second depends on its type and stays empty if no
    // season or stage is found. Without a world both are empty.
    if (world->eventType == tWorldParam::kChallenge) {
        name = tChallengeEventParam::GetName(world->id, CGameTool::MenuData::GetBeforeChallengeWins());
    } else if (world->eventType == tWorldParam::kColosseum) {
        if (auto* season = tColosseumParam::Find(tUserStatus::Instance().colosseumId.c_str()))
            name = season->name.str();
    } else if (auto* stage = quest.FindStage()) {
        name = stage->questName.str();
    }
    return {world->name.str(), CAppTool::StringConvertByBR(name)};
}

void CResultModule::BuildTitleView(Layout* layout) {
    Widget* title = CAppUIUtil::FindWidget(layout, "img_mtitle");
    if (!title) return;
    auto [world, stage] = CreateTitleCaption(tQuestGameData::Instance());
    TextBMFont* upper = CAppUIUtil::SetText(title, "txt_mtittle_1", world);
    TextBMFont* lower = CAppUIUtil::SetText(title, "txt_mtittle_2", stage);
    if (!upper || !lower || !stage.empty()) return;
    // The floors of a tower have no names: its own has the frame to itself, and looks like one of theirs.
    upper->setPositionY(title->getContentSize().height / 2);
    upper->setFontSize(36);
    upper->setColor(lower->getColor());
}

// The window takes touches from the start: one that began on the layout would still end there much later.
void CResultModule::BuildInteractiveView() {
    if (!window_) {
        addChild(window_ = CColorModalWindow::create());
        window_->setOpacity(0);
    }
    AnimeIn([this] { Ready(); });
}

void CResultModule::OnWindowTap(Done function) {
    if (!window_) return;
    // This must come before the function is moved away. With nullptr the window stops taking
    // touches.
    window_->IsTouch(function != nullptr);
    window_->TouchReleaseCallback(std::move(function));
}

void CResultModule::AddSkipStep() {
    AddStep([this] {
        // The tap only sets a flag, which AddCount() looks at. A tap between two counts therefore
        // skips the next one.
        OnWindowTap([this] { skipped_ = true; });
        Ready();
    });
}

void CResultModule::AddCloseStep() {
    AddStep([this] {
        if (!window_) return PopScene();
        OnWindowTap([this] {
            // Removed first, so that a second tap during the closing can't pop another scene.
            OnWindowTap(nullptr);
            gPlaySE(Se::Tap);
            PopScene();
        });
        Ready();
    });
}

void CResultModule::AddReleaseStep() {
    AddStep([this] {
        OnWindowTap(nullptr);
        Ready();
    });
}

void CResultModule::AddCount(std::function<bool(float)> frame, Done finish) {
    static constexpr const char* kKey = "@Process";
    AddStep([=, this] {
        schedule(kKey, [=, this](float time) {
            // After a skip `frame` isn't called any more, but `finish` runs in both cases, so the
            // final values don't depend on how far the count came.
            if (!skipped_ && !frame(time)) return;
            finish();
            EndSkip();
            // This only sets a flag: the next step starts in a later update, when the key, which
            // all counts share, is free again.
            Ready();
            unschedule(kKey);
        });
    });
}

CAppXae* CResultModule::PlayEffect(const std::string& name, Node* parent, Done done) {
    // The effect may end after the screen is gone; the weak pointer then drops `done`, which would
    // reach into a deleted object.
    auto end = [self = WeakPtr(this), done] {
        if (self) callIfSet(done);
    };
    CAppXae* effect = CAppXaeManager::Create(name, parent ? parent : this, {.end = end});
    // Without a parent the effect plays unseen on the screen itself, so that `done` still comes
    // after its usual time.
    effect->setVisible(parent != nullptr);
    return effect;
}
