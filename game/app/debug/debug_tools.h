// For developers: lines of text over the game, keys that switch things, a place on the screen to touch.
#pragma once

#include <array>
#include <string>

#include "engine/input/events.h"
#include "engine/text/label.h"
#include "game/app/base/singleton.h"
#include "game/app/base/text/text_format.h"

// A log on the screen. Without one IsShow answers false.
class CAppGlobalLabel : public TSingleton<CAppGlobalLabel> {
public:
    CAppGlobalLabel();
    // On which node it lies; until then nothing is written.
    void Regist(Node* node);

    // One line more.
    template <class... Values>
    void SetText(const char* format, const Values&... values) {
        AddLine(FormatText(format, values...).substr(0, 1024));
    }
    void Clear();
    void Scale(float factor);
    void Color(Color3 color);  // the shadow gets the opposite one
    void Show(bool show);
    static bool IsShow() { return mpInstance && mpInstance->labels_[0]->isVisible(); }
    const std::string& GetText() const { return labels_[0]->getString(); }

private:
    void AddLine(const std::string& line);

    std::array<RefPtr<Label>, 2> labels_;  // the shadow first
    bool registered_ = false;
};

// Keys 55 and 58 switch the developers' displays, 8 the speed of the game; 59 sends the first request again.
class CAppKeyHook : public Node {
public:
    static CAppKeyHook* create() { return makeRef<CAppKeyHook>(); }
    bool init() override;
};

class CAppScreenButton : public Node {
public:
    void Initialize(const Rect& rect);
    bool contentPoint(Vec2 point) const { return rect_.contains(point); }

private:
    Rect rect_;
};
