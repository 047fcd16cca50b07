// Effects that hang on the bones of a character, as its script describes them: effect animations that start
// when the skeleton tells an event, and particles that the script starts by name.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/skeleton/skeleton.h"
#include "game/ui/chara/scripted_chara.h"

class CAppParticle;
class CAppXae;
class Node;

class CBoneEffects {
public:
    using tPlace = CScriptedChara::tBonePlace;
    using tFlags = CScriptedChara::tEffectFlags;

    explicit CBoneEffects(Node& model) : model_(model) {}

    // A missing bone is the character's origin.
    void AddEffect(const std::string& event, const Bone* bone, const std::string& file, const tPlace& place,
                   tFlags flags);
    void AddParticle(const std::string& key, const Bone* bone, const std::string& file, const tPlace& place,
                     tFlags flags);

    // What loops under this event plays out, and its effects start anew.
    void OnEvent(const std::string& event);
    void OnAnimationEnd();
    // Effects follow their bones; what has ended is forgotten.
    void AfterPose();

    void PlayParticle(const std::string& key, bool autoRelease);
    void StopParticle(const char* key);  // null: all
    void Clear();

private:
    struct Description {
        const Bone* bone;
        std::string file;
        tPlace place;
        tFlags flags;
    };
    template <class Effect>
    struct Live {
        std::string key;
        const Description* description;
        WeakPtr<Effect> node;
        bool onLayer = false;  // of effects: in the world, not on the model
    };
    Mat4 Draw(const Description& description) const;
    void PlaceEffect(const Live<CAppXae>& live) const;
    void PlaceParticle(CAppParticle* particle, const Description& description) const;

    Node& model_;
    std::multimap<std::string, Description> effects_, particles_;
    std::vector<Live<CAppXae>> liveEffects_;
    std::vector<Live<CAppParticle>> liveParticles_;
};
