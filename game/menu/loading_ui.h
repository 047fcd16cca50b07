// The small busy sign. It stays as long as one of its reasons holds.
#pragma once

#include "game/menu/dialog_node.h"
#include "game/ui/xae/xae.h"

class CLoadingUI : public CMenuDialogBaseNode {
public:
    enum nBusyBit : unsigned { kConnecting = 1 };

    // Made at the first use.
    static CLoadingUI* Instance();
    bool init() override;

    void Show(bool on, nBusyBit reason);

private:
    RefPtr<CAppXae> sign_;
    unsigned reasons_ = 0;
};
