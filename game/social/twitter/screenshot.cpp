/*
 * Takes a picture of the running game and posts it with the player's comment. The camera button
 * opens a window that stays hidden while the screen is captured and lays itself out only when the
 * picture has come. What is typed goes through SetComment, which keeps the stored comment, its
 * label and the tweet button in step. Posting either opens a second window, if the comment may not
 * be used again yet, or sends the tweet and starts the camera's rest through a time that window
 * and button share.
 */
#include "game/social/twitter/screenshot.h"

#include "engine/action/actions.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/text/font_checker.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/base/time/durations.h"
#include "game/app/scene/root.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/app/sdk/twitter_time.h"
#include "game/app/stage/screen.h"
#include "game/app/stage/screenshot.h"
#include "game/data/master/string_param.h"
#include "game/menu/routes/twitter_login.h"
#include "game/social/twitter/account.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/effect/custom_actions.h"
#include "game/ui/layout/look.h"
#include "game/ui/touch/mouse_tap.h"
#include "game/ui/widget/edit_box.h"

namespace {

using nsSNSProfileData::CTwitterManager;
using orul10n::TwitterTime;

constexpr int kAboveCamera = 9760, kLongestTweet = 115;
constexpr Time kCameraRest = 4;
constexpr const char* kFileName = "screenshot.png";

// Set by the window after a tweet and read by the camera button. It belongs to neither, so a
// button made anew still keeps the rest.
Time sLastTweetTime = 0;

// A dialog over everything, which comes and goes in true time.
class CTweetWindow : public CCommonDialog {
protected:
    // The window hangs on the stage root and not on the current scene. Those who make it drop
    // their own reference, so being a child there is what keeps it alive.
    void Load(const char* layout) {
        Initialize(layout);
        Show(false);
        IsTouch(true);
        CStable::Instance()->addChild(this, kAboveCamera);
    }
    void Open() {
        Show(true);
        Scale(0, 1, [this] { EnableButton(true); });
    }
    void Close() {
        Scale(1, 0, [this] { CAppCall::AutoRelease(this); });
    }

private:
    // Buttons are off while the window grows or shrinks, and only Open turns them on again, so a
    // closing window takes no second press. Stopping the running actions also drops the callback
    // of a scaling that has not ended.
    void Scale(float from, float to, Done then) {
        EnableButton(false);
        Node* window = GetRoot() ? GetRoot()->getChildren().front().get() : this;
        window->stopAllActions();
        window->setScale(from);
        window->runAction(
            CNoPauseAction::create(Sequence::create({ScaleTo::create(0.25f, to), Call::create(then)})));
    }
};

class COruTwitterSameText : public CTweetWindow {
public:
    bool init() override {
        CTweetWindow::init();
        Load("UI/dialog_common_single.json");
        // Whole hours only: a wait of 90 minutes is shown as 1.
        const unsigned hours = TwitterTime::getTweetWaitTimeSameText() / kHour;
        const std::string format = tStringParam::ValueConvertByBR("Orul10n_TweetWaitTimeSameTextString");
        if (TextBMFont* text = Name("txt_main", FormatText(format.c_str(), hours))) {
            text->setColor({255, 243, 0});
            text->setScale(text->getScale() * 0.85f);
        }
        ButtonText(nButton::First, gCommonText_OK);
        OnTap(1, Se::Cancel, [this] { Close(); });
        Open();
        return true;
    }
};

class CTweetScreenshot : public CTweetWindow, public EditBoxDelegate {
public:
    // The edit box is reference-counted and may outlive this window, but it knows its delegate by
    // a bare pointer, which must not be left behind.
    ~CTweetScreenshot() override {
        if (box_) box_->setDelegate(nullptr);
    }

    bool init() override {
        CTweetWindow::init();
        Load("UI/friend_screenshot_dialog.json");
        ShowWhatIsNoPicture(false);
        // The callback holds a counted reference, so the window lives until the capture has
        // reported. A failed capture removes it without its ever having been shown.
        auto captured = [self = RefPtr(this)](bool success, const std::string& path) {
            ShowWhatIsNoPicture(true);
            success && !path.empty() ? self->SetupLayout(path) : self->removeFromParent();
        };
        CAppTool::ScreenShot(captured, kFileName);
        return true;
    }

private:
    // Keeps the tap effect and the camera button out of the picture. The calls must pair up: init
    // hides both, and the capture's callback shows them again whether it succeeded or not.
    static void ShowWhatIsNoPicture(bool shown) {
        if (CMouseTapST::mpInstance) CMouseTapST::mpInstance->Show(shown);
        CTwitterManager::mpInstance->SetEnable_ScreenshotButton(shown);
    }

