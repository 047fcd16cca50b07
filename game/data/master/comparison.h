#pragma once

// How tables compare a value with theirs. Any other number never holds.
inline bool HoldsComparison(int comparison, int value, int reference) {
    switch (comparison) {
        case 0:
            return value >= reference;
        case 1:
            return value <= reference;
        case 2:
            return value > reference;
        case 3:
            return value < reference;
        case 4:
            return value == reference;
        case 5:
            return value != reference;
        default:
            return false;
    }
}
