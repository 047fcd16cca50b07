/*
 * Carries out the commands of a story script on the screen: figures and backgrounds, words that
 * appear letter by letter, subtitles, effects, fades and sound. The script is a coroutine that
 * goes on with each Resume. Commands that take time finish by calling a function from Resumer, and
 * a tap on the pane can go on in their place. A count of the resumes makes the functions from
 * before the last one void, so one wait can't move the script on twice. Figures are made by Find
 * when a command first names them, and init must have succeeded before, since the commands use its
 * widgets.
 */
#include "game/quest/story/default_listener.h"

#include "engine/action/actions.h"
#include "game/app/scene/fade.h"
#include "game/app/script/lua.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"
#include "game/quest/story/story_log.h"
#include "game/quest/story/story_node.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae_manager.h"

using namespace CAppUIUtil;

namespace nsStory {
namespace {

// Black lies at 0 below all of these. The values 4 to 7 are free, and a script can use them
// through luaSetOrder to place a figure between the others and the speaker.
enum eZOrder { kOldBackground = 1, kBackground, kFigures, kSpeaker = 8, kMask, kPane, kLog };
constexpr float kFadeSeconds = 0.5f;
constexpr Color3 kListening{100, 100, 100};
constexpr unsigned kClear = 16;

// Five colours, each light, middling and dark; then the two that mean no tint.
Color3 colorOf(unsigned code) {
    // Three codes in a row share a colour, and opacityOf takes the strength from the remainder:
    // code 7 is 7 / 3 = 2, white, with 7 % 3 = 1, strength 100. Code 15 is solid white, and from
    // 16 on the mask can't be seen.
    constexpr Color3 kColors[] = {kListening, {250, 0, 0}, {255, 255, 255}, {0, 250, 0}, {0, 0, 250}};
    return code < 15 ? kColors[code / 3] : Color3::kWhite;
}

uint8_t opacityOf(unsigned code) {
    constexpr uint8_t kStrengths[] = {50, 100, 200};
    return code < 15 ? kStrengths[code % 3] : code == 15 ? 255 : 0;
}

std::string textOf(const char* text) { return TextView(text).str(); }

}  // namespace

bool CDefaultListener::init() {
    scheduleUpdate();
    ImageView* black = ImageView::create("UI/bg/bg_allblack.png");
    black->setContentSize(CAppTool::WinSize());
    black->setPosition(CAppTool::WinCenter());
    addChild(black, 0);

    addChild(mask_ = CColorModalWindow::create(), kMask);
    luaMaskColor(kClear);
    addChild(log_ = makeRef<CStoryLog>(), kLog);
    log_->Ready("UI/story_log.json");

    root_ = CAppTool::pWidgetLayout("UI/story_top.json", 1);
    if (!root_) return false;  // nobody could tap the story on
    addChild(root_, kPane);
    message_ = GetText(root_, "txt_message");
    nextMarks_ = {GetWidget(root_, "img_icon_next1"), GetWidget(root_, "img_icon_next2")};
    // The blinking works on the opacity and update on the visibility, so the two don't get in each
    // other's way.
    for (Node* mark : nextMarks_) CAppActionUtil::BlinkByFade(mark, 0.5f, 255, 0);
    for (auto* name : {"txt_name", "txt_message"}) CAppUIUtil::Show(GetWidget(root_, name), false);
    if (Layout* subtitle = GetLayout(root_, "panel_subtitle")) {
        // The opacity has to reach the text inside, because luaSlideInSubTitle fades only the
        // panel.
        subtitle->setCascadeOpacityEnabled(true);
        subtitle->setOpacity(0);
    }
    if (Layout* pane = GetLayout(root_, "panel_tap")) {
        pane->setTouchEnabled(true);
        pane->setClickFunction([this](Widget*) { OnPaneTapped(); });
        pane->setTouchFunction([this](Widget*, TouchEvent event) {
            // Holding the pane speeds up a drama, and letting go or losing the touch brings it
            // back to 1. Moves are left out, or a trembling finger would end the speed.
            if (drama_ && event != TouchEvent::Moved)
                drama_->Speed(event == TouchEvent::Began ? kHeldDramaSpeed : 1);
        });
    }
    OnTap(root_, "button_skip", Se::Tap, [this] { RequestSkip(); });
    OnTap(root_, "button_log", Se::Tap, [this] {
        log_->Create();
        log_->Show(true);
    });
    return true;
}

// Back closes the log and does nothing else; the story itself can't be left with it.
void CDefaultListener::KeyBackClicked() {
    if (!log_->IsShow()) return;
    gPlaySE(Se::Tap);
    log_->Show(false);
}

// --- Going on ---

void CDefaultListener::Resume() {
    // Makes every function that Resumer gave out before this void.
    ++resumes_;
    if (Lua()) Lua()->StepCoroutine();
}

std::function<void()> CDefaultListener::Resumer() {
    // Keeps the count as it is now. If this is 7 and a tap goes on first, the count is 8 when the
    // wait ends, and its call does nothing. The weak pointer covers a listener that has gone
    // before the end arrives.
    return [self = WeakPtr(this), resumes = resumes_] {
        if (!self) return;
        // Not at once: with nothing to wait for, the script hasn't even yielded yet.
        self->scheduleOnce("resume" + std::to_string(resumes), [self, resumes](float) {
            if (self->resumes_ == resumes) self->Resume();
        });
    };
}

// First cuts short the wait that luaWait runs on this node and whatever the figures are doing.
// During a drama that is all. Otherwise the first tap completes the words, and only a tap on
// complete words goes on with the script.
void CDefaultListener::OnPaneTapped() {
    stopAllActions();
    for (auto& [id, node] : nodes_) node->Skip();
    if (drama_) return;
    if (!IsMessageComplete()) {
        // The time must jump along with the letters, as update judges by it whether the message is
        // complete.
        elapsed_ = total_;
        return ShowLetters(letters_);
    }
    gPlaySE(Se::Tap);
    Resume();
}

void CDefaultListener::luaWait(float seconds) {
    stopAllActions();
    runAction(Sequence::create({Wait::create(seconds), Call::create(Resumer())}));
}

// --- Who is on the stage ---

CStoryNode* CDefaultListener::Find(Id name) {
    std::string id = textOf(name);
    // A reference into the map: an unknown id gets a null entry here, and the next line stores the
    // new node in it.
    CStoryNode*& node = nodes_[id];
    if (!node) addChild(node = CStoryNode::create(id), kFigures);
    // Naming a background is enough to bring it to the front of the backgrounds, whichever command
    // does so. The old one moves back first, so if both are the same node it still ends up in
    // front.
    if (node->IsBackground()) {
        if (background_) background_->setLocalZOrder(kOldBackground);
        (background_ = node)->setLocalZOrder(kBackground);
    }
    if (id.starts_with("sty") || id.starts_with("spr")) NotePicture(id);
    return node;
}

void CDefaultListener::NotePicture(const std::string& id) {
    // Moves a picture named again to the end, so the front is the one that hasn't been named for
    // longest. With a limit of 4 the fifth picture drives out the first. One removal is enough,
    // since a call adds one at most.
    std::erase(pictures_, id);
    pictures_.push_back(id);
    if (pictures_.size() <= tConstParam::Value("StoryTextureCache", 4)) return;
    TextureCache::get().remove("story/" + pictures_.front() + ".png");
    pictures_.pop_front();
}

CStoryNode* CDefaultListener::Stop(Id id) {
    CStoryNode* node = Find(id);
    node->Stop();
    return node;
}

// --- Words ---

void CDefaultListener::luaSetName(Id id, const char* name) { Find(id)->SetName(textOf(name)); }

void CDefaultListener::luaSetMessageSpeed(float secondsForALetter) { secondsForALetter_ = secondsForALetter; }

void CDefaultListener::luaSetMessage(Id id, const char* words, bool keepColors) {
    CStoryNode* speaker = Find(id);
    // With keepColors nobody counts as the speaker, which makes all untinted figures bright.
    Highlight(keepColors ? nullptr : speaker);
    // The name goes into a text that is then read for tags, so it is put in without marks of its
    // own.
    const std::string player = CAppUIUtil::Unmarked(tUserStatus::Instance().name);
    std::string text = CStringTrait::Replace(textOf(words), "@PLAYER_NAME@", player);
    // An empty text clears the words on the screen but leaves no entry in the log.
    if (!text.empty()) log_->Add(speaker->GetName(), text);
    SetText(root_, "txt_name", speaker->GetName(), /*withTags=*/true);
    if (!message_) return;

    message_->setVisible(true);
    SetTextTag(message_, text);
    // Counted on the label after the tags have been read, so they don't take up time. 40 letters
    // at 0.05 seconds give a total of 2 seconds.
    letters_ = message_->getLabel()->getLength();
    shownLetters_ = 0;
    elapsed_ = 0;
    total_ = letters_ * secondsForALetter_;
    // The whole text is laid out at once and its letters hidden, so lines don't shift while the
    // words appear.
    for (size_t i = 0; i < letters_; ++i)
        if (Sprite* letter = message_->getLabel()->getLetter(i)) letter->setVisible(false);
}

// Those who listen are grey, and without a speaker all are bright. A tint of the script's own stays.
void CDefaultListener::Highlight(CStoryNode* speaker) {
    for (auto& [id, node] : nodes_) {
        // White and the listeners' grey both count as untinted, even if luaSetColor has set them.
        // A figure with another tint keeps its place in the order as well as its colour.
        bool isUntinted = node->getColor() == Color3::kWhite || node->getColor() == kListening;
        if (!node->IsFigure() || !isUntinted) continue;
        node->setColor(speaker && node != speaker ? kListening : Color3::kWhite);
        // Only a figure that stands at the speaker's height is sent back, so an order set by
        // luaSetOrder is kept.
        if (node == speaker)
            node->setLocalZOrder(kSpeaker);
        else if (node->getLocalZOrder() == kSpeaker)
            node->setLocalZOrder(kFigures);
    }
}

void CDefaultListener::update(float time) {
    elapsed_ += time;
    // The 1 brings the first letter at once: at 0.05 seconds a letter, 0.12 seconds show 2 + 1 =
    // 3.
    ShowLetters(IsMessageComplete() ? letters_ : static_cast<size_t>(elapsed_ / secondsForALetter_) + 1);
    for (Node* mark : nextMarks_)
        if (mark) mark->setVisible(IsMessageComplete());
}

void CDefaultListener::ShowLetters(size_t count) {
    // Goes on from the letters already shown, so a smaller count changes nothing.
    for (; shownLetters_ < count; ++shownLetters_)
        if (Sprite* letter = message_->getLabel()->getLetter(shownLetters_)) letter->setVisible(true);
}

void CDefaultListener::luaSetSubTitle(const char* text) {
    SetTextTag(GetText(root_, "txt_subtitle"), textOf(text));
    log_->AddSubTitle(textOf(text));
}

void CDefaultListener::luaSlideInSubTitle(int from, int to, float seconds, bool fadeIn) {
    TextBMFont* text = GetText(root_, "txt_subtitle");
    Layout* panel = GetLayout(root_, "panel_subtitle");
    // With nothing to slide the script must still go on, or it would wait for an end that never
    // comes.
    if (!text || !panel) return Resumer()();
    text->stopAllActions();
    text->setPosition(Locator(from, text->getParent()));
    // Only the slide of the text resumes the script. The panel fades beside it for the same time.
    text->runAction(
        Sequence::create({MoveTo::create(seconds, Locator(to, text->getParent())), Call::create(Resumer())}));
    panel->stopAllActions();
    panel->runAction(FadeTo::create(seconds, fadeIn ? 255 : 0));
}

// --- Places ---

Vec2 CDefaultListener::Locator(int place, const Node* space) const {
    Layout* locator = GetLayout(root_, FormatText("panel_locator_%d", place));
    // The places are empty panels in the layout. The way over world coordinates fits them to
    // whichever node the caller works in, this one for figures and the text's parent for
    // subtitles. An unknown place gives 0, 0.
    return locator ? space->toLocal(locator->getParent()->toWorld(locator->getPosition())) : Vec2();
}

void CDefaultListener::luaSetOrder(Id id, int zOrder) { Find(id)->setLocalZOrder(zOrder); }

void CDefaultListener::luaSetPosition(Id id, int place) { Find(id)->setPosition(Locator(place, this)); }

void CDefaultListener::luaSetPositionDirect(Id id, float x, float y) {
    Find(id)->setPosition(Vec2{x, y} + CAppTool::WidgetResolutionOffsetVecForX(1));
}

void CDefaultListener::luaMove(Id id, int place, float seconds) {
    MoveAndResume(id, Locator(place, this), seconds);
}

void CDefaultListener::luaMoveDirect(Id id, float x, float y, float seconds) {
    MoveAndResume(id, Vec2{x, y} + CAppTool::WidgetResolutionOffsetVecForX(1), seconds);
}

void CDefaultListener::MoveAndResume(Id id, Vec2 place, float seconds) {
    CStoryNode* node = Stop(id);
    // The second function puts the node at its goal if the move doesn't run its full course. It
    // doesn't resume the script; after a tap OnPaneTapped sees to that.
    node->Run(Sequence::create({MoveTo::create(seconds, place), Call::create(Resumer())}),
              [node, place] { node->setPosition(place); });
}

void CDefaultListener::luaSlideIn(Id id, int from, int to, float seconds) {
    Stop(id);  // first, or the end of its last action would undo what follows
    luaSetPosition(id, from);
    luaShow(id);
    luaMove(id, to, seconds);
}

// --- Looks ---

void CDefaultListener::luaShow(Id id) { Find(id)->setOpacity(255); }

void CDefaultListener::luaHide(Id id) { Find(id)->setOpacity(0); }

// Nothing here resumes the script, so it doesn't wait for the fade by itself.
void CDefaultListener::Fade(Id id, uint8_t opacity) {
    CStoryNode* node = Stop(id);
    node->Run(FadeTo::create(kFadeSeconds, opacity), [node, opacity] { node->setOpacity(opacity); });
}

// Taking the absolute value first makes a repeated turn harmless and keeps the size. A positive
// scale is what counts as facing left.
void CDefaultListener::luaTurnLeft(Id id) { Find(id)->setScaleX(std::abs(Find(id)->getScaleX())); }

void CDefaultListener::luaTurnRight(Id id) { Find(id)->setScaleX(-std::abs(Find(id)->getScaleX())); }

void CDefaultListener::luaSetColor(Id id, unsigned code) { Find(id)->setColor(colorOf(code)); }

void CDefaultListener::luaAnimation(Id id, int expression) { Find(id)->ShowExpression(expression); }

void CDefaultListener::luaBallonAnimation(Id id, int feeling) { Find(id)->ShowBalloon(feeling); }

void CDefaultListener::luaRequestJump(Id id) {
    // Without an end there is nothing to resume: two hops in half a second, a second of rest, and
    // again until the node is stopped.
    Stop(id)->Run(
        RepeatForever::create(Sequence::create({JumpBy::create(0.5f, {}, 36, 2), Wait::create(1)})));
}

void CDefaultListener::luaVibration(Id id) {
    // The three moves add up to 10 - 20 + 10 = 0, so the figure doesn't drift from its place over
    // the rounds.
    Stop(id)->Run(RepeatForever::create(Sequence::create(
        {MoveBy::create(0.05f, {10, 0}), MoveBy::create(0.1f, {-20, 0}), MoveBy::create(0.05f, {10, 0})})));
    luaShow(id);
}

void CDefaultListener::luaAutoActionStop(Id id, bool stops) { Find(id)->SetStopActionFlag(stops); }

// --- The whole screen ---

void CDefaultListener::luaDramaPlay(const char* name) {
    // Drama_ is cleared before the script goes on, because as long as it is set a tap on the pane
    // goes no further.
    auto end = [self = WeakPtr(this), resume = Resumer()] {
        if (self) self->drama_ = nullptr;
        resume();
    };
    Layout* holder = GetLayout(root_, "panel_xae");
    // Without a place for the effect it counts as ended at once, so the script isn't left waiting.
    if (!holder) return end();
    drama_ = CAppXaeManager::Create(textOf(name), holder, {.end = end});
}

void CDefaultListener::luaMaskColor(unsigned code) {
    mask_->setColor(colorOf(code));
    mask_->setOpacity(opacityOf(code));
}

void CDefaultListener::luaFadeInScreen(bool resume) { gFadeInNext(resume ? Resumer() : nullptr); }

void CDefaultListener::luaFadeOutScreen(bool resume) {
    // Waits for a fade that is still running. The function for the script is made now and not when
    // the fade out begins, so it belongs to the step that gave this command.
    gAfterFade([done = resume ? Resumer() : nullptr] { gFadeOut(done); });
}

void CDefaultListener::luaLoadPackfile(const char* name) {
    CImageTrait::LoadPList("story/" + textOf(name) + ".plist");
}

// --- Sound ---

void CDefaultListener::luaPlaySE(const char* name) { gPlaySE(textOf(name)); }

void CDefaultListener::luaPlayBGM(const char* name, bool loop) { gPlayBGM(textOf(name), loop); }

void CDefaultListener::luaStopBGM() { gStopBGM(-1); }

void CDefaultListener::luaPlayIntroLoopBGM(const char* intro, const char* loop) {
    gPlayBGMInLoop(textOf(intro), textOf(loop));
}

void CDefaultListener::luaPlayEnvironment(const char* name, bool loop) { gPlayEnvironment(name, loop); }

void CDefaultListener::luaStopEnvironment() { gStopEnvironment(); }

}  // namespace nsStory
