/*
 * Describes the JSON tables of banners, missions, emblems and profile backgrounds. Registration is
 * a side effect of building the constants, so a source left out of the link takes its tables with
 * it, without a compile error. Only the emblems describe an object inside the record, which needs
 * a member list of its own.
 */
#include "game/data/master/event/banner_param.h"
#include "game/data/master/goods/emblem_param.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/goods/profile_background_param.h"
#include "game/data/tables/table_description.h"

namespace {

using tImage = tEmblemParam::tImage;

const JsonTable<tBannerParam> banners{
    "banner_list4",
    {
        {"Id", &tBannerParam::id},
        {"EventId", &tBannerParam::eventId},
        {"Enable", &tBannerParam::enable},
        {"Priority", &tBannerParam::priority},
        {"Flags", &tBannerParam::flags},
        {"Resource", &tBannerParam::resource},
        {"DisplayRange", &tBannerParam::displayRange},
        {"Jump", &tBannerParam::jump},
        {"JumpParam", &tBannerParam::jumpParam},
        {"NoticeType", &tBannerParam::noticeType},
    },
};

const JsonTable<tMissionParam> missions{
    "mission_list2",
    {
        {"Id", &tMissionParam::id},
        {"EventId", &tMissionParam::eventId},
        {"Enable", &tMissionParam::enable},
        {"Class", &tMissionParam::missionClass},
        {"Type", &tMissionParam::type},
        {"Description", &tMissionParam::description},
        {"Complete", &tMissionParam::complete},
        {"RewardId", &tMissionParam::rewardId},
        {"RewardCnt", &tMissionParam::rewardCnt},
        {"StageId", &tMissionParam::stageId},
        {"Emblem", &tMissionParam::emblem},
    },
};

// Image is a group, and the offsets of its members count from the start of a tImage. In the first
// or only image, the icon lies at the offset of Image plus that of Icon. Detail can appear twice
// because the two are on different levels, one in the emblem and one in its image.
const JsonTable<tEmblemParam> emblems{
    "emblem_list",
    {
        {"Id", &tEmblemParam::id},
        {"Name", &tEmblemParam::name},
        {"Detail", &tEmblemParam::detail},
        {"Packfile", &tEmblemParam::packfile},
        {"Message", &tEmblemParam::message},
        {"Priority", &tEmblemParam::priority},
        {"Image",
         &tEmblemParam::image,
         {
             {"Value", &tImage::value},
             {"Detail", &tImage::detail},
             {"Icon", &tImage::icon},
             {"Background", &tImage::background},
         }},
    },
};

// KeyValues is given no member list, so its elements must be of a plain type that FieldType
// covers; an object type would stop the build.
const JsonTable<tProfileBackgroundParam> backgrounds{
    "profilebackground_list",
    {
        {"Id", &tProfileBackgroundParam::id},
        {"Enable", &tProfileBackgroundParam::enable},
        {"Name", &tProfileBackgroundParam::name},
        {"ImagePath", &tProfileBackgroundParam::imagePath},
        {"IconPath", &tProfileBackgroundParam::iconPath},
        {"SchemePath", &tProfileBackgroundParam::schemePath},
        {"Flag", &tProfileBackgroundParam::flag},
        {"KeyValues", &tProfileBackgroundParam::keyValues},
        {"EffectFore", &tProfileBackgroundParam::effectFore},
        {"EffectBack", &tProfileBackgroundParam::effectBack},
    },
};

}  // namespace
