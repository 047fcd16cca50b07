/*
 * Turns a widget path into the visible nodes it fits, front-most first. follow() takes the path up
 * to the next slash and calls itself for the rest within each node found. Its steps all rest on
 * one walk of the tree, collect(), with a test on the name or the text. Nothing is kept between
 * calls.
 */
#include "tools/visitor/widget_path.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/edit_box.h"
#include "engine/ui/widgets.h"
#include "game/app/stage/nodes.h"

namespace {

using Nodes = std::vector<Node*>;

void collect(Node* node, const CAppTool::NodeTest& test, Nodes& found) {
    // A hidden node takes its whole subtree with it, even children that are visible by themselves.
    if (!node->isVisible()) return;
    auto& children = node->getChildren();
    // Backwards, and before the node itself: later children lie over earlier ones, and children
    // over their parent.
    for (size_t i = children.size(); i-- > 0;) collect(children[i].get(), test, found);
    if (test(node)) found.push_back(node);
}

Nodes visibleIn(Node* node, const CAppTool::NodeTest& test) {
    Nodes found;
    collect(node, test, found);
    return found;
}

Nodes saying(Node* node, std::string_view text) {
    return visibleIn(node, [&](Node* each) { return textOf(each) == text; });
}

Nodes named(Node* node, std::string_view name) {
    return visibleIn(node, [&](Node* each) { return each->getName() == name; });
}

// Of the front-most screen that has any.
Nodes nth(Node* parent, std::string_view name, size_t index, bool amongScreens) {
    Nodes all = amongScreens ? Nodes() : named(parent, name);
    auto& screens = parent->getChildren();
    for (size_t i = screens.size(); amongScreens && all.empty() && i-- > 0;)
        all = named(screens[i].get(), name);
    // Higher y comes first, hence the minus. Rounding puts 100.2 and 99.8 in one row, where x
    // decides.
    std::ranges::stable_sort(all, {}, [](Node* node) {
        Vec2 place = node->getWorldBox().center();
        return std::pair(-std::round(place.y), place.x);
    });
    return index < all.size() ? Nodes{all[index]} : Nodes{};
}

Nodes follow(Node* parent, std::string_view path, bool isRoot) {
    // Tested before the path is split, so that "=1/2" finds the text "1/2".
    if (path.starts_with('=')) return saying(parent, path.substr(1));
    size_t slash = path.find('/');
    std::string_view step = path.substr(0, slash);
    size_t mark = step.find_first_of("[=");
    std::string_view name = step.substr(0, mark);
    std::string detail(mark == step.npos ? "" : step.substr(mark + 1));

    bool isCounted = mark != step.npos && step[mark] == '[';
    // For "row[2]" the detail is "2]", and atoi stops at the bracket.
    Nodes found = isCounted ? nth(parent, name, std::atoi(detail.c_str()), isRoot) : named(parent, name);
    // The node's own text counts as well as that of its descendants.
    if (mark != step.npos && !isCounted)
        std::erase_if(found, [&](Node* node) { return saying(node, detail).empty(); });
    if (slash == path.npos) return found;

    Nodes inside;
    for (Node* node : found)
        for (Node* each : follow(node, path.substr(slash + 1), false)) inside.push_back(each);
    return inside;
}

}  // namespace

std::vector<Node*> findByPath(Node* root, std::string_view path) { return follow(root, path, true); }

std::string textOf(const Node* node) {
    if (auto* text = dynamic_cast<const TextWidget*>(node)) return text->getString();
    if (auto* box = dynamic_cast<const EditBox*>(node)) return box->getText();
    if (auto* label = dynamic_cast<const Label*>(node)) return label->getString();
    return "";
}
