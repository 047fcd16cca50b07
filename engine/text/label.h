// A text in a bitmap font. Its content size is right as soon as a setter returns.
#pragma once

#include <string>
#include <vector>

#include "engine/render/sprite.h"
#include "engine/text/font.h"

enum class HAlign { Left, Center, Right };
enum class VAlign { Top, Center, Bottom };

class Label : public Node {
public:
    // Also valid without a font, and then empty.
    static Label* create(const std::string& fontPath = "", const std::string& text = "");

    Label();
    bool init(const std::string& fontPath, const std::string& text);

    bool setFont(const std::string& path);
    const std::string& getFontPath() const { return fontPath_; }
    // Scales the letters as if the font had been made for this line height; 0 is the font's own size.
    void setFontSize(float size);
    float getFontSize() const { return fontSize_; }

    // An empty text drops the letters with their actions.
    virtual void setString(const std::string& text);
    const std::string& getString() const { return text_; }
    size_t getLength() const;  // in characters

    void setAlignment(HAlign horizontal, VAlign vertical = VAlign::Top);
    HAlign getHorizontalAlignment() const { return horizontal_; }
    VAlign getVerticalAlignment() const { return vertical_; }
    // Breaks lines at this width, between any two letters when `breakAnywhere`; 0 never breaks.
    void setLineWidth(float width, bool breakAnywhere = false);
    // A box that the text lies in, whatever its own size; (0, 0) is the text's own.
    void setBox(Size box);
    void setLineSpacing(float points);

    // The letter at this index of the text, counted in characters with spaces and line breaks; null where
    // nothing is drawn. Letters take colour, opacity, visibility and actions of their own.
    Sprite* getLetter(size_t index);

    void setBlendFunc(const BlendFunc& blend);
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    struct Glyph {
        size_t index;  // in the text
        Vec2 place;    // lower left corner
        const BitmapFont::Letter* letter;
        Vertex quad[4];
    };

    // Writes the colours of the four corners of every glyph; runs when text, colour or opacity has changed.
    virtual void updateGlyphColors();
    std::vector<Glyph>& getGlyphs() { return glyphs_; }
    void displayedColorChanged() override;

private:
    void layOut();

    RefPtr<BitmapFont> font_;
    std::string fontPath_, text_;
    float fontSize_ = 0, lineWidth_ = 0, lineSpacing_ = 0;
    bool breakAnywhere_ = false;
    Size box_;
    HAlign horizontal_ = HAlign::Left;
    VAlign vertical_ = VAlign::Top;
    BlendFunc blend_;
    std::vector<Glyph> glyphs_;
    std::map<size_t, RefPtr<Sprite>> letters_;  // those that somebody asked for
};
