// What other apps and services do for the game on the phone.
#pragma once

#include <string>

#include "game/app/platform/java_accessor.h"
#include "game/app/platform/user_string.h"

namespace LocalNotify {
// Shows the text after so many seconds, also when the game is closed by then.
inline void Show(const std::string& text, int seconds, int id) {
    CJavaAccessor::LocalNotificationShow(text, seconds, id);
}
inline void Cancel(int id) { CJavaAccessor::LocalNotificationCancel(id); }
inline void Clear() {}
}  // namespace LocalNotify

namespace Browser {
inline void Open(const std::string& url) { CJavaAccessor::OpenBrowser(url); }
}  // namespace Browser

namespace CAppClipboard {
void SetText(const std::string& text);
std::string GetText();
}  // namespace CAppClipboard

namespace Sorvel {

namespace Lobi {
inline constexpr auto Open = CJavaAccessor::LobiOpen;
inline constexpr auto OpenGroup = CJavaAccessor::LobiOpenGroup;
}  // namespace Lobi

namespace CPushNotificationId {
void Initialize(const std::string& unused);
// "0" before the phone was asked.
std::string getId();
}  // namespace CPushNotificationId

namespace CPartyTrack {
inline constexpr JavaMethod<void(int)> event{"eventTrigger", "PartyTrackManager"};
}

namespace Firebase {
inline void CrashLog(const std::string&) {}
}  // namespace Firebase

// Banners and offers.
namespace CNoahPass {
inline constexpr JavaMethod<int()> isSetUserID{"isUseSetUserID", "NoahPassManager"};
inline constexpr JavaMethod<int()> getStatus{"getState", "NoahPassManager"};  // 3: ready
inline constexpr JavaMethod<void()> resetLayout{"resetLayout", "NoahPassManager"};
void setUserID(const char* id);
void ressetUserID(const char* id);
void showBanner(bool shown);
bool isEnableOffer();
void showOffer(bool shown);
}  // namespace CNoahPass

}  // namespace Sorvel

namespace CGameTool {
// The players' community, which leads back to the game.
inline void Lobi() { Sorvel::Lobi::Open("razuz_ere", CSorvelUser::getString(CSorvelUser::kUrlScheme)); }
}  // namespace CGameTool
