/*
 * Makes, exchanges and deletes effects that hang on layouts, and turns a table of functions into
 * one marker function. Replace finds the old effect by its name, so Delete takes the name away
 * before the effect itself goes.
 */
#include "game/ui/xae/xae_trait.h"

#include "game/app/stage/screen.h"

CAppXae* CXaeTrait::Create(const std::string& effect, const std::string& nodeName) {
    CAppXae* result = CAppXae::create(effect);
    result->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    result->setName(nodeName.empty() ? effect : nodeName);
    return result;
}

void CXaeTrait::Delete(CAppXae* effect) {
    constexpr const char* kKey = "CXaeTrait::Delete";
    if (!effect || effect->isScheduled(kKey)) return;
    effect->setName("");
    effect->setVisible(false);
    effect->scheduleOnce(kKey, [effect](float) { effect->removeFromParent(); });
}

Node* CXaeTrait::Replace(Node* parent, CAppXae* effect) {
    if (!parent || !effect) return parent;
    // Looked up before the new effect is added, since that one has the same name.
    Delete(dynamic_cast<CAppXae*>(parent->getChildByName(effect->getName())));
    parent->addChild(effect);
    return parent;
}

void CXaeTrait::SetImagePath(CAppXae* effect, const std::string& texture, const std::string& image) {
    if (effect) effect->ChangeTexture(texture, image);
}

CAppXae::MarkerFunction CXaeTrait::CreateMarkerEvent(MarkerFunctions functions) {
    return [functions = std::move(functions)](Node* node, const std::string& marker,
                                              const Mat4& transform) mutable {
        auto place = functions.find(marker);
        if (place == functions.end()) return false;
        // Copied, so a nested call that erases the entry doesn't destroy the function while it
        // runs.
        auto function = place->second;
        if (function(node, marker, transform)) functions.erase(marker);
        // True even if the function answered false: its own answer only decides whether it hears
        // the marker again.
        return true;
    };
}
