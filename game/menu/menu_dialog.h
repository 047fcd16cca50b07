// A dialog screen that gets one value from the screen that opens it.
//
//     node->PushScene("messagebox", true, TMenuDialog<std::string>::CInitParam::Create(node, "Not enough
//     gold."));
//
// and in the dialog, which derives from TMenuDialog<std::string>:
//
//     Unit CreateDialogUnit(Ref* param) override {
//         std::string text = Receive(param);
//         return Fill("UI/dialog_common_single.json", [=](CCommonDialog* dialog) { dialog->BodyText(text);
//         });
//     }
#pragma once

#include <typeinfo>

#include "game/menu/dialog_node.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/layer_trait.h"

template <class T>
class TMenuDialog : public CMenuDialog {
public:
    using CMenuDialog::CMenuDialog;

    // Its local z-order is the height at which the dialog will stand.
    class CInitParam : public Node {
    public:
        static CInitParam* create() { return makeRef<CInitParam>(); }
        static CInitParam* Create(const Node* node, T value) {
            CInitParam* param = create();
            if (!param) return nullptr;
            if (node) param->setLocalZOrder(node->getLocalZOrder());
            param->value_ = std::move(value);
            return param;
        }
        static bool Is(Ref* param) { return param && typeid(*param) == typeid(CInitParam); }
        // Hands the value out; texts, lists and functions leave the parameter empty.
        T Receive() { return std::move(value_); }

    private:
        T value_{};
    };

    const char* GetClassName() const override { return "TMenuDialog"; }
    bool Initialize(Ref* param) override {
        CLayerTrait::SetCallback(this, param);
        return CMenuDialog::Initialize(param);
    }

protected:
    // The value of the parameter; an empty one when there is none, or one of another type.
    static T Receive(Ref* param) {
        return CInitParam::Is(param) ? static_cast<CInitParam*>(param)->Receive() : T{};
    }

    // A dialog with this layout, which `fill` makes ready for each showing.
    static Unit Fill(const std::string& layoutPath, UnitSetup fill) {
        CCommonDialog* dialog = CCommonDialog::create();
        if (!dialog) return {};
        dialog->Initialize(layoutPath);
        return {dialog, std::move(fill)};
    }
};
