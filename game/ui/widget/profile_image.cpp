#include "game/ui/widget/profile_image.h"

#include "engine/platform/files.h"
#include "game/app/base/text/text_format.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/ui/layout/find.h"

using namespace nsSNSProfileData;

namespace {

constexpr uint32_t kFamous = 4;
constexpr const char* kTwitterLogo = "UI/icn_sns03.png";
constexpr const char* kNobody = "chara/chr_htn_icon.png";

}  // namespace

std::string CLoadProfileImageWidget::MakeImagePath(const tProfileData& profile) {
    const char* kind = profile.sex == 1 ? "f" : profile.sex == 2 ? "s" : "m";
    // File numbers start at 1: image 0 with sex 1 gives "UI/profile/prf_icn_f01.png".
    return FormatText("UI/profile/prf_icn_%s%02u.png", kind, profile.profileImage + 1);
}

void CLoadProfileImageWidget::SetData(const tProfileData& profile) {
    const bool ofTwitter = profile.profileImage == kTwitter, ofFacebook = profile.profileImage == kFacebook;
    const std::string id = ofTwitter ? profile.twitterId : ofFacebook ? profile.facebookId : "default";
    // The same account needs no second request. Built-in pictures share the id "default", which
    // can't tell them apart, so they go on.
    if ((ofTwitter || ofFacebook) && id == snsId_) return;
    // Counted for built-in pictures too, so that a late Twitter answer can't replace them.
    ++requestNo_;
    isFamous_ = profile.stsValue == kFamous;
    snsId_ = id;
    if (ofTwitter)
        TwitterStart();
    else  // nothing is fetched from Facebook, but a list's panel still shows who was there before
        Show(ofFacebook ? kNobody : MakeImagePath(profile), kNobody);
}

void CLoadProfileImageWidget::TwitterStart() {
    // The logo stays if there is no manager or the request fails.
    Show(kTwitterLogo, kTwitterLogo);
    if (!CTwitterManager::mpInstance) return;
    // The number is copied now and compared with the current one when the answer arrives.
    auto arrive = [this, asked = requestNo_](bool success, const CProfileInfo& info) {
        if (asked == requestNo_ && success && !info.iconFile.empty())
            Show(FileUtils::get().getWritablePath() + info.iconFile, kTwitterLogo);
    };
    CTwitterManager::mpInstance->RequestData(snsId_, this, arrive);
}

void CLoadProfileImageWidget::Show(const std::string& path, const std::string& waitPath) {
    CAsyncLoadTextureWidget::SetData({.path = path, .waitPath = waitPath});
}

void CLoadProfileImageWidget::CompleteData_LoadImagePrev() {
    // The badge is looked up from the parent, not below this widget.
    if (Widget* badge = CAppUIUtil::FindWidget(dynamic_cast<Widget*>(getParent()), "img_photo_badge"))
        badge->setVisible(isFamous_);
}
