/*
 * Chooses the guide's picture from the player's progress and the running events, and a remark on
 * an egg from the master comments. For a remark, GetEggComment collects the facts in a tEgg,
 * fits() rejects the comments that don't apply, pick() draws one by weight, and nameParent() puts
 * in the parent's name. The picture search stores its progress in CMenuTemp, where the next call
 * takes it up.
 */
#include "game/data/rules/chara/diridi.h"

#include "game/app/base/dice.h"
#include "game/app/base/text/text.h"
#include "game/app/base/time/time.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/notice_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/quest/world.h"

namespace CGameTool::Diridi {

std::string GetImagePath() {
    auto pathOf = [](const char* picture) {
        return "UI/diridi/" + std::string(CAppTool::IsTextZero(picture) ? "zmr01" : picture) + ".png";
    };
    std::string path = pathOf(nullptr);
    CMenuTemp& temp = CMenuTemp::Instance();
    std::string farthest;
    // Starts at the record that matched last, not behind it, so its picture is found again when
    // nothing more has been cleared.
    for (unsigned i = temp.GetDiridiImageProgress(); auto* record = tDiridiParam::Find(i); ++i) {
        auto* stage = tStageParam::Find(record->stageId);
        if (!stage) continue;
        const std::string world = stage->GetWorldId();
        auto progress = tWorldListData::Instance().WorldData(world);
        // Worlds are compared as text, and an equal one doesn't replace the earlier: within a
        // call, the first cleared record of a world supplies the picture.
        if (!progress || !progress->IsClear(stage->GetInWorldNo()) || world <= farthest) continue;
        temp.SetDiridiImageProgress(i);
        path = pathOf(record->picture);
        farthest = world;
    }
    // A running event takes precedence over progress. This search starts at 0, whatever the
    // progress, and the first match wins.
    for (unsigned i = 0; auto* record = tDiridiParam::Find(i); ++i) {
        if (record->eventId && *record->eventId && MenuData::IsEnableEvent(record->eventId, NowTime())) {
            return pathOf(record->picture);
        }
    }
    return path;
}

namespace {

struct tEgg {
    const tUserBreedMachineData& machine;
    int element;
    unsigned rarity;
    bool isParentGrown;
};

// Each condition can only reject, and one that is 0 is skipped, so a comment without conditions
// fits every egg.
bool fits(const tDiridiCommentParam& comment, const tEgg& egg, Time now) {
    Time hatches = egg.machine.hatchTime;
    if (comment.element && comment.element != egg.element) return false;
    // With 30 here and 60 in minutesWithin, the comment fits from 60 minutes before hatching until
    // just over 30 are left.
    if (comment.minutesBefore && now + comment.minutesBefore * Time(60) >= hatches) return false;
    if (comment.minutesWithin && now + comment.minutesWithin * Time(60) < hatches) return false;
    // An egg passes as rare with a rarity above 3, or with an ashValue of 0 whatever its rarity.
    if (comment.rare && egg.rarity <= 3 && egg.machine.ashValue != 0) return false;
    bool isAshRight = comment.ash == 0 || (comment.ash == 1 && egg.machine.ashValue == 0) ||
                      (comment.ash == 2 && egg.machine.ashValue == 1);
    if (!isAshRight) return false;
    return !comment.parentFullyGrown || egg.isParentGrown;
}

// With weights 2, 3 and 5, a draw of 4 isn't below the first sum, 2, but is below the second, 5,
// so the second comment is taken. A weight of 0 is never drawn, and an empty list gives null.
const tDiridiCommentParam* pick(const std::vector<const tDiridiCommentParam*>& comments) {
    unsigned total = 0;
    for (auto* comment : comments) total += comment->weight;
    unsigned drawn = CAppTool::RandU(total);
    unsigned sum = 0;
    for (auto* comment : comments)
        if ((sum += comment->weight) > drawn) return comment;
    return nullptr;
}

// Everything from the mark up to the next "$".
std::string nameParent(std::string text, const std::string& name) {
    constexpr std::string_view kMark = "$PARENT_NAME";
    size_t begin = 0;
    while ((begin = text.find(kMark, begin)) != std::string::npos) {
        size_t end = text.find('$', begin + kMark.size());
        // Without a closing "$" the rest of the text stays as it is. No further mark can follow,
        // since it would begin with a "$".
        if (end == std::string::npos) break;
        text.replace(begin, end + 1 - begin, name);
        // Goes on behind the inserted name, so a name that itself contains the mark can't keep the
        // loop running.
        begin += name.size();
    }
    return text;
}

}  // namespace

std::string GetEggComment(uint32_t machineId) {
    auto machine = tUserBreedMachine::Instance().Find(machineId);
    auto* egg = machine ? tEggParam::Find(machine->childEggId.c_str()) : nullptr;
    // Without the machine or its egg's record there is no remark. A missing parent is no obstacle:
    // it counts as not fully grown, and its name is left empty.
    if (!egg) return "";
    auto parent = tUserChara::Instance().GetUserCharaBySlotId(machine->parentSlotId);
    auto* record = parent ? parent->FindParam() : nullptr;
    auto* rarity = record ? record->FindRareParam() : nullptr;
    bool isParentGrown = rarity && parent->level >= rarity->levelLimit;

    std::vector<const tDiridiCommentParam*> comments;
    tDiridiCommentParam::FindEnableList(&comments);
    tEgg seen{*machine, egg->element, unsigned(egg->rare), isParentGrown};
    std::erase_if(comments, [&](auto* comment) { return !fits(*comment, seen, NowTime()); });
    auto* comment = pick(comments);
    if (!comment || !comment->text) return "";
    return CAppTool::StringConvertByBR(nameParent(comment->text, record ? record->GetName() : ""));
}

}  // namespace CGameTool::Diridi
