// What the details of aliens and of eggs share.
#pragma once

// How the screen is left.
struct tAlienScreen {
    enum eBackOption { kPop, kToHome, kToChangedList };

    bool movesMenuBars = false;  // they go when the screen opens and come back when it is left
    bool isChanged = false;      // the server was told of something, so a list below must be made anew
    eBackOption back = kPop;
};
