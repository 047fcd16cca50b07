// Layout files: JSON trees of widgets, written by hand. The form is described in engine/ui/layout_file.md.
#pragma once

#include <string>

#include "engine/base/math.h"

class Widget;

// Null when the file is missing or no layout. A root panel that names no size gets this one, or the window's.
Widget* loadLayoutFile(const std::string& path);
Widget* loadLayoutFile(const std::string& path, Size rootSize);
