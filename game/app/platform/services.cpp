/*
 * Thin calls into Java for the clipboard, the push id and the Noah banners and offers. The Noah
 * calls ask for the state first, and what comes too early is dropped, not kept for later.
 */
#include "game/app/platform/services.h"

using Text = std::string;

void CAppClipboard::SetText(const Text& text) {
    constexpr JavaMethod<void(Text)> setClipboardText{"setClipboardText"};
    setClipboardText(text);
}

Text CAppClipboard::GetText() {
    constexpr JavaMethod<Text()> getClipboardText{"getClipboardText"};
    return getClipboardText();
}

namespace Sorvel {

namespace {

Text gPushId = "0";

constexpr int kNoahReady = 3;
constexpr const char* kNoah = "NoahPassManager";

}  // namespace

// The argument is ignored; the id comes from the Android side and replaces the "0".
void CPushNotificationId::Initialize(const Text&) { gPushId = CJavaAccessor::GetRegistID(); }

Text CPushNotificationId::getId() { return gPushId; }

void CNoahPass::setUserID(const char* id) {
    constexpr JavaMethod<void(Text)> set{"setUserID", kNoah};
    // The null check has to come first, since a Text can't be made from null. Ids of one
    // character, such as "0", aren't passed on.
    if (id && isSetUserID() != 0 && Text(id).size() >= 2) set(id);
}

void CNoahPass::ressetUserID(const char* id) {
    constexpr JavaMethod<void(Text)> reset{"resetUserID", kNoah};
    // Any state from 3 up will do here, while banners and offers want exactly 3. A null id is sent
    // as an empty text.
    if (getStatus() > 2) reset(id ? id : "");
}

void CNoahPass::showBanner(bool shown) {
    constexpr JavaMethod<void(int)> show{"showBanner", kNoah};
    if (getStatus() == kNoahReady) show(shown);
}

bool CNoahPass::isEnableOffer() {
    constexpr JavaMethod<int()> isEnabled{"isEnableOffer", kNoah};
    // Zero and negative answers both mean no.
    return isEnabled() > 0;
}

void CNoahPass::showOffer(bool shown) {
    constexpr JavaMethod<void(int)> show{"showOffer", kNoah};
    if (getStatus() == kNoahReady) show(shown);
}

}  // namespace Sorvel
