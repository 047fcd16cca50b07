/*
 * Sets the engine's speed and frame rate mode from a remembered speed and two sets of bits. Each
 * bit belongs to one reason to pause or to fix the rate, so reasons can overlap without ending
 * each other.
 */
#include "game/app/base/time/speed.h"

#include "engine/scene/engine.h"

namespace CAppSpeed {
namespace {

float gStackedSpeed = 1;
unsigned gPauseBits = 0, gFixBits = 0;

void Set(unsigned& value, bool on, unsigned bits) { value = on ? value | bits : value & ~bits; }

}  // namespace

void Speed(float speed) {
    gStackedSpeed = speed;
    Engine::get().setSpeed(speed);
}

float Speed() { return Engine::get().getSpeed(); }
float StackedSpeed() { return gStackedSpeed; }

void Pause(bool on, unsigned bits) {
    Set(gPauseBits, on, bits);
    // With bits 1 and 2 set, clearing 1 leaves the speed at 0; clearing 2 as well brings
    // gStackedSpeed back.
    Engine::get().setSpeed(gPauseBits ? 0 : gStackedSpeed);
}

bool IsPause() { return gPauseBits != 0; }
bool IsPause(unsigned bit) { return (gPauseBits & bit) != 0; }

void FixFps(bool on, unsigned bits) {
    Set(gFixBits, on, bits);
    Engine::get().setFixedFrameRate(gFixBits != 0);
}

bool IsFixFps() { return gFixBits != 0; }
bool IsFixFps(unsigned bits) { return (gFixBits & bits) != 0; }

}  // namespace CAppSpeed
