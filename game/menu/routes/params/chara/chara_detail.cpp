/*
 * Fills the detail's data from a player's alien or from a bare record. The first overload settles
 * which parts are shown and, for the library, hands on to the second, which turns the copy into a
 * fully grown alien.
 */
#include "game/menu/routes/params/chara/chara_detail.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/user/chara/chara.h"

void tCharaDetail::Initialize(const tUserCharaOne& shown, unsigned type) {
    chara = std::make_shared<tUserCharaOne>(shown);
    auto* record = shown.FindParam();
    bool isReduced = (type & kReducedForSellOnly) && record && record->IsSellOnly();
    selectType = isReduced ? unsigned(kSellOnly) : type;
    if (selectType == kLibrary && record) Initialize(*record);
}

void tCharaDetail::Initialize(const tCharaParam& record) {
    // Copied anew, so that other holders of the old pointer see no change.
    chara = std::make_shared<tUserCharaOne>(chara ? *chara : tUserCharaOne());
    chara->charaId = record.id;
    if (auto* rarity = record.FindRareParam()) chara->level = rarity->levelLimit;
    for (int i = 0; i < 5 && record.dna[i]; ++i) {
        auto* grown = tDNAParam::Find(record.dna[i], tDNAParam::FixDNAMaxLevel());
        // Without a record at the highest level the DNA keeps its own id.
        chara->dnaIds[i] = grown ? grown->id : record.dna[i].c_str();
    }
}
