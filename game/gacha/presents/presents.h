// What the screens about presents share.
#pragma once

#include "game/app/base/time/time.h"
#include "game/app/scene/scene_param.h"
#include "game/data/user/goods/present.h"

class TextBMFont;
class Widget;

// For "menu_presentobserver".
struct tPresentReceipt {
    tPresentData present;
    bool all = false;
};
using CPresentReceiptParam = TSceneParam<tPresentReceipt>;

namespace nsPresent {

enum eState { kShowsItsTerm, kHidesItsTerm };  // all others have left the box

// Those in the box that can be received at this time; their term counts in whole minutes.
std::vector<tPresentData> SelectRecords(Time now);
Time RemainingTime(const tPresentData& present, Time now);

// Picture, name and count of what it holds. Answers the text with the name.
TextBMFont* ShowContent(Widget* panel, const tPresentData& present, const char* countText);

}  // namespace nsPresent
