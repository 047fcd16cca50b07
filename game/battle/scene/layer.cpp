/*
 * Loads a battle's layout, looks its panels up by name once and reaches them by type from then on,
 * so that adding to a panel which the layout lacks, or showing it, does nothing.
 */
#include "game/battle/scene/layer.h"

#include "game/app/stage/screen.h"

namespace nsBattle::nsManager {
namespace {

// Indexed by CLayer::tType, so both must keep the same order: kCharacter is 4 and finds
// "panel_character". The assertion below compares only the counts and would let two swapped names
// pass.
constexpr const char* kPanelNames[] = {
    "panel_far",
    "panel_background",
    "panel_stageeffectback",
    "panel_specialattackback",
    "panel_character",
    "panel_dropitem",
    "panel_stageeffectfore",
    "panel_selection",
    "panel_usericon",
    "panel_dna",
    "panel_fieldeffect",
    "panel_specialattackfore",
    "panel_damage",
    "panel_spaceship",
    "panel_highlight",
    "panel_status",
    "panel_hitpoint",
    "panel_header",
    "panel_commentary",
    "panel_touchmask",
    "panel_gamespeed",
    "panel_direction",
    "panel_near",
};
static_assert(std::size(kPanelNames) == CLayer::kTypes);

}  // namespace

CLayer* CLayer::create(const std::string& path) {
    auto* layer = makeRef<CLayer>();
    if (layer) layer->initWithJson(path);
    return layer;
}

bool CLayer::initWithJson(const std::string& path) {
    Layout* root = CAppTool::pWidgetLayout(path, 1);
    if (!root) return false;
    for (size_t type = 0; type < panels_.size(); ++type)
        panels_[type] = CAppUIUtil::GetOrNull<Layout>(root, kPanelNames[type]);
    // The panels are plain pointers into this tree, so it has to stay a child for as long as they
    // are used.
    addChild(root);
    return true;
}

void CLayer::Add(tType type, Node* node, int zOrder) const {
    if (Get(type) && node) Get(type)->addChild(node, zOrder);
}

void CLayer::Show(tType type, bool visible) const {
    if (Get(type)) Get(type)->setVisible(visible);
}

}  // namespace nsBattle::nsManager
