// Whatever the player can be given, by its id: an item, a character, a spaceship, an emblem or a background.
#pragma once

#include <string>

struct tProductTexts {
    std::string icon, name;
    std::string count;  // "x5"
    std::string image;  // of items: the large picture
    std::string plist;  // of emblems: the sheet in which `icon` is a frame
};

namespace CShopTrait {

// False for what is owned only once.
bool HasQuantity(const std::string& id);
// What doesn't exist is "N/A", with the stand-in icon and no count.
tProductTexts CreateProductTextDict(const std::string& id, int count);

// Empty for what doesn't exist.
std::string ProductName(const std::string& id);
std::string ProductPicture(const std::string& id);  // the large one, where there are two

}  // namespace CShopTrait
