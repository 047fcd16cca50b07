// What the screens that show a raid boss share.
#pragma once

#include "game/data/master/quest/enemy_param.h"
#include "game/ui/chara/chara_menu.h"

class CAppXae;
class UIRoundedLoadingBar;
struct tFriendData;
struct tRaidBossData;

namespace CRaidTrait {
// The enemy as this boss looks; an empty record for an unknown one.
std::unique_ptr<tEnemyParam> CreateEnemyParam(const tRaidBossData& boss);
}  // namespace CRaidTrait

// Idle, with its feet at its position.
class CRaidBossModel : public CCharaMenu {
public:
    static CRaidBossModel* create(const tRaidBossData& boss) { return makeRef<CRaidBossModel>(boss); }
    bool init(const tRaidBossData& boss);
    void Idle() { PlayAnime(CCharaBoss::eBossAnime::Idle, kForever); }

private:
    std::unique_ptr<tEnemyParam> enemy_;
};

namespace nsRaidView {

// "Dozy, 120 m"; empty for an unknown boss.
std::string GradeText(const tRaidBossData& boss);
// Takes the place of the layout's bar, unless it has already. Null without one.
UIRoundedLoadingBar* RoundedBar(Widget* layout, const char* name);
// One rescuer for each "panel_icon_..." of the layout; those that are left over hide.
void ShowRescuers(Widget* layout, const std::vector<std::shared_ptr<tFriendData>>& rescuers);

// --- Effects with an intro and a loop, which an impatient player can hurry ---
using IsHurried = std::function<bool()>;
// At the parent's origin. `onLoop` runs when the intro is over, also for a missing effect.
CAppXae* PlayIntro(Node* parent, const std::string& name, IsHurried isHurried,
                   std::function<void()> onLoop = nullptr);
// A size of two to four digits; the effects for them are called `family` with "_a", "_b" and "_c".
void PlaySize(Node* parent, const std::string& family, unsigned size, IsHurried isHurried);

}  // namespace nsRaidView
