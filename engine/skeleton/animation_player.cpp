/*
 * Keeps a stack of animations, the newest last, and blends them into one pose. Each advance moves
 * all entries and drops those that are covered; apply then writes the mix into bones and slots,
 * whose world values the caller has to update afterwards.
 */
#include "engine/skeleton/animation_player.h"

#include <cmath>

void AnimationPlayer::play(const Animation& animation, bool loop, float fade) {
    if (fade <= 0) entries_.clear();
    // With nothing to fade from, the fade is 0 and the share is 1 at once.
    entries_.push_back({&animation, loop, entries_.empty() ? 0 : fade});
}

void AnimationPlayer::advance(float time, std::vector<Notice>& notices) {
    notices.clear();
    for (Entry& entry : entries_) {
        notices.clear();
        entry.faded += time;
        move(entry, time, notices);
    }
    // What lies under a fully faded-in animation is not seen any more.
    auto top =
        std::find_if(entries_.rbegin(), entries_.rend(), [](auto& entry) { return entry.share() >= 1; });
    // base() lies one past the entry found, so prev() keeps that entry and erases only older ones.
    if (top != entries_.rend()) entries_.erase(entries_.begin(), std::prev(top.base()));
}

void AnimationPlayer::move(Entry& entry, float time, std::vector<Notice>& notices) {
    if (entry.ended) return;
    float length = entry.animation->length;
    // End comes one advance after Complete, and isPlaying() stays true until then.
    if (!entry.loop && entry.loops > 0) {
        entry.ended = true;
        return notices.push_back({Notice::Kind::End});
    }
    auto tellUpTo = [&](float moment) {
        for (const spEvent& event : entry.animation->events)
            if (event.time > entry.told && event.time <= moment)
                notices.push_back({Notice::Kind::Event, &event});
        entry.told = moment;
    };
    entry.time += time;
    if (entry.time < length) return tellUpTo(entry.time);

    tellUpTo(length);
    // With length 1 and time 2.5, loops grows by 2 and time goes on at 0.5.
    entry.loops += entry.loop && length > 0 ? static_cast<int>(std::min(entry.time / length, 1e6f)) : 1;
    notices.push_back({Notice::Kind::Complete, nullptr, entry.loops});
    entry.time = entry.loop && length > 0 ? std::fmod(entry.time, length) : length;
    if (!entry.loop) return;
    // Below zero, because the comparison is strict and events at time 0 are due again.
    entry.told = -1;
    tellUpTo(entry.time);
}

void AnimationPlayer::apply(Skeleton& skeleton) const {
    if (entries_.empty()) return;  // the last pose stays
    skeleton.setBonesToRest();
    skeleton.setSlotsToRest();
    float left = 1;
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        // Each entry takes its share of what newer ones left, and the oldest takes the rest, so
        // the sum is 1: shares of 0.5, 0.5 and 1 weigh 0.5, 0.25 and 0.25.
        float share = entry->share() * left;
        if (entry + 1 == entries_.rend()) share = left;
        skeleton.add(*entry->animation, entry->time, share, entry == entries_.rbegin());
        left -= share;
    }
}
