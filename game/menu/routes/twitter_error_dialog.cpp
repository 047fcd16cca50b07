/*
 * Makes the same dialog from both forms of a Twitter error, a plain int and a Result, and hands
 * `closed` on to it.
 */
#include "game/app/sdk/friend_invitation.h"
#include "game/ui/dialog/common_dialog.h"

namespace {

// An error without a message of its own still gets a general text.
CCommonDialog* Show(const std::string& message, std::function<void()> closed) {
    return CCommonDialogEx::create(message.empty() ? "エラーが発生しました。" : message, std::move(closed));
}

}  // namespace

CCommonDialog* CFriendinvitation::CreateTwitterErrorDialog(int result, std::function<void()> closed) {
    return Show(GetTwitterErrorMessage(result), std::move(closed));
}

CCommonDialog* CFriendinvitation::CreateTwitterErrorDialog(Result result, std::function<void()> closed) {
    return Show(GetTwitterErrorMessage(result), std::move(closed));
}
