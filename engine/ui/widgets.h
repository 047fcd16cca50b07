// The kinds of widgets. Each can be made in code or from a layout file (engine/ui/layout_file.h).
#pragma once

#include <string>
#include <vector>

#include "engine/render/sprite.h"
#include "engine/text/label.h"
#include "engine/ui/widget.h"

// Where a picture comes from: a file, or a piece of a sheet.
enum class PictureSource { File = 0, Frame = 1 };

// A panel: groups others, may have a plain background and may clip.
class Layout : public Widget {
public:
    enum class Background { None, Solid };

    static Layout* create();
    Layout();

    void setBackground(Background kind) { background_ = kind; }
    void setBackgroundColor(Color3 color) { backgroundColor_ = color; }
    Color3 getBackgroundColor() const { return backgroundColor_; }
    void setBackgroundOpacity(uint8_t opacity) { backgroundOpacity_ = opacity; }
    uint8_t getBackgroundOpacity() const { return backgroundOpacity_; }
    void setClippingEnabled(bool clips) { clips_ = clips; }
    bool isClippingEnabled() const { return clips_; }

    void visit(Renderer* renderer, const Mat4& parent, uint32_t parentFlags) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;
    bool clipsAway(Vec2 worldPoint) const override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    Background background_ = Background::None;
    Color3 backgroundColor_;
    uint8_t backgroundOpacity_ = 255;
    bool clips_ = false;
};

// Base of all widgets with pictures of their own, plain ones or with insets. The widget is as large as its
// first picture until it is given a size; from then on the pictures fill that.
class PictureWidget : public Widget {
public:
    void setNineSliceEnabled(bool enabled);
    bool isNineSliceEnabled() const { return nineSlice_; }
    // The part that stretches (see NineSliceSprite::setInsets). Kept when the picture changes.
    void setInsets(const Rect& insets);
    const Rect& getInsets() const { return insets_; }
    // The (first) picture's own size, whatever the widget's.
    Size getPictureSize() const { return getPicture(0).getSize(); }

    void setContentSize(Size size) override;

    // The sprite that carries picture, flips and blend pair: the node itself or the one inside a nine-slice
    // sprite.
    static Sprite* spriteOf(Node* picture);

protected:
    struct Picture {
        std::string name;
        PictureSource source = PictureSource::File;
        RefPtr<SpriteFrame> frame;
        RefPtr<Node> node;  // Sprite or NineSliceSprite; null without a picture

        // As it is in its file or sheet.
        Size getSize() const { return frame ? frame->getRect().size() : Size{}; }
    };

    // The pictures lie over each other by number. An empty name or a missing picture leaves the old one.
    bool loadPicture(size_t number, const std::string& name, PictureSource source);
    void showPicture(size_t number, SpriteFrame* frame);
    Picture& getPicture(size_t number);
    const Picture& getPicture(size_t number) const;

    virtual void layOutPictures();
    // Shows only the first part of a picture, as bars do; `fromRight`: the last part.
    void layOutShare(const Picture& picture, float share, bool fromRight);

    void copySpecialProperties(Widget* model) override;

private:
    void putFrame(Picture& picture, size_t number);

    std::vector<Picture> pictures_;
    Rect insets_;
    bool nineSlice_ = false;
    bool hasOwnSize_ = false;
};

class ImageView : public PictureWidget {
public:
    static ImageView* create();
    static ImageView* create(const std::string& name, PictureSource source = PictureSource::File);

    bool loadTexture(const std::string& name, PictureSource source = PictureSource::File) {
        return loadPicture(0, name, source);
    }
    const std::string& getPictureName() const { return getPicture(0).name; }
    PictureSource getPictureSource() const { return getPicture(0).source; }
    // A picture that is at hand already.
    void setFrame(SpriteFrame* frame) { showPicture(0, frame); }
    // Another piece of the same texture.
    void setTextureRect(const Rect& rect);
    Rect getTextureRect() const;

