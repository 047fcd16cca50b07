// Selling aliens: the list to pick them from, the question with their prices, and what the sale has brought.
#include "engine/action/actions.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/numbers.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/chara/helper.h"
#include "game/chara/list/list_screen.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/rules/labels.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/souvenir.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/routes/params/chara/chara_top.h"
#include "game/menu/routes/params/chara/list_update.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/widget/item_panel.h"

using namespace CAppUIUtil;

namespace {

// A value of 12500 gives "x12,500".
std::string priceOf(const tUserCharaOne& chara) {
    return "x" + CAppTool::StringConvertByComma(chara.GetSellValue());
}

// Shows the item that an alien leaves behind in an icon with its count, or hides that. Answers whether there
// is one.
bool showKeepsake(const tUserCharaOne& chara, ImageView* icon, const char* countText) {
    auto* record = chara.FindParam();
    auto* item = record ? record->FindAwakeItemParam() : nullptr;
    // Found in the same way as in PrepareRequest, so what the rows promise matches what the sale
    // is told to expect. An alien without a record, an item or a count above 0 in its growth data
    // hides the icon.
    int count = item ? record->FindGrowthParam()->itemCntBySell : 0;
    CAppUIUtil::Show(icon, count != 0);
    if (count == 0) return false;
    SetImageAuto(icon, item->GetIconPath());
    CAppUIUtil::SetText(icon, countText, FormatText("x%d", count));
    return true;
}

// The two arrows between an alien and its price blink by turns.
void blinkArrows(Widget* row) {
    // Fading out and in takes 0.6 seconds and the wait 0.8, which makes a round of 1.4. The second
    // arrow begins after 0.8 seconds and the first after 0.9, and as their rounds are equally long
    // they stay 0.1 apart.
    constexpr float kRound = 1.4f, kFade = 0.3f;
    for (auto [name, delay] : {std::pair{"img_yaji01", 0.9f}, {"img_yaji02", 0.8f}}) {
        Widget* arrow = GetWidget(row, name);
        // Rows are drawn again and again, and this is called each time. An arrow that is waiting
        // or blinking already is left alone, or its fades would pile up.
        if (!arrow || arrow->getNumberOfRunningActions() > 0) continue;
        // Started by a Call at the end of the wait, because a RepeatForever can't be a step of a
        // Sequence.
        auto blink = [arrow] {
            arrow->runAction(RepeatForever::create(Sequence::create(
                {FadeOut::create(kFade), FadeIn::create(kFade), Wait::create(kRound - 2 * kFade)})));
        };
        arrow->runAction(Sequence::create({Wait::create(delay), Call::create(blink)}));
    }
}

// The picks and their price, both taken when the player goes on, so that the question and the
// request use the same figures.
struct tSale {
    std::vector<int> slotIds;
    int total = 0;
};

// Asks whether to sell, with a row for each alien. Until the answer is yes nothing is written;
// then the request is prepared and the scene replaced.
class CCharaSellCheck : public TMenuDialog<tSale> {
    const char* GetJsonPath() const override { return "UI/charalist_sele_dialog_3.json"; }

    void SetUp() override {
        Layout* root = GetDialogRoot();
        Text("txt_gld_num", CAppTool::StringConvertByComma(given_.total));
        // Shown when at least one of them has a rarity above 1.
        SetVisible(root, "txt_3", nsCharaSellCheck::HasRare(given_.slotIds));

        auto charas = tUserChara::Instance().GetUserCharas(given_.slotIds);
        // Aliens that weren't found are taken out before the rows are made, so that row i and
        // charas[i] belong together.
        std::erase(charas, nullptr);
        auto rows =
            CAppUIUtil::CreateList2(GetScrollView(root, "scroll"), CAppUIUtil::GetLayout(root, "panel_1"),
                                    charas.size(), CAppUIUtil::GetSlider(root, "slider_1"));
        for (size_t i = 0; i < rows.size(); ++i) {
            nsCharaHelper::SetCharaIconAsyncLoad(CAppUIUtil::GetImage(rows[i], "img_icon1"),
                                                 charas[i]->FindParam());
            CAppUIUtil::SetText(CAppUIUtil::GetImage(rows[i], "img_icon2"), "txt_item_num",
                                priceOf(*charas[i]));
            showKeepsake(*charas[i], CAppUIUtil::GetImage(rows[i], "img_icon3"), "txt_item_num");
            blinkArrows(rows[i]);
        }
        YesNo([this] {
            // Before the scene is replaced, so that the sale is complete in tUserSouvenir when the
            // next one begins.
            nsCharaSellCheck::PrepareRequest(given_.slotIds, given_.total);
            ReplaceScene("memu_charasell_t", false,
                         CNetParam::create(nullptr, [] { gPlaySE("se_006_coin"); }));
        });
    }
};

// Shows what the sale has brought: a row for each reward other than gold, or a plain sentence when
// there was nothing else.
class CCharaSellResult : public TMenuDialog<> {
public:
    // Gathered in the constructor because GetJsonPath picks the layout by whether items_ is empty.
    // Filling them in SetUp would be too late for that.
    CCharaSellResult() {
        for (const tRewardData& reward : tUserSouvenir::Instance().rewards)
            if (!tItemParam::IsGold(reward.rewardId.c_str())) items_.push_back(reward);
    }

private:
    const char* GetJsonPath() const override {
        return items_.empty() ? "UI/dialog_common_single.json" : "UI/charalist_sele_after_dialog.json";
    }

