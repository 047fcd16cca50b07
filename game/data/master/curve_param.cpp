#include "game/data/master/curve_param.h"

float tCurveParam::Find(const char* id, unsigned index) {
    const tCurveParam* curve = Find(id);
    if (index > 100) {
        // Each further record goes on where the one before it ended, so its first point is that one's last.
        unsigned places = (index - 1) / 100;
        if (curve) curve = CResourceData::mpInstance->Behind(curve, places);
        index -= 100 * places;
    }
    return curve ? curve->curve[index] : 0;
}
