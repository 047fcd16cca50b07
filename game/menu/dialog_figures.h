// Who stands on top of a dialog's window.
#pragma once

#include <string>

class Widget;

// The guide, whom most layouts of questions have, thinks of this picture (a frame or a file).
void AskAbout(Widget* layout, const std::string& picture);

// Good news: somebody of the player's party cheers, in front of rays and falling paper. `banner`, a picture
// file that tells what it is about, stands below him.
void Cheer(Widget* layout, const std::string& banner = "");
