/*
 * Looks up once, when constructed, where the running raid takes place, and then answers for one
 * planet after another whether its mark is to be seen. The mark also needs the raid's event to be
 * enabled and the tutorials to be finished.
 */
#include "game/quest/raid_icon.h"

#include "game/data/master/event/raid_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/quest/raid.h"
#include "game/menu/tutorial/raid_help.h"
#include "game/ui/layout/tap.h"

CQuestRaidIcon::CQuestRaidIcon(Time now) {
    CRaidTrait::Transform(CRaidTrait::WorldParam(tRaidData::Instance(), now), &ids_);
}

const tRaidBossParam* CQuestRaidIcon::InitUI(Widget* layout, const tWorldParam* world, Time now) const {
    // An id that belongs to a boss is compared by the boss's planet, any other as a planet's own
    // id. Without a world nothing matches.
    auto isHere = [world](const std::string& id) {
        auto* boss = tRaidBossParam::Find(id.c_str());
        return world && (boss ? boss->worldId == world->id : id == world->id);
    };
    auto id = std::ranges::find_if(ids_, isHere);
    const std::string& event = tRaidData::Instance().startUp.eventId;
    bool isMet = id != ids_.end() && CGameTool::MenuData::IsEnableEvent(event.c_str(), now) &&
                 CTutorialUtil::IsFinished();
    if (Widget* icon = CAppUIUtil::OnTap(layout, "img_raidboss", Se::None, CRaidTrait::CreateHelp))
        icon->setVisible(isMet);
    // If the match was a planet's id, this finds no boss: the mark is visible and the answer is
    // still null.
    return isMet ? tRaidBossParam::Find(id->c_str()) : nullptr;
}
