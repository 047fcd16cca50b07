// The parts of a screen under names of its own. The names that the designer gave them are written once, where
// the parts are registered:
//
//     RegisterText({"text_title", "txt_1"}, "layout_base");
//     RegisterButton({"button_ok", "button_3"}, "layout_base", [this] { Close(); });
//     ...
//     GetText("text_title")->setString(...);
//
// A name keeps its first part. Nobody is kept alive by being registered: who has left the screen is no longer
// found.
#pragma once

#include <map>

#include "game/app/stage/modal_window.h"
#include "game/menu/dialog_node.h"
#include "game/ui/xae/xae.h"

namespace nsMenu {

class CBaseImpl {
public:
    // The name in the screen, and the name in the layout or that of the file.
    using tSource = std::pair<std::string, std::string>;

    explicit CBaseImpl(Node* owner) : owner_(owner) {}

    // --- What is added to the screen ---
    void RegisterLayout(const tSource& source);
    // By its id, standing idle.
    void RegisterCharacter(const tSource& source);
    // Hides when it has ended, and then calls the function.
    void RegisterXaePlayer(const tSource& source, std::function<void()> onEnd = nullptr);

    // --- What lies in one of its layouts ---
    void RegisterPanel(const tSource& source, const std::string& layout) { Find<Layout>(source, layout); }
    void RegisterImage(const tSource& source, const std::string& layout) { Find<ImageView>(source, layout); }
    void RegisterText(const tSource& source, const std::string& layout) { Find<TextBMFont>(source, layout); }
    void RegisterButton(const tSource& source, const std::string& layout, std::function<void()> function);

    void RegisterNode(const std::string& name, Node* node);

    // --- Looking up: null without such a part, else the function gets it first ---
    template <class Part>
    Part* Get(const std::string& name, const std::function<void(Part*)>& function = nullptr) const {
        auto found = parts_.find(name);
        auto* part = found != parts_.end() ? dynamic_cast<Part*>(found->second.get()) : nullptr;
        if (part && function) function(part);
        return part;
    }
    template <class Part>
    using Function = std::function<void(Part*)>;
    Layout* GetLayout(const std::string& name, const Function<Layout>& function = nullptr) const {
        return Get(name, function);
    }
    Layout* GetPanel(const std::string& name, const Function<Layout>& function = nullptr) const {
        return Get(name, function);
    }
    Button* GetButton(const std::string& name, const Function<Button>& function = nullptr) const {
        return Get(name, function);
    }
    ImageView* GetImage(const std::string& name, const Function<ImageView>& function = nullptr) const {
        return Get(name, function);
    }
    TextBMFont* GetText(const std::string& name, const Function<TextBMFont>& function = nullptr) const {
        return Get(name, function);
    }
    CAppXae* GetXaePlayer(const std::string& name, const Function<CAppXae>& function = nullptr) const {
        return Get(name, function);
    }
    Node* GetNode(const std::string& name, const Function<Node>& function = nullptr) const {
        return Get(name, function);
    }
    // All of a kind whose names contain the text, in the order of their names.
    template <class Part>
    void Foreach(const Function<Part>& function, std::string_view text = "") const {
        for (auto& name : Names(text)) Get(name, function);
    }

    // Forgets the part. One that lies on the screen itself leaves it.
    void Unregister(const std::string& name);
    void ReplaceParent(const std::string& name, Node* parent);

    // --- What the effects' markers do; each is asked with its name ---
    void RegisterMarkerCallback(const std::string& marker, CAppXae::MarkerFunction function);
    void UnregisterMarkerCallback(const std::string& marker) { markers_.erase(marker); }
    bool OnMarkerReceived(Node* node, const std::string& marker, const Mat4& transform);

private:
    std::vector<std::string> Names(std::string_view text) const;
    template <class Part>
    Part* Find(const tSource& source, const std::string& layout) {
        Part* part = CAppUIUtil::Get<Part>(Get<Widget>(layout), source.second);
        RegisterNode(source.first, part);
        return part;
    }

    Node* owner_;
    std::map<std::string, WeakPtr<Node>> parts_;
    std::map<std::string, CAppXae::MarkerFunction> markers_;
};

template <class Base>
class TParts : public Base, public CBaseImpl {
public:
    TParts() : CBaseImpl(this) {}
    const char* GetClassName() const { return "tType"; }

    using CBaseImpl::GetButton;
    using CBaseImpl::GetImage;
    using CBaseImpl::GetLayout;
    using CBaseImpl::GetText;
};

// A screen, or a dialog over a darkened one. The argument is the class that derives from it.
template <class Screen>
using TBase = TParts<CMenuDialogBaseNode>;
template <class Dialog>
using TDialogBase = TParts<CColorModalWindow>;

}  // namespace nsMenu
