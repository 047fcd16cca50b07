/*
 * Finds eggs by element and rarity and builds the paths of their pictures. The static path getters
 * look the egg up by id and hand over to the member of the same name, or give kMissingIcon for an
 * unknown id. Image and UI image go through MakePath, which handles the variant; icons have none.
 */
#include "game/data/master/chara/egg_param.h"

#include "game/data/picture.h"

const tEggParam* tEggParam::Find(int element, int rare) {
    // The dictionary is rebuilt on each call, so keep the result when asking in a loop. An element
    // without eggs gets a fresh row of nulls here, so it yields null.
    auto eggs = nsEggParam::CreateReverseDictionary();
    return rare >= 0 && rare < 9 ? eggs[element][rare] : nullptr;
}

int tEggParam::GetElement(const char* id) {
    auto* egg = Find(id);
    return egg ? egg->element : 0;
}

std::string tEggParam::GetImagePath(bool variant) const {
    return nsEggParam::MakePath("UI/egg/%s.png", picture, variant);
}

std::string tEggParam::GetUiImagePath(bool variant) const {
    return nsEggParam::MakePath("UI/egg/bg_%s.png", picture, variant);
}

std::string tEggParam::GetIconPath() const { return PicturePath("UI/egg/icn_%s.png", picture); }

std::string tEggParam::GetImagePath(const char* id, bool variant) {
    auto* egg = Find(id);
    return egg ? egg->GetImagePath(variant) : kMissingIcon;
}

std::string tEggParam::GetUiImagePath(const char* id, bool variant) {
    auto* egg = Find(id);
    return egg ? egg->GetUiImagePath(variant) : kMissingIcon;
}

std::string tEggParam::GetIconPath(const char* id) {
    auto* egg = Find(id);
    return egg ? egg->GetIconPath() : kMissingIcon;
}

// If two eggs share an element and rarity, the later one in the selection replaces the earlier.
nsEggParam::Dictionary nsEggParam::CreateReverseDictionary() {
    Dictionary eggs;
    for (auto* egg : tEggParam::Select(0))
        if (egg->rare >= 0 && egg->rare < 9) eggs[egg->element][egg->rare] = egg;
    return eggs;
}

std::string nsEggParam::MakePath(const char* format, const char* name, bool variant) {
    std::string picture = name ? name : "";
    // The variant differs only in the last letter of the name: "egg_b" becomes "egg_a". The check
    // for empty is needed because back() on an empty string is undefined.
    if (variant && !picture.empty()) picture.back() = 'a';
    return PicturePath(format, name ? picture.c_str() : nullptr);
}
