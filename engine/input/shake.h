// A desktop can't be shaken: a key does it (window.cpp), and so do tests.
#pragma once

// Over the next frames the accelerometer reports a few swings from side to side and then rest, in samples at
// the interval that was set. Nothing while the last shake goes on.
void shakeDevice();
