/*
 * Lays out a text as glyphs and draws them in batches. Setters that affect the layout store their
 * value and call layOut(), which lets breakLines() make the glyphs line by line, then aligns and
 * colours them and adjusts the letters handed out as sprites. Those sprites draw themselves, so
 * placeVertices() leaves their glyphs out. Vertices are kept transformed between frames and
 * rebuilt in draw() when the label has changed or moved.
 */
#include "engine/text/label.h"

#include "engine/base/utf8.h"
#include "engine/render/renderer.h"
#include "engine/render/tint.h"

namespace {

// Ideographs, kana and full-width signs stand without spaces between them.
bool breaksAfter(char32_t character) { return character == ' ' || character >= 0x3000; }

}  // namespace

Label* Label::create(const std::string& fontPath, const std::string& text) {
    return makeRef<Label>(fontPath, text);
}

Label::Label() {
    setAnchorPoint({0.5f, 0.5f});
    setOpacityModifyRGB(true);
}

bool Label::init(const std::string& fontPath, const std::string& text) {
    if (!Node::init()) return false;
    text_ = text;
    // The text must be set before this, because setFont() lays it out. A missing font is no
    // failure of the label.
    setFont(fontPath);
    return true;
}

bool Label::setFont(const std::string& path, Vec2 pictureOffset) {
    BitmapFont* font = BitmapFont::load(path);
    if (!font) return false;
    font_ = font;
    fontPath_ = path;
    pictureOffset_ = pictureOffset;
    layOut();
    return true;
}

void Label::setFontSize(float size) {
    fontSize_ = size;
    layOut();
}

