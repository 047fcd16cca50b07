/*
 * Records how the tables of eggs, ships and special breeding are laid out. Each constant does its
 * work in its constructor, which runs during static initialization and stores a description in the
 * slot of its record type; nothing refers to the constant afterwards.
 */
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/chara/special_breed_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/tables/table_description.h"

namespace {

// The 32 is compared with sizeof(tEggParam), so a member that changes the size stops the build.
// Swapping two members of equal width passes the check, although their offsets move.
const ImageTable<tEggParam, 32> eggs{
    "egg_list",
    {
        {"Id", &tEggParam::id},
        {"Element", &tEggParam::element},
        {"Rare", &tEggParam::rare},
        {"Picture", &tEggParam::picture},
        {"Name", &tEggParam::name},
    },
};

const JsonTable<tSpaceshipParam> ships{
    "spaceship_list2",
    {
        {"Id", &tSpaceshipParam::id},
        {"EventId", &tSpaceshipParam::eventId},
        {"Enable", &tSpaceshipParam::enable},
        {"GetType", &tSpaceshipParam::getType},
        {"GetCondition", &tSpaceshipParam::getCondition},
        {"Achievement", &tSpaceshipParam::achievement},
        {"Resource", &tSpaceshipParam::resource},
        {"Name", &tSpaceshipParam::name},
        {"ShipType", &tSpaceshipParam::shipType},
        {"EventRewardType", &tSpaceshipParam::eventRewardType},
        {"CommentId", &tSpaceshipParam::commentId},
        {"GetCommentId", &tSpaceshipParam::getCommentId},
    },
};

// A key need not match its member: Class goes to shipClass, since class is reserved in C++.
const JsonTable<tSpaceshipClassParam> shipClasses{
    "spaceshipclass_list",
    {
        {"Id", &tSpaceshipClassParam::id},
        {"Class", &tSpaceshipClassParam::shipClass},
        {"ShorteningHatch", &tSpaceshipClassParam::shorteningHatch},
        {"GoldTankLimit", &tSpaceshipClassParam::goldTankLimit},
        {"GoldUnitMax", &tSpaceshipClassParam::goldUnitMax},
    },
};

const ImageTable<tSpecialbreedlotParam, 32> specialLots{
    "specialbreedlot_list",
    {
        {"Id", &tSpecialbreedlotParam::id},
        {"EventId", &tSpecialbreedlotParam::eventId},
        {"CharaId1", &tSpecialbreedlotParam::charaId1},
        {"CharaId2", &tSpecialbreedlotParam::charaId2},
    },
};

}  // namespace
