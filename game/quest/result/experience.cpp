// "menu_resultexperience": the player's rank and then the levels of the party count up. A tap skips one
// count.
#include "engine/render/progress_timer.h"
#include "game/app/platform/sdk_utils.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/status.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/level_count.h"
#include "game/quest/result/result_module.h"
#include "game/ui/chara/chara_menu.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/number.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/xae/xae.h"

namespace {

namespace MenuData = CGameTool::MenuData;
namespace UI = CAppUIUtil;

constexpr const char* kCountSound = "se_011_count_up";

// Builds the views with their values from before the quest, then queues the steps that count them
// up. Each counter joins a CLevelCount, which does the calculation, with a function that writes
// its state into a panel, so the player and the aliens share the same counting code.
class CResultExperience : public CResultModule {
    // The player, or a member of the party.
    struct tCounter {
        // Has to stay ahead of shownLevel, which is initialized from it.
        CLevelCount count;
        Widget* panel;
        const char *effect, *effectAtMax;
        std::function<void(const CLevelCount&)> show;
        // The level last put on the screen; Refresh compares with it to notice a rise.
        unsigned shownLevel = count.Level();
    };

    const char* GetJsonPath() const override { return "UI/result_experience_3.json"; }
    void BuildView(Layout* layout, Time now) override;

    void BuildUserView(Widget* panel, unsigned gain);
    void ShowUser(Widget* panel, const CLevelCount& count);
    void ReportRanks() const;

    void BuildAlienView(Widget* area, const tQuestGameData& quest);
    std::vector<Node*> AttachAlienView(Widget* area, size_t members);
    void BuildAlienFigure(Widget* panel, const tUserCharaOne& chara);
    void BuildAlienWidget(Widget* panel, const tUserCharaOne& chara, const tQuestCharaData& before,
                          unsigned gain);
    void HonourMvp(Widget* panel);

    void AddCounting(std::vector<tCounter>& counters);
    void Refresh(tCounter& counter);

