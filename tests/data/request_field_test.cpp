/*
 * Checks that a RequestField, which ties a key to a member of the shared user data, turns that
 * member's current value into text when Text() is called.
 */
#include "game/data/user/request_field.h"

#include "game/data/user/breed.h"
#include "game/data/user/friend.h"
#include "game/data/user/quest.h"
#include "tests/data/user_state.h"

namespace {

using RequestFields = UserState;

TEST_F(RequestFields, CarryWhatTheStateHoldsWhenTheyAreSent) {
    // The table is built before the values are set, so a field that copied its value here would
    // fail.
    const RequestField fields[] = {{"na", &tUserStatus::name},
                                   {"dec", &tUserStatus::deckNo},
                                   {"tsid", &tFriend::sendSlotId, As::Unsigned},
                                   {"rmd", &tUserBreed::sendRecommend},
                                   {"lat", &tUserBreed::sendLatitude},
                                   {"fnd", &tQuestGameData::foundList}};
    tUserStatus::Instance().name = "Ann";
    tUserStatus::Instance().deckNo = 3;
    // As::Unsigned turns -1 into 2^32 - 1, while sendRecommend, without it, keeps its sign.
    tFriend::Instance().sendSlotId = -1;
    tUserBreed::Instance().sendRecommend = -1;
    tUserBreed::Instance().sendLatitude = 35.5;
    tQuestGameData::Instance().foundList = {"cha0001", "cha0002"};
    std::string sent;
    for (auto& field : fields) sent += std::string(field.key) + "=" + field.Text() + "\n";
    EXPECT_EQ(sent, "na=Ann\ndec=3\ntsid=4294967295\nrmd=-1\nlat=35.500000\nfnd=cha0001,cha0002\n");
}

}  // namespace
