// A fixture that starts what can only be started once in a process says so in its constructor:
//     testsNeedOwnProcess = true;
// Each test of the suite then gets a process of its own.
#pragma once

inline bool testsNeedOwnProcess = false;
