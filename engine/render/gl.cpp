/*
 * Numbers contexts upwards from 1, so names from earlier ones mismatch.
 */
#include "engine/render/gl.h"

namespace {
unsigned present = 0, last = 0;
}

unsigned gl::getContext() { return present; }

void gl::beginContext() { present = ++last; }

void gl::endContext() { present = 0; }
