/*
 * Draws a log over the game and switches developer displays by key. The log's text lives only in
 * its two labels: a new line is read back from the first, lengthened and written to both. The keys
 * act on the log and the menu manager that exist at that moment, and pass over a missing one.
 */
#include "game/app/debug/debug_tools.h"

#include "engine/platform/application.h"
#include "game/app/base/time/speed.h"
#include "game/app/debug/debug_menu.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/scene_names.h"
#include "game/app/scene/z_orders.h"
#include "game/app/stage/screen.h"

CAppGlobalLabel::CAppGlobalLabel() {
    Vec2 corner{0, CAppTool::WinSize().height};
    for (Vec2 offset : {Vec2{2, -2}, Vec2{}}) {
        RefPtr<Label> label = Label::create("UI/font_01.fnt");
        label->setAnchorPoint({0, 1});
        label->setPosition(corner + offset);
        // The comparison serves as the index: the shifted label gives false, slot 0, the other
        // true, slot 1. Color relies on that order.
        labels_[offset == Vec2{}] = label;
    }
    Color({255, 255, 255});
}

void CAppGlobalLabel::Regist(Node* node) {
    for (auto& label : labels_) node->addChild(label.get(), nsZOrder::kDebugText);
    registered_ = true;
}

void CAppGlobalLabel::AddLine(const std::string& line) {
    if (!registered_) return;
    // A copy, because GetText refers into labels_[0], which the loop below rewrites.
    std::string text = GetText();
    if (!text.empty()) text += "\n";
    for (auto& label : labels_) label->setString(text + line);
}

void CAppGlobalLabel::Clear() {
    for (auto& label : labels_) label->setString("");
}

void CAppGlobalLabel::Scale(float factor) {
    for (auto& label : labels_) label->setScale(factor);
}

void CAppGlobalLabel::Show(bool show) {
    for (auto& label : labels_) label->setVisible(show);
}

void CAppGlobalLabel::Color(Color3 color) {
    // Flipping all bits equals 255 minus the part: 255 becomes 0, 200 becomes 55.
    auto opposite = [](uint8_t part) { return static_cast<uint8_t>(part ^ 255); };
    labels_[0]->setColor({opposite(color.r), opposite(color.g), opposite(color.b)});
    labels_[1]->setColor(color);
}

namespace {

void toggleMenu() {
    if (auto* menus = CDebugMenuManager::mpInstance) menus->Show(!menus->isVisible());
}

void toggleDisplays() {
    // Each display flips its own state, so two that differ before still differ afterwards.
    toggleMenu();
    if (auto* application = Application::get())
        application->setStatisticsShown(!application->isStatisticsShown());
    if (auto* log = CAppGlobalLabel::mpInstance) log->Show(!log->IsShow());
}

void released(Key key, Event*) {
    switch (key) {
        case Key::D55:
            return toggleDisplays();
        case Key::D58:
            return toggleMenu();
        case Key::D8:
            return CAppSpeed::Speed(CAppSpeed::IsSpeedHigh() ? 1 : 5);
        case Key::D59:
            if (!IsRequestSceneName(CSceneManager::CurrentSceneName())) CSceneManager::SafePush("startup_t");
            return;
        default:
            return;
    }
}

}  // namespace

bool CAppKeyHook::init() {
    addListener(KeyListener::create(released));
    return true;
}

void CAppScreenButton::Initialize(const Rect& rect) {
    // Touches are tested against rect_; the node itself stays at the origin and takes only the
    // size.
    rect_ = rect;
    setContentSize(rect.size());
    setAnchorPoint({0, 0});
    setPosition(0, 0);
}
