// The picture that a player has chosen: a built-in one, or their icon on Twitter. Most screens get it through
// CImageTrait::SetData(root, name, profile). An "img_photo_badge" in the image view shows for famous players.
#pragma once

#include "game/data/user/profile.h"
#include "game/ui/layout/async_image.h"

class CLoadProfileImageWidget : public CAsyncLoadTextureWidget {
public:
    static CLoadProfileImageWidget* create() { return makeRef<CLoadProfileImageWidget>(); }
    const char* GetClassName() const override { return "CLoadProfileImageWidget"; }

    // Of Facebook nothing is loaded: the picture stays as it is.
    void SetData(const tProfileData& profile);
    void SetData(eSex sex, eProfileImage image) { SetData(tProfileData(sex, image)); }

    static std::string MakeImagePath(const tProfileData& profile);

private:
    Widget* CreateCloneInstanceUnique() override { return create(); }
    void CompleteData_LoadImagePrev() override;
    void TwitterStart();
    void Show(const std::string& path, const std::string& waitPath);

    std::string snsId_ = "default";  // whose icon is shown or on its way
    unsigned requestNo_ = 0;
    bool isFamous_ = false;
};
