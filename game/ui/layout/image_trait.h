// Filling the image views of a layout by name: with a picture at once, or with the picture of a record, which
// loads in the background.
//
//     CImageTrait::SetData(panel, "img_icon", chara);
//
// Each image view gets one loader, which serves all later records too: a list row that is filled again keeps
// it.
#pragma once

#include <functional>
#include <unordered_map>
#include <utility>

#include "game/ui/layout/async_image.h"
#include "game/ui/layout/find.h"

struct tProfileData;

namespace CImageTrait {

// A name with a slash is a file, any other a frame of a loaded sheet.
void LoadData(ImageView* image, const std::string& texture);
void LoadData(Widget* root, std::string_view name, const std::string& texture);
void LoadPList(const std::string& sheet);
// Draws a nine-slice image with another program. False when one of them is missing.
bool SetShader(ImageView* image, const std::string& program);

// Remembers the loaders below one root, as its user object.
template <class Loader>
class TImageLoader : public Ref {
public:
    bool init() { return true; }
    const char* GetClassName() const { return "TImageLoader"; }

    // The loader of the image view of that name, made by the factory if there is none yet. Both are null
    // without such an image view.
    static std::pair<Loader*, ImageView*> Query(Widget* root, const std::string& name,
                                                const std::function<Loader*()>& factory) {
        ImageView* image = CAppUIUtil::GetImage(root, name);
        if (!image) return {};
        auto* registry = dynamic_cast<TImageLoader*>(root->getUserObject());
        if (!registry) root->setUserObject(registry = makeRef<TImageLoader>());
        WeakPtr<Loader>& loader = registry->loaders_[name];
        if (!loader) loader = factory();
        if (!loader->getParent()) image->addChild(loader.get());
        return {loader.get(), image};
    }

private:
    std::unordered_map<std::string, WeakPtr<Loader>> loaders_;
};

// Each answers the image view, or null.
ImageView* SetData(Widget* root, const std::string& name, const std::string& path,
                   const std::string& waitPath = "chara/chr_htn_icon.png");
ImageView* SetData(Widget* root, const std::string& name, const tUserCharaOne& chara);     // its icon
ImageView* SetData(Widget* root, const std::string& name, const tCharaParam& record);      // as in the dex
ImageView* SetData(Widget* root, const std::string& name, const tSpaceshipParam& record);  // as in the dex
// The picture that the player has chosen.
ImageView* SetData(Widget* root, const std::string& name, const tProfileData& profile);

}  // namespace CImageTrait
