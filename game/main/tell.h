// For those who play the program from outside, with a mouse and keys, and can't read its pixels.
#pragma once

#include <string>

#include "game/start/launch.h"

// Several times a second the file is replaced by: the frame's number, the name of the front screen, and all
// that is visible as `Visitor::names` lists it, a line each.
class CTellingLauncher : public CAppLauncher {
public:
    explicit CTellingLauncher(std::string file) : file_(std::move(file)) {}
    // Begins only after the launch, so that this is the same as without it.
    bool applicationDidFinishLaunching() override;

private:
    void Tell() const;

    std::string file_;
};
