// Two ready-made lists with layouts of their own: cards in a grid, or titles, categories and buttons in a
// column. They tell their owner in words what the player does.
//
//     list = CUICardList::create(root, [this](const std::string& command, int number) { ... },
//     "UI/cards.json"); for (...) list->AddItem(number, name); list->ListAjustment();
#pragma once

#include <functional>
#include <string>

#include "game/ui/list/scroll_list.h"

// Gets the command, and the number of the item that it is about, or 0.
using CUIDelegate = std::function<void(const std::string& command, int number)>;

class CWidgetBase : public Ref {
public:
    void Show(bool show) { root_->setVisible(show); }
    void Enabled(bool enabled) { root_->setEnabled(enabled); }
    bool IsEnabled() const { return root_->isEnabled(); }
    void ZOrder(int zOrder) { root_->setLocalZOrder(zOrder); }
    Layout* GetLayout() const { return root_.get(); }
    void WidgetText(std::string_view name, const std::string& text);

protected:
    // False without the layout or its scroll view.
    bool Load(Widget* parent, CUIDelegate delegate, const std::string& file, const char* scroll,
              const char* slider);
    void Send(const std::string& command, int number = 0) const;
    // Sends the command when the button is released, if there is one.
    void Bind(const char* button, const std::string& command);
    // Takes the widget out of the layout: it is copied for the items.
    RefPtr<Layout> TakeModel(const char* name) const;
    // After items have come, gone or moved. Those out of view are hidden.
    void ItemsChanged();

    RefPtr<ScrollView> view_;

private:
    void HideOutsiders();

    RefPtr<Layout> root_;
    RefPtr<Slider> slider_;
    CUIDelegate delegate_;
};

// Commands: "push_sort", "CLOSE".
class CUICardList : public CWidgetBase {
public:
    static CUICardList* create(Widget* parent, CUIDelegate delegate, const std::string& file) {
        return makeRef<CUICardList>(parent, std::move(delegate), file);
    }
    bool init(Widget* parent, CUIDelegate delegate, const std::string& file);

    // Takes the place of an item with the same number. Another panel may be the model.
    void AddItem(int number, const std::string& text, Layout* model = nullptr);
    // To another place in the list, with another text unless that is empty.
    void ExchangeItem(int number, size_t position, const std::string& text = "");
    Layout* SeekPanel(int number) const;
    Size GetItemSize() const;  // of an item's icon
    // Lays the items out.
    void ListAjustment();

    void SetListNum(unsigned first, unsigned second);
    void SetSortTypeLabel(const std::string& text) { WidgetText("txt_sort", text); }

private:
    RefPtr<Layout> model_;
};

// An item of the other list. Pictures are named as in game/ui/layout/look.h; an empty name leaves them as
// they are.
struct tUIScrollItemData {
    using Texts = std::vector<std::pair<std::string, std::string>>;  // by the names of their widgets

    std::string name;
    int tag = 0;
    std::string image;
    Texts texts;

    // Of buttons only.
    std::string icon, attribute;
    bool isNew = false, isClear = false;
    bool bright = true, touch = true, iconTouch = false;
    // Smaller buttons on this item: "button_sub_1" and on.
    std::vector<tUIScrollItemData> buttons;
};

// Commands: "backbutton", "button_close", "button_sort", and the name of any button with its tag.
class CUIScrollButtonList : public CWidgetBase {
public:
    static CUIScrollButtonList* create(Widget* parent, CUIDelegate delegate, const std::string& file) {
        return makeRef<CUIScrollButtonList>(parent, std::move(delegate), file);
    }
    bool init(Widget* parent, CUIDelegate delegate, const std::string& file);

    void AddTitleItem(const tUIScrollItemData& data) { Add(title_.get(), "img_title", data); }
    void AddCategoryItem(const tUIScrollItemData& data) { Add(category_.get(), "img_window", data); }
    void AddButtonItem(const tUIScrollItemData& data) { Add(button_.get(), "button_item", data); }
    // What all later titles and categories show unless they say otherwise.
    void SetTitleItem(const tUIScrollItemData& data) { Fill(title_.get(), "img_title", data); }
    void SetCategoryItem(const tUIScrollItemData& data) { Fill(category_.get(), "img_window", data); }
    void AllReleaseItem() { view_->removeAllChildren(); }
    // Lays the items out.
    void Adjustment();
    void ResetScrollPos() { view_->jumpToTop(); }
    // The item at the lower edge of the view, as far as the list reaches.
    void SetScrollPosByItemName(std::string_view name);

private:
    void Add(Layout* model, const char* part, const tUIScrollItemData& data);
    void Fill(Widget* item, const char* part, const tUIScrollItemData& data);
    void Fill(Widget* item, Widget* part, const tUIScrollItemData& data);

    RefPtr<Layout> title_, category_, button_;
};
