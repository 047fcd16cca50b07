// The values of a layout file, as the types that widgets take.
#pragma once

#include <rapidjson/fwd.h>

#include <string>

#include "engine/ui/scroll_view.h"
#include "engine/ui/widgets.h"

namespace layout_value {

using rapidjson::Value;

struct In {
    const Value& value;
    const std::string& number;  // takes the place of every "*" in a text
};

struct PictureName {
    std::string name;
    PictureSource source;
};

// One factor, or one for each direction.
struct Scale {
    float x, y;
};

// Distances from the edges of a picture, within which it doesn't stretch.
struct Borders {
    float left, top, right, bottom;
};

// False when the value is no such thing.
bool read(In in, bool& result);
bool read(In in, int& result);
bool read(In in, float& result);
bool read(In in, uint8_t& result);
bool read(In in, Vec2& result);
bool read(In in, Size& result);
bool read(In in, Rect& result);
bool read(In in, Scale& result);
bool read(In in, Borders& result);
bool read(In in, std::string& result);
bool read(In in, PictureName& result);
bool read(In in, Color4& result);
bool read(In in, HAlign& result);
bool read(In in, VAlign& result);
bool read(In in, ScrollView::Direction& result);

}  // namespace layout_value