    void SetUp() override {
        // Goes back to the list of the sale with isChanged set. That makes ReInitialize read the
        // aliens anew, and the selecting screen drops picks whose aliens are gone.
        auto toList = [this] {
            PopRepeatScene("menu_charalist_sell", false, CUpdateListParam::create(true));
        };
        Choice(1, gCommonText_OK, Se::Decide, toList);
        // The single dialog has just its text, so the rows are skipped.
        if (items_.empty())
            return Text("txt_main", CGameTool::Caption("gEtcMenu_Item_Sell", gEtcMenu_Item_Sell));

        Layout* root = GetDialogRoot();
        auto rows = CAppUIUtil::CreateList2(GetScrollView(root, "scroll"),
                                            CAppUIUtil::GetLayout(root, "panel_1"), items_.size());
        for (size_t i = 0; i < rows.size(); ++i) {
            // A reward whose item isn't found keeps the icon of the layout but still shows its
            // number.
            if (auto* item = tItemParam::Find(items_[i].rewardId.c_str()))
                SetImageAuto(rows[i], "img_icon", item->GetIconPath());
            CGameTool::InitItemPanel_NumText(items_[i].num, CAppUIUtil::GetText(rows[i], "txt_kake_nun"));
        }
    }

    std::vector<tRewardData> items_;
};

// As icons, or as rows that show what each would bring.
class CCharaListSell : public CCharaListSelectBase {
public:
    bool Initialize(Ref* param) {
        // Read before Init, because SetUpList and SortSpecial ask for it while Init builds the
        // first grid. 1 stands for icons, anything else for rows.
        showsIcons_ = tSaveData::Instance().GetLastLookSellType() == 1;
        Init("UI/charalist_sele_4.json", {tListDesign::kSell}, param);
        OnTap("img_bar_frame", Se::Tap, [this] { ChangeSellType(); });
        // The layout has the knob where it belongs for rows. For icons it starts one width further
        // left, the same distance that ChangeSellType slides it.
        if (Widget* knob = GetWidget("button_switch"); knob && showsIcons_)
            knob->setPositionX(knob->getPositionX() - knob->getContentSize().width);
        ChangeSellTypeImg();
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
        return true;
    }

private:
    // The base's part hands over the picks; without it no numbers would show and a full list
    // wouldn't grey the rest. Icons need nothing more, while rows take another panel and fill it
    // through InitPanelOther.
    void SetUpList(CCharaListOperator::tSetup& setup) override {
        CCharaListSelectBase::SetUpList(setup);
        if (showsIcons_) return;
        setup.panelFile = "UI/charalist_icon_sale.json";
        setup.decorate = [this](Layout* row, const tUserCharaOne& chara) { InitPanelOther(row, chara); };
    }

