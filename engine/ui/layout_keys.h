// What a layout file can say about one widget.
#pragma once

#include <rapidjson/fwd.h>

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

class Node;

// What a file says about one widget, by the names of the keys.
using LayoutValues = std::map<std::string_view, const rapidjson::Value*>;

// Null for an unknown kind ("panel", "button", ...).
Node* createByLayoutKind(std::string_view kind);
bool isLayoutKind(std::string_view kind);

// Gives the node all that the file says, in an order that suits the widget (the picture before its size).
// `number` takes the place of every "*" in a text. Answers the keys that it doesn't know and those whose
// values make no sense.
std::vector<std::string> applyLayoutKeys(Node& node, const LayoutValues& values, const std::string& number);

// [x, y]; (0, 0) for anything else.
Vec2 readLayoutPoint(const rapidjson::Value* value);
