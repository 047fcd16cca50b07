// One loaded layout, and the short ways to its widgets. Before `Initialize`, and where the layout file is
// missing, look-ups answer null and setters do nothing.
#pragma once

#include "game/ui/layout/bind.h"
#include "game/ui/layout/find.h"

class EditBox;

class CUIBase {
public:
    void Initialize(Node* parent, const std::string& layoutPath, int zOrder);
    void Terminate();

    Layout* GetRoot() const { return root_.get(); }

    void Show(bool show);  // visible and enabled, or neither
    void Visible(bool visible);
    bool IsShow() const { return root_ && root_->isVisible(); }

    void SetText(CAppUIUtil::Key text, const std::string& string);
    std::string GetText(CAppUIUtil::Key text) const;
    void SetTitle(const std::string& title) { SetText("txt_title", title); }
    Widget* OnTap(CAppUIUtil::Key key, Se sound, std::function<void()> function) {
        return CAppUIUtil::OnTap(GetRoot(), key, sound, std::move(function));
    }
    void SetBackButtonFunc(std::function<void()> function);

    Widget* GetWidget(const char* name) const;
    void ShowWidget(const char* name, bool visible);
    Layout* GetLayout(CAppUIUtil::Key key) const { return CAppUIUtil::GetLayout(GetRoot(), key); }
    Button* GetButton(CAppUIUtil::Key key) const { return CAppUIUtil::GetButton(GetRoot(), key); }
    ImageView* GetImage(CAppUIUtil::Key key) const { return CAppUIUtil::GetImage(GetRoot(), key); }
    EditBox* GetEditBox(const std::string& name) const;
    ScrollView* GetScroll(const std::string& name = "scroll") const;
    Slider* GetSlider(const std::string& name = "slider") const;
    LoadingBar* GetLoadingBar(const std::string& name) const;

    // Fills the scroll view "scroll" with copies of a panel inside it: in one column, or in a grid.
    std::vector<Widget*> CreateList(int count, const std::string& panel = "panel_item",
                                    const std::string& slider = "slider");
    std::vector<Widget*> CreateList2(int count, const std::string& panel = "panel_item",
                                     const std::string& slider = "slider");

    // Puts a text that breaks its lines in place of a widget's text.
    static Label* AutoLF(Widget* widget, const std::string& text, const std::string& font = "UI/font_01.fnt");

private:
    RefPtr<Layout> root_;
};
