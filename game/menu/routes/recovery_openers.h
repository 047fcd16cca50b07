// Restoring stamina or breed energy for gems or another item.
#pragma once

#include <string>

class CMenuDialogBaseNode;
struct tUseItemParam;

// What the confirmation of such a purchase gets.
struct tRecoveryOffer {
    const tUseItemParam* item = nullptr;
    std::string paymentId;
    unsigned price = 0;
    unsigned owned = 0;
    int missing = 0;  // how much the player needs; 0 when nobody says
};

// Opens the confirmation with the first payment that the player can afford. Who could only pay with gems and
// has too few is told so.
void BranchForRecovery(CMenuDialogBaseNode* from, const char* scene, const tUseItemParam* item, int missing);
