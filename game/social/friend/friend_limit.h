// Friends of both grades count together against one limit, which the shop can raise.
#pragma once

#include <functional>
#include <string>

class CCommonDialog;
class CMenuDialogBaseNode;

namespace nsFriendLimit {

bool IsFull();
bool CanBuySlots();
// "12/30"
std::string CountText();

// The shop's question, over the screen. False when it sells none.
bool OfferSlots(CMenuDialogBaseNode* from);

// Tells that the list is full, and with `buy` offers more room. Each function runs when the dialog has
// closed. The caller adds it.
CCommonDialog* CreateDialog(const char* textKey, std::function<void()> back, std::function<void()> buy);

}  // namespace nsFriendLimit
