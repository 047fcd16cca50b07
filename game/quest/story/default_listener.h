// The screen of a story: figures before a background, and a pane in which their words are typed. A tap shows
// the whole message, the next one goes on. listener.h tells what each command is for.
#pragma once

#include <deque>
#include <map>

#include "game/quest/story/listener.h"

class CAppXae;
class CColorModalWindow;
class CStoryLog;
class CStoryNode;
class Layout;
class TextBMFont;

namespace nsStory {

class CDefaultListener : public CListener {
public:
    bool init() override;
    void update(float time) override;

    void luaSetName(Id id, const char* name) override;
    void luaSetMessage(Id id, const char* text, bool keepColors) override;
    void luaSetMessageSpeed(float secondsForALetter) override;
    void luaSetSubTitle(const char* text) override;
    void luaSlideInSubTitle(int from, int to, float seconds, bool fadeIn) override;

    void luaSetOrder(Id id, int zOrder) override;
    void luaSetPosition(Id id, int place) override;
    void luaSetPositionDirect(Id id, float x, float y) override;
    void luaMove(Id id, int place, float seconds) override;
    void luaMoveDirect(Id id, float x, float y, float seconds) override;
    void luaSlideIn(Id id, int from, int to, float seconds) override;

    void luaShow(Id id) override;
    void luaHide(Id id) override;
    void luaFadeIn(Id id) override { Fade(id, 255); }
    void luaFadeOut(Id id) override { Fade(id, 0); }
    void luaTurnLeft(Id id) override;
    void luaTurnRight(Id id) override;
    void luaSetColor(Id id, unsigned code) override;
    void luaAnimation(Id id, int expression) override;
    void luaBallonAnimation(Id id, int feeling) override;

    void luaRequestJump(Id id) override;
    void luaVibration(Id id) override;
    void luaActionStop(Id id) override { Stop(id); }
    void luaAutoActionStop(Id id, bool stops) override;

    void luaWait(float seconds) override;
    void luaDramaPlay(const char* name) override;
    void luaMaskColor(unsigned code) override;
    void luaFadeInScreen(bool resume) override;
    void luaFadeOutScreen(bool resume) override;
    void luaLoadPackfile(const char* name) override;

    void luaPlaySE(const char* name) override;
    void luaPlayBGM(const char* name, bool loop) override;
    void luaStopBGM() override;
    void luaPlayIntroLoopBGM(const char* intro, const char* loop) override;
    void luaPlayEnvironment(const char* name, bool loop) override;
    void luaStopEnvironment() override;

    // Closes the log.
    void KeyBackClicked() override;

    // Never null.
    CStoryNode* Find(Id id);
    // Lets the script go on.
    void Resume();

protected:
    static constexpr float kHeldDramaSpeed = 5;

    Layout* GetRoot() const { return root_; }
    // For the end of what the script waits for: resumes it, unless a tap has done so meanwhile.
    std::function<void()> Resumer();

private:
    CStoryNode* Stop(Id id);
    void Fade(Id id, uint8_t opacity);
    void MoveAndResume(Id id, Vec2 place, float seconds);
    Vec2 Locator(int place, const Node* space) const;
    void Highlight(CStoryNode* speaker);
    void NotePicture(const std::string& id);
    void OnPaneTapped();
    bool IsMessageComplete() const { return !(elapsed_ < total_); }
    void ShowLetters(size_t count);

    // All of these are in the tree.
    Layout* root_ = nullptr;
    TextBMFont* message_ = nullptr;
    std::array<Node*, 2> nextMarks_{};
    CColorModalWindow* mask_ = nullptr;
    CStoryLog* log_ = nullptr;
    std::map<std::string, CStoryNode*> nodes_;
    CStoryNode* background_ = nullptr;
    WeakPtr<CAppXae> drama_;  // the effect that fills the screen, while it plays

    std::deque<std::string> pictures_;  // by their last use
    size_t letters_ = 0, shownLetters_ = 0;
    float elapsed_ = 0, total_ = 0, secondsForALetter_ = 0;  // of the message
    unsigned resumes_ = 0;
};

}  // namespace nsStory
