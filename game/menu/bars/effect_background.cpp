/*
 * Loads a layout as decoration and starts the effects that its node names ask for. For each direct
 * child, Initialize first reads the timing from a button's title into two sets of options, then
 * offers the child to both creators, which react to different marks. The options are made afresh
 * per child, so a duration does not pass on to the next.
 */
#include "game/menu/bars/effect_background.h"

#include <algorithm>

#include "engine/ui/widgets.h"
#include "game/app/stage/modal_window.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/xae/xae_manager.h"

namespace {

// What stands behind the mark in a node's name; the mark counts wherever it stands.
std::string nameWithout(const std::string& mark, const std::string& name) {
    // A name that is nothing but the mark also gives an empty result, and the creators then make
    // nothing.
    return name.find(mark) != std::string::npos ? name.substr(mark.size()) : "";
}

}  // namespace

void CBackGroundEffectPlayer::Initialize(const std::string& layoutPath, bool playEffects, bool withBackdrop) {
    Layout* layout = CAppTool::pWidgetLayout(layoutPath, 1);
    if (layout) addChild(layout);
    // Added after the layout, so it is drawn over it; black at 175 of 255 leaves about a third of
    // the brightness. It comes even if the layout could not be loaded.
    if (withBackdrop) {
        auto* backdrop = CColorModalWindow::create();
        backdrop->IsTouch(false);
        backdrop->setColor({0, 0, 0});
        backdrop->setOpacity(175);
        addChild(backdrop);
    }
    if (!layout || !playEffects) return;
    for (auto& child : Children(layout->getChildren())) {
        tXaeOptions xae;
        tParticleOptions particles;
        AnalyzeParams(child.get(), xae, particles);
        CheckCreateXae(child->getName(), child.get(), xae);
        CheckCreateParticle(child->getName(), child.get(), particles);
    }
}

void CBackGroundEffectPlayer::AnalyzeParams(Node* node, tXaeOptions& xae, tParticleOptions& particles) {
    auto* button = dynamic_cast<Button*>(node);
    if (!button) return;
    for (auto& item : CStringTrait::Split(button->getTitleText(), ",")) {
        std::vector<std::string> parts = CStringTrait::Split(item, "=");
        if (parts.size() < 2 || parts[0] != "loop") continue;
        int tenths = CStringTrait::Convert<int>(parts[1]);
        // "loop=25" gives 2.5 seconds. The lower bound turns negative input into 0.001 seconds,
        // clear of 0, which means not set, and of -1, which means for ever.
        float seconds = std::max(static_cast<float>(tenths), 0.01f) / 10;
        if (tenths == 0)
            xae.loopsForever = true;
        else
            xae.loopTime = seconds;
        particles.duration = tenths == 0 ? -1 : seconds;
    }
    // The title holds parameters, not a caption, so it must not stay on the screen.
    button->setTitleText("");
}

void CBackGroundEffectPlayer::CheckCreateXae(const std::string& name, Node* node,
                                             const tXaeOptions& options) {
    std::string effect = nameWithout("xae_", name);
    if (effect.empty()) return;
    tXaeSetting setting;
    if (options.loopsForever) setting.play = tXaeSetting::nPlay::Loop;
    CAppXae* player = CAppXaeManager::Create(effect, node, setting);
    // A time of 0 means that the title gave none, and what the setting started is left as it is.
    if (player && options.loopTime != 0) player->PlayInOut(options.loopTime, false);
}

void CBackGroundEffectPlayer::CheckCreateParticle(const std::string& name, Node* node,
                                                  const tParticleOptions& options) {
    std::string effect = nameWithout("particle_", name);
    if (effect.empty()) return;
    CAppParticle* particles = CAppParticle::create(effect);
    node->addChild(particles);
    if (options.duration != 0) particles->Duration(options.duration);
}
