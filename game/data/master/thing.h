// What any reward or product is called and looks like, by its id: an item, a character, a spaceship, an
// emblem or a profile background.
#pragma once

#include <string>

struct tThing {
    enum class Kind { Unknown, Item, Chara, Spaceship, Emblem, Background };

    Kind kind = Kind::Unknown;  // also for an id without a record
    std::string name;
    std::string icon = "chara/chr_htn_icon.png";
    std::string sheet;  // when the icon is a frame, the sheet that holds it

    static tThing Of(const std::string& id);
};