    Node* getRenderer() const override { return getPicture(0).node.get(); }
    Sprite* getSprite() const { return spriteOf(getRenderer()); }

protected:
    Widget* createCloneInstance() override;
};

// What buttons and check boxes share: a picture each for normal, pressed and disabled. The normal one stands
// in for those that are missing.
class PressWidget : public PictureWidget {
public:
    PressWidget();

    // An empty name leaves that picture as it is.
    void loadTextures(const std::string& normal, const std::string& pressed, const std::string& disabled,
                      PictureSource source = PictureSource::File);
    void loadTextureNormal(const std::string& name, PictureSource source = PictureSource::File);
    void loadTexturePressed(const std::string& name, PictureSource source = PictureSource::File);
    void loadTextureDisabled(const std::string& name, PictureSource source = PictureSource::File);

    // While pressed, the widget's own picture shrinks to 0.9; its children don't.
    void setPressedZoomEnabled(bool enabled) { zooms_ = enabled; }
    float getZoomScale() const;

    // The normal picture.
    Node* getRenderer() const override { return getPicture(0).node.get(); }
    Sprite* getSprite() const { return spriteOf(getRenderer()); }

protected:
    void copySpecialProperties(Widget* model) override;
    void showLook(Look look) override;

private:
    bool zooms_ = true;
};

class Button : public PressWidget {
public:
    static Button* create();
    static Button* create(const std::string& normal, const std::string& pressed = "",
                          const std::string& disabled = "", PictureSource source = PictureSource::File);

    // A text of the designer's, often read as data. What the player reads is a child text.
    void setTitleText(const std::string& text) { title_ = text; }
    const std::string& getTitleText() const { return title_; }

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    std::string title_;
};

class CheckBox : public PressWidget {
public:
    enum class Event { Selected, Unselected };
    using SelectFunction = Callback<void(CheckBox*, Event)>;

    static CheckBox* create();

    // Shown over the box while it is selected.
    void loadCross(const std::string& name, PictureSource source = PictureSource::File);
    // By code: raises no event.
    void setSelected(bool selected);
    bool isSelected() const { return selected_; }
    void setSelectFunction(SelectFunction function) { onSelect_ = std::move(function); }

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    void sendClick() override;

private:
    static constexpr size_t kCross = 3;

    SelectFunction onSelect_;
    bool selected_ = false;
};

// Base of the texts. The widget's size is that of its text as soon as a setter returns; setting a size by
// hand gives the text a box to lie in.
class TextWidget : public Widget {
public:
    static constexpr const char* kDefaultFont = "UI/font_01.fnt";

    bool init() override { return init("", ""); }
    bool init(const std::string& text, const std::string& font);

    virtual void setString(const std::string& text);
    const std::string& getString() const { return label_->getString(); }
    void setFont(const std::string& path);
    // See Label for these.
    void setFontSize(float size);
    void setAlignment(HAlign horizontal, VAlign vertical = VAlign::Center);
    void setLineWidth(float width, bool breakAnywhere = false);
    void setFitWidth(float width);
    void setLineSpacing(float points);

    // For letters and what only the label knows. Set its text and looks through the widget.
    Label* getLabel() const { return label_.get(); }
    Node* getRenderer() const override { return label_.get(); }
    void setContentSize(Size size) override;

protected:
    void copySpecialProperties(Widget* model) override;

private:
    void takeSizeOfText();

    RefPtr<Label> label_;
    float lineWidth_ = 0, lineSpacing_ = 0;
    bool breakAnywhere_ = false;
    Size box_;  // (0, 0): the text's own size
};

class TextBMFont : public TextWidget {
public:
    static TextBMFont* create(const std::string& text = "", const std::string& font = kDefaultFont);

protected:
    Widget* createCloneInstance() override;
};

