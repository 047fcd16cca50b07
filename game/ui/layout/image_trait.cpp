/*
 * Puts pictures into image views, directly through LoadData or by a loader widget through SetData.
 * Each SetData asks TImageLoader for the loader kept under the view's name, which is created on
 * first use, and hands it the new data. They all use the registry for CAsyncLoadTextureWidget,
 * whatever loader they create: a registry of another type would not be recognised on the root and
 * would take its place.
 */
#include "game/ui/layout/image_trait.h"

#include "engine/render/program.h"
#include "game/ui/layout/look.h"
#include "game/ui/widget/profile_image.h"

namespace CImageTrait {

namespace {

// A loader of another kind, which somebody else has put there, is left alone.
template <class Loader, class Record>
ImageView* setRecord(Widget* root, const std::string& name, const Record& record) {
    auto [loader, image] =
        TImageLoader<CAsyncLoadTextureWidget>::Query(root, name, [] { return Loader::create(); });
    // Null as well when there is no such image view, and then nothing is loaded.
    if (auto* fitting = dynamic_cast<Loader*>(loader)) fitting->SetData(record, "");
    return image;
}

}  // namespace

void LoadData(ImageView* image, const std::string& texture) { CAppUIUtil::SetImageAuto(image, texture); }

void LoadData(Widget* root, std::string_view name, const std::string& texture) {
    LoadData(CAppUIUtil::GetImage(root, name), texture);
}

// Has to come before LoadData with a frame name, which needs the sheet.
void LoadPList(const std::string& sheet) { SpriteFrameCache::get().addSheet(sheet); }

bool SetShader(ImageView* image, const std::string& program) {
    Program* found = ProgramCache::get().find(program);
    auto* picture = image ? dynamic_cast<NineSliceSprite*>(image->getRenderer()) : nullptr;
    // Checked before anything changes, so false means that the image draws as before.
    if (!found || !picture) return false;
    picture->getSprite()->setProgramState(ProgramState::shared(found));
    return true;
}

ImageView* SetData(Widget* root, const std::string& name, const std::string& path,
                   const std::string& waitPath) {
    auto [loader, image] = TImageLoader<CAsyncLoadTextureWidget>::Query(
        root, name, [] { return CAsyncLoadTextureWidget::create(); });
    // Needs no cast, as the registry holds its loaders as this very class.
    if (loader) loader->SetData({.path = path, .waitPath = waitPath});
    return image;
}

ImageView* SetData(Widget* root, const std::string& name, const tUserCharaOne& chara) {
    return setRecord<CAsyncLoadCharaIconWidget>(root, name, chara);
}

ImageView* SetData(Widget* root, const std::string& name, const tCharaParam& record) {
    return setRecord<CAsyncLoadCharaDexWidget>(root, name, &record);
}

ImageView* SetData(Widget* root, const std::string& name, const tSpaceshipParam& record) {
    return setRecord<CAsyncLoadsSpaceShipDexWidget>(root, name, &record);
}

ImageView* SetData(Widget* root, const std::string& name, const tProfileData& profile) {
    auto [loader, image] =
        TImageLoader<CAsyncLoadTextureWidget>::Query(root, name, CLoadProfileImageWidget::create);
    // Not done by setRecord, because this loader's SetData takes the profile alone.
    if (auto* fitting = dynamic_cast<CLoadProfileImageWidget*>(loader)) fitting->SetData(profile);
    return image;
}

}  // namespace CImageTrait
