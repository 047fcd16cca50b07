/*
 * Gives an emblem's name as plain text without its colour marks, and its icon's file name, or
 * kMissingIcon when the record names none.
 */
#include "game/data/master/goods/emblem_param.h"

#include "game/app/base/text/color_tags.h"
#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"
#include "game/data/picture.h"

bool tEmblemParam::IsValid(const char* id) { return HasPrefix(id, "emb"); }
std::string tEmblemParam::GetName() const { return name ? CAppUIUtil::Analyze(name).text : ""; }
std::string tEmblemParam::GetIconPath() const {
    return image.icon ? FormatText("%s.png", image.icon) : kMissingIcon;
}
