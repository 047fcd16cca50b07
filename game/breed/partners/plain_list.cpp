// The friends with whom the player can breed, in one list without any choices.
#include "game/app/base/numbers.h"
#include "game/breed/badges.h"
#include "game/breed/partners/views.h"
#include "game/breed/rules.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/friend/friend_list.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {
namespace {

// Builds one row for each candidate on top of CFriendList. Choosing a row goes through
// ChoosePartner, which pops the scene with the friend and the fee.
class CBreedOpponentSelect : public CFriendList {
public:
    bool Initialize(Ref*) override {
        Darken();
        return true;
    }

    using CFriendList::AnimeIn;
    void AnimeIn(Done done = nullptr) override {
        CFriendList::AnimeIn(std::move(done));
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    }

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/breed_select_list_2.json" : "UI/breed_select_panel_2.json";
    }

    unsigned CollectRecords(Time) override {
        // Uses openedAt_ and not the time passed in, so a list collected again is reckoned for the
        // same moment. The qualifier is needed, because the plain name would find this method.
        records_ = nsBreed::CollectRecords(openedAt_);
        return records_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        // The frame shows only for an empty list, so records_ has to be filled before.
        CAppUIUtil::SetVisible(layout, "img_txtfrm_1", records_.empty());
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const CFriendSort::tSortData& candidate = records_[index];
        const tOptionDetail detail = gValueToDetail(candidate.OptionValue());
        // Holds its own copy of the candidate, so a later change of records_ can't alter what a
        // tap chooses. The same closure serves the panel and both long tap set-ups.
        auto choose = [this, candidate] { ChoosePartner(this, candidate); };

        FriendDetailBaseSetUp(panel, *candidate.GetData());
        CAppUIUtil::SetText(panel, "txt_money_num", CAppTool::StringConvertByComma(detail.fee));
        ShowBadges(panel, detail.progress);
        // No sound here, as ChoosePartner plays its own.
        CAppUIUtil::OnTap(panel, Se::None, choose);
        AlienLongTapFuncSetUp(panel, false, choose);
        ProfileLongTapFuncSetUp(panel, choose, [this](const tFriendData& player) {
            nsProfileDetail::PushScene(this, nsProfileDetail::kBreedOpponent, player);
        });
    }

    // Set once, when the scene is constructed.
    const Time openedAt_ = CGameTool::NowTime();
};

const CSceneFactoryMethod kScene("menu_breed_opponent_select", SceneOf<CBreedOpponentSelect>);

}  // namespace
}  // namespace nsMenu::nsBreed
