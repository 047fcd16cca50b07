/*
 * Colours as bytes from 0 to 255 or as floats, with white as the default and comparison channel by
 * channel.
 */
#pragma once

#include <cstdint>

struct Color3 {
    uint8_t r = 255, g = 255, b = 255;
    bool operator==(const Color3&) const = default;

    /* Only declared here, for Color3 is not complete inside its own body. */
    static const Color3 kWhite, kGray, kYellow, kRed, kGreen;
};

inline constexpr Color3 Color3::kWhite{255, 255, 255};
inline constexpr Color3 Color3::kGray{166, 166, 166};
inline constexpr Color3 Color3::kYellow{255, 255, 0};
inline constexpr Color3 Color3::kRed{255, 0, 0};
inline constexpr Color3 Color3::kGreen{0, 255, 0};

struct Color4 {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Color4&) const = default;
};

struct Color4F {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color4F&) const = default;
};