    // Runs at the end of each drawing of a row, when the grid has just set the veil afresh. So the
    // veil can be read as the sign for grey and then hidden in favour of the frames.
    void InitPanelOther(Layout* row, const tUserCharaOne& chara) {
        Widget* veil = CAppUIUtil::GetWidget(row, "img_black_1");
        bool isGrey = veil && veil->isVisible(), isPicked = picks_.NumberOf(chara.slotId);
        CAppUIUtil::Show(veil, false);
        // Exactly one of the three frames is visible: refused or no room left, picked, or free to
        // pick.
        SetVisible(row, "img_frm_not_sele", isGrey);
        SetVisible(row, "img_frm_select", !isGrey && isPicked);
        SetVisible(row, "img_frm_no_select", !isGrey && !isPicked);

        // The price has two places, one for a row that also shows an item and one for a row
        // without. Both get the text, and one of them is visible.
        bool hasKeepsake = showKeepsake(chara, CAppUIUtil::GetImage(row, "img_icon_seeds"), "txt_num");
        CAppUIUtil::SetText(SetVisible(row, "img_icon_gold01", hasKeepsake), "txt_num", priceOf(chara));
        CAppUIUtil::SetText(SetVisible(row, "img_icon_gold02", !hasKeepsake), "txt_num", priceOf(chara));
        blinkArrows(row);
    }

    // In rows those that can be sold come first.
    void SortSpecial(CCharaListOperator::tEntries& entries) override {
        if (showsIcons_) return;
        // Moves those that apply behind the others and keeps the order within both groups, so the
        // chosen sorting survives in each.
        auto toTheEnd = [&](auto applies) {
            std::ranges::stable_partition(entries, [&](auto& entry) { return !applies(*entry.UserChara()); });
        };
        // The last move weighs most. A deck member, a parent, a locked one and a free one, listed
        // in that order, end as free, locked, parent, deck member. One that is both locked and in
        // a deck goes with the deck members.
        toTheEnd([](auto& chara) { return chara.lockValue == 1; });
        toTheEnd([](auto& chara) { return tUserBreedMachine::Instance().IsParent(chara.slotId); });
        toTheEnd([](auto& chara) { return tUserDeck::Instance().IsDeckMember(chara.slotId); });
    }

    void ChangeSellType() {
        Widget* knob = GetWidget("button_switch");
        // A tap while the knob is still sliding is ignored, so the view and the knob can't get out
        // of step.
        if (!knob || knob->getNumberOfRunningActions() > 0) return;
        showsIcons_ = !showsIcons_;
        // Stored as 1 for icons and 0 for rows, as Initialize reads it.
        tSaveData::Instance().SetLastLookSellType(showsIcons_);
        float width = knob->getContentSize().width;
        knob->runAction(MoveBy::create(0.1f, {showsIcons_ ? -width : width, 0}));
        ChangeSellTypeImg();
        // The grid takes its panel file when it is created, so another look needs a new one. The
        // picks belong to the screen and outlast the change.
        CreateCharaList();
    }

    void ChangeSellTypeImg() {
        ShowWidget("img_icn01", showsIcons_);
        ShowWidget("img_icn02", !showsIcons_);
    }

    // Called through the base after a tap, a clearing or a return, so the sum always follows the
    // picks. It is worked out anew from all of them instead of being adjusted.
    void ShowPicks() override {
        CCharaListSelectBase::ShowPicks();
        SetText("txt_gld_num",
                CAppTool::StringConvertByComma(nsCharaSellCheck::TotalPrice(picks_.SlotIds())));
    }

    // The picks are copied into the sale, so the dialog doesn't depend on what happens to the list
    // beneath it.
    void Decide() override {
        tSale sale{picks_.SlotIds(), nsCharaSellCheck::TotalPrice(picks_.SlotIds())};
        PushScene("menu_sellcheck", false, CCharaSellCheck::CInitParam::Create(this, sale));
    }

    // Must agree with the grid that stands: when it changes, CreateCharaList has to follow.
    bool showsIcons_ = false;
};

// When the box is full: the sale, with the top of the aliens' menu beneath it.
class CForceCharaSellScene : public CSceneBase {
public:
    // Has nothing to show of its own and gives its place to "menu_charatop" at once; kSale tells
    // that scene what it was opened for.
    bool Initialize(Ref*) override {
        CSceneManager::SafeReplace("menu_charatop", CCharaTopParam::create(tCharaTop::kSale));
        return true;
    }
};

// CCharaSellResult returns to this scene by its name, and Decide opens the next one by its own, so
// each has to be changed together with its callers.
const CSceneFactoryMethod kList("menu_charalist_sell", SceneOf<CCharaListSell>);
const CSceneFactoryMethod kCheck("menu_sellcheck", SceneOf<CCharaSellCheck>);
const CSceneFactoryMethod kResult("menu_charasell_result", SceneOf<CCharaSellResult>);
const CSceneFactoryMethod kForced("force_menu_charalist_sell", ISceneFactoryMethod<CForceCharaSellScene>);

}  // namespace
