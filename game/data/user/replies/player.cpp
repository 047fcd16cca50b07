// The player, the characters and what is collected.
#include "game/app/base/numbers.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/chara/room.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/replies/replies.h"
#include "game/data/user/status.h"

namespace {

// These keys hold only for the status section. Others that fill the same record use some of them
// differently: co is the comment here but the transfer code in trc, and st is the stamina here but
// the transfer state there. The tables therefore cannot be merged.
const Fields<tUserStatus> kStatus = {
    {"id", &tUserStatus::userId},
    {"na", &tUserStatus::name},
    {"lv", &tUserStatus::level},
    {"qcc", &tUserStatus::questClearCount},
    {"qsc", &tUserStatus::qscValue},
    {"hc", &tUserStatus::hcValue},
    {"lt", &tUserStatus::ltValue},
    {"slt", &tUserStatus::sltValue},
    {"exp", &tUserStatus::exp},
    {"shp", &tUserStatus::spaceshipId},
    {"ssp", &tUserStatus::sspValue},
    {"ssc", &tUserStatus::spaceshipClassId},
    {"apt", &tUserStatus::productGoldTime},
    {"co", &tUserStatus::comment},
    {"ls", &tUserStatus::leaderSlotId},
    {"sx", &tUserStatus::sex},
    {"sts", &tUserStatus::stsValue},
    {"st", &tUserStatus::stamina},
    {"stm", &tUserStatus::staminaMax},
    {"stu", &tUserStatus::staminaTime},
    {"en", &tUserStatus::breedEnergy},
    {"enm", &tUserStatus::breedEnergyMax},
    {"enu", &tUserStatus::breedEnergyTime},
    {"de", &tUserStatus::deckNo},
    {"us", &tUserStatus::charaNum},
    {"ms", &tUserStatus::charaBaseMax},
    {"bms", &tUserStatus::charaBuyMax},
    {"fm", &tUserStatus::friendBaseMax},
    {"bfm", &tUserStatus::friendBuyMax},
    {"li", &tUserStatus::lastLoginTime},
    {"sl", &tUserStatus::starlightTime},
    {"tbg", &tUserStatus::totalBuyGem},
    {"evi", &tUserStatus::challengeEventId},
    {"wct", &tUserStatus::challengeWins},
    {"tld", &tUserStatus::tldValue},
    {"tui", &tUserStatus::tutorialProgress},
    {"vcn", &tUserStatus::visitorNormalCount},
    {"vcs", &tUserStatus::visitorSnsCount},
    {"lns", &tUserStatus::snsLink},
    {"fbt", &tUserStatus::followBonusTime},
    {"ict", &tUserStatus::profileImage},
    {"snt", &tUserStatus::twitterId},
    {"snf", &tUserStatus::facebookId},
    {"emb", &tUserStatus::emblemId},
    {"bgid", &tUserStatus::backgroundId},
    {"bp", &tUserStatus::battlePoint},
    {"bpm", &tUserStatus::battlePointMax},
    {"bpu", &tUserStatus::battlePointTime},
    {"cod", &tUserStatus::colosseumDeckNo},
    {"coc", &tUserStatus::colosseumEventId},
    {"dpc", &tUserStatus::dpCount},
};

void ReadStatus(Json section) {
    tUserStatus& status = tUserStatus::Instance();
    ReadFields(section, kStatus, status);
    // The reply brings the base and the bought part separately, and the maximum is worked out from
    // them. This has to come after ReadFields, and must be done again when either part changes.
    status.charaMax = CAppTool::LimitedSum(status.charaBaseMax, status.charaBuyMax);
    status.friendMax = CAppTool::LimitedSum(status.friendBaseMax, status.friendBuyMax);
    for (int i = 0; i < status.dpCount; ++i) {
        // The values stand under numbered keys and not in a list: a count of 3 looks for dp0, dp1
        // and dp2.
        Json value = section["dp" + std::to_string(i)];
        // The first missing key ends the loop, whatever the count says. With a count of 3 but no
        // dp1, only dp0 is taken.
        if (!value) break;
        status.dpList.push_back(value.Int());
    }
}

// Without characters the section carries nothing else.
void ReadCharas(Json section) {
    static const Fields<tUserChara> kFields = {{"cl", &tUserChara::charas}, {"idml", &tUserChara::idml}};
    // When the count is zero, only the characters are emptied, and idml keeps the value from an
    // earlier reply.
    if (section["ct"].Count() > 0)
        ReadFields(section, kFields, tUserChara::Instance());
    else
        tUserChara::Instance().charas.clear();
}

void ReadExtendedDecks(Json section) {
    auto& decks = tUserDeck::Instance().deckExt;
    // The slots are appended below, so without this a second reply would add them to the decks of
    // the first.
    decks.clear();
    // Each entry names a single slot, and a deck comes into being when its number first turns up.
    // Slot 4 for deck 1, slot 9 for deck 2 and slot 7 for deck 1 give deck 1 the slots 4 and 7, in
    // the order of arrival.
    for (Json entry : section["li"]) decks[entry["did"].Int()].slotIds.push_back(entry["sid"].Int());
}

// The keys are split into two tables because the state, read with the first, decides whether the
// second is used at all.
void ReadBreed(Json section) {
    static const Fields<tUserBreed> kState = {{"st", &tUserBreed::stateValue}, {"sec", &tUserBreed::seconds}};
    static const Fields<tUserBreed> kFound = {{"li", &tUserBreed::breedList, "ct"},
                                              {"tar", &tUserBreed::targets, "tct"}};
    tUserBreed& breed = tUserBreed::Instance();
    breed.clear();
    ReadFields(section, kState, breed);
    // Only state 0 comes with the list and the targets. In any other state they stay as the
    // clearing above has left them.
    if (breed.stateValue == 0) ReadFields(section, kFound, breed);
}

void ReadTree(Json section) {
    tUserTree& tree = tUserTree::Instance();
    tree.Clear();
    ReadFields(section, {{"st", &tUserTree::state}}, tree);
    // The test is the other way round from the one in ReadBreed: here a state of 0 means that no
    // trees are read, and any other state brings the list. The state must therefore be read on its
    // own first.
    if (tree.state != 0) ReadFields(section, {{"li", &tUserTree::trees, "ct"}}, tree);
}

}  // namespace

