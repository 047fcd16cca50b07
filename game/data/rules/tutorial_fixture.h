// What a new player plays with before the server knows of a game: three aliens, a deck, the first stage.
#pragma once

namespace CTestData {

// Every name but "none" puts it into the player's state, where the next replies replace it.
void Set(const char* name);
// "tutorial_recommend" adds the first visitor, whom the tutorial at home talks about.
void OverWrite(const char* name);

}  // namespace CTestData