    void SetupLayout(const std::string& path) {
        ShowPicture(path);
        message_ = tStringParam::ValueWithFormatAndConvUrl("TweetScreenShotMessage") + "\n";
        // Characters are counted, not bytes. A message of 40, its line break included, leaves 75
        // for the comment; one of 130 leaves 0 and not a negative number.
        const int room = std::max(0, kLongestTweet - static_cast<int>(CAppTool::NumUtf8(message_)));
        // The box only holds the keyboard: the comment is shown by a text that breaks its lines.
        box_ = CAppUIUtil::CreateEditBox(GetRoot(), "textfield", "", room);
        label_ = Name("txt_inputstr", "");
        if (box_ && label_) {
            box_->setScale(0);
            box_->setDelegate(this);
            CAppUIUtil::OnTap(dynamic_cast<Widget*>(label_->getParent()), Se::None, [this] { box_->open(); });
        }
        // Post gets the path from its last slash on: "/data/screenshot.png" gives
        // "/screenshot.png". Without a slash, rfind returns npos, which min turns into the length,
        // so substr gives an empty string instead of throwing.
        OnTap(1, Se::None,
              [this, file = path.substr(std::min(path.rfind('/'), path.size()))] { Post(file); });
        OnTap(2, Se::Cancel, [this] { Close(); });
        SetComment("");
        Open();
    }

    // As high as its place, and with its own proportions; the frame under it follows.
    void ShowPicture(const std::string& path) {
        ImageView* picture = CAppUIUtil::GetImage(GetRoot(), "img_screenshot");
        ImageView* under = CAppUIUtil::GetImage(GetRoot(), "img_screenshot_under");
        Texture2D* texture = TextureCache::get().load(path);
        if (!picture || !under || !texture) return;
        const Size place = picture->getContentSize(), frame = under->getContentSize(),
                   shot = texture->getContentSize();
        // With a place of 300 by 200 and a shot of 1600 by 800, the width is 200 * 1600 / 800 =
        // 400. A frame 330 wide then becomes 330 * 400 / 300 = 440, and the picture is centred at
        // 220. The sizes are copied first because these ratios need those of the layout.
        const float width = place.height * shot.width / shot.height;
        picture->loadTexture(path);
        picture->setContentSize({width, place.height});
        under->setContentSize({frame.width * width / place.width, frame.height});
        picture->setPosition(under->getContentSize().width / 2, frame.height / 2);
    }

    // The box is emptied whenever editing ends, so the comment is put back into it here.
    void editBoxEditingDidBegin(EditBox* box) override { box->setText(comment_); }
    // The font checker may change the text. Its result goes back into the box, so that box, label
    // and comment_ agree.
    void editBoxTextChanged(EditBox* box, const std::string& text) override {
        SetComment(CAppFontChecker::Fix(text.c_str()));
        box->setText(comment_);
    }
    void editBoxReturn(EditBox* box) override { box->setText(""); }

    void SetComment(const std::string& text) {
        comment_ = text;
        if (label_) label_->setString(text);
        Button* tweet = CAppUIUtil::GetButton(GetRoot(), 1);
        if (!tweet) return;
        tweet->setBright(!text.empty());
        tweet->setTouchEnabled(!text.empty());
        tweet->setEnabled(!text.empty());
    }

    void Post(const std::string& file) {
        using namespace nsTwitter;
        // The check sees the comment alone, without the message and address added below, and
        // setSSTweet later stores the same string; the two must stay alike. After a refusal this
        // window stays open with its comment.
        if (!TwitterTime::getInstance()->isEnabledSSTweet(comment_))
            return void(makeRef<COruTwitterSameText>());
        gPlaySE(Se::Decide);
        const std::string text =
            comment_ + "\n\n" + message_ + tStringParam::ValueWithFormatAndConvUrl("OfficialWebURL");
        CFriendinvitation::Tweet(OwnId(), ConsumerKey(), ConsumerSecret(), text, file);
        sLastTweetTime = CGameTool::NowTime();
        TwitterTime::getInstance()->setSSTweet(comment_);
        Close();
    }

    std::string comment_, message_;
    RefPtr<EditBox> box_;
    RefPtr<TextBMFont> label_;
};

}  // namespace

bool CTweetScreenshotButton::init() {
    setName("__TweetSSBtn");
    Layout* layout = CAppTool::pWidgetLayout("UI/glmenu_top_screenshot.json", 1);
    if (!layout) return false;
    addChild(layout, 5001);
    camera_ = CAppUIUtil::GetButton(layout, "button_camera");
    CAppUIUtil::OnTap(camera_.get(), Se::Decide, [this] { Press(); });
    if (camera_) scheduleUpdate();
    return true;
}

// Scheduled only if init found the button, hence no test of camera_. After a tweet at 100 the
// button stays grey up to and including 104.
void CTweetScreenshotButton::update(float) {
    const bool ready =
        CGameTool::Twitter::IsExecutable() && CGameTool::NowTime() - sLastTweetTime > kCameraRest;
    if (ready != camera_->isEnabled()) CAppUIUtil::SetButtonStateGray(camera_.get(), ready);
}

void CTweetScreenshotButton::Press() {
    Node* root = CStable::Instance();
    CGameTool::Twitter::TryExecute(root, [] { makeRef<CTweetScreenshot>(); });
    // Half a second without touches keeps a double tap from opening two windows. An earlier timer
    // is stopped first, as it would end the new pause too soon.
    camera_->setTouchEnabled(false);
    stopAllActions();
    runAction(CNoPauseAction::create(
        Sequence::create({Wait::create(0.5f), Call::create([this] { camera_->setTouchEnabled(true); })})));
}
