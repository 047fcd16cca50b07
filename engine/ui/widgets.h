// The kinds of widgets. Each can be made in code or from a layout file (engine/ui/layout_file.h).
#pragma once

#include <string>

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
    Background getBackground() const { return background_; }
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

// Shows one picture, plain or with insets, over its content size. Base of all widgets with a picture of their
// own.
class PictureWidget : public Widget {
public:
    void setNineSliceEnabled(bool enabled);
    bool isNineSliceEnabled() const { return nineSlice_; }
    // Kept when the picture changes.
    void setInsets(const Rect& insets);
    const Rect& getInsets() const { return insets_; }

protected:
    // One picture of the widget; buttons have three.
    struct Picture {
        std::string name;
        PictureSource source = PictureSource::File;
        RefPtr<Node> node;  // Sprite or NineSliceSprite
    };
    // Keeps the old picture when the new one is missing.
    bool loadPicture(Picture& picture, const std::string& name, PictureSource source);
    void layOutPicture(Picture& picture);
    static Sprite* spriteOf(const Picture& picture);

private:
    Rect insets_;
    bool nineSlice_ = false;
};

class ImageView : public PictureWidget {
public:
    static ImageView* create();
    static ImageView* create(const std::string& name, PictureSource source = PictureSource::File);

    bool loadTexture(const std::string& name, PictureSource source = PictureSource::File);
    const std::string& getPictureName() const { return picture_.name; }
    PictureSource getPictureSource() const { return picture_.source; }
    void setTextureRect(const Rect& rect);
    Rect getTextureRect() const;
    // The picture's own size.
    Size getPictureSize() const;

    Node* getRenderer() const override { return picture_.node.get(); }
    Sprite* getSprite() const { return spriteOf(picture_); }
    void setContentSize(Size size) override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    Picture picture_;
};

class Button : public PictureWidget {
public:
    static Button* create();
    static Button* create(const std::string& normal, const std::string& pressed = "",
                          const std::string& disabled = "", PictureSource source = PictureSource::File);
    Button();

    // An empty name leaves that picture as it is.
    void loadTextures(const std::string& normal, const std::string& pressed, const std::string& disabled,
                      PictureSource source = PictureSource::File);
    void loadTextureNormal(const std::string& name, PictureSource source = PictureSource::File);
    void loadTexturePressed(const std::string& name, PictureSource source = PictureSource::File);
    void loadTextureDisabled(const std::string& name, PictureSource source = PictureSource::File);

    // A text of the designer's, often read as data.
    void setTitleText(const std::string& text) { title_ = text; }
    const std::string& getTitleText() const { return title_; }

    // While pressed, the button's own picture shrinks to 0.9.
    void setPressedZoomEnabled(bool enabled) { zooms_ = enabled; }
    bool isPressedZoomEnabled() const { return zooms_; }
    float getZoomScale() const;

    Node* getRenderer() const override;
    void setContentSize(Size size) override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    void showLook(Look look) override;

private:
    Picture pictures_[3];  // by Look
    std::string title_;
    Look look_ = Look::Normal;
    bool zooms_ = true;
};

// A text in a bitmap font; its size follows the text unless a line width is set.
class TextBMFont : public Widget {
public:
    static TextBMFont* create(const std::string& text = "", const std::string& font = "");
    TextBMFont();
    bool init() override;

    virtual void setString(const std::string& text);
    const std::string& getString() const { return label_->getString(); }
    void setFont(const std::string& path);
    Label* getLabel() const { return label_.get(); }

    Node* getRenderer() const override { return label_.get(); }
    void setContentSize(Size size) override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    RefPtr<Label> label_;
};

// These two and PageView only have to exist as kinds of their own.
class Text : public TextBMFont {
public:
    static Text* create(const std::string& text = "", const std::string& font = "");

protected:
    Widget* createCloneInstance() override;
};

class TextAtlas : public TextBMFont {
public:
    static TextAtlas* create();

protected:
    Widget* createCloneInstance() override;
};

class CheckBox : public Button {
public:
    enum class Event { Selected, Unselected };

    static CheckBox* create();

    void loadCross(const std::string& name, PictureSource source = PictureSource::File);
    // By code: raises no event.
    void setSelected(bool selected);
    bool isSelected() const { return selected_; }
    void setSelectFunction(Callback<void(CheckBox*, Event)> function) { onSelect_ = std::move(function); }

    void setContentSize(Size size) override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    void sendClick() override;

private:
    Picture cross_;
    Callback<void(CheckBox*, Event)> onSelect_;
    bool selected_ = false;
};

class LoadingBar : public PictureWidget {
public:
    enum class Direction { Left, Right };

    static LoadingBar* create();
    static LoadingBar* create(const std::string& picture, PictureSource source = PictureSource::File);

    virtual void loadTexture(const std::string& name, PictureSource source = PictureSource::File);
    const std::string& getPictureName() const { return picture_.name; }
    PictureSource getPictureSource() const { return picture_.source; }
    Size getPictureSize() const;
    // Above 100 draws as 100.
    virtual void setPercent(float percent);
    float getPercent() const { return percent_; }
    void setDirection(Direction direction);
    Direction getDirection() const { return direction_; }

    // The picture may move into another bar: take it out here and hand it to `setRenderer` there.
    RefPtr<Node> takeRenderer();
    void setRenderer(Node* picture);
    Node* getRenderer() const override { return picture_.node.get(); }
    void setContentSize(Size size) override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    virtual void showPercent();

private:
    Picture picture_;
    float percent_ = 100;
    Direction direction_ = Direction::Left;
};

class Slider : public PictureWidget {
public:
    // Raised by the player's finger only.
    enum class Event { PercentChanged, BallPressed, BallReleased };

    static Slider* create();
    Slider();

    void loadBar(const std::string& name, PictureSource source = PictureSource::File);
    void loadProgressBar(const std::string& name, PictureSource source = PictureSource::File);
    void loadBall(const std::string& normal, const std::string& pressed = "",
                  const std::string& disabled = "", PictureSource source = PictureSource::File);

    virtual void setPercent(int percent);
    int getPercent() const { return percent_; }
    void setSlideFunction(Callback<void(Slider*, Event)> function) { onSlide_ = std::move(function); }

    // The ball: its width as it is drawn, the scale that its picture has at rest, and the share of the bar
    // that it covers when it stands for what a list shows.
    float getBallWidth() const;
    void setBallScale(float x, float y);
    Vec2 getBallScale() const { return ballScale_; }
    void setBallLength(float factor);
    float getBallLength() const { return ballLength_; }

    void setContentSize(Size size) override;
    bool hitTest(Vec2 worldPoint) const override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;
    void showLook(Look look) override;
    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

private:
    void slideTo(Vec2 world);
    void layOut();

    Picture bar_, progress_, balls_[3];
    Callback<void(Slider*, Event)> onSlide_;
    Vec2 ballScale_{1, 1};
    float ballLength_ = 0;
    int percent_ = 0;
    Look look_ = Look::Normal;
};

// Marks the place of an edit box (engine/ui/edit_box.h) in a layout.
class TextField : public TextBMFont {
public:
    static TextField* create();

    void setPlaceHolder(const std::string& text) { placeHolder_ = text; }
    const std::string& getPlaceHolder() const { return placeHolder_; }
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
