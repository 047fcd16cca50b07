#include "game/ui/layout/image_trait.h"

#include "engine/render/program.h"
#include "game/app/base/text_format.h"
#include "game/data/user/profile.h"
#include "game/ui/layout/look.h"

namespace CImageTrait {

namespace {

// A loader of another kind, which somebody else has put there, is left alone.
template <class Loader, class Record>
ImageView* setRecord(Widget* root, const std::string& name, const Record& record) {
    auto [loader, image] =
        TImageLoader<CAsyncLoadTextureWidget>::Query(root, name, [] { return Loader::create(); });
    if (auto* fitting = dynamic_cast<Loader*>(loader)) fitting->SetData(record, "");
    return image;
}

// Built-in ones are numbered for each sex; others come from other services.
std::string profilePicture(const tProfileData& profile) {
    constexpr eProfileImage kServices = 100;
    if (profile.profileImage >= kServices) return "UI/icn_sns03.png";
    const char* kind = profile.sex == 1 ? "f" : profile.sex == 2 ? "s" : "m";
    return FormatText("UI/profile/prf_icn_%s%02u.png", kind, profile.profileImage + 1);
}

}  // namespace

void LoadData(ImageView* image, const std::string& texture) { CAppUIUtil::SetImageAuto(image, texture); }

void LoadData(Widget* root, std::string_view name, const std::string& texture) {
    LoadData(CAppUIUtil::GetImage(root, name), texture);
}

void LoadPList(const std::string& sheet) { SpriteFrameCache::get().addSheet(sheet); }

bool SetShader(ImageView* image, const std::string& program) {
    Program* found = ProgramCache::get().find(program);
    auto* picture = image ? dynamic_cast<NineSliceSprite*>(image->getRenderer()) : nullptr;
    if (!found || !picture) return false;
    picture->getSprite()->setProgramState(ProgramState::shared(found));
    return true;
}

ImageView* SetData(Widget* root, const std::string& name, const std::string& path,
                   const std::string& waitPath) {
    auto [loader, image] = TImageLoader<CAsyncLoadTextureWidget>::Query(
        root, name, [] { return CAsyncLoadTextureWidget::create(); });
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
    return SetData(root, name, profilePicture(profile));
}

}  // namespace CImageTrait
