// Bars with rounded ends: their ends shrink with the filling, so that they stay round down to nothing. The
// picture may change with the percentage, and the filling may grow while it is watched.
//
//     auto* bar = UIRoundedLoadingBar::create(CAppUIUtil::GetLoadingBar(root, "bar_exp"), true);
//     nsUIRoundedLoadingBar::TexturePreset_01(bar);
//     bar->AnimationStartUp(20, 75, 1.5f, [this] { ShowLevelUp(); });
#pragma once

#include <functional>
#include <map>

#include "engine/ui/widgets.h"

class UIRoundedLoadingBar : public LoadingBar {
public:
    // Both ends shrink, or the left one only when the filling is shorter than it.
    enum eEdge { kBothEnds, kRightEnd };

    // Takes over the looks of a layout's bar. With `replace` it takes its place in the tree, its name and its
    // children as well.
    static UIRoundedLoadingBar* create(LoadingBar* source, bool replace, eEdge edge = kBothEnds);
    virtual const char* GetClassName() const { return "UIRoundedLoadingBar"; }

    void setPercent(float percent) override;

    // From this percentage on (0 to 100) the bar shows this picture.
    void RegistTextureSet(int threshold, const std::string& name, PictureSource source);

    // Fills up from one percentage to a higher one, with a sound; otherwise it shows `from` at once and is
    // done.
    void AnimationStartUp(float from, float to, float seconds, std::function<void()> done);
    void AnimationEnd();
    bool IsAnimationEnd() const { return !isUpdateScheduled(); }
    void update(float time) override;

protected:
    // Of a copy both ends shrink.
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    struct tTextureSet {
        std::string name;
        PictureSource source;
    };

    void Measure();
    void TryChangeTextureSet();
    void ControlSize();

    std::map<int, tTextureSet> textures_;  // by the percentage from which they show
    Rect insets_;                          // of the full bar
    eEdge edge_ = kBothEnds;
    std::function<void()> done_;
    float from_ = 0, to_ = 0, seconds_ = 0, elapsed_ = 0;
};

namespace nsUIRoundedLoadingBar {

// The full bar has another colour.
void TexturePreset_01(UIRoundedLoadingBar* bar);

}  // namespace nsUIRoundedLoadingBar
