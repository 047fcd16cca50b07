// The buttons above a list of aliens that sort and narrow it, with their windows.
#pragma once

#include "game/chara/dialog_slot.h"
#include "game/data/lists/chara_sort.h"

// "button_sort2" with its label "txt_sort_2".
class CSortOperator {
public:
    enum eType { kCharaList, kLibrary };

    // `onChanged` runs when the window has closed on another key.
    void Init(Widget* layout, int key, eType type, std::function<void()> onChanged);
    int Key() const { return key_; }
    // True when the window has taken the key.
    bool KeyBack() { return window_.KeyBack(); }

private:
    void OpenWindow();
    void SetKey(int key);

    Widget* layout_ = nullptr;
    int key_ = 0;
    eType type_ = kCharaList;
    std::function<void()> onChanged_;
    CDialogSlot window_;
};

// With it "button_sort1" and "txt_sort_1", which narrow the list. All lists share the choices, and the device
// keeps them.
class CSortRefOperator {
public:
    using tFilter = CCharaSort::tNarrowDownType;

    // Without a layout it only knows the saved choices.
    void Init(Widget* layout, std::function<void()> onChanged);
    int Key() const { return sort_.Key(); }
    const tFilter& Filter() const { return filter_; }
    bool IsFiltered() const;
    bool KeyBack();

private:
    void OpenWindow();
    void ShowToggles();
    void Decide();
    void ShowLabel();

    Widget* layout_ = nullptr;
    CSortOperator sort_;
    tFilter filter_, edited_;
    std::function<void()> onChanged_;
    struct tToggle {
        RefPtr<Widget> button;
        uint32_t tFilter::*set;
        uint32_t bit;
    };
    std::vector<tToggle> toggles_;
    CDialogSlot window_;
};
