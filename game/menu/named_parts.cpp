/*
 * Keeps a screen's parts in a map from names to weak references. Layouts, characters and effects
 * are made here, added to the owner and entered by RegisterNode. Widgets are searched for in a
 * layout that is itself looked up by name, so that layout has to be registered first. Markers from
 * the effects go to the functions in markers_.
 */
#include "game/menu/named_parts.h"

#include "game/app/stage/screen.h"
#include "game/ui/chara/chara_spine.h"

namespace nsMenu {

void CBaseImpl::RegisterNode(const std::string& name, Node* node) {
    WeakPtr<Node>& part = parts_[name];
    // A live part keeps its name, but one that has been destroyed makes room for the next.
    if (!part) part = node;
}

void CBaseImpl::RegisterLayout(const tSource& source) {
    Layout* layout = CAppTool::pWidgetLayout(source.second, 1);
    if (!layout) return;
    owner_->addChild(layout);
    RegisterNode(source.first, layout);
}

void CBaseImpl::RegisterCharacter(const tSource& source) {
    auto* character = CCharaSpine::create();
    if (!character->Load(source.second.c_str())) return;
    character->RequestAction(CCharaSpine::eAction::Idle);
    character->setPositionX(character->getPositionX() + 80);
    owner_->addChild(character);
    RegisterNode(source.first, character);
}

void CBaseImpl::RegisterXaePlayer(const tSource& source, std::function<void()> onEnd) {
    auto* effect = CAppXae::create(source.second);
    effect->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    effect->SetLayerMarkerReceived([this](Node* node, const std::string& marker, const Mat4& transform) {
        return OnMarkerReceived(node, marker, transform);
    });
    effect->EndDelegate([effect, onEnd = std::move(onEnd)] {
        // Hidden before onEnd is called, so onEnd can show the effect again.
        effect->setVisible(false);
        if (onEnd) onEnd();
    });
    owner_->addChild(effect);
    RegisterNode(source.first, effect);
}

void CBaseImpl::RegisterButton(const tSource& source, const std::string& layout,
                               std::function<void()> function) {
    CAppUIUtil::SetButtonEvent2(Find<Button>(source, layout), std::move(function));
}

std::vector<std::string> CBaseImpl::Names(std::string_view text) const {
    // Copied first, so a function given to Foreach may unregister parts during the walk.
    std::vector<std::string> names;
    for (auto& [name, part] : parts_) {
        if (name.find(text) != std::string::npos) names.push_back(name);
    }
    return names;
}

void CBaseImpl::Unregister(const std::string& name) {
    Node* part = GetNode(name);
    // Only a direct child of the owner is taken off; a widget inside a layout stays there and just
    // loses its name.
    if (part && part->getParent() == owner_) part->removeFromParent();
    parts_.erase(name);
}

void CBaseImpl::ReplaceParent(const std::string& name, Node* parent) {
    Node* part = GetNode(name);
    if (part && parent) parent->addChild(part);
}

void CBaseImpl::RegisterMarkerCallback(const std::string& marker, CAppXae::MarkerFunction function) {
    // With emplace, the first function of a marker stays until it is unregistered.
    if (function) markers_.emplace(marker, std::move(function));
}

bool CBaseImpl::OnMarkerReceived(Node* node, const std::string& marker, const Mat4& transform) {
    auto found = markers_.find(marker);
    if (found == markers_.end()) return false;
    auto function = found->second;  // it may unregister itself
    return function(node, marker, transform);
}

}  // namespace nsMenu
