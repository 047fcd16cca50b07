// "menu_colosseum_fieldeffects_dialog": what a stage or a season does to those who fight in it, and who
// brings more medals. Under each line stand the members of the deck whom it concerns.
#include "game/app/base/text/text.h"
#include "game/battle/rules/field_effect.h"
#include "game/chara/helper.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/versus/field_effects.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"
#include "game/versus/colosseum/helper.h"

using namespace CAppUIUtil;

namespace {

using Charas = std::vector<const tCharaParam*>;
using tBonus = tWorldParam::tAccompanyBonusChara;

// Side by side, and smaller when there is no room.
void showIcons(Widget* row, const Charas& charas) {
    // Set before the check for the model, so the text for an empty row is right even in a layout
    // without "panel_icon".
    CAppUIUtil::Show(row, "txt_nobody", charas.empty());
    Widget* model = GetWidget(row, "panel_icon");
    if (!model) return;
    model->setVisible(false);
    Widget* area = FindWidget(row, "panel_iconarea");
    float room = area ? area->getContentSize().width : 500;
    float needed = charas.size() * model->getContentSize().width * model->getScaleX();
    // The model itself is shrunk, so the clones take over its scale and the step between them,
    // computed below from the same model, shrinks too. Five icons 120 wide at scale 1 need 600;
    // with room for 500 the scale becomes 500/600, about 0.83, and five steps of 100 fill the row
    // exactly. An empty list needs 0 and never reaches the division.
    if (needed > room) model->setScale(model->getScaleX() * room / needed);

    for (size_t i = 0; i < charas.size(); ++i) {
        Widget* icon = model->clone();
        // The clone copies the model's hidden state, so it has to be shown again.
        icon->setVisible(true);
        icon->setPositionX(i * model->getContentSize().width * model->getScaleX());
        model->getParent()->addChild(icon);
        nsCharaHelper::SetCharaIconAsyncLoad(GetImage(icon, "img_icon"), charas[i]);
    }
}

// The layout has everything hidden.
void showEffect(Widget* row, const tFieldEffectParam& effect) {
    constexpr int kRaises = 1, kLowers = 2;
    // With another type neither arrow nor text is shown; the row still gets its icons or the text
    // for nobody.
    if (effect.type != kRaises && effect.type != kLowers) return;
    bool raises = effect.type == kRaises;
    CAppUIUtil::Show(row, raises ? "img_yaz_up" : "img_yaz_down", true);
    SetText(row, raises ? "txt_condition_up" : "txt_condition_down", effect.content);
}

// The arrow appears for each bonus, the medal only when characters are listed. The text needs the
// first of them to be found in the master data, since his name stands for the whole group.
void showBonus(Widget* row, const tBonus& bonus) {
    CAppUIUtil::Show(row, "img_yaz_medal", true);
    if (bonus.charaIds.empty()) return;
    CAppUIUtil::Show(row, "img_medal", true);
    const tCharaParam* first = tCharaParam::Find(bonus.charaIds.front().c_str());
    if (!first) return;
    std::string name = first->name.str();
    if (bonus.charaIds.size() > 1) name = tStringParam::ValueWithFormat("System", name);  // and its family
    SetText(row, "txt_medal_bonus",
            tStringParam::ValueWithFormat("Colosseum_AccompanyBonus", name, bonus.value));
}

class CFieldEffectsDialog : public CMenuDialog {
    Unit CreateDialogUnit(Ref* param) override {
        auto* given = CFieldEffectsParam::Of(param);
        if (!given) return DismissAtOnce();
        const tColosseumParam* season = given->season;
        // The check has already sent the player home when it returns true, so an empty unit goes
        // back and no dialog is built. Without a season there is nothing to check: the parameter
        // then brings its own effect ids.
        if (season && nsColosseum::Helper::ParamInvalidIfToHome(season, CGameTool::NowTime())) return {};

        auto* dialog = CCommonDialog::create("UI/event_colosseum_ef_dialog_2.json", CCommonDialog::kHidden);
        InitFieldUI(dialog->GetRoot(), *given);
        return {dialog, [this](CCommonDialog*) {
                    auto leave = [this] { PopScene(/*animated=*/false); };
                    Choice(1, "OK", Se::Decide, leave);
                    // The back key leaves the same way and with the same sound as the OK button.
                    BackKeyCloses(leave, Se::Decide);
                }};
    }

    // Collects for each effect and bonus the deck members concerned, then fills one row for each.
    // The season's effects take precedence over those given as a string, and without a season's
    // world there are no bonus rows.
    static void InitFieldUI(Widget* layout, const tFieldEffects& given) {
        using namespace nsBattle::nsFieldEffect;
        const tWorldParam* world = given.season ? given.season->GetWorldParam() : nullptr;
        tEffects effects = gTransform(
            CAppTool::split(given.season ? given.season->fieldEffectIds.str() : given.effectIds, "|"));
        auto bonuses = world ? world->TryConvertAccompanyBonusCharas() : std::vector<tBonus>();

        // For each row: the effects first, then the bonuses.
        std::vector<Charas> concerned(effects.size() + bonuses.size());
        // Ids that the master data doesn't know are skipped. The others keep the deck's order in
        // each row, because this outer loop goes through the deck once.
        for (const std::string& id : given.charaIds) {
            const tCharaParam* chara = tCharaParam::Find(id.c_str());
            if (!chara) continue;
            for (size_t i = 0; i < effects.size(); ++i)
                if (gMatch(effects[i], chara)) concerned[i].push_back(chara);
            // A character can stand under several effects but under one bonus at most: the search
            // stops at the first entry that lists him. With two effects and three bonuses, a match
            // with the second bonus goes to row 2 + 1 = 3.
            auto bonus = std::find_if(bonuses.begin(), bonuses.end(),
                                      [&](auto& entry) { return std::ranges::count(entry.charaIds, id); });
            if (bonus != bonuses.end())
                concerned[effects.size() + (bonus - bonuses.begin())].push_back(chara);
        }

        auto rows = nsColosseum::Helper::InitScrollView(layout, concerned.size());
        for (size_t i = 0; i < rows.size(); ++i) {
            // Rows follow the order of "concerned", so the index of a bonus is the row's less the
            // number of effects. Changing the order there means changing it here.
            i < effects.size() ? showEffect(rows[i], *effects[i])
                               : showBonus(rows[i], bonuses[i - effects.size()]);
            showIcons(rows[i], concerned[i]);
        }
    }
};

const CSceneFactoryMethod kScene("menu_colosseum_fieldeffects_dialog", SceneOf<CFieldEffectsDialog>);

}  // namespace
