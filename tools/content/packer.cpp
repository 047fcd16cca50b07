/*
 * Lays pictures out in rows on a sheet whose width is a power of two, and draws them there.
 * arrange() works on sizes alone; pack() calls it and draws each picture at its place.
 */
#include "tools/content/packer.h"

#include <numeric>

namespace {
constexpr int kGap = 2;  // so that no picture shows the edge of its neighbour
}

Arrangement arrange(const std::vector<Extent>& pictures) {
    double area = 0;
    int width = 64;
    // The sheet must hold the widest picture with a gap on both sides, and be at least as wide as
    // the root of the total area. Ten pictures of 100x100 take 104040 pixels with their gaps, root
    // 323, so the width is 512; five fit in a row and the sheet becomes 512x206.
    for (auto [pictureWidth, pictureHeight] : pictures) {
        area += (pictureWidth + kGap) * (pictureHeight + kGap);
        while (width < pictureWidth + 2 * kGap) width *= 2;
    }
    while (width < std::sqrt(area)) width *= 2;

    // In rows, the high ones first.
    std::vector<size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(),
                     [&](size_t a, size_t b) { return pictures[a].height > pictures[b].height; });
    std::vector<Place> places(pictures.size());
    int x = kGap, y = kGap, rowHeight = 0;
    for (size_t i : order) {
        if (x + pictures[i].width + kGap > width) {
            x = kGap;
            y += rowHeight + kGap;
            rowHeight = 0;
        }
        // Stored by the picture's own index, so the sorting does not show in the result.
        places[i] = {x, y};
        x += pictures[i].width + kGap;
        rowHeight = std::max(rowHeight, pictures[i].height);
    }
    return {{width, y + rowHeight + kGap}, std::move(places)};
}

Canvas pack(const std::vector<const Canvas*>& pictures, std::vector<Place>& places) {
    std::vector<Extent> sizes;
    for (const Canvas* picture : pictures) sizes.push_back({picture->getWidth(), picture->getHeight()});
    Arrangement arrangement = arrange(sizes);
    places = std::move(arrangement.places);
    Canvas result(arrangement.whole.width, arrangement.whole.height);
    for (size_t i = 0; i < pictures.size(); ++i) result.draw(*pictures[i], places[i].x, places[i].y);
    return result;
}
