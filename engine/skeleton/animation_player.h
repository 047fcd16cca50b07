// Plays one animation after the other, each fading into the next, and tells what happens on the way.
#pragma once

#include <map>
#include <vector>

#include "engine/skeleton/skeleton.h"

class AnimationPlayer {
public:
    struct Notice {
        enum class Kind { Event, Complete, End } kind;
        const spEvent* event = nullptr;
        int loops = 0;
    };

    void play(const Animation& animation, bool loop, float fade);
    void stop() { entries_.clear(); }
    // An animation is on its way: it loops, or has not come to its end.
    bool isPlaying() const { return !entries_.empty() && !entries_.back().ended; }

    // Moves on. `notices` gets what the current animation has to tell, in order. An animation that ran
    // through several loops tells only the last one's completion.
    void advance(float time, std::vector<Notice>& notices);
    void apply(Skeleton& skeleton) const;

private:
    struct Entry {
        const Animation* animation;
        bool loop;
        float fade;
        float faded = 0;
        float time = 0;
        float told = -1;  // up to here its events are out
        int loops = 0;
        bool ended = false;

        float share() const { return faded >= fade ? 1 : faded / fade; }
    };
    static void move(Entry& entry, float time, std::vector<Notice>& notices);

    std::vector<Entry> entries_;  // the current one last; the others are fading out
};
