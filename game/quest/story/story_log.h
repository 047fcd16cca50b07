// All that has been said in a story, to be read again.
#pragma once

#include "game/menu/ui_base.h"

class CStoryLog : public Node, public CUIBase {
public:
    // It begins hidden.
    void Ready(const std::string& layout);
    // Without a name it is the narrator's.
    void Add(const std::string& name, const std::string& text);
    void AddSubTitle(const std::string& text);
    // Brings the list up to date, with the newest entry in view.
    void Create();

private:
    std::vector<std::pair<std::string, std::string>> waiting_;  // not in the list yet
    RefPtr<Widget> model_;
};
