// A row of tab buttons. The chosen one is not bright and takes no touches.
//
//     tabs_.Bind(GetRoot(), {"button_sort_1", "button_sort_2"}, [this](unsigned tab) { ShowList(tab); });
#pragma once

#include "game/ui/layout/tap.h"

class CTabRow {
public:
    CTabRow() = default;
    CTabRow(const CTabRow&) = delete;

    // The function runs when the player has chosen another tab. Binding again keeps the choice.
    void Bind(Widget* root, const std::vector<std::string>& buttons,
              std::function<void(unsigned)> onChosen = nullptr, Se sound = Se::Tap);
    // What is visible only while its tab is chosen. After `Bind`.
    void SetPage(unsigned tab, Node* page);

    // The look alone, for a row whose choice is kept elsewhere.
    static void Mark(Widget* button, bool isChosen);

    // Without sound and function.
    void Select(unsigned tab);
    unsigned Current() const { return current_; }

private:
    struct tTab {
        RefPtr<Widget> button;
        RefPtr<Node> page;
    };
    std::vector<tTab> tabs_;
    unsigned current_ = 0;
};
