// Layout files: JSON trees of widgets, written by hand. The form is described in engine/ui/layout_file.md.
#pragma once

#include <string>

class Widget;

// Null when the file is missing or no layout.
Widget* loadLayoutFile(const std::string& path);
