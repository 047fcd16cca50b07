// What a stage's enemies leave behind. The server has fixed the amounts before the battle; here they are only
// shared out, wave by wave, so that all is handed out when the last enemy has come.
#pragma once

#include <span>
#include <string>
#include <vector>

struct tStageParam;

namespace nsBattle::nsScene {

class CDropBudget {
public:
    struct tShare {
        int gold = 0;
        std::vector<std::string> items;  // an entry for each piece
    };

    CDropBudget() = default;
    // `counts` tells how many pieces of each of the stage's drops there are; `enemies` is of all waves.
    CDropBudget(const tStageParam& stage, std::span<const int> counts, int enemies);

    // For the next wave: a share for each of its enemies.
    std::vector<tShare> Share(int enemies);

private:
    struct tRow {
        std::string id;
        int left, each;
    };

    void ShareGold(std::vector<tShare>& shares);
    void ShareItem(tRow& row, std::vector<tShare>& shares);

    int enemiesLeft_ = 0, goldLeft_ = 0, goldEach_ = 0;
    std::vector<tRow> rows_;
};

// How many pieces there are where a table or a reply says so.
int gPieces(int count);
// The picture of the egg that a character of this rarity is found in, without its ending; "" for none.
const char* gEggImage(int rare);

}  // namespace nsBattle::nsScene
