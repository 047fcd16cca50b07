/*
 * Spreads a grid of points over the regions of the home layout and lends them out by key.
 * BuildView reads the cell size and the two scales, then Install collects each region's points.
 * Reserve takes a random free key of a region, Query turns a key into a place and Cancel frees it
 * again. points_ keeps every point, while free_ holds only the keys not lent out.
 */
#include "game/home/gridder.h"

#include "game/app/base/dice.h"
#include "game/ui/layout/widget_trait.h"

namespace {

// Multiples of the cell size inside a rectangle.
int roundedUp(float value, int step) {
    // With a step of 50, 130 becomes 150 here and 100 in roundedDown, while 100 stays as it is in
    // both.
    int cells = static_cast<int>(value / static_cast<float>(step));
    return static_cast<int>(value) % step != 0 ? step * (cells + 1) : step * cells;
}
int roundedDown(float value, int step) { return step * static_cast<int>(value / static_cast<float>(step)); }

std::string keyOf(Vec2 point) {
    return std::to_string(static_cast<int>(point.x)) + "," + std::to_string(static_cast<int>(point.y));
}

}  // namespace

void CHomeGridder::BuildView(Layout* root, Time) {
    auto* grid = CAppUIUtil::GetOrNull<Layout>(root, "panel_grid_node");
    if (!grid) return;
    auto measure = [&](const char* name, float* scale) {
        CWidgetTrait::TryExecute<Layout>(grid, name, [&](Layout* cell) {
            cell->setVisible(false);
            // Both templates write the cell size, so the second one found decides; each keeps its
            // own scale.
            cell_ = cell->getContentSize();
            *scale = cell->getScale();
        });
    };
    measure("panel_grid_max", &nearScale_);
    measure("panel_grid_min", &farScale_);
    // Split cuts the sizes to whole numbers, and a zero there would divide by zero.
    if (cell_.width < 1 || cell_.height < 1) return;
    for (auto* name : {"panel_self_regions", "panel_friend_regions", "panel_starlight_regions"}) {
        CWidgetTrait::TryExecute<Layout>(grid, name, [&](Layout* region) {
            region->setVisible(false);
            Install(region);
        });
    }
}

void CHomeGridder::Install(Node* region) {
    auto& keys = regions_[region->getName()];
    for (auto& rectangle : region->getChildren()) {
        if (!dynamic_cast<Layout*>(rectangle.get())) continue;
        for (Vec2 point : Split(rectangle.get())) {
            // Must come before the emplace below, as an empty points_ marks the first point, which
            // sets both limits.
            lowest_ = points_.empty() ? point.y : std::min(lowest_, point.y);
            highest_ = points_.empty() ? point.y : std::max(highest_, point.y);
            std::string key = keyOf(point);
            keys.push_back(key);
            // free_ is shared by all regions: a point that lies in two of them is gone from both
            // once it is reserved.
            free_.insert(key);
            points_.emplace(key, point);
        }
    }
}

std::vector<Vec2> CHomeGridder::Split(Node* rectangle) const {
    Vec2 corner = rectangle->toWorldFromAnchor({});
    Size size = rectangle->getContentSize();
    int width = static_cast<int>(cell_.width), height = static_cast<int>(cell_.height);
    std::vector<Vec2> points;
    // Both edges count. With cells 50 wide, a rectangle from 130 to 230 gets the columns 150 and
    // 200; one from 110 to 140 gets none.
    for (int y = roundedUp(corner.y, height); y <= roundedDown(corner.y + size.height, height); y += height) {
        for (int x = roundedUp(corner.x, width); x <= roundedDown(corner.x + size.width, width); x += width) {
            points.push_back({static_cast<float>(x), static_cast<float>(y)});
        }
    }
    return points;
}

std::string CHomeGridder::Reserve(const std::string& region) {
    std::vector<std::string> choice;
    // An unknown region gets an empty list here and ends in the empty answer below.
    for (auto& key : regions_[region]) {
        if (free_.contains(key)) choice.push_back(key);
    }
    if (choice.empty()) return "";
    std::string key = choice[CAppTool::RandAreaI(0, static_cast<int>(choice.size()) - 1, 0)];
    free_.erase(key);
    return key;
}

void CHomeGridder::Cancel(const std::string& key) {
    // Unknown keys are ignored, so that free_ never offers a key without a point.
    if (points_.contains(key)) free_.insert(key);
}

Vec2 CHomeGridder::Query(const std::string& key) const {
    auto found = points_.find(key);
    if (found == points_.end()) return {};
    // Each call shifts the point anew by up to a quarter of a cell: a cell of 50 gives -12 to 12.
    // A caller that needs a steady place must keep the answer.
    int x = static_cast<int>(cell_.width / 4), y = static_cast<int>(cell_.height / 4);
    float dx = static_cast<float>(CAppTool::RandAreaI(-x, x, 0));
    float dy = static_cast<float>(CAppTool::RandAreaI(-y, y, 0));
    return found->second + Vec2{dx, dy};
}

float CHomeGridder::ConvertToZScale(Vec2 place) const {
    float range = highest_ - lowest_;
    // Runs from 0 at the lowest point to 1 at the highest: with limits 100 and 300 and scales 1
    // and 0.5, a height of 200 gives 0.75. Places below the lowest point keep the near scale, as
    // does everything when all points share one height.
    float t = range == 0 ? 0 : (place.y - std::min(lowest_, place.y)) / range;
    return nearScale_ + (farScale_ - nearScale_) * t;
}
