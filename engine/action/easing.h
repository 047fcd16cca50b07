// How progress from 0 to 1 is bent. Whatever the curve, 0 stays 0 and 1 stays 1.
#pragma once

// With progress t, "in" is t to the power of the rate, "out" its mirror image, "in-out" half of each.
float easeIn(float t, float rate);
float easeOut(float t, float rate);
float easeInOut(float t, float rate);

// Numbered from 1: sine, quadratic, cubic, quartic, quintic, exponential, circular, elastic, back, bounce,
// each as in, out and in-out.
constexpr int kEaseForms = 30;
float ease(int form, float t);
