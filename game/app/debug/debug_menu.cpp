/*
 * Builds the debug menus, each a scroll view with a column of buttons. A menu opened from another
 * hides its parent and gets a button that leads back. The manager holds the views above the game
 * and takes out the menus that were left during its own update, once per frame.
 */
#include "game/app/debug/debug_menu.h"

#include "game/app/stage/screen.h"

namespace {

constexpr int kAboveAll = 22000;
constexpr Size kView{300, 1000}, kButton{100, 60};
constexpr float kScale = 2;

ScrollView* createView() {
    ScrollView* view = ScrollView::create();
    view->setAnchorPoint({0, 1});
    view->setPosition(50, CAppTool::WinSize().height - 50);
    view->setContentSize(kView);
    view->setInnerSize(kView);
    view->setBackground(Layout::Background::Solid);
    view->setBackgroundColor({0, 0, 0});
    view->setBackgroundOpacity(128);
    view->setVisible(false);
    return view;
}

// From the top downwards; the list grows with them.
void placeButtons(ScrollView* view) {
    auto buttons = view->getChildren();
    float step = kButton.height * kScale;
    // A step is 60 * 2 = 120, so eight buttons fit into 1000 and nine stretch the inner height to
    // 1080. Positions count from the bottom, which puts the first button at 1080 - 60 = 1020.
    float height = std::max(kView.height, step * buttons.size());
    view->setInnerSize({kView.width, height});
    for (size_t i = 0; i < buttons.size(); ++i)
        buttons[i]->setPosition(kView.width / 2, height - step * (i + 0.5f));
}

}  // namespace

bool CDebugMenuBase::init(CDebugMenuBase* parent) {
    parent_ = parent;
    view_ = createView();
    // The view must exist by now, because Regist adds it to the manager.
    if (CDebugMenuManager::mpInstance) CDebugMenuManager::mpInstance->Regist(this);
    if (parent) {
        parent->Show(false);
        RegistButton("[BACK]", [this] { GoBack(); });
    }
    Show(true);
    return true;
}

// Needs a parent; init makes the button that calls this just for menus that have one.
void CDebugMenuBase::GoBack() {
    if (!CDebugMenuManager::IsShow()) return;
    parent_->Show(true);
    Show(false);
    CDebugMenuManager::mpInstance->Remove(this);
}

void CDebugMenuBase::Show(bool show) {
    view_->setVisible(show);
    view_->setTouchEnabled(show);
}

void CDebugMenuBase::RegistButton(const std::string& text, std::function<void()> onTouch) {
    Button* button = Button::create("debug/debugmenu/button.png", "debug/debugmenu/selected.png");
    button->setName(text);
    button->setContentSize(kButton);
    button->setScale(kScale);
    button->setTouchEnabled(true);
    button->setTouchFunction([onTouch = std::move(onTouch)](Widget*, Widget::TouchEvent event) {
        // Acts when the finger lifts, so one touch counts once. An empty function is allowed.
        if (event == Widget::TouchEvent::Ended && onTouch) onTouch();
    });
    TextBMFont* label = TextBMFont::create();
    label->setFontSize(20);
    label->setAnchorPoint({0, 0});
    label->setName("label");
    button->addChild(label);
    view_->addChild(button);
    placeButtons(view_.get());
    // Comes after both addChild calls, since the label is looked up by the names of button and
    // label.
    updateButtonText(text, text);
}

void CDebugMenuBase::updateButtonText(const std::string& name, const std::string& text) {
    Node* button = view_->getChildByName(name);
    auto* label = button ? dynamic_cast<TextBMFont*>(button->getChildByName("label")) : nullptr;
    if (!label) return;
    label->setString(text);
    auto [width, height] = label->getContentSize();
    // Shrinks a text that is too large, each axis by itself, and never enlarges one: a width of
    // 200 gets the scale 0.5. The inner max keeps an empty text from dividing by 0.
    label->setScale(std::min(1.0f, kButton.width / std::max(width, 1.0f)),
                    std::min(1.0f, kButton.height / std::max(height, 1.0f)));
}

bool CDebugMenuManager::init() {
    setLocalZOrder(kAboveAll);
    // Without this update would not run and menus that were left would stay.
    scheduleUpdate();
    return true;
}

void CDebugMenuManager::Regist(CDebugMenuBase* menu) {
    menus_.push_back(menu);
    addChild(menu->GetView());
}

void CDebugMenuManager::update(float) {
    // The entry is popped last because the body still reads it, first for its view and then to
    // drop it from menus_.
    for (; !left_.empty(); left_.pop_back()) {
        removeChild(left_.back()->GetView());
        std::erase(menus_, left_.back());
    }
}
