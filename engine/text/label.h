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
    bool init() override { return Node::init(); }
    bool init(const std::string& fontPath, const std::string& text);

    // Keeps the old font when the new one is missing. The letters may begin away from the corner of the
    // font's picture.
    bool setFont(const std::string& path, Vec2 pictureOffset = {});
    const std::string& getFontPath() const { return fontPath_; }
    // Scales the letters as if the font had been made for this line height; 0 is the font's own size.
    void setFontSize(float size);
    float getFontSize() const { return fontSize_; }

    virtual void setString(const std::string& text);
    const std::string& getString() const { return text_; }
    size_t getLength() const;  // in characters

    void setAlignment(HAlign horizontal, VAlign vertical = VAlign::Top);
    HAlign getHorizontalAlignment() const { return horizontal_; }
    VAlign getVerticalAlignment() const { return vertical_; }
    // Breaks lines at this width, between any two letters when `breakAnywhere`; 0 never breaks. A word that
    // is longer than a line breaks anyway.
    void setLineWidth(float width, bool breakAnywhere = false);
    // The letters shrink as far as the longest line needs to be no wider than this; 0 never shrinks.
    void setFitWidth(float width);
    float getFitWidth() const { return fitWidth_; }
    // A box that the text lies in, whatever its own size; (0, 0) is the text's own.
    void setBox(Size box);
    void setLineSpacing(float points);

    // The letter at this index of the text, counted in characters with spaces and line breaks; null where
    // nothing is drawn. Letters take colour, opacity, visibility and actions of their own, and keep them
    // while the text changes, as long as something is drawn at their index. An empty text drops them all.
    Sprite* getLetter(size_t index);

    void setBlendFunc(const BlendFunc& blend);
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    // One for each character but line breaks; spaces are empty ones.
    struct Glyph {
        size_t index;  // in the text
        Rect place;    // on the label
        const BitmapFont::Letter* letter;
        std::array<Color4, 4> colors;  // lower left, lower right, upper left, upper right
    };

    // Writes the colours of every glyph; runs when text, colour or opacity has changed.
    virtual void updateGlyphColors();
    std::vector<Glyph>& getGlyphs() { return glyphs_; }
    void displayedColorChanged() override;

private:
    struct Line {
        size_t firstGlyph, endGlyph;
        float width;
    };

    void layOut();
    std::vector<Line> breakLines(float scale);
    void placeLetters();
    void placeLetter(Sprite& letter, const Glyph& glyph);
    Glyph* glyphAt(size_t index);
    void placeVertices(const Mat4& transform);
    Rect pictureRect(const Glyph& glyph) const {
        return {glyph.letter->rect.origin() + pictureOffset_, glyph.letter->rect.size()};
    }

    RefPtr<BitmapFont> font_;
    std::string fontPath_, text_;
    Vec2 pictureOffset_;
    float fontSize_ = 0, lineWidth_ = 0, fitWidth_ = 0, lineSpacing_ = 0;
    bool breakAnywhere_ = false;
    Size box_;
    HAlign horizontal_ = HAlign::Left;
    VAlign vertical_ = VAlign::Top;
    BlendFunc blend_;
    std::vector<Glyph> glyphs_;
    std::map<size_t, RefPtr<Sprite>> letters_;  // those that somebody asked for; they draw themselves
    std::vector<Vertex> world_;
    std::vector<std::pair<Texture2D*, size_t>> runs_;  // neighbouring vertices from one picture of the font
    bool changed_ = true;
};
