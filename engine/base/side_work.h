// Counts what goes on beside the frames and will report back to one of them: transfers, pictures being
// decoded, the steps of a download. The game never asks. Whoever drives the frames by code waits for it
// between them, so that the same frame hears the answer however fast the machine is.
#pragma once

namespace side_work {

// From any thread. Work ends after its result has been posted to the main thread.
void begin();
void end();

// False when some is still under way after so many real seconds.
bool waitUntilDone(float seconds);

}  // namespace side_work
