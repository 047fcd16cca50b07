/*
 * Fills a scroll view with copies of model panels that are taken out of a layout file, for a grid
 * of cards and for a column of titles, categories and buttons. Load has to succeed first, because
 * the other methods reach through root_ and view_, and init takes the models before it empties the
 * view. Adding an item does not place it: ListAjustment or Adjustment follows, lays the items out
 * and passes on to ItemsChanged, which ties the slider to the view and hides what is outside.
 * Presses come back through Send to the one delegate, as a command and a number.
 */
#include "game/ui/list/list_kit.h"

#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

// --- Both lists ---

bool CWidgetBase::Load(Widget* parent, CUIDelegate delegate, const std::string& file, const char* scroll,
                       const char* slider) {
    Widget* layout = CAppTool::pWidget(file, 1);
    root_ = CAppUIUtil::GetLayout(layout, "root");
    view_ = CAppUIUtil::GetScrollView(layout, scroll);
    // Leaves before addChild, so a layout that lacks its root or scroll view never gets into the
    // parent. A missing slider does not count as a failure.
    if (!root_ || !view_) return false;
    parent->addChild(layout);
    slider_ = CAppUIUtil::GetSlider(layout, slider);
    delegate_ = std::move(delegate);
    return true;
}

void CWidgetBase::WidgetText(std::string_view name, const std::string& text) {
    CAppUIUtil::SetText(CAppUIUtil::GetWidget(root_.get(), name), text);
}

void CWidgetBase::Send(const std::string& command, int number) const {
    // Calls a copy: the owner may let go of this list in answer to the command, and the function
    // must outlive its own call.
    if (CUIDelegate delegate = delegate_) delegate(command, number);
}

void CWidgetBase::Bind(const char* button, const std::string& command) {
    auto* found = CAppUIUtil::GetOrNull<Button>(root_.get(), button);
    // A weak pointer, because the list holds the layout and the layout its button: a strong one
    // would close the circle and keep all of them alive.
    CAppUIUtil::SetButtonEvent2(found, [list = WeakPtr(this), command] {
        if (list) list->Send(command);
    });
}

RefPtr<Layout> CWidgetBase::TakeModel(const char* name) const {
    // The reference is taken before the widget leaves its parent, whose reference may be the only
    // other one.
    RefPtr<Layout> model = CAppUIUtil::GetLayout(root_.get(), name);
    if (model) model->removeFromParent();
    return model;
}

void CWidgetBase::ItemsChanged() {
    CAppUIUtil::FixList(view_.get(), slider_.get());
    view_->setScrollFunction([list = WeakPtr(this)](ScrollView* view, ScrollView::Event) {
        if (!list) return;
        CAppUIUtil::AjustmentSliderToScrollView(list->slider_.get(), view);
        list->HideOutsiders();
    });
    // The function above runs only when the view reports something, so the first hiding is done by
    // hand.
    HideOutsiders();
}

void CWidgetBase::HideOutsiders() {
    // The visible stretch in the coordinates of the inner area, whose position goes below zero as
    // the view moves up the list. With a view 400 high and an inner position of -600 it runs from
    // 600 to 1000: an item from 480 to 580 is hidden, one from 500 to 600 touches the edge and
    // stays.
    float bottom = -view_->getInnerPosition().y, top = bottom + view_->getContentSize().height;
    for (Widget* item : CAppUIUtil::GetListItems(view_.get())) {
        Rect box = item->getBoundingBox();
        item->setVisible(box.maxY() >= bottom && box.minY() <= top);
    }
}

// --- Cards ---

bool CUICardList::init(Widget* parent, CUIDelegate delegate, const std::string& file) {
    if (!Load(parent, std::move(delegate), file, "scrollview", "scrollbar")) return false;
    model_ = TakeModel("panel_item");
    for (auto* badge : {"img_new", "img_star"}) {  // cards have none
        if (Widget* found = CAppUIUtil::FindWidget(model_.get(), badge)) found->removeFromParent();
    }
    // Clears what the layout file itself put into the view. The model is out of the layout by now
    // and lives on through model_.
    view_->removeAllChildren();
    WidgetText("txt_title", "タイトル");
    Bind("button_sort", "push_sort");
    Bind("button_close", "CLOSE");
    return true;
}

// Goes by the tag that AddItem gives, and answers null for an unknown number. The cast holds
// because items are clones of a Layout.
Layout* CUICardList::SeekPanel(int number) const {
    for (Widget* item : CAppUIUtil::GetListItems(view_.get())) {
        if (item->getTag() == number) return static_cast<Layout*>(item);
    }
    return nullptr;
}

Size CUICardList::GetItemSize() const {
    Widget* icon = CAppUIUtil::FindWidget(model_.get(), "button_icon");
    return icon ? icon->getContentSize() : Size{};
}

void CUICardList::AddItem(int number, const std::string& text, Layout* model) {
    if (!model) model = model_.get();
    if (!model) return;
    // Removing the old card keeps the numbers unique, so that SeekPanel has one answer.
    if (Layout* old = SeekPanel(number)) old->removeFromParent();
    Widget* item = model->clone();
    item->setTag(number);
    CAppUIUtil::SetText(CAppUIUtil::FindWidget(item, "txt_1"), text);
    view_->addChild(item);
}

