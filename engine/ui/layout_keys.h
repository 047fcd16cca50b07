// What a layout file can say about one widget.
#pragma once

#include <rapidjson/fwd.h>

#include <functional>
#include <string>

#include "engine/base/math.h"

class Node;

// Answers the value that the file gives for a key, or null. Asked for every key that fits the node.
using LayoutLookUp = std::function<const rapidjson::Value*(const char* key)>;

// Null for an unknown kind ("panel", "button", ...).
Node* createByLayoutKind(const std::string& kind);
bool isLayoutKind(const std::string& kind);

// Gives the node all that the file says, in an order that suits the widget (the picture before its size).
// `number` takes the place of every "*" in a text. Answers the keys whose values make no sense.
std::vector<std::string> applyLayoutKeys(Node& node, const LayoutLookUp& lookUp, const std::string& number);
bool isLayoutKey(Node& node, const std::string& key);

// [x, y]; (0, 0) for anything else.
Vec2 readLayoutPoint(const rapidjson::Value* value);