    std::vector<tCounter> user_, aliens_;
    UINumber rank_;
    Widget* mvp_ = nullptr;
};

// The views come first because they fill user_, aliens_ and mvp_, which the steps use. The steps
// are added in the order in which they are to play: the player's count, the best fighter, the
// party's count, a new rank, closing.
void CResultExperience::BuildView(Layout* layout, Time) {
    const tQuestGameData& quest = tQuestGameData::Instance();
    BuildTitleView(layout);
    if (Widget* panel = GetWidget("panel_status_area")) BuildUserView(panel, quest.exp);
    if (Widget* area = GetWidget("panel_window_node")) BuildAlienView(area, quest);
    BuildInteractiveView();

    AddSkipStep();
    AddCounting(user_);
    // Ranks are read from the finished count, so this must follow it. With a best fighter, Ready
    // is called at the end of the effects; otherwise at once.
    AddStep([this] {
        ReportRanks();
        mvp_ ? HonourMvp(mvp_) : Ready();
    });
    AddCounting(aliens_);
    // Decided while building, from the ranks in the menu data and not from the count. The dialog
    // is handed Ready as its parameter, so the closing step waits for it.
    if (MenuData::GetAfterUserRank() > MenuData::GetBeforeUserRank()) {
        AddStep([this] {
            auto* param = TMenuDialog<Done>::CInitParam::Create(this, [this] { Ready(); });
            PushScene("menu_resultrankup", /*animated=*/false, param);
        });
    }
    AddCloseStep();
}

// The functions keep a reference to the list, not a copy, so it must be a member that lives as
// long as the steps.
void CResultExperience::AddCounting(std::vector<tCounter>& counters) {
    // The counters advance side by side. The end is reported in the frame after the last one
    // finishes, since a counter that still moved in this frame makes it count as running. An empty
    // list ends at once and without a sound.
    auto frame = [this, &counters](float time) {
        bool isOver = true;
        for (tCounter& counter : counters) {
            if (counter.count.IsOver()) continue;
            isOver = false;
            counter.count.Advance(time);
            Refresh(counter);
        }
        if (!isOver) gPlaySE(kCountSound);
        return isOver;
    };
    // For a skip: each counter jumps to its end and is drawn once more, so several levels gained
    // at once give a single effect.
    AddCount(frame, [this, &counters] {
        for (tCounter& counter : counters) {
            counter.count.Finish();
            Refresh(counter);
        }
    });
}

void CResultExperience::Refresh(tCounter& counter) {
    counter.show(counter.count);
    // Stores the new level and compares the old one: from 4 to 7 the effect plays once, and a
    // further call with 7 stops here. The values have been written by then in either case.
    if (std::exchange(counter.shownLevel, counter.count.Level()) >= counter.count.Level()) return;
    PlayEffect(counter.count.IsMax() ? counter.effectAtMax : counter.effect,
               UI::GetWidget(counter.panel, "panel_effect_node"));
}

// --- The player ---

void CResultExperience::BuildUserView(Widget* panel, unsigned gain) {
    unsigned maxRank = tConstParam::Value("rankMax", 1);
    auto pictures = CStringTrait::Split(tStringParam::Value("gQuestResult_Experience_ApBar"), ";");
    if (auto* stamina =
            UIRoundedLoadingBar::create(UI::GetLoadingBar(panel, "bar_stamina"), /*replace=*/true)) {
        // The first picture is registered at 0 and the second at 100; further ones are ignored.
        for (size_t i = 0; i < pictures.size() && i < 2; ++i)
            stamina->RegistTextureSet(100 * i, pictures[i], PictureSource::Frame);
    }
    UIRoundedLoadingBar::create(UI::GetLoadingBar(panel, "bar_exp"), /*replace=*/true);
    // The number gets as many digits as the highest rank has: 3 for 250.
    rank_.Initialize(UI::GetImage(panel, "img_rank_num"), std::to_string(maxRank).size(), UINumber::kCenter,
                     /*showZeros=*/false, /*clamp=*/true);
    UI::SetText(panel, "txt_acquired_exp", std::to_string(gain));

    CLevelCount count(MenuData::GetBeforeUserRank(), MenuData::GetBeforeUserExp(), gain, maxRank,
                      MenuData::NextExp);
    user_.push_back({count, panel, "effect/tf001_004.xae", "effect/tf001_005.xae",
                     [this, panel](auto& now) { ShowUser(panel, now); }});
    // Writes the starting values before the count begins. The level hasn't risen yet, so no effect
    // plays.
    Refresh(user_[0]);
}

// Each new rank brings as much stamina as it can hold.
void CResultExperience::ShowUser(Widget* panel, const CLevelCount& count) {
    int rank = count.Level(), limit = MenuData::MaxAp(rank);
    int64_t stamina = MenuData::GetBeforeUserAp();
    // Adds the maximum of each rank gained to the stamina from before. From rank 10 with 8 left to
    // rank 12, with maxima of 31 and 32, that makes 8 + 32 + 31 = 71, shown as "71/32".
    for (int gained = rank; gained > MenuData::GetBeforeUserRank(); --gained)
        stamina += MenuData::MaxAp(gained);
    rank_.SetValue(rank);
    UI::SetText(panel, "txt_stamina_2", FormatText("%d/%d", stamina, limit));
    // The text may exceed the limit but the bar stops at 100. A limit of 0 would divide by zero
    // and gives an empty bar instead.
    UI::SetLoadingBar(panel, "bar_stamina", limit > 0 ? std::min(100.0f * stamina / limit, 100.0f) : 0);
    UI::SetText(panel, "txt_exp_2", FormatText("%u/%u", count.Exp(), count.Needed()));
    UI::SetLoadingBar(panel, "bar_exp", count.Percent());
}

// Goes through each rank gained, so that one that was passed on the way is reported too: from 4 to
// 6, rank 5 is. Without the player's panel the reached rank is 0 and nothing is reported.
void CResultExperience::ReportRanks() const {
    int reached = user_.empty() ? 0 : user_[0].count.Level();
    for (int rank = MenuData::GetBeforeUserRank() + 1; rank <= reached; ++rank) {
        if (rank == 5 || rank == 10 || MenuData::IsRankMax(rank))
            Orul10n::SDKUtils::trackEventRank(tUserStatus::Instance().userId, rank);
    }
}

// --- The party ---

void CResultExperience::BuildAlienView(Widget* area, const tQuestGameData& quest) {
    const std::vector<tQuestCharaData>& party = CMenuTemp::Instance().GetQuestCharaData();
    std::vector<Node*> slots = AttachAlienView(area, party.size());
    ShowWidget("img_meadow", party.size() < 3 || party.size() == 4);  // or the last row lies there
    for (size_t i = 0; i < slots.size(); ++i) {
        auto* panel = dynamic_cast<Widget*>(slots[i]);
        // The slots follow the order of the party. Those beyond it, and members that can't be
        // found, get no alien.
        auto chara =
            i < party.size() ? tUserChara::Instance().GetUserCharaBySlotId(party[i].slotId) : nullptr;
        slots[i]->setTag(i + 1);
        // The two builders below use the alien and its record without a check; this line and the
        // next are what ensures that both exist.
        slots[i]->setVisible(chara && chara->FindParam());
        if (!panel || !panel->isVisible()) continue;
        BuildAlienFigure(panel, *chara);
        // A member without an entry for extra experience gains 0.
        BuildAlienWidget(panel, *chara, party[i], i < quest.extraExp.size() ? quest.extraExp[i] : 0);
        // Tags count from 1, so a moveValue of 2 means the second slot. A hidden slot has been
        // passed over and can't be chosen.
        if (panel->getTag() == quest.moveValue) mvp_ = panel;
    }
}

// Up to three members get the layout with larger windows by its name "triple", more the
// "sextuple". If the panel isn't found there are no slots, and the party's count has nothing to
// do.
std::vector<Node*> CResultExperience::AttachAlienView(Widget* area, size_t members) {
    auto* file =
        members <= 3 ? "UI/result_experience_alien_triple.json" : "UI/result_experience_alien_sextuple.json";
    Widget* windows = UI::GetWidget(CAppTool::pWidgetLayout(file, 0), "panel_window_area");
    if (!windows) return {};
    area->addChild(windows);
    return windows->search("panel_window_[[:alnum:]]+");
}

void CResultExperience::BuildAlienFigure(Widget* panel, const tUserCharaOne& chara) {
    if (Widget* place = UI::GetWidget(panel, "panel_alien_node")) {
        CCharaMenu* figure = CCharaMenu::create();
        place->addChild(figure);
        figure->Load(chara.FindParam());
        figure->SetOption(chara);
        figure->setFlippedX(true);
        figure->RequestAction(CCharaBase::eAction::Run);
    }
    CImageTrait::LoadData(panel, "img_alien_dex", chara.FindParam()->GetDexIconPath());
}

void CResultExperience::BuildAlienWidget(Widget* panel, const tUserCharaOne& chara,
                                         const tQuestCharaData& before, unsigned gain) {
    const tCharaParam* record = chara.FindParam();
    UI::SetText(panel, "txt_alien_name", record->GetName());
    ImageView* model = UI::GetImage(panel, "img_bar");
    // The picture in the layout only serves as a model: the bar that can be filled takes its
    // place, scale and colour under the same parent, and the picture is hidden. Without the model
    // there is no bar, and the texts are still kept up to date.
    ProgressTimer* bar =
        model ? ProgressTimer::create(Sprite::createWithFrameName("bar_bar08.png")) : nullptr;
    if (bar) {
        model->setVisible(false);
        model->getParent()->addChild(bar);
        bar->setPosition(model->getPosition());
        bar->setScale(model->getScaleX(), model->getScaleY());
        bar->setColor(model->getColor());
    }
    // Bonus levels are added for display only: 40 with a bonus of 3 reads 43, while the count and
    // its limit work with 40.
    auto show = [panel, bar, added = chara.bonusLevel](const CLevelCount& count) {
        UI::SetTextTag(UI::GetText(panel, "txt_lv_num"),
                       FormatText(count.IsMax() ? "$c{YELLOW}%u" : "$c{WHITE}%u", count.Level() + added));
        // The subtraction is capped so that it can't drop below zero: with 100 needed and 130 at
        // hand it gives 0.
        UI::SetText(panel, "txt_nextlvup_num",
                    std::to_string(count.Needed() - std::min(count.Needed(), count.Exp())));
        if (bar) bar->setPercentage(count.Percent());
    };
    // The record is asked with the level to be reached, so at level 10 the value for 11 is looked
    // up.
    CLevelCount count(before.level, before.exp, gain, CCharaOriginalStatus(chara).LevelLimit(),
                      [record](unsigned level) { return record->GetNextExp(level + 1); });
    aliens_.push_back({count, panel, "effect/tf001_001.xae", "effect/tf001_002.xae", show});
    Refresh(aliens_.back());
}

// The word stays over the best fighter; at its marker the bonus follows, and the count waits for that.
void CResultExperience::HonourMvp(Widget* panel) {
    static constexpr const char* kBonus = "rf001_004";
    // The flag is shared because the function is copied into two callbacks; with a flag in each
    // copy, the bonus could play twice and Ready be called twice.
    auto bonus = [this, panel, begun = std::make_shared<bool>()] {
        if (std::exchange(*begun, true)) return;
        PlayEffect(kBonus, UI::GetWidget(panel, "panel_effect_exp_node"), [this] {
            EndSkip();
            Ready();
        })->setName("EXP");
    };
    Widget* place = UI::GetWidget(panel, "panel_effect_node");
    // With no place for the word, the bonus starts directly, so that the sequence still goes on.
    if (!place) return bonus();
    CAppXae* word = CAppXae::create("effect/rf001_003.xae");
    place->addChild(word, 0, "MVP");
    word->SetLayerMarkerReceived([bonus](Node*, const std::string& marker, const Mat4&) {
        if (marker == kBonus) bonus();
        return marker == kBonus;
    });
    // Starts the bonus at the end of the word if the marker hasn't come by then; otherwise the
    // flag makes this do nothing. Both callbacks are set before Play.
    word->EndDelegate(bonus);
    word->Play();
}

const CSceneFactoryMethod kScene("menu_resultexperience", SceneOf<CResultExperience>);

}  // namespace
