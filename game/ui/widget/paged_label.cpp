/*
 * Types the current page from a frame update and lets a tap first complete the page, then turn it.
 * ShowPage resets the typing and empties the text, start begins it, and both update and
 * dispAllCharacters end in CompletePage, which stops the updates and reports the page. Key words
 * are kept as letter positions in the whole page, found when a page is shown or a word is added,
 * and laid over the glyphs in updateGlyphColors.
 */
#include "game/ui/widget/paged_label.h"

#include <algorithm>

#include "engine/base/utf8.h"
#include "engine/scene/engine.h"
#include "game/ui/layout/string_trait.h"

LabelAttributedBMFont* LabelAttributedBMFont::createWithBMFont(const std::string& font, const Pages& pages,
                                                               HAlign alignment, int lineWidth,
                                                               Vec2 imageOffset) {
    return makeRef<LabelAttributedBMFont>(font, pages, alignment, lineWidth, imageOffset);
}

bool LabelAttributedBMFont::init(const std::string& font, const Pages& pages, HAlign alignment, int lineWidth,
                                 Vec2 imageOffset) {
    if (!Label::init("", "") || !setFont(font, imageOffset)) return false;
    setAlignment(alignment, VAlign::Top);
    setLineWidth(static_cast<float>(lineWidth));
    taps_ = TouchListener::create();
    taps_->setSwallowTouches(true);
    taps_->onBegan = [](Touch*, Event*) { return true; };
    taps_->onEnded = [this](Touch*, Event*) { TurnPage(); };
    addListener(taps_.get());
    setPages(pages);
    return true;
}

void LabelAttributedBMFont::setPages(const Pages& pages) {
    pages_ = pages;
    ShowPage(0);
}

void LabelAttributedBMFont::ShowPage(size_t page) {
    page_ = page;
    shown_ = 0;
    complete_ = finished_ = false;
    FindKeyWords();
    setString("");
}

void LabelAttributedBMFont::start() {
    complete_ = false;
    // With 0 letters a step, update would never get any further.
    letters_ == 0 ? dispAllCharacters() : scheduleUpdate();
}

void LabelAttributedBMFont::update(float) {
    std::u32string page = utf8::decode(GetPage());
    // Decoded, so that no letter is cut between its bytes. The page completes in the update after
    // its last letter has appeared.
    if (shown_ >= page.size()) return CompletePage();
    time_ += Engine::get().getTrueFrameTime();
    // At 0.125 seconds a step, 0.3 seconds make 2 steps and leave 0.05 for later. Without a step
    // time the whole page counts as due.
    auto steps = seconds_ > 0 ? static_cast<unsigned>(time_ / seconds_) : page.size();
    if (steps == 0) return;
    time_ -= steps * seconds_;
    shown_ = std::min(shown_ + steps * letters_, page.size());
    setString(utf8::encode(page.substr(0, shown_)));
}

void LabelAttributedBMFont::dispAllCharacters() {
    if (complete_) return;
    setString(GetPage());
    CompletePage();
}

void LabelAttributedBMFont::CompletePage() {
    complete_ = true;
    unscheduleUpdate();
    onPageEnd_(static_cast<int>(page_));
}

void LabelAttributedBMFont::TurnPage() {
    if (finished_) return;
    // Without any pages this is skipped, and the first tap finishes.
    if (page_ < pages_.size() && !complete_) return dispAllCharacters();
    if (page_ + 1 < pages_.size()) {
        ShowPage(page_ + 1);
        // Runs before typing starts, and for turned pages only, not for the first one.
        onPage_(static_cast<int>(page_));
        return start();
    }
    // Set before the callback, so that a setPages in there can clear it again.
    finished_ = true;
    onFinished_(this);
}

// --- Words in colours ---

void LabelAttributedBMFont::addKeyWord(const std::string& word, Color3 color) {
    // An empty word would be found at the same place for ever, and a line break is taken out of
    // the searched text.
    if (word.empty() || word == "\n") return;
    words_.emplace_back(word, color);
    FindKeyWords();
}

void LabelAttributedBMFont::removeKeyWord(const std::string& word) {
    auto found = std::find_if(words_.begin(), words_.end(), [&](auto& entry) { return entry.first == word; });
    if (found != words_.end()) words_.erase(found);
}

void LabelAttributedBMFont::FindKeyWords() {
    std::string text = CStringTrait::Replace(GetPage(), "\n", "");
    if (text.empty()) return;
    colors_.clear();
    for (auto& [word, color] : words_) {
        size_t length = utf8::length(word);
        for (size_t place = text.find(word); place != std::string::npos;
             place = text.find(word, place + word.size())) {
            // find counts bytes, glyphs count letters: in "é ab" the word "ab" is at byte 3 but
            // letter 2.
            size_t first = utf8::length(std::string_view(text).substr(0, place));
            for (size_t i = first; i < first + length; ++i) colors_[i] = color;
        }
    }
    updateGlyphColors();
}

void LabelAttributedBMFont::updateGlyphColors() {
    Label::updateGlyphColors();
    auto& glyphs = getGlyphs();  // without line breaks, too
    for (auto& [letter, color] : colors_) {
        // The map is sorted, so the first letter beyond the glyphs of a partly typed page ends the
        // loop.
        if (letter >= glyphs.size()) return;
        uint8_t opacity = getDisplayedOpacity();
        auto part = [&](uint8_t full) {
            // Where opacity changes the colour, 200 at opacity 128 becomes 100.
            return static_cast<uint8_t>(isOpacityModifyRGB() ? full * opacity / 255 : full);
        };
        glyphs[letter].colors.fill({part(color.r), part(color.g), part(color.b), opacity});
    }
}
