/*
 * Builds picture overlays and takes them from opening to closing. ShowPicture hands the loaded
 * layout to the base class as its window; AnimeIn unfolds that, Start then lets the picture take
 * touches, and a tap runs Callback_OK, which folds it up. The subclasses choose the picture and
 * what closing entails: recording a numbered tutorial as seen, or emptying the overlay.
 */
#include "game/menu/tutorial/picture_tutorial.h"

#include "game/app/base/text/text_format.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"

bool CPictureTutorial::ShowPicture(Node* parent, int resolutionType, const std::string& picture) {
    Layout* root = CAppTool::pWidgetLayout("UI/tutorial_full.json", resolutionType);
    ImageView* image = CAppUIUtil::GetImage(root, "img_window");
    if (!image) return false;
    CAppUIUtil::SetImageAuto(image, picture);
    image->setTouchEnabled(false);  // until the window is open
    image->setClickFunction([this](Widget* image) {
        gPlaySE("se_001_decide");
        // A second tap during the folding would start the closing again.
        image->setTouchEnabled(false);
        Callback_OK();
    });
    picture_ = image;

    auto* dark = Layout::create();
    dark->setBackground(Layout::Background::Solid);
    dark->setBackgroundColor({0, 0, 0});
    dark->setBackgroundOpacity(155);
    // Larger than the screen: inside a layout the overlay is moved with it.
    dark->setContentSize(CAppTool::WinSize() * 2);
    dark->setPosition(-CAppTool::WinCenter());
    addChild(dark);
    parent->addChild(root);
    SetWindow(root);
    return true;
}

void CPictureTutorial::Start() { picture_->setTouchEnabled(true); }

// --- By number ---

void COnePictureTutorial::TutorialNo(eTutorialNo number, Done closing) {
    CTutorialWidget::TutorialNo(number, std::move(closing));
    // Only the low 16 bits name the file: 0x10007 gives tutorial_007.png.
    std::string picture = FormatText("UI/tutorial/tutorial_%03u.png", number & 0xFFFF);
    // The base version is called by name, so that a picture that was never shown isn't recorded as
    // seen.
    if (!ShowPicture(GetBody(), 1, picture)) CTutorialWidget::AnimeOut();  // nobody could close it
}

void COnePictureTutorial::AnimeOut(Done done) {
    if (CTutorialUtil::IsKeptByServer(GetNumber())) {
        // The same closure fills all three callbacks, and its counted reference keeps the overlay
        // alive while the request holds it.
        auto close = [self = RefPtr(this), done] { self->CTutorialWidget::AnimeOut(done); };
        CSceneManager::SafePush("tutorial_flag_t", CNetParam::create(nullptr, close, close, close));
    } else {
        CTutorialUtil::TutorialFlagOn(GetNumber());
        CTutorialWidget::AnimeOut(std::move(done));
    }
}

// --- For the login bonus ---

bool CLoginBonusSpecialTutorial::Initialize(Ref* param) {
    auto* given = CInitParam::Of(param);
    if (!given) return false;
    std::string name = CStringTrait::Replace(given->eventId, "lev", "tutorial_loginbonus_sp_");
    return ShowPicture(this, 0, "UI/tutorial/" + name + ".png");
}

void CLoginBonusSpecialTutorial::Callback_OK() {
    // Runs before the closing callback, which thus gets an overlay without children.
    AnimeOut([this] { removeAllChildren(); });
}
