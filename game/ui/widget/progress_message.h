// A message that is typed letter by letter.
//
//     typewriter.SetFont(CAppUIUtil::GetText(root, "txt_message"));
//     typewriter.SetMessage("Tap the $c{RED}egg$c{WHITE}.", [this] { ShowArrow(); });
//     ... every frame: typewriter.Progress(seconds);
#pragma once

#include <functional>
#include <string>

#include "engine/ui/widgets.h"

class CProgressMessage {
public:
    struct tConfig {
        float interval = 0.03f;  // seconds a letter; up to 0 the whole text comes at once
    };
    void SetConfig(const tConfig& config) { config_ = config; }
    void SetFont(TextBMFont* text) {
        if (text) text_ = text;
    }

    // `plain`: without colour tags.
    void SetMessage(const std::string& message, std::function<void()> done, bool plain = false);
    void Progress(float seconds);
    bool IsTyping() const { return typing_; }
    // Shows the rest.
    void Complete();

private:
    void ShowLetters(size_t first, size_t end, bool shown);

    tConfig config_;
    RefPtr<TextBMFont> text_;
    std::function<void()> done_;
    float time_ = 0;
    size_t shown_ = 0, count_ = 0;  // letters, with spaces
    bool typing_ = false;
};
