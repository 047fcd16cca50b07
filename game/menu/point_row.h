// A row of lights, as many of them on as the player has points.
//
//     CSpUI points;
//     points.Init(layout, maximum);
//     points.Update(current);
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"

class CPointUIBase {
public:
    struct tNames {
        const char* panel;     // as broad as one step of the row
        const char* image;     // copied for every light, and hidden
        const char *on, *off;  // frames of a sheet
    };

    explicit CPointUIBase(const tNames& names) : names_(names) {}
    virtual ~CPointUIBase() = default;

    void Init(Widget* root, int count);
    virtual void Update(int count);
    void SetVisible(bool visible);
    // From 0; null beyond the row.
    ImageView* Point(size_t index) const { return index < points_.size() ? points_[index].get() : nullptr; }
    int Count() const { return count_; }  // -1 before the first update

private:
    tNames names_;
    std::vector<RefPtr<ImageView>> points_;
    int count_ = -1;
};

struct CAwakeCountUI : CPointUIBase {
    CAwakeCountUI() : CPointUIBase({"img_icon", "img_icon", "icn_awk02.png", "icn_awk01.png"}) {}
};

struct CSpUI : CPointUIBase {
    CSpUI() : CPointUIBase({"panel_bp", "img_bp", "bdg_sp02.png", "bdg_sp01.png"}) {}
};