// Changes only the order among the children; the card moves on the screen with the next
// ListAjustment. An unknown number changes nothing.
void CUICardList::ExchangeItem(int number, size_t position, const std::string& text) {
    RefPtr<Layout> item = SeekPanel(number);
    if (!item) return;
    if (!text.empty()) CAppUIUtil::SetText(CAppUIUtil::FindWidget(item.get(), "txt_1"), text);
    // Everybody who is to come after it goes to the end, one after the other.
    Node::Children others = view_->getChildren();
    // The list is a copy, so the moves below can reorder the view's own children without
    // disturbing the loop.
    std::erase(others, item);
    view_->moveAmongEquals(item.get(), false);
    // With cards A B C D, moving A to position 2 first gives B C D A; then D, at 2 among the
    // others, goes behind it: B C A D. A position past the end leaves the card last.
    for (size_t i = position; i < others.size(); ++i) view_->moveAmongEquals(others[i].get(), false);
}

void CUICardList::ListAjustment() {
    // The layout comes first, since hiding goes by the boxes that the items have afterwards.
    CAppUIUtil::AjustmentParagraph(view_.get());
    ItemsChanged();
}

void CUICardList::SetListNum(unsigned first, unsigned second) {
    WidgetText("txt_number_0", std::to_string(first));
    WidgetText("txt_number_1", std::to_string(second));
}

// --- Titles, categories and buttons ---

bool CUIScrollButtonList::init(Widget* parent, CUIDelegate delegate, const std::string& file) {
    if (!Load(parent, std::move(delegate), file, "scroll", "slider")) return false;
    title_ = TakeModel("panel_title");
    category_ = TakeModel("panel_category");
    button_ = TakeModel("panel_item");
    AllReleaseItem();
    Bind("button_back", "backbutton");
    Bind("button_close", "button_close");
    Bind("button_sort", "button_sort");
    return true;
}

void CUIScrollButtonList::Add(Layout* model, const char* part, const tUIScrollItemData& data) {
    if (!model) return;
    Widget* item = model->clone();
    view_->addChild(item);
    Fill(item, part, data);
}

// Only this overload names the item, and SetScrollPosByItemName searches for that name. It also
// fills the models themselves, whose clones then start with the same contents.
void CUIScrollButtonList::Fill(Widget* item, const char* part, const tUIScrollItemData& data) {
    if (!item) return;
    item->setName(data.name);
    Fill(item, CAppUIUtil::GetWidget(item, part), data);
}

void CUIScrollButtonList::Fill(Widget* item, Widget* part, const tUIScrollItemData& data) {
    if (!part) return;
    part->setTag(data.tag);
    for (auto& [name, text] : data.texts) CAppUIUtil::SetText(CAppUIUtil::GetWidget(item, name), text);
    // Answers the badge only if it is there and shown, so the callers below get null in both other
    // cases.
    auto showBadge = [&](const char* name, bool shown) {
        Widget* badge = CAppUIUtil::FindWidget(item, name);
        if (badge) badge->setVisible(shown);
        return shown ? badge : nullptr;
    };
    CAppActionUtil::NewBadgeBlink(showBadge("img_new", data.isNew));
    showBadge("img_clear", data.isClear);
    if (auto* attribute = dynamic_cast<ImageView*>(showBadge("img_attribute", !data.attribute.empty())))
        CAppUIUtil::SetImageAuto(attribute, data.attribute);
    if (auto* icon = CAppUIUtil::GetOrNull<Button>(item, "button_icon")) {
        if (!data.icon.empty()) CAppUIUtil::SetButtonImageAuto(icon, data.icon);
        icon->setTouchEnabled(data.iconTouch);
    }
    // The kind of the part decides: an image takes just the picture, a button also its look, its
    // touch and its function.
    if (auto* image = dynamic_cast<ImageView*>(part); image && !data.image.empty())
        CAppUIUtil::SetImageAuto(image, data.image);
    if (auto* button = dynamic_cast<Button*>(part)) {
        if (!data.image.empty()) CAppUIUtil::SetButtonImageAuto(button, data.image);
        button->setBright(data.bright);
        // Name and tag are copied, because the caller's data may be gone by the time of the press.
        CAppUIUtil::SetButtonEvent2(button, [list = WeakPtr(this), name = data.name, tag = data.tag] {
            if (list) list->Send(name, tag);
        });
        button->setTouchEnabled(data.touch);
    }
    for (size_t i = 0; i < data.buttons.size(); ++i) {
        Widget* smaller = CAppUIUtil::GetWidget(item, "button_sub_" + std::to_string(i + 1));
        // The smaller button is both item and part here, so its texts and badges are looked up
        // inside it, and it keeps the name by which it was found.
        Fill(smaller, smaller, data.buttons[i]);
    }
}

void CUIScrollButtonList::Adjustment() {
    CAppUIUtil::Ajustment(view_.get());
    ItemsChanged();
}

void CUIScrollButtonList::SetScrollPosByItemName(std::string_view name) {
    auto* item = dynamic_cast<Widget*>(view_->getInnerContainer()->getChildByName(name));
    if (!item) return;
    // How far the view can travel. It is negative when the list is shorter than the view; the max
    // below turns that into 0, as clamp needs bounds in the right order.
    float way = view_->getInnerSize().height - view_->getContentSize().height;
    // With an inner height of 1000 and a view of 400 the way is 600. An item whose lower edge is
    // at 250 gives 250 and sits at the view's lower edge; one at 700 is held at 600, the top of
    // the list.
    float below = std::clamp(item->getBoundingBox().minY(), 0.0f, std::max(way, 0.0f));
    view_->scrollToPosition({view_->getInnerPosition().x, -below}, 0, false);
}
