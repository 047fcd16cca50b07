// A text of several pages that is typed letter by letter, with some of its words in colours. A tap shows the
// rest of the page, the next one turns it.
#pragma once

#include <functional>
#include <map>

#include "engine/input/events.h"
#include "engine/text/label.h"

class LabelAttributedBMFont : public Label {
public:
    using Pages = std::vector<std::string>;

    // Null without the font.
    static LabelAttributedBMFont* createWithBMFont(const std::string& font, const Pages& pages,
                                                   HAlign alignment = HAlign::Left, int lineWidth = 0,
                                                   Vec2 imageOffset = {});
    bool init(const std::string& font, const Pages& pages, HAlign alignment, int lineWidth, Vec2 imageOffset);

    void setPages(const Pages& pages);
    // Begins to type the page.
    void start();
    // So many letters in each step of so many seconds; 0 letters show each page at once.
    void setDispSpeed(unsigned letters) { letters_ = letters; }
    void setDispSec(float seconds) { seconds_ = seconds; }
    bool getIsAllCharDisplayed() const { return complete_; }
    void dispAllCharacters();

    // Where words overlap, the later one counts.
    void addKeyWord(const std::string& word, Color3 color);
    void removeKeyWord(const std::string& word);

    // On: nobody behind the label gets the tap.
    void setSwallowTouches(bool swallow) { taps_->setSwallowTouches(swallow); }
    // When a tap has closed the last page; when a page begins or is complete, with its number from 0 on.
    void setCallbackFinished(Callback<void(LabelAttributedBMFont*)> function) {
        onFinished_ = std::move(function);
    }
    void setCallbackChangedPage(Callback<void(int)> function) { onPage_ = std::move(function); }
    void setCallbackEndPage(Callback<void(int)> function) { onPageEnd_ = std::move(function); }

    void update(float time) override;

protected:
    void updateGlyphColors() override;

private:
    void ShowPage(size_t page);
    void CompletePage();
    void TurnPage();
    void FindKeyWords();
    std::string GetPage() const { return page_ < pages_.size() ? pages_[page_] : ""; }

    Pages pages_;
    size_t page_ = 0, shown_ = 0;
    float seconds_ = 0.125f, time_ = 0;
    unsigned letters_ = 1;
    bool complete_ = false, finished_ = false;
    std::vector<std::pair<std::string, Color3>> words_;
    std::map<size_t, Color3> colors_;  // by letters, without line breaks
    Callback<void(LabelAttributedBMFont*)> onFinished_;
    Callback<void(int)> onPage_, onPageEnd_;
    RefPtr<TouchListener> taps_;
};
