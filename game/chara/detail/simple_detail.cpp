/*
 * Shows one alien on a plate: a layout is loaded once and then filled from the slot as often as
 * the caller asks. Filling and the model are separate steps, tied together by charaId_.
 * ReInitialize drops a model whose alien has changed but makes no new one, so the caller has to
 * call CreateSpine again afterwards. The numbers come from a status object built anew at each
 * filling, after the boosts of the traits have been worked out in it.
 */
#include "game/chara/detail/simple_detail.h"

#include "engine/ui/scroll_view.h"
#include "game/app/base/text/text.h"
#include "game/app/stage/screen.h"
#include "game/chara/detail/personality_chart.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/dna_rules.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/chara.h"
#include "game/ui/chara/chara_spine.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/telop.h"

using namespace CAppUIUtil;

namespace {

TextBMFont* runText(Widget* place, const std::string& name, const std::string& text) {
    return CreateTelop(GetScrollView(place, "scroll"), name, text,
                       tConstParam::Value("telopOneSecondMove", 1));
}

}  // namespace

bool CCharaDetailSimple::init(int slotId) {
    root_ = CAppTool::pWidgetLayout("UI/chara_info_2.json", 0);
    if (!Layout::init() || !root_) return false;
    addChild(root_);
    setContentSize(root_->getContentSize());
    ReInitialize(slotId);
    return true;
}

void CCharaDetailSimple::ReInitialize(int slotId) {
    auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
    // An alien without a master record counts as an empty slot. The methods below use FindParam()
    // without testing it and rely on this.
    if (chara && !chara->FindParam()) chara = nullptr;
    slotId_ = slotId;
    // The exchange stores the new id and hands back the old one. An empty slot has the id "", so
    // the model goes when the alien leaves. Another slot with an alien of the same id keeps the
    // model.
    if (std::string before = std::exchange(charaId_, chara ? chara->charaId : ""); before != charaId_)
        DeleteSpine();
    SetVisible(root_, "panel_member", chara != nullptr);
    SetVisible(root_, "txt_empty", !chara);
    if (chara) InitializeStatusUI(*chara);
}

void CCharaDetailSimple::InitializeStatusUI(const tUserCharaOne& chara) {
    CCharaOriginalStatus status(chara);
    // This enters the lasting boosts of the traits, so it has to come before any value is read
    // from the status.
    status.CalcDNAParamForMenu();
    SetText(root_, "txt_chara_name", chara.FindParam()->name);
    nsCharaHelper::SetElementIcon(root_, "img_icn_zok", status.Param().Element());
    SetImageAuto(root_, "img_icn_str", chara.FindParam()->GetRareImagePath());
    nsCharaHelper::SetCharaLevelTxt(root_, status, "txt_lv_num");
    nsCharaHelper::SetLuckTxt(root_, "txt_recy_num", &chara);
    InitializeDNA(chara);
    auto* attack = status.Param().FindSpAttackParam();
    runText(GetWidget(root_, "panel_alien_ability1"), "txt_skillname_1",
            attack ? CAppTool::StringConvertByBR(attack->name) : "");

    for (auto [name, value] : {std::pair{"txt_hp_num", status.HitPoint_Final()},
                               {"txt_atk_num", status.Strength_Final()},
                               {"txt_drive_num", status.Size_Final()},
                               {"txt_serious_num", status.Personality().CalcPersonality(1)},
                               {"txt_lively_num", status.Personality().CalcPersonality(2)}})
        SetText(root_, name, std::to_string(value));
    // Each filling makes a new chart. The old one has to leave first, or charts would pile up in
    // the panel.
    if (chart_) chart_->removeFromParent();
    chart_ = nsCharaHelper::InitRaderChart(root_, "panel_rct", status);
}

void CCharaDetailSimple::InitializeDNA(const tUserCharaOne& chara) {
    auto ids = nsChara::DNA::AwakeLpUpDNA(chara.TimesAwakened(), {chara.dnaIds.begin(), chara.dnaIds.end()});
    for (unsigned slot = 0; slot < ids.size(); ++slot) {
        auto* trait = tDNAParam::Find(ids[slot].c_str());
        TextBMFont* text =
            runText(root_, FormatText("txt_dna%d", slot + 1), trait ? trait->name.c_str() : "----");
        // The texts count from 1, the slots from 0. Places that this alien can't open by awakening
        // are hidden: with a maximum of 3, slot 3 and its text "txt_dna4" don't show.
        CAppUIUtil::Show(text, slot < nsChara::AwakeMax(chara.FindParam()));
        if (text) text->setOpacity(trait ? 255 : 80);  // a free place stays behind the names
    }
}

void CCharaDetailSimple::CreateSpine(Node* parent, int zOrder) {
    // Touch is switched on before the tests below, so an empty plate can be tapped too, although
    // it gets no model.
    if (Widget* touch = GetTapMemberChangePanel()) touch->setTouchEnabled(true);
    Widget* place = GetWidget(root_, "panel_alien");
    // A model that already stands is kept, so repeated calls add no second one.
    if (model_ || charaId_.empty() || !parent || !place) return;
    model_ = CCharaSpine::create();
    model_->Load(charaId_.c_str());
    model_->SetAction(CCharaSpine::eAction::Idle);
    // The constant is in thousandths: 800 gives a scale of 0.8.
    model_->setScale(tConstParam::Value("deckCharaScale", 1) / 1000.0f);
    model_->setFlippedX(true);
    model_->PanelVisble(false);
    // The model isn't a child of the plate, so the panel's origin goes through world coordinates
    // into those of `parent`. This happens once; a plate that moves within `parent` later leaves
    // its model behind.
    model_->setPosition(parent->toLocal(place->toWorld({})));
    parent->addChild(model_.get(), zOrder);
}

void CCharaDetailSimple::DeleteSpine() {
    // The member is emptied first, while the local reference keeps the model alive during its
    // removal. ReInitialize comes through here as well, so a change of alien also turns off touch
    // until the next CreateSpine.
    if (RefPtr<CCharaSpine> model = std::exchange(model_, nullptr)) model->removeFromParent();
    if (Widget* touch = GetTapMemberChangePanel()) touch->setTouchEnabled(false);
}

Widget* CCharaDetailSimple::GetTapCharaPanel() const { return GetWidget(root_, "panel_touch_chara"); }
Widget* CCharaDetailSimple::GetTapMemberChangePanel() const { return GetWidget(root_, "panel_touch_change"); }
ImageView* CCharaDetailSimple::GetBgImg() const { return GetImage(root_, "img_frm_char1"); }
