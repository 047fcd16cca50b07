// Who takes part in a battle: a list for each group and each state that its members can be in.
#pragma once

#include <array>
#include <vector>

#include "game/battle/actor/targetable.h"

namespace nsBattle::nsScene {

class CRoster {
public:
    using CTargetable = nsCharacter::CTargetable;
    using Members = std::vector<RefPtr<CTargetable>>;

    // A mask names groups and states; it lists those who are in one of each.
    enum : unsigned {
        kPlayerSide = 0x1,  // with helpers
        kSmallEnemies = 0x2,
        kAliens = 0x4,  // and rivals
        kBosses = 0x8,
        kEnemySide = kSmallEnemies | kAliens | kBosses,
        kEverybody = kPlayerSide | kEnemySide,
        kScheduled = 0x10,  // helpers who have a time of arrival, whatever their state

        kActive = 0x10000,
        kStopping = 0x20000,  // dead, but an ability is still running
        kStopped = 0x40000,
        kWaiting = 0x80000,  // for room on the field
        kEntering = 0x100000,
        kDead = kStopping | kStopped,
        kPresent = kActive | kDead,
    };
    // Scripts and characters ask for states without the groups' bits.
    static constexpr int kStateShift = 16;

    struct tGroup {
        Members onField, highlighted;  // both are active; the latter stand in front of a darkened field
        Members stopping, stopped, waiting, entering;
    };
    struct tArrival {
        RefPtr<CTargetable> helper;
        float time;  // of the battle's clock
    };

    static constexpr size_t kGroups = 4;
    std::array<tGroup, kGroups> groups;  // in the order of their bits
    std::vector<tArrival> schedule;

    tGroup& Players() { return groups[0]; }
    tGroup& SmallEnemies() { return groups[1]; }
    tGroup& Aliens() { return groups[2]; }
    tGroup& Bosses() { return groups[3]; }

    // Group by group, state by state. The function must leave the roster as it is.
    template <class Function>
    void ForEach(unsigned mask, Function&& function) const {
        for (size_t i = 0; i < groups.size(); ++i) {
            if (!(mask >> i & 1)) continue;
            for (auto [state, members] : kLists) {
                if (!(mask & state)) continue;
                for (const RefPtr<CTargetable>& member : groups[i].*members) function(member.get());
            }
        }
        if (!(mask & kScheduled)) return;
        for (const tArrival& arrival : schedule) function(arrival.helper.get());
    }

    nsCharacter::tActors List(unsigned mask) const {
        nsCharacter::tActors list;
        list.reserve(Count(mask));
        ForEach(mask, [&](CTargetable* member) { list.push_back(member); });
        return list;
    }
    // For those who ask by states: the roster must outlive it.
    nsCharacter::tListGetter Getter(unsigned side) const {
        return [this, side](unsigned states) { return List(states << kStateShift | side); };
    }
    int Count(unsigned mask) const {
        int count = 0;
        ForEach(mask, [&](CTargetable*) { ++count; });
        return count;
    }
    CTargetable* FindByTag(unsigned mask, int tag) const {
        CTargetable* found = nullptr;
        ForEach(mask,
                [&](CTargetable* member) { found = !found && member->getTag() == tag ? member : found; });
        return found;
    }

    // To the end of the other list.
    static void Move(CTargetable* member, Members& from, Members& to) {
        to.emplace_back(member);
        std::erase(from, member);
    }

private:
    static constexpr std::pair<unsigned, Members tGroup::*> kLists[] = {
        {kActive, &tGroup::onField},  {kActive, &tGroup::highlighted}, {kStopping, &tGroup::stopping},
        {kStopped, &tGroup::stopped}, {kWaiting, &tGroup::waiting},    {kEntering, &tGroup::entering},
    };
};

}  // namespace nsBattle::nsScene
