/*
 * Turns the id of something the player can be given into its name, pictures and count text. The id
 * alone doesn't tell the kind, so withRecord tries five record tables in turn and calls a generic
 * lambda with the first match; the public functions differ mainly in what that lambda reads. When
 * no table matches, the lambda isn't called and their defaults stand.
 */
#include "game/data/rules/products.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/emblem_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/profile_background_param.h"
#include "game/data/master/goods/spaceship_param.h"

namespace {

template <class Record>
const Record* find(const std::string& id) {
    return Record::IsValid(id.c_str()) ? Record::Find(id.c_str()) : nullptr;
}

// Hands the record that the id names to the function, if there is one.
template <class Function>
void withRecord(const std::string& id, const Function& function) {
    // The first table that matches ends the search. The function must return nothing and must
    // compile for all five record types.
    if (auto* item = find<tItemParam>(id)) return function(*item);
    if (auto* chara = find<tCharaParam>(id)) return function(*chara);
    if (auto* ship = find<tSpaceshipParam>(id)) return function(*ship);
    if (auto* emblem = find<tEmblemParam>(id)) return function(*emblem);
    if (auto* background = find<tProfileBackgroundParam>(id)) return function(*background);
}

std::string largePicture(const tItemParam& item) { return item.GetImagePath(1); }
std::string largePicture(const tCharaParam& chara) { return chara.GetDexIconPath(); }
std::string largePicture(const tSpaceshipParam& ship) { return ship.GetImagePath(); }
std::string largePicture(const tEmblemParam& emblem) { return emblem.GetIconPath(); }
std::string largePicture(const tProfileBackgroundParam& background) { return background.GetIconPath(); }

}  // namespace

namespace CShopTrait {

bool HasQuantity(const std::string& text) {
    const char* id = text.c_str();
    // Decided by exclusion: items have a quantity, but so does an id that none of these four
    // tables accepts.
    return !tCharaParam::IsValid(id) && !tSpaceshipParam::IsValid(id) && !tEmblemParam::IsValid(id) &&
           !tProfileBackgroundParam::IsValid(id);
}

tProductTexts CreateProductTextDict(const std::string& id, int count) {
    tProductTexts texts{tItemParam::tIconErrorPath, "N/A"};
    withRecord(id, [&](const auto& record) {
        // With a count of 5 the text is "x5". The image and plist stay empty here, and the two
        // lines below fill them for an item or an emblem.
        texts = {record.GetIconPath(), record.GetName(), "x" + std::to_string(count)};
    });
    if (auto* item = find<tItemParam>(id)) texts.image = largePicture(*item);
    if (auto* emblem = find<tEmblemParam>(id)) texts.plist = emblem->packfile.str();
    return texts;
}

std::string ProductName(const std::string& id) {
    std::string name;
    withRecord(id, [&](const auto& record) { name = record.GetName(); });
    return name;
}

std::string ProductPicture(const std::string& id) {
    std::string path;
    withRecord(id, [&](const auto& record) { path = largePicture(record); });
    return path;
}

}  // namespace CShopTrait
