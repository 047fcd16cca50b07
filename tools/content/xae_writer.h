// Writes an effect animation as game/ui/xae/image_reader.cpp reads it.
#pragma once

#include <string>

#include "game/ui/xae/image.h"

std::string writeXae(const nsXAE::tImage& image);
