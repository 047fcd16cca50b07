// What a new player sees first: a film without a message pane. Then he is asked for his name.
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/menu/routes/params/quest/story.h"
#include "game/quest/story/default_listener.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/find.h"
#include "game/ui/xae/xae.h"

namespace nsStoryLine {
namespace {

// A film doesn't end by itself: it comes to a last picture, which stays until the screen is tapped. "Skip"
// leads there, too.
class CStoryLineListner : public nsStory::CDefaultListener {
public:
    bool init() override;
    void luaDramaPlay(const char* name) override;
    void RequestSkip() override;
    void luaStopBGM() override { gStopBGM(0); }

private:
    void OnPaneTouched(Widget::TouchEvent event);
    void Hide(const char* widget) { CAppUIUtil::Show(CAppUIUtil::GetWidget(GetRoot(), widget), false); }

    RefPtr<CAppXae> film_;
    bool isPlaying_ = false;
    bool wasTappedIdle_ = false;  // the finger that has hurried the film doesn't also end it
};

bool CStoryLineListner::init() {
    if (!CDefaultListener::init()) return false;
    Hide("img_message");
    Hide("button_log");
    if (Layout* pane = CAppUIUtil::GetLayout(GetRoot(), "panel_tap")) {
        pane->setClickFunction(nullptr);
        pane->setTouchFunction([this](Widget*, Widget::TouchEvent event) { OnPaneTouched(event); });
    }
    return true;
}

void CStoryLineListner::OnPaneTouched(Widget::TouchEvent event) {
    if (event == Widget::TouchEvent::Moved) return;
    const bool isDown = event == Widget::TouchEvent::Began;
    if (film_) film_->Speed(isDown ? kHeldDramaSpeed : 1);
    if (isPlaying_) return;
    if (isDown)
        wasTappedIdle_ = true;
    else if (wasTappedIdle_)
        Resume();
}

void CStoryLineListner::luaDramaPlay(const char* name) {
    Layout* holder = CAppUIUtil::GetLayout(GetRoot(), "panel_xae");
    if (!holder) return Resumer()();  // nor is there a pane to tap
    isPlaying_ = true;
    film_ = CAppXae::create(TextView(name).str());
    film_->Play();
    holder->addChild(film_.get());
    film_->SetLayerMarkerReceived([this](Node*, const std::string& marker, const Mat4&) {
        if (marker == "story_end") RequestSkip();
        return marker == "story_end";
    });
    film_->EndDelegate([this] { isPlaying_ = false; });  // one that is missing has no marker
}

void CStoryLineListner::RequestSkip() {
    if (!film_ || !film_->pUnit()) return CDefaultListener::RequestSkip();  // there is no last picture
    Hide("button_skip");
    film_->CurrentFrame(film_->LabelFrame("loop"));
    film_->Loop(film_->SetLabelLoop("loop", "loop_end"));
    isPlaying_ = false;
}

class CStoryLineScene : public CSceneBase {
    bool Initialize(Ref*) override {
        auto* listener = makeRef<CStoryLineListner>();
        if (!listener) {
            AskForName();
            return true;
        }
        addChild(listener);
        CSceneManager::SafePush("story_tutorial", CStoryParam::create("story_line", listener));
        return true;
    }
    void ReInitialize(Ref*) override { AskForName(); }

    static void AskForName() {
        gFadeIn(nullptr, /*force=*/true);
        CSceneManager::SafeReplace("profile_register");
    }
};

const CSceneFactoryMethod kScene("storyline", ISceneFactoryMethod<CStoryLineScene>);

}  // namespace
}  // namespace nsStoryLine
