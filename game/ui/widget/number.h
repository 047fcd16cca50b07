// Numbers made of pictures, one for each digit.
//
// The frames are named after the picture that the designer placed: its name without the last six characters,
// then "01.png" to "09.png" for 1 to 9 and "10.png" for 0.
#pragma once

#include <functional>

#include "engine/ui/widgets.h"

class UINumber {
public:
    enum tAlignment { kLeft, kCenter, kRight };
    using Selector = std::function<std::string(unsigned digit)>;

    UINumber() = default;
    virtual ~UINumber();
    UINumber(const UINumber&) = delete;
    UINumber& operator=(const UINumber&) = delete;
    virtual const char* GetClassName() const { return "UINumber"; }

    // From one picture, the units digit, which is copied for the others. The number grows from that place to
    // both sides, to the left, or (kLeft) to the right.
    virtual void Initialize(ImageView* model, unsigned digits, tAlignment alignment, bool showZeros,
                            bool clamp);
    // From pictures that stand where the designer put them, the units digit first. A shorter number keeps to
    // the middle of its place, or to one of its ends.
    virtual void Initialize(const std::vector<ImageView*>& images, tAlignment alignment, bool showZeros,
                            bool clamp);
    // All images of the layout whose names match the pattern (Node::search).
    virtual void Initialize(Widget* layout, const std::string& pattern, tAlignment alignment, bool showZeros,
                            bool clamp);
    // Puts everything back as it was found.
    virtual void Terminate();

    // Another way from a digit to its frame; nothing for the usual one.
    void SetTextureSelector(Selector selector) { selector_ = std::move(selector); }
    std::string DefaultSelector(unsigned digit) const;
    // More room between the digits.
    void SetMargin(float margin) { margin_ = margin; }

    // False when the number showed this value already.
    bool SetValue(unsigned value);
    unsigned GetValue() const { return value_; }

    // Both count from the units digit; the second one leaves it out.
    using Visitor = std::function<void(int index, ImageView* image)>;
    void ForeachDigits(const Visitor& visit) const;
    void ForeachClones(const Visitor& visit) const;

protected:
    std::vector<RefPtr<ImageView>> digits_;
    bool showZeros_ = false;

private:
    Vec2 GetAnchor(size_t count) const;
    void Place(size_t visible);

    tAlignment alignment_ = kLeft;
    bool clamp_ = false, shown_ = false;
    unsigned value_ = 0;
    float margin_ = 0;
    std::string prefix_;
    Selector selector_;
    Vec2 origin_;
    std::vector<Vec2> places_;  // of the designer's pictures; empty when one was copied
};

// The same as a widget that can be cloned with its layout.
class UINumberWidget : public Widget, public UINumber {
public:
    static UINumberWidget* create() { return makeRef<UINumberWidget>(); }
    // Takes the picture over and lies in its place; whoever asked adds the widget to a parent.
    static UINumberWidget* create(ImageView* model, unsigned digits, tAlignment alignment, bool showZeros,
                                  bool clamp);
    virtual bool InitWithImage(ImageView* model, unsigned digits, tAlignment alignment, bool showZeros,
                               bool clamp);
    const char* GetClassName() const override { return "UINumberWidget"; }

protected:
    // The copy doesn't clamp.
    Widget* createCloneInstance() override;
    void copyClonedWidgetChildren(Widget* model) override {}
};
