// What all screens that show an alien share: its level, luck, stars and icon in the widgets of a layout, and
// the requests that several of them send. Nothing happens for a widget or a record that is null.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/widgets.h"
#include "game/app/base/time/time.h"
#include "game/data/user/section.h"

class CCharaOriginalStatus;
class CCommonDialog;
class CNetParam;
struct tCharaParam;
struct tProfileData;
struct tUserCharaOne;

namespace nsCharaHelper {

using Function = std::function<void()>;

// --- "Lv.12", yellow at the limit. Levels won by food are shown, but don't count towards the limit. ---
void SetCharaLevelTxt(const tCharaParam* record, unsigned level, TextBMFont* text);
void SetCharaLevelTxt(const tUserCharaOne* chara, TextBMFont* text);
void SetCharaLevelTxt(const CCharaOriginalStatus& status, TextBMFont* text);
void SetCharaLevelTxt(Widget* root, const tCharaParam* record, unsigned level, std::string_view name);
void SetCharaLevelTxt(Widget* root, const tUserCharaOne* chara, std::string_view name);
void SetCharaLevelTxt(Widget* root, const CCharaOriginalStatus& status, std::string_view name);

// --- Luck, yellow at its maximum ---
unsigned LuckMax(const tCharaParam* record);
void SetLuckTxt(TextBMFont* text, unsigned luck, const tCharaParam* record);
void SetLuckTxt(TextBMFont* text, const tUserCharaOne* chara);
void SetLuckTxt(Widget* root, std::string_view name, unsigned luck, const tCharaParam* record);
void SetLuckTxt(Widget* root, std::string_view name, const tUserCharaOne* chara);
// Into "txt_luck", whose child "txt_max" shows at the maximum.
void SetLuck(Widget* root, const tUserCharaOne* chara);

// --- Pictures ---
bool SetElementIcon(ImageView* image, int element);
bool SetElementIcon(Widget* root, std::string_view name, int element);
// A row of stars around the place of the image, which hides. Those that evolution will bring are hollow.
bool SetRareImg(ImageView* image, const CCharaOriginalStatus& status);
bool SetRareImg(Widget* root, std::string_view name, const CCharaOriginalStatus& status);
// Both load in the background. The second takes a friend as well as an ancestor.
void SetCharaIconAsyncLoad(ImageView* image, const tCharaParam* record);
void SetUserIconAsyncLoad(ImageView* image, const tProfileData* player);

// --- Numbers and texts ---
// Gems to hatch an egg at once: one for every started 3000 seconds.
unsigned CalcUseGem(Time left);
unsigned CalcPercentMax(unsigned percent, unsigned max);
void SetStringByComma(TextBMFont* text, int value);
// One star more than the rarity.
std::string NoToRareStr(int rarity);
// The seconds alone up to a minute, then hours and minutes.
std::string GetRemainTime(Time seconds);

// Whether the alien is a wild one that awakens others of this rarity and element.
bool CheckValidAwakeWild(const tUserCharaOne& chara, unsigned rarity, unsigned element);
std::shared_ptr<tUserCharaOne> GetCharaOneFromUniqId(const std::string& uniqueId,
                                                     const Records<tUserCharaOne>* charas);

// --- Guards. Copies of one count together. ---
Function JustOnceFunc(Function function);
// False from the second call on.
std::function<bool()> JustOnceFunc2(std::function<bool()> function);
// Passes over the first call.
Function SecondTimeFunc(Function function);

// --- Requests ---
// For "update_deck_t" and its like: `then` runs when the server knows the decks.
CNetParam* CreateNetParamUpdateDeck(Ref* owner, Function then);
// Fetches an alien's family tree without showing it.
void FamilyTreeCommunication(const std::string& userId, const tUserCharaOne& chara, CNetParam* param);

void CallFeedTutorial(Function onClosed);

}  // namespace nsCharaHelper

namespace nsCharaDetailHelper {

// For "chara_care_t" and "chara_reset_t". What was pending is dropped when the request fails.
CNetParam* CreateNetParam_CharaUpdate(std::function<void()> onSuccess);
// The function that it answers has `action` run on the next frame; then nothing is pending any more.
std::function<void()> CreateCharaCommunicateFunc(std::function<void()> action);
// Tells that something can't be done from the colosseum. The caller adds it as a child.
CCommonDialog* GetColossemuWarningDialog();

}  // namespace nsCharaDetailHelper
