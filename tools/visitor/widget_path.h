// How a visit names a widget. Only visible ones count, and of several the front-most.
//
//     button_1                      by its name
//     =Give Up                      by what is written on it; takes the rest of the path
//     panel_row[2]                  the third of that name on its screen, as one reads: down, and left to
//     right panel_row=Alice               the one of that name in which that is written
//     panel_row=Alice/button_1      inside another one, at any depth
#pragma once

#include <string>
#include <string_view>
#include <vector>

class Node;

// All that the path fits, the front-most first. The root's children are the screens.
std::vector<Node*> findByPath(Node* root, std::string_view path);

// What is written on the node itself.
std::string textOf(const Node* node);
