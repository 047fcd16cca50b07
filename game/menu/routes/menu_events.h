// What has to happen when a menu, a battle, a purchase or a request begins or ends.
#pragma once

#include <string>

namespace CGameTool::MenuData {

void Begin();  // the menu is entered, for the first time or again
void BattleBegin();
void BattleEnd();
void PurchaseBegin();
// Of a request; `resend` when it is sent once more after a failure.
void NetworkBegin(bool resend);
void NetworkError();
void NetworkEnd();

// The bars around the menus, for the scene on top unless another one is named.
void UpdateGlobalMenu(bool flag);
void UpdateGlobalTelop();
void UpdateGlobalTelop(const std::string& scene);
void UpdateGlobalBadge();

void SetEnableWebViewBackKey(bool on);

}  // namespace CGameTool::MenuData
