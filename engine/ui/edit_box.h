// A line of text that the player edits. The system's keyboard opens over the game and types into it; on the
// desktop the window's keys do, and tests call `type`.
#pragma once

#include "engine/ui/widgets.h"

class EditBox;

class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(EditBox* box) {}
    virtual void editBoxEditingDidEnd(EditBox* box) {}
    virtual void editBoxTextChanged(EditBox* box, const std::string& text) {}
    virtual void editBoxReturn(EditBox* box) {}
};

class EditBox : public PictureWidget {
public:
    enum class InputMode { Any = 0, Digits = 2, Free = 4 };

    // The background is a nine-slice picture; an empty name gives none.
    static EditBox* create(Size size, const std::string& background = "",
                           PictureSource source = PictureSource::File);
    EditBox();
    bool init(Size size, const std::string& background, PictureSource source);

    // The delegate is borrowed: its owner takes it away before it dies.
    void setDelegate(EditBoxDelegate* delegate) { delegate_ = delegate; }
    // By code: raises no event.
    void setText(const std::string& text);
    const std::string& getText() const { return text_; }
    void setPlaceHolder(const std::string& text);
    // Bitmap fonts only; any other name stands for the usual one.
    void setFont(const std::string& font, int size);
    // 0: no limit.
    void setMaxLength(int characters) { maxLength_ = characters; }
    int getMaxLength() const { return maxLength_; }
    void setInputMode(InputMode mode) { mode_ = mode; }
    // 0 left, 1 centre.
    void setTextPosition(int position);

    // Opens the keyboard, whatever the box's scale.
    void open();
    // The keyboard goes away, by its return key or otherwise: the delegate hears of the end, then of the
    // return.
    void close();
    bool isOpen() const { return getOpen() == this; }
    // The box whose keyboard is open, or null.
    static EditBox* getOpen();

    // From the keyboard: characters to add, one to delete.
    void type(const std::string& characters);
    void deleteBackward();

    Node* getRenderer() const override { return getPicture(0).node.get(); }
    void setContentSize(Size size) override;
    void onExit() override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    void sendClick() override;

private:
    void edit(std::string text);
    void showText();

    EditBoxDelegate* delegate_ = nullptr;
    RefPtr<Layout> window_;  // cuts off what doesn't fit
    RefPtr<Label> label_;
    std::string text_, placeHolder_;
    int maxLength_ = 0, textPosition_ = 0;
    InputMode mode_ = InputMode::Any;
};
