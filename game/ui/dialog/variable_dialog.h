// A layout with a text of any height: the frame around it grows and shrinks along.
#pragma once

#include "engine/ui/widgets.h"
#include "game/ui/layout/widget_trait.h"

class CVariableDialog : public Node {
public:
    // Null without the layout.
    static CVariableDialog* create(const std::string& layout) { return makeRef<CVariableDialog>(layout); }
    bool init(const std::string& layout);
    virtual const char* GetClassName() const { return "CVariableDialog"; }

    template <class Kind>
    Kind* Find(std::string_view name) const {
        return CWidgetTrait::Find<Kind>(root_.get(), name);
    }
    // Tags may colour the text.
    void SetText(const std::string& string, std::string_view text, std::string_view frame);

private:
    RefPtr<Layout> root_;
};
