#pragma once

#include "engine/ui/widgets.h"

// A frame that grows with the text in it.
class CMenuAdjuster {
public:
    // Either may be missing.
    CMenuAdjuster(ImageView* frame, TextBMFont* text);
    // With auto-recovery both are as they were found.
    ~CMenuAdjuster();

    // Tags may colour the text. An empty one leaves the frame as it is.
    void SetString(const std::string& text);
    void SetVisible(bool visible);
    bool IsVisible() const;

    void AutoRecovery(bool on) { recovers_ = on; }
    // For a frame that lies at a right angle to its text.
    void Transpose(bool on) { transposed_ = on; }

private:
    struct tLook {
        explicit tLook(const Widget* widget);
        void Restore(Widget* widget) const;

        Vec2 position, scale;
        Size size;
    };

    RefPtr<ImageView> frame_;
    RefPtr<TextBMFont> text_;
    tLook frameLook_, textLook_;
    std::string string_;
    bool recovers_ = false, transposed_ = false;
};
