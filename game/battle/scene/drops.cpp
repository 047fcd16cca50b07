/*
 * Decides what enemies carry and shows it when they fall. SetupDrop counts the enemies of all
 * waves for the budget, so waveIds_ must be filled before. SettingDrop has to run before
 * ShareDrops, which adds the stage's part to the gold that the first one sets. Drop then starts a
 * timer for each kind that the enemy carries; the timer plays an effect, and the header counts the
 * amount when that ends.
 */
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/status.h"
#include "game/battle/scene/main.h"
#include "game/battle/script/settings.h"
#include "game/battle/ui/header.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/quest/quest.h"
#include "game/ui/xae/xae_manager.h"

namespace nsBattle::nsScene {
namespace {

using nsUI::CHeader;

// One kind of what an enemy leaves: it flies up, and is counted when it has gone.
struct tDropShow {
    const char* effect;
    const char* texture;  // is shown as `picture`
    std::string picture;
    int amount;
    void (*count)(CHeader& header, int amount);
};

std::vector<tDropShow> showsOf(const nsCharacter::CTargetable& enemy) {
    const std::vector<std::string>& eggs = enemy.DropEggs();
    // The names of the egg pictures sort by rarity, so the greatest is the rarest: of btl_egg01
    // and btl_egg03 the second is shown.
    std::vector<tDropShow> shows = {
        {"bf002_003", nullptr, "", enemy.DropGold(),
         [](CHeader& header, int gold) { header.Gold(header.Gold() + gold, /*animated=*/true); }},
        {"bf002_002", "btl_itm01", "btl_itm01.png", static_cast<int>(enemy.DropItems().size()),
         [](CHeader& header, int items) { header.Item(header.Item() + items, /*animated=*/true); }},
        {"bf002_001", "btl_egg01", eggs.empty() ? "" : std::ranges::max(eggs) + ".png",
         static_cast<int>(eggs.size()),
         [](CHeader& header, int found) { header.Egg(header.Egg() + found, /*animated=*/true); }},
    };
    // Drop numbers its timings by what remains here, so a kind that is missing leaves no gap.
    std::erase_if(shows, [](const tDropShow& show) { return show.amount <= 0; });
    return shows;
}

void addItems(nsCharacter::CTargetable* enemy, const std::vector<std::string>& more) {
    std::vector<std::string> items = enemy->DropItems();
    items.insert(items.end(), more.begin(), more.end());
    enemy->DropItems(std::move(items));
}

// Whether the server has decided that an entry of a wave drops what its record names.
bool isDropped(size_t wave, size_t entry) {
    const std::vector<tQuestWaveDropData>& waves = tQuestGameData::Instance().waveDrops;
    return wave < waves.size() && entry < waves[wave].drops.size() && waves[wave].drops[entry];
}

}  // namespace

void CMain::SetupDrop() {
    int enemies = 0;
    // The budget gives out its remainder when this number of enemies has come; a negative count
    // mustn't lower it.
    for (int wave = 0; wave < std::ssize(waveIds_); ++wave)
        for (auto& [type, entry] : ClassifyEnemies(wave)) enemies += std::max(entry.second->count, 0);
    if (const tStageParam* stage = CStatus::CStage::Param())
        drops_ = CDropBudget(*stage, tQuestGameData::Instance().drops, enemies);
}

// What the entry itself holds; the last of its enemies carries whatever can't be divided.
void CMain::SettingDrop(const tActors& enemies, tEntry entry) {
    // Also keeps the divisions below from a count of 0, which makes no enemies.
    if (enemies.empty()) return;
    auto [number, set] = entry;
    CTargetable* last = enemies.back();
    for (CTargetable* enemy : enemies) enemy->DropGold(set->dropGold / set->count);
    // 10 gold for a count of 3 is 3 each and 4 for the last.
    last->DropGold(last->DropGold() + set->dropGold % set->count);

    // The number is the place in the wave's record, so it fits the server's list even where
    // unknown enemies before it were left out.
    if (!isDropped(wave_->Current(), number)) return;
    std::string id = set->dropId.str();
    if (id.starts_with("itm")) addItems(last, std::vector(gPieces(set->dropCount), id));
    const tCharaParam* chara = id.starts_with("cha") ? tCharaParam::Find(id.c_str()) : nullptr;
    if (chara) last->DropEggs({gEggImage(chara->rare)});
}

void CMain::ShareDrops(const tActors& enemies) {
    std::vector<CDropBudget::tShare> shares = drops_.Share(static_cast<int>(enemies.size()));
    for (size_t i = 0; i < enemies.size(); ++i) {
        enemies[i]->DropGold(enemies[i]->DropGold() + shares[i].gold);
        addItems(enemies[i], shares[i].items);
    }
}

void CMain::Drop(CTargetable* enemy) {
    int timing = 0;
    for (const tDropShow& show : showsOf(*enemy)) {
        tTimer& entry = timers_.emplace_back();
        entry.timer.Initialize(nsScript::CSettings::DropTiming(timing++));
        // Runs later, when the list of shows is gone and the enemy may have left the scene: hence
        // the copy of the show, and the reference that keeps the enemy for its location.
        entry.due = [this, show, dead = RefPtr(enemy)] {
            Layout* panel = layer_->Get(CLayer::kDropItem);
            if (!panel) return;
            CAppXae* effect = CAppXaeManager::Create(show.effect, panel);
            if (effect->pUnit()->NumFrames() == 0) return;
            if (show.texture) effect->ChangeTexture(show.texture, show.picture);
            nsUtility::gAbsoluteLocation(effect, nsUtility::gAbsoluteLocation(dead.get()));
            effect->EndDelegate([this, show] {
                if (header_) show.count(*header_, show.amount);
            });
        };
    }
}

}  // namespace nsBattle::nsScene
