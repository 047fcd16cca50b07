#include "game/data/rules/tutorial_util.h"

#include <algorithm>
#include <string_view>

#include "game/data/device/save_data.h"
#include "game/data/master/goods/gacha_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"

namespace {

using CTutorialUtil::eTutorialNo;

enum class Mark { Server = 1, Device = 2, None = 4 };

Mark markOf(eTutorialNo number) { return static_cast<Mark>(number >> 20 & 0xF); }
unsigned indexOf(eTutorialNo number) { return number & 0xFFFF; }
unsigned deviceFlagOf(eTutorialNo number) { return indexOf(number) - 32; }

bool isFirstClearOf(const char* stage) {
    const tQuestGameData& quest = tQuestGameData::Instance();
    return quest.stageId == stage && quest.IsExistFirstClearReward();
}

// The guide shows the gacha with the lowest id.
bool canPayFirstDraw() {
    const Time now = CGameTool::NowTime();
    const auto gachas = tGachaParam::Select(now);
    const auto shown = std::ranges::min_element(
        gachas, {}, [](const tGachaParam* gacha) { return std::string_view(gacha->id); });
    std::vector<const tGachaDetailParam*> draws;
    if (shown != gachas.end()) tGachaDetailParam::Find(now, (*shown)->id, &draws);
    return std::ranges::any_of(draws, [](const tGachaDetailParam* draw) {
        return CGameTool::MenuData::NumMergedItem(draw->useItem.str()) >= draw->useCount;
    });
}

bool canPaySecondBattle() {
    const tStageParam* stage = tStageParam::Find("wrd010001", 2);
    return !stage || CGameTool::MenuData::NowAp() >= static_cast<int>(stage->cost);
}

bool canBreed() {
    const tUserBreedMachine& all = tUserBreedMachine::Instance();
    return !all.IsFull() && CGameTool::MenuData::NowBreedCount() > 0 &&
           !all.IsParent(CTutorialUtil::TaughtAlien());
}

// Who was quicker than the guide may lack what a lesson needs, and must be free to get it: Meteors, AP, or an
// empty machine, energy and an alien without an egg.
bool isPossible(eTutorialNo number) {
    if (number == CTutorialUtil::kFirstGacha) return canPayFirstDraw();
    if (number == CTutorialUtil::kSecondBattle) return canPaySecondBattle();
    return number != CTutorialUtil::kFirstBreeding || canBreed();
}

}  // namespace

namespace CTutorialUtil {

eTutorialNo CurrentProgress() {
    uint32_t done = tUserStatus::Instance().tutorialProgress;
    for (uint32_t number = kStoryLine; number <= kComplete; ++number) {
        if (!(done >> (number - kStoryLine) & 1)) return static_cast<eTutorialNo>(number);
    }
    return kNone;
}

bool IsNeedTutorial(eTutorialNo number) {
    if (nsTutorialMgr::IsProgress(number)) {
        if (number != CurrentProgress()) return false;
        const CMenuTemp::tLesson& settled = CMenuTemp::Instance().lesson;
        if (settled.number != number) SettleLesson();
        return settled.isPossible;
    }
    switch (markOf(number)) {
        case Mark::Device:
            return !tSaveData::Instance().IsTutorialFlag(deviceFlagOf(number));
        case Mark::None:
            return CheckNoneSaveTutorial(number);
        default:
            return false;
    }
}

void SettleLesson() {
    const eTutorialNo number = CurrentProgress();
    CMenuTemp::Instance().lesson = {number, isPossible(number)};
}

bool CheckNoneSaveTutorial(eTutorialNo number) {
    switch (number) {
        case kAlienTraining:
            return isFirstClearOf("stg01000106");
        case kAlienFood:
            return isFirstClearOf("stg01000104");
        case kBreedShake1:
        case kBreedShake2:
            return IsNeedTutorial(kComplete);
        case kFirstBattle1:
        case kFirstBattle2:
            return IsNeedTutorial(kFirstBattle);
        default:
            return false;
    }
}

int TaughtAlien() {
    const auto& aliens = tUserChara::Instance().charas;
    if (aliens.empty()) return -1;
    auto boltina = std::ranges::find_if(aliens, [](auto& alien) { return alien->charaId == "cha0046"; });
    return (boltina != aliens.end() ? *boltina : aliens.front())->slotId;
}

void TutorialFlagOn(eTutorialNo number) {
    if (markOf(number) == Mark::Device) tSaveData::Instance().SetTutorialFlag(deviceFlagOf(number));
}

bool IsKeptByServer(eTutorialNo number) { return markOf(number) == Mark::Server; }

bool IsForcedOperation(eTutorialNo number) { return (number >> 16 & 0xF) == 2; }

}  // namespace CTutorialUtil

bool nsTutorialMgr::IsProgress(eTutorialNo number) {
    return number >= CTutorialUtil::kStoryLine && number <= CTutorialUtil::kComplete;
}
