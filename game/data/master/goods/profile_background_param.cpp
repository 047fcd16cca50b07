/*
 * Turns the names in a background's record into file paths. The path getters share MakePath, which
 * gives "" for a missing name, and each decides what that means: the icon and the scheme have a
 * replacement, the two large images stay empty.
 */
#include "game/data/master/goods/profile_background_param.h"

#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"
#include "game/data/picture.h"

bool tProfileBackgroundParam::IsValid(const char* id) { return HasPrefix(id, "pbg"); }

std::string tProfileBackgroundParam::GetIconPath() const {
    std::string path = MakePath("icon/bg/%s.png", iconPath);
    return path.empty() ? kMissingIcon : path;
}

// Shares imagePath with the method below; just the folder differs.
std::string tProfileBackgroundParam::GetStandardImagePath() const {
    return MakePath("UI/bg/battle/%s.png", imagePath);
}
std::string tProfileBackgroundParam::GetExtensionImagePath() const {
    return MakePath("UI/bg/profile/%s.png", imagePath);
}

// The house needs a layout in any case, so a default one stands in.
std::string tProfileBackgroundParam::GetSchemePath() const {
    std::string path = MakePath("UI/%s.json", schemePath);
    return path.empty() ? "UI/profile_housescheme_def.json" : path;
}

std::string tProfileBackgroundParam::MakePath(const char* format, const char* name) {
    return name && *name ? FormatText(format, name) : "";
}
