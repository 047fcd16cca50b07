#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/app/base/time/time.h"

// Which picture a banner shows. Its text is a picture's name, perhaps followed by ";" and others for certain
// events:
//     ban_a;{"events": [{"key": "evt0001", "value": "ban_b"}]}
// The open event that began last wins.
class CBannerTrait {
public:
    using Pairs = std::vector<std::pair<std::string, std::string>>;  // event ids, "" for none, and pictures

    static Pairs Parse(const std::string& text);
    // Those in force, in the order in which their events began.
    static Pairs Filter(Time now, const Pairs& pairs);

    // The path of a kind of banner: tBannerParam or tGachaBannerParam.
    template <class Banner>
    static std::string MakeImagePath(const Pairs& pairs) {
        return Banner::MakeImagePath(pairs.empty() ? "" : pairs.back().second);
    }
    template <class Banner>
    static std::string MakeImagePath(Time now, const char* text) {
        return MakeImagePath<Banner>(Filter(now, Parse(text ? text : "")));
    }
};
