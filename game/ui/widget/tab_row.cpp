/*
 * Keeps the chosen tab and shows it in buttons and pages. A tap runs Select and then the callback,
 * while Bind and SetPage repeat Select for what they have added.
 */
#include "game/ui/widget/tab_row.h"

void CTabRow::Bind(Widget* root, const std::vector<std::string>& buttons,
                   std::function<void(unsigned)> onChosen, Se sound) {
    // Binding again keeps the pages of tabs that remain.
    tabs_.resize(buttons.size());
    for (unsigned tab = 0; tab < buttons.size(); ++tab) {
        tabs_[tab].button = CAppUIUtil::OnTap(root, buttons[tab], sound, [this, tab, onChosen] {
            // Comes first, so that the function already finds the new tab in Current.
            Select(tab);
            if (onChosen) onChosen(tab);
        });
    }
    Select(current_);
}

void CTabRow::SetPage(unsigned tab, Node* page) {
    // Throws std::out_of_range for a tab that Bind has made no place for.
    tabs_.at(tab).page = page;
    Select(current_);
}

void CTabRow::Select(unsigned chosen) {
    current_ = chosen;
    for (unsigned tab = 0; tab < tabs_.size(); ++tab) {
        auto& [button, page] = tabs_[tab];
        if (page) page->setVisible(tab == chosen);
        Mark(button.get(), tab == chosen);
    }
}

void CTabRow::Mark(Widget* button, bool isChosen) {
    if (!button) return;
    button->setBright(!isChosen);
    button->setTouchEnabled(!isChosen);
}
