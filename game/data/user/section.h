// What all sections of the player's state share.
//
// Replies rewrite the sections while screens show them, and this is how nobody is left with a dangling
// pointer:
// - Records that can be looked up are shared. A reply puts new ones in their place; whoever keeps the old
//   `std::shared_ptr` keeps a good, if outdated, record. `auto mine = tUserChara::Instance().charas;` keeps
//   them all.
// - Everything else is a value: copy it.
// - The sections themselves stay where they are as long as the program runs.
#pragma once

#include <memory>
#include <vector>

template <class Record>
using Records = std::vector<std::shared_ptr<Record>>;

template <class Section>
struct UserSection {
    // The section of the player at this device.
    static Section& Instance();
    void DebugPrint() const {}
};
