// How fast the game runs, and who has stopped it. Everything that moves by the frame time follows.
#pragma once

namespace CAppSpeed {

enum nPauseBit : unsigned {
    kBackground = 1,
    kBattleMenu = 2,
    kBattleWindow = 4,
};

// Acts at once, also while the game is paused; the next call of Pause stops it again.
void Speed(float speed);
float Speed();
// The speed that the game returns to after a pause.
float StackedSpeed();

// The game runs again when the last bit is gone.
void Pause(bool on, unsigned bits);
bool IsPause();
bool IsPause(unsigned bit);

// Every frame counts one sixtieth of a second as long as any bit is set.
void FixFps(bool on, unsigned bits);
bool IsFixFps();
bool IsFixFps(unsigned bits);

inline bool IsSpeedZero(float speed) { return speed < 0.005f; }
inline bool IsSpeedHigh(float speed) { return speed > 1.001f; }
inline bool IsSpeedZero() { return IsSpeedZero(Speed()); }
inline bool IsSpeedHigh() { return IsSpeedHigh(Speed()); }

}  // namespace CAppSpeed