void Label::setString(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

size_t Label::getLength() const { return utf8::length(text_); }

void Label::setAlignment(HAlign horizontal, VAlign vertical) {
    horizontal_ = horizontal;
    vertical_ = vertical;
    layOut();
}

void Label::setLineWidth(float width, bool breakAnywhere) {
    lineWidth_ = width;
    breakAnywhere_ = breakAnywhere;
    layOut();
}

void Label::setFitWidth(float width) {
    fitWidth_ = width;
    layOut();
}

void Label::setBox(Size box) {
    box_ = box;
    layOut();
}

void Label::setLineSpacing(float points) {
    lineSpacing_ = points;
    layOut();
}

// --- Layout ---

void Label::layOut() {
    glyphs_.clear();
    changed_ = true;
    // With no glyphs left, placeLetters() removes the sprites handed out.
    if (!font_ || text_.empty()) {
        setContentSize(box_);
        return placeLetters();
    }
    // A size of 20 with a line height of 40 gives 0.5. The font refuses line heights below 1, so
    // the division holds.
    float scale = fontSize_ > 0 ? fontSize_ / font_->getLineHeight() : 1;
    std::vector<Line> lines = breakLines(scale);
    // A widest line of 200 in a fit width of 150 multiplies the scale by 0.75. Lines are then
    // broken anew, since more letters may fit into one; the glyphs are cleared first because
    // breakLines() appends.
    if (float widest = std::ranges::max(lines, {}, &Line::width).width; fitWidth_ > 0 && widest > fitWidth_) {
        scale *= fitWidth_ / widest;
        glyphs_.clear();
        lines = breakLines(scale);
    }

    float lineHeight = font_->getLineHeight() * scale, step = lineHeight + lineSpacing_;
    // Spacing lies between lines, not after the last: 3 lines of 40 with spacing 10 make 3 * 50 -
    // 10 = 140.
    Size text{0, step * lines.size() - lineSpacing_};
    for (const Line& line : lines) text.width = std::max(text.width, line.width);
    Size size = box_ == Size() ? text : box_;
    setContentSize(size);

    // Turns the enumerators 0, 1, 2 into 0, 0.5 and 1 of the free space, so their order matters.
    auto share = [](auto alignment) { return static_cast<float>(alignment) / 2; };
    // y points up, so lines go down from here. A text 60 high, centred in a box of 100, starts at
    // 100 - 20 = 80. Rounding the shift down keeps it whole.
    float top = size.height - std::floor((size.height - text.height) * share(vertical_));
    for (const Line& line : lines) {
        float left = std::floor((size.width - line.width) * share(horizontal_));
        for (size_t i = line.firstGlyph; i < line.endGlyph; ++i) {
            Rect& place = glyphs_[i].place;
            const BitmapFont::Letter& letter = *glyphs_[i].letter;
            place.x += left;
            // The lower edge of the letter, whose offset counts down from the line's top: with top
            // 80, offset 6, height 25 and scale 1 it is 49.
            place.y = top - (letter.offset.y + letter.rect.height) * scale;
        }
        top -= step;
    }
    updateGlyphColors();
    placeLetters();
}

// Makes the glyphs; their places still count from the beginning of their line.
std::vector<Label::Line> Label::breakLines(float scale) {
    // Stands in for a letter that the font lacks, so that the character still has a glyph. Static
    // because glyphs keep a pointer to it.
    static const BitmapFont::Letter kNothing;
    std::vector<Line> lines{{0, 0, 0}};
    float pen = 0;
    size_t mayBreak = 0;  // the first glyph that may go to the next line
    // Counts line breaks too, though they make no glyph: "a\nb" gives glyphs with indices 0 and 2.
    size_t index = 0;
    for (size_t position = 0; position < text_.size(); ++index) {
        char32_t character = utf8::next(text_, position);
        if (character == '\n') {
            lines.push_back({glyphs_.size(), glyphs_.size(), 0});
            mayBreak = glyphs_.size();
            pen = 0;
            continue;
        }
        const BitmapFont::Letter* letter = font_->find(character);
        if (!letter) letter = &kNothing;
        glyphs_.push_back(
            {index,
             {pen + letter->offset.x * scale, 0, letter->rect.width * scale, letter->rect.height * scale},
             letter,
             {}});
        pen += letter->advance * scale;

        size_t last = glyphs_.size() - 1;
        // A space may hang over the edge without breaking the line. The last condition leaves at
        // least one glyph on a line, even if it is too wide by itself.
        if (lineWidth_ > 0 && pen > lineWidth_ && character != ' ' && last > lines.back().firstGlyph) {
            // When the line has no place to break, the word is cut before the letter that went
            // over.
            size_t first = breakAnywhere_ || mayBreak <= lines.back().firstGlyph ? last : mayBreak;
            // Where the pen stood before that glyph. With advances of 10 and a width of 45, "ab
            // cd" breaks at d, where the pen is at 50: start is 30, c moves to 0 and d to 10, the
            // pen goes back to 20, and the first line is 20 wide without its space.
            float start = glyphs_[first].place.x - glyphs_[first].letter->offset.x * scale;
            for (size_t i = first; i <= last; ++i) glyphs_[i].place.x -= start;
            pen -= start;
            lines.back().endGlyph = first;
            // Spaces at the end of a broken line are not seen.
            size_t seen = first;
            while (seen > lines.back().firstGlyph + 1 && glyphs_[seen - 1].letter->rect.width == 0) --seen;
            const Glyph& end = glyphs_[seen - 1];
            // Taking off the offset gives the pen's position after the glyph, not the edge of its
            // picture.
            lines.back().width = end.place.x + (end.letter->advance - end.letter->offset.x) * scale;
            lines.push_back({first, first, 0});
        }
        // Must follow the test above: a character that goes over the edge cannot be broken after,
        // as no glyph is there yet.
        if (breaksAfter(character)) mayBreak = glyphs_.size();
        lines.back().endGlyph = glyphs_.size();
        lines.back().width = pen;
    }
    return lines;
}

// --- Colours ---

void Label::updateGlyphColors() {
    Color4 color = getVertexColor(*this);
    for (Glyph& glyph : glyphs_) glyph.colors.fill(color);
}

void Label::displayedColorChanged() {
    updateGlyphColors();
    // The colours are part of the vertices, so these must be rebuilt even if nothing moved.
    changed_ = true;
}

// --- Letters ---

Label::Glyph* Label::glyphAt(size_t index) {
    // Glyphs are in rising order of index, with gaps at line breaks, so a binary search works.
    auto place = std::lower_bound(glyphs_.begin(), glyphs_.end(), index,
                                  [](const Glyph& glyph, size_t wanted) { return glyph.index < wanted; });
    // Spaces and letters that the font lacks have a glyph of no width and count as not found.
    bool found = place != glyphs_.end() && place->index == index && place->letter->rect.width > 0;
    return found ? &*place : nullptr;
}

Sprite* Label::getLetter(size_t index) {
    Glyph* glyph = glyphAt(index);
    if (!glyph) return nullptr;
    RefPtr<Sprite>& letter = letters_[index];
    if (!letter) {
        letter = Sprite::createWithTexture(glyph->letter->texture, pictureRect(*glyph));
        letter->setBlendFunc(blend_);
        placeLetter(*letter, *glyph);
        addInner(letter.get());
        // The vertices still contain this letter and would draw it a second time.
        changed_ = true;
    }
    return letter.get();
}

// Touches picture, size and position; colour and opacity remain as the letter's user set them.
void Label::placeLetter(Sprite& letter, const Glyph& glyph) {
    letter.setTexture(glyph.letter->texture);
    letter.setTextureRect(pictureRect(glyph), false, glyph.place.size());
    letter.setPosition(glyph.place.center());
}

void Label::placeLetters() {
    for (auto entry = letters_.begin(); entry != letters_.end();) {
        if (Glyph* glyph = glyphAt(entry->first)) {
            placeLetter(*entry->second, *glyph);
            ++entry;
        } else {
            // Holds the sprite until removeInner() is done, since erasing the entry gives up the
            // map's reference.
            RefPtr<Sprite> letter = entry->second;
            entry = letters_.erase(entry);
            removeInner(letter.get());
        }
    }
}

// --- Drawing ---

void Label::setBlendFunc(const BlendFunc& blend) {
    blend_ = blend;
    // The sprites need it themselves; the batches take blend_ afresh in each draw, so no vertices
    // are rebuilt.
    for (auto& [index, letter] : letters_) letter->setBlendFunc(blend);
}

void Label::draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {
    // The exchange stands first so that the mark is cleared even when the label has moved as well.
    if (std::exchange(changed_, false) || (flags & kMoved)) placeVertices(transform);
    size_t first = 0;
    for (auto [texture, count] : runs_) {
        renderer->drawQuads(getGlobalZOrder(), {texture, getProgramState(), blend_}, {&world_[first], count});
        first += count;
    }
}

void Label::placeVertices(const Mat4& transform) {
    world_.clear();
    runs_.clear();
    // Letters and glyphs both rise by index, so one walk through the two is enough.
    auto letter = letters_.begin();
    for (const Glyph& glyph : glyphs_) {
        while (letter != letters_.end() && letter->first < glyph.index) ++letter;
        bool drawsItself = letter != letters_.end() && letter->first == glyph.index;
        if (drawsItself || glyph.place.width <= 0) continue;
        Texture2D* texture = glyph.letter->texture;
        // A run ends where the picture changes, so the order of the text is kept: pictures A, B, A
        // make three runs.
        if (runs_.empty() || runs_.back().first != texture) runs_.push_back({texture, 0});
        runs_.back().second += 4;

        Size size = texture->getContentSize();
        Rect picture = pictureRect(glyph);
        const Rect& place = glyph.place;
        for (int corner = 0; corner < 4; ++corner) {
            // Corners 0 to 3 are lower left, lower right, upper left and upper right, the order of
            // Glyph::colors.
            bool right = corner % 2, up = corner / 2;
            // The picture's y counts from the top, so the upper corners take its smaller y.
            world_.push_back(
                {transform.apply(Vec2{right ? place.maxX() : place.x, up ? place.maxY() : place.y}),
                 glyph.colors[corner],
                 {(right ? picture.maxX() : picture.x) / size.width,
                  (up ? picture.y : picture.maxY()) / size.height}});
        }
    }
}
