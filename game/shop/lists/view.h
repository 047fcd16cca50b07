// One scrolling list of goods, inside a screen of selection.h.
#pragma once

#include "game/menu/dialog_node.h"
#include "game/menu/list/unit_selection.h"
#include "game/shop/texts.h"

struct tSpaceshipParam;

class CShopView : public CUnitSelection {
public:
    explicit CShopView(CMenuDialogBaseNode* owner) : owner_(owner) {}

    ScrollView* CreateProductView(Layout* layout, unsigned count) override;

    // For the dex: the first ship that can still be earned in "panel_present", or else "panel_complete".
    // Answers whether there is one.
    static bool SetPresentNotice(Widget* layout, const std::vector<const tSpaceshipParam*>& ships,
                                 const std::function<std::string(const tSpaceshipParam*)>& description);

protected:
    CMenuDialogBaseNode* const owner_;  // opens the dialogs
};

template <class Goods>
class TShopView : public CShopView {
public:
    using Product = Goods;
    using CShopView::CShopView;

    unsigned CollectRecords(Time now) override {
        records_ = CShopTrait::ListRecords<Product>(now, documents_);
        return records_.size();
    }
    // Whether other goods would be collected now.
    bool IsOutdated(Time now) {
        return !CShopTrait::IsConsistent(records_, CShopTrait::ListRecords<Product>(now, documents_));
    }
    // The row of the goods with this id.
    virtual std::optional<unsigned> IndexOf(const std::string& id) const {
        auto found = std::ranges::find_if(records_, [&](const Product* goods) { return id == goods->id; });
        if (found == records_.end()) return std::nullopt;
        return found - records_.begin();
    }

protected:
    Products<Product> records_;

private:
    tLineupDocuments documents_;
};
