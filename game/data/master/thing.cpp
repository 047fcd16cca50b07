/*
 * Tries an id on five master tables in turn and describes the first record found. The order of the
 * lookups decides the kind if two tables should share an id.
 */
#include "game/data/master/thing.h"

#include "game/data/master/chara_param.h"
#include "game/data/master/emblem_param.h"
#include "game/data/master/item_param.h"
#include "game/data/master/profile_background_param.h"
#include "game/data/master/spaceship_param.h"

tThing tThing::Of(const std::string& id) {
    const char* key = id.c_str();
    if (auto* item = tItemParam::Find(key)) return {Kind::Item, item->GetName(), item->GetIconPath()};
    if (auto* chara = tCharaParam::Find(key)) return {Kind::Chara, chara->GetName(), chara->GetIconPath()};
    if (auto* ship = tSpaceshipParam::Find(key))
        return {Kind::Spaceship, ship->GetName(), ship->GetIconPath()};
    // Only emblems fill in the sheet. A null packfile becomes "", because a std::string can't be
    // made from null.
    if (auto* emblem = tEmblemParam::Find(key))
        return {Kind::Emblem, emblem->GetName(), emblem->GetIconPath(),
                emblem->packfile ? emblem->packfile : ""};
    if (auto* background = tProfileBackgroundParam::Find(key))
        return {Kind::Background, background->GetName(), background->GetIconPath()};
    return {};
}