// Many sections write to the one tUserStatus, each to its own few fields, so a reply can refresh a
// part without the whole status. Some overlap: brc and brr both set the gold and the count of the
// rent, but only brc sets whether it is enabled. The keys of sections are separate from those of
// fields: shp is a section of ship flags here, but the spaceship's id inside status. The lib, ufc,
// shp and bg sections have the same form and differ only in the flags they fill.
const ReplySections kPlayerSections = {
    {"status", ReadStatus},
    {"abi", Into<tUserStatus>({{"inv", &tUserStatus::flagInv},
                               {"qrc", &tUserStatus::flagQrc},
                               {"fb", &tUserStatus::flagFb},
                               {"noa", &tUserStatus::flagNoa},
                               {"ivb", &tUserStatus::networkInterval}})},
    {"trc", Into<tUserStatus>({{"co", &tUserStatus::transferCode},
                               {"lt", &tUserStatus::transferLimitTime},
                               {"ct", &tUserStatus::transferRequestTime},
                               {"st", &tUserStatus::transferState}})},
    {"ver", Into<tUserStatus>({{"rv", &tUserStatus::resourceVersion}})},
    {"str", Into<tUserStatus>({{"st", &tUserStatus::isStartTutorial}})},
    {"lun", Into<tUserStatus>({{"ts", &tUserStatus::newestInfoTime}})},
    {"psd", Into<tUserStatus>({{"st", &tUserStatus::isGetShipDialog}})},
    {"emb", Into<tUserStatus>({{"cl", &tUserStatus::emblems, "ct", "id"}})},
    {"brc", Into<tUserStatus>({{"ex", &tUserStatus::rentEnable},
                               {"go", &tUserStatus::rentGold},
                               {"uc", &tUserStatus::rentCount}})},
    {"brr", Into<tUserStatus>({{"go", &tUserStatus::rentGold}, {"uc", &tUserStatus::rentCount}})},
    {"slr",
     Into<tUserStatus>({{"id", &tUserStatus::starlightRewardId}, {"num", &tUserStatus::starlightRewardNum}})},
    {"chara", ReadCharas},
    {"dck", Into<tUserDeck>({{"dlt", &tUserDeck::deckLimit}, {"dl", &tUserDeck::decks}})},
    {"dckext", ReadExtendedDecks},
    {"lib", Into<tUserLibrary>({{"f0", &tUserLibrary::charaFlags, "ufc"}})},
    {"ufc", Into<tUserLibrary>({{"f0", &tUserLibrary::discoveredFlags, "ufc"}})},
    {"shp", Into<tUserLibrary>({{"f0", &tUserLibrary::shipFlags, "ufc"}})},
    {"bg", Into<tUserLibrary>({{"f0", &tUserLibrary::backgroundFlags, "ufc"}})},
    {"shpcls", Into<tUserLibrary>({{"li", &tUserLibrary::classUps, "ct"}})},
    {"room",
     Into<tUserRoom>({{"rid", &tUserRoom::roomId}, {"st", &tUserRoom::state}, {"egg", &tUserRoom::eggText}})},
    {"breed", ReadBreed},
    {"brdmcn", Into<tUserBreedMachine>({{"bml", &tUserBreedMachine::machines, "ct"}})},
    {"tree", ReadTree},
};
