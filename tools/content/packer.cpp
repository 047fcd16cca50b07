#include "tools/content/packer.h"

#include <numeric>

namespace {
constexpr int kGap = 2;  // so that no picture shows the edge of its neighbour
}

Canvas pack(const std::vector<const Canvas*>& pictures, std::vector<Place>& places) {
    double area = 0;
    int width = 64;
    for (const Canvas* picture : pictures) {
        area += (picture->getWidth() + kGap) * (picture->getHeight() + kGap);
        while (width < picture->getWidth() + 2 * kGap) width *= 2;
    }
    while (width < std::sqrt(area)) width *= 2;

    // In rows, the high ones first.
    std::vector<size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(),
                     [&](size_t a, size_t b) { return pictures[a]->getHeight() > pictures[b]->getHeight(); });
    places.assign(pictures.size(), {});
    int x = kGap, y = kGap, rowHeight = 0;
    for (size_t i : order) {
        if (x + pictures[i]->getWidth() + kGap > width) {
            x = kGap;
            y += rowHeight + kGap;
            rowHeight = 0;
        }
        places[i] = {x, y};
        x += pictures[i]->getWidth() + kGap;
        rowHeight = std::max(rowHeight, pictures[i]->getHeight());
    }
    Canvas result(width, y + rowHeight + kGap);
    for (size_t i = 0; i < pictures.size(); ++i) result.draw(*pictures[i], places[i].x, places[i].y);
    return result;
}
