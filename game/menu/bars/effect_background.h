// A decorative background that the designer lays out: pictures, effect animations and particles.
//
// What plays is marked by direct children of the layout. A node "xae_NAME" becomes that effect,
// "particle_NAME" those particles. If it is a button, its title may say how long, in tenths of a second:
// "loop=25"; "loop=0" means for ever.
#pragma once

#include <string>

#include "engine/scene/node.h"

class CBackGroundEffectPlayer : public Node {
public:
    static CBackGroundEffectPlayer* create() { return makeRef<CBackGroundEffectPlayer>(); }
    const char* GetClassName() const { return "CBackGroundEffectPlayer"; }

    // The backdrop darkens the background, and lets touches through.
    void Initialize(const std::string& layoutPath, bool playEffects, bool withBackdrop);

    struct tXaeOptions {
        bool loopsForever = false;
        float loopTime = 0;
    };
    struct tParticleOptions {
        float duration = 0;  // 0: as the file says; -1: for ever
    };
    // Reads a button's title, which is empty afterwards.
    static void AnalyzeParams(Node* node, tXaeOptions& xae, tParticleOptions& particles);
    // Nothing for a name without the mark.
    static void CheckCreateXae(const std::string& name, Node* node, const tXaeOptions& options);
    static void CheckCreateParticle(const std::string& name, Node* node, const tParticleOptions& options);
};
