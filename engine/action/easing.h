// How progress from 0 to 1 is bent. Whatever the curve, 0 stays 0 and 1 stays 1.
#pragma once

// With progress t, "in" is t to the power of the rate, "out" its mirror image, "in-out" half of each.
float easeIn(float t, float rate);
float easeOut(float t, float rate);
float easeInOut(float t, float rate);

// The forms by number, as data names them.
enum EaseForm {
    kSineIn = 1,
    kSineOut,
    kSineInOut,
    kQuadraticIn,
    kQuadraticOut,
    kQuadraticInOut,
    kCubicIn,
    kCubicOut,
    kCubicInOut,
    kQuarticIn,
    kQuarticOut,
    kQuarticInOut,
    kQuinticIn,
    kQuinticOut,
    kQuinticInOut,
    kExponentialIn,
    kExponentialOut,
    kExponentialInOut,
    kCircularIn,
    kCircularOut,
    kCircularInOut,
    kElasticIn,
    kElasticOut,
    kElasticInOut,
    kBackIn,
    kBackOut,
    kBackInOut,
    kBounceIn,
    kBounceOut,
    kBounceInOut,
    kEaseForms = kBounceInOut
};
float ease(int form, float t);
