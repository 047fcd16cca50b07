// A dialog screen that gets one value from the screen that opens it.
//
//     class CShipConfirm : public TMenuDialog<const tShopShipParam*> {
//         const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }
//         void SetUp() override {
//             Text("txt_1", FormatText(tStringParam::Value("BuyShip"), given_->name));
//             CItemView(*this).Gold();
//             YesNo([this] { ReplaceScene("shopship_t", false); });
//         }
//     };
//
//     PushScene("menu_shopshipconfirm", false, CShipConfirm::CInitParam::Create(this, ship));
//
// game/menu/dialog_node.h has what fills and closes it, game/menu/item_view.h the player's balances. One that
// is only a text and a button is a row of a table: game/menu/message_scenes.h.
#pragma once

#include <typeinfo>
#include <variant>

#include "game/menu/dialog_node.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/layer_trait.h"

template <class T = std::monostate>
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

    bool Initialize(Ref* param) override {
        CLayerTrait::SetCallback(this, param);
        return CMenuDialog::Initialize(param);
    }

protected:
    virtual const char* GetJsonPath() const { return "UI/dialog_common_single.json"; }
    // Before each showing.
    virtual void SetUp() {}
    T given_{};

    Unit CreateDialogUnit(Ref* param) override {
        given_ = Receive(param);
        if constexpr (std::is_pointer_v<T>) {
            if (!given_) return DismissAtOnce();
        }
        return Fill(GetJsonPath(), [this](CCommonDialog*) { SetUp(); });
    }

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