// This one and TextAtlas only have to exist as kinds of their own.
class Text : public TextWidget {
public:
    static Text* create(const std::string& text = "", const std::string& font = kDefaultFont);

protected:
    Widget* createCloneInstance() override;
};

class TextAtlas : public TextWidget {
public:
    static TextAtlas* create();

protected:
    Widget* createCloneInstance() override;
};

class LoadingBar : public PictureWidget {
public:
    // Where the bar begins.
    enum class Direction { Left, Right };

    static LoadingBar* create();
    static LoadingBar* create(const std::string& picture, PictureSource source = PictureSource::File);

    virtual void loadTexture(const std::string& name, PictureSource source = PictureSource::File);
    const std::string& getPictureName() const { return getPicture(0).name; }
    PictureSource getPictureSource() const { return getPicture(0).source; }
    // Above 100 draws as 100.
    virtual void setPercent(float percent);
    float getPercent() const { return percent_; }
    void setDirection(Direction direction);
    Direction getDirection() const { return direction_; }

    // The picture may move into another bar: take it out here and hand it to `setRenderer` there.
    RefPtr<Node> takeRenderer();
    void setRenderer(Node* picture);
    Node* getRenderer() const override { return getPicture(0).node.get(); }
    Sprite* getSprite() const { return spriteOf(getRenderer()); }

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    void layOutPictures() override;

private:
    float percent_ = 100;
    Direction direction_ = Direction::Left;
};

// A ball on a bar, from left (0) to right (100). One that stands upright is turned by 90 degrees.
class Slider : public PictureWidget {
public:
    // Raised by the player's finger only.
    enum class Event { PercentChanged, BallPressed, BallReleased };
    using SlideFunction = Callback<void(Slider*, Event)>;

    static Slider* create();
    Slider();

    void loadBar(const std::string& name, PictureSource source = PictureSource::File);
    // Drawn over the bar, from its beginning to the ball.
    void loadProgressBar(const std::string& name, PictureSource source = PictureSource::File);
    void loadBall(const std::string& normal, const std::string& pressed = "",
                  const std::string& disabled = "", PictureSource source = PictureSource::File);

    virtual void setPercent(int percent);
    int getPercent() const { return percent_; }
    void setSlideFunction(SlideFunction function) { onSlide_ = std::move(function); }

    // Of the ball's picture. The ball's middle runs over the whole bar, so it stands out by half of itself at
    // both ends.
    float getBallWidth() const;
    // In the directions of the screen, so also for an upright slider (2, 1) makes the ball broader.
    void setBallScale(float x, float y);
    Vec2 getBallScale() const { return ballScale_; }
    // Stretches the ball along the bar, as scroll bars do for short lists.
    void setBallLength(float factor);
    float getBallLength() const { return ballLength_; }

    bool hitTest(Vec2 worldPoint) const override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    void layOutPictures() override;
    void showLook(Look look) override;
    void sendTouch(TouchEvent event) override;

private:
    enum Number { kBar, kProgress, kBall, kBallPressed, kBallDisabled };

    Rect getBallBox() const;

    SlideFunction onSlide_;
    Vec2 ballScale_{1, 1};
    float ballLength_ = 1;
    float grip_ = 0;  // where on the ball the finger took it
    int percent_ = 0;
};

// Marks the place of an edit box (engine/ui/edit_box.h) in a layout.
class TextField : public Widget {
public:
    static TextField* create();
    TextField();

    void setPlaceHolder(const std::string& text) { placeHolder_ = text; }
    void setFontName(const std::string& name) { fontName_ = name; }
    const std::string& getFontName() const { return fontName_; }
    void setFontSize(int size) { fontSize_ = size; }
    int getFontSize() const { return fontSize_; }
    void setMaxLength(int characters) { maxLength_ = characters; }
    int getMaxLength() const { return maxLength_; }

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    std::string placeHolder_, fontName_;
    int fontSize_ = 20, maxLength_ = 0;
};
