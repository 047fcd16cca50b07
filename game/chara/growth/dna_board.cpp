/*
 * Lists the traits of an alien or an ancestor, opens one in full at a tap, and lets the player
 * release an inherited one. Both forms of Initialize end in InitUI, which fills ids_ and draws the
 * rows. A slot is an index into ids_, a row a place on the screen; empty slots make them differ,
 * so each row carries its slot as its tag, and the tap reads it back. A release is either noted
 * for the pending request or sent at once, and ReInitialize then draws the alien's new state.
 */
#include "game/chara/growth/dna_board.h"

#include "engine/action/actions.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_manager.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/status.h"
#include "game/net/net_param.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae_manager.h"

using namespace CAppUIUtil;
using namespace nsChara::DNA;

namespace {

// Colours and pictures that tell native traits from inherited ones.
struct tLook {
    Color3 frame, awakeLabel;
    const char *framePicture, *arrow;
};
constexpr tLook kNative{{241, 43, 94}, {227, 30, 77}, "frm_cmn02.png", "bdg_yaz02.png"};
constexpr tLook kInherited{{34, 139, 174}, {23, 125, 172}, "frm_cmn01.png", "bdg_yaz01.png"};
constexpr Color3 kAtMaximum{255, 250, 158};

void showAwakeGlow(Widget* panel, bool show) {
    constexpr const char* kGlow = "kf001_002";
    Widget* place = GetWidget(panel, "panel_ef");
    if (!place) return;
    // Taken away first in any case, so that repeated refreshes do not pile up glows and a row can
    // lose its own.
    if (Node* earlier = place->getChildByName(kGlow)) earlier->removeFromParent();
    if (!show) return;
    CAppXae* glow = CAppXae::create(kGlow);
    place->addChild(glow, 0, kGlow);
    glow->Play(0, true);
}

std::string nameOf(const std::string& id) {
    auto* trait = tDNAParam::Find(id.c_str());
    // An empty id and one without a record both read as an empty trait.
    return trait ? trait->name.c_str() : tStringParam::Value("EmptyDna");
}

}  // namespace

void CCharaDNABoard_Custom::Initialize(Widget* layout, const std::string& ownerId, const tUserCharaOne& chara,
                                       bool releaseAllowed) {
    slotId_ = chara.slotId;
    isOwn_ = ownerId == tUserStatus::Instance().userId;
    releaseAllowed_ = releaseAllowed;
    InitUI(layout, chara.charaId, chara.dnaIds, chara.TimesAwakened());
}

void CCharaDNABoard_Custom::Initialize(Widget* layout, const std::string&, const tTreeData& ancestor) {
    // With both flags off, ReInitialize and AskToRelease return at once, so the slot id is not
    // needed here.
    isOwn_ = releaseAllowed_ = false;
    InitUI(layout, ancestor.charaId, ancestor.dnaIds, ancestor.smValue);
}

void CCharaDNABoard_Custom::InitUI(Widget* layout, const std::string& charaId,
                                   const std::array<std::string, kSlots>& ids, unsigned awakenings) {
    layout_ = layout;
    all_ = GetWidget(layout, "panel_dna_all");
    detail_ = GetWidget(layout, "panel_dna_detail");
    for (unsigned i = 0; i < kSlots; ++i) rows_[i] = GetWidget(all_, FormatText("panel_dna_%d", i + 1));
    // The screen around the board may have a widget of this name, too.
    if (auto* touch = GetWidget(all_ ? dynamic_cast<Widget*>(all_->getParent()) : nullptr, "panel_touch")) {
        touch->setTouchEnabled(true);
        // The callback holds this, so the board has to outlive the touches of the widget. It
        // reacts when the finger goes down, not when it is lifted.
        touch->setTouchFunction([this](Widget* sender, TouchEvent event) {
            if (event == TouchEvent::Began) DNANameCallBack(sender->getTouchBeganPosition());
        });
    }

    // Found before the steps below, since the natives, the cap on awakenings and the look of the
    // rows depend on it.
    record_ = tCharaParam::Find(charaId.c_str());
    natives_.Clear();
    for (int i = 0; record_ && i < record_->HaveDNANum(); ++i) natives_.Regist(record_->dna[i]);
    raised_ = CountRaised(awakenings);
    // ids_ holds the traits as awakening has raised them, so they can differ from the ids in the
    // alien's data.
    std::ranges::copy(AwakeLpUpDNA(awakenings, {ids.begin(), ids.end()}), ids_.begin());
    UpdateDNAUI();
    DefaultView();
}

void CCharaDNABoard_Custom::ReInitialize(const tUserCharaOne& chara) {
    if (!isOwn_) return;
    // One flash for each awakening gained: from 1 to 3, rows 1 and 2 flash, counted from 0.
    for (unsigned raised = CountRaised(chara.TimesAwakened()); raised_ < raised;) CallAwakeAnime(raised_++);
    // The loop ends here by itself when the count has grown; this line matters when it has become
    // smaller.
    raised_ = CountRaised(chara.TimesAwakened());

    // Awakenings go to the filled slots from the front. With 2 to give and slot 1 pending for
    // release, slots 0 and 2 are raised.
    unsigned toRaise = raised_;
    for (unsigned slot = 0; slot < kSlots; ++slot) {
        // A pending trait becomes empty but keeps its place, so the other slots still have the
        // numbers that a release has to name.
        ids_[slot] = IsReleasePending(slot) ? "" : chara.dnaIds[slot];
        if (ids_[slot].empty() || toRaise == 0) continue;
        --toRaise;
        // Raised one by one in a list of its own, so that an empty slot does not use up an
        // awakening.
        ids_[slot] = AwakeLpUpDNA(1, {ids_[slot]})[0];
    }
    UpdateDNAUI();
    DefaultView();
}

unsigned CCharaDNABoard_Custom::CountRaised(unsigned awakenings) const {
    // Without a record the number of slots is the cap.
    return std::min(awakenings, record_ ? nsChara::AwakeMax(record_) : kSlots);
}

bool CCharaDNABoard_Custom::IsNative(unsigned place) const {
    return record_ && int(place) < record_->HaveDNANum();
}

// The traits close up to the front.
void CCharaDNABoard_Custom::UpdateDNAUI() {
    // slot runs ahead of row over the empty ones. With traits in slots 0 and 2 alone, row 0 gets
    // slot 0, row 1 gets slot 2 and the rest get none.
    unsigned slot = 0;
    for (unsigned row = 0; row < kSlots; ++row, ++slot) {
        while (slot < kSlots && ids_[slot].empty()) ++slot;
        if (!rows_[row]) continue;
        // The tag -1 marks a row without a trait, which DNANameCallBack passes over.
        rows_[row]->setTag(slot < kSlots ? int(slot) : -1);
        CAppUIUtil::Show(GetWidget(rows_[row], FormatText("panel_txt_%d", row + 1)),
                         row < nsChara::AwakeMax(record_));
        ShowTrait(rows_[row], slot < kSlots ? ids_[slot] : "", row);
    }
}

// Serves a row of the list and the detail panel alike, so both need widgets of the same names. The
// place decides on frame and awakening, the id on the rest.
void CCharaDNABoard_Custom::ShowTrait(Widget* panel, const std::string& id, unsigned place) {
    const tLook& look = IsNative(place) ? kNative : kInherited;
    SetColor(panel, "img_frm01", look.frame);
    SetImageAuto(panel, "img_undfrm_6a", look.framePicture);
    SetImageAuto(panel, "img_yaji1", look.arrow);
    showAwakeGlow(panel, IsAwake(place));

    auto* trait = tDNAParam::Find(id.c_str());
    bool isFixed = natives_.IsFix(id);
    // An empty or unknown trait does not count as being at its maximum.
    bool isMax = trait && CheckDNAMaxLevel(id, isFixed, IsAwake(place));
    if (TextBMFont* name =
            SetText(panel, "txt_dna_content", id.empty() ? gCommonText_EmptyDNA : nameOf(id))) {
        name->setColor(isMax ? kAtMaximum : Color3::kWhite);
        name->setAnchorPoint({0, trait ? 0.5f : 1});  // without stars below it, it hangs into the middle
    }
    SetText(panel, "txt_rar", trait ? nsCharaHelper::NoToRareStr(trait->rare) : "");
    SetVisible(panel, "txt_max", isMax);
    SetVisible(panel, "img_ban", trait && trait->inheritanceRate == 0);
    SetVisible(panel, "img_awake", !id.empty() && IsAwake(place));
    // This colour follows the trait itself, whereas the frame follows the place.
    SetColor(panel, "txt_awake", (isFixed ? kNative : kInherited).awakeLabel);
}

void CCharaDNABoard_Custom::ShowDetail(bool show) {
    CAppUIUtil::Show(detail_, show);
    // The two views exclude each other, and DNANameCallBack tells from all_ which one is open.
    CAppUIUtil::Show(all_, !show);
}

void CCharaDNABoard_Custom::ChangeDNATxtColor(int index, Color3 color) {
    // An index out of range falls on the nearest row: -1 on the first, 9 on the last.
    SetColor(rows_[std::clamp<int>(index, 0, kSlots - 1)], "txt_dna_content", color);
}

void CCharaDNABoard_Custom::CallAwakeAnime(unsigned row) {
    Widget* place = row < kSlots ? GetWidget(rows_[row], "panel_ef") : nullptr;
    if (!place) return;
    auto flash = [place, layout = layout_.get()] {
        // The position is taken when the flash starts, after the wait, so it fits where the row is
        // by then.
        CAppXaeManager::Create("kf001_001", layout,
                               {.position = layout->toLocal(place->toWorld({})), .zOrder = 100});
    };
    // A second call within the wait replaces the first instead of flashing twice.
    place->stopAllActions();
    place->runAction(Sequence::create({Wait::create(0.3f), Call::create(flash)}));
}

void CCharaDNABoard_Custom::DNANameCallBack(Vec2 finger) {
    bool opens = false;
    if (all_->isVisible()) {
        // Rows past the possible awakenings cannot be opened. The search ends at the first row
        // under the finger whose trait has a record.
        for (unsigned row = 0; row < std::min(kSlots, nsChara::AwakeMax(record_)) && !opens; ++row)
            opens =
                rows_[row] && rows_[row]->getTag() >= 0 && rows_[row]->hitTest(finger) && InitDNADetail(row);
        if (opens) gPlaySE(Se::Tap);
    } else {
        Widget* release = GetWidget(detail_, "button_delete");
        // Returns before onView is called, as the detail stays open behind the question. A tap
        // anywhere else leads back to the list.
        if (IsReleasable(shownSlot_) && release && release->hitTest(finger)) return AskToRelease(shownSlot_);
        gPlaySE(Se::Tap);
        DefaultView();
    }
    // Tells true when a detail has opened. False comes on the way back and also when a tap on the
    // list hit nothing.
    if (onView) onView(opens);
}

bool CCharaDNABoard_Custom::InitDNADetail(unsigned row) {
    // DNANameCallBack has made sure that the tag is not negative; as unsigned, -1 would point far
    // outside ids_.
    const unsigned slot = rows_[row]->getTag();
    auto* trait = tDNAParam::Find(ids_[slot].c_str());
    if (!trait) return false;
    shownSlot_ = slot;
    ShowDetail(true);
    ShowTrait(detail_, ids_[slot], row);
    SetText(detail_, "txt_info", CAppTool::StringConvertByBR(trait->text));
    SetVisible(detail_, "txt_not_cansel", IsNative(slot));

    int usable = tUserChara::Instance().CalcUseItemValue(kReleaseItem);
    SetVisible(detail_, "button_delete", IsReleasable(slot));
    // With no item to spend the button is gray but still takes the tap, and AskToRelease then says
    // what is lacking.
    SetColor(detail_, "button_delete", usable ? Color3::kWhite : Color3::kGray);
    SetText(detail_, "txt_item_num", std::to_string(usable));
    SetColor(detail_, "txt_item_num", usable ? Color3::kWhite : Color3{255, 0, 0});
    for (const char* name : {"txt_item_num", "img_item"})
        SetVisible(detail_, name, IsReleasable(slot) && isOwn_);
    return true;
}

void CCharaDNABoard_Custom::AskToRelease(unsigned slot) {
    if (!isOwn_) return;
    gPlaySE(Se::Tap);
    if (tUserChara::Instance().CalcUseItemValue(kReleaseItem) == 0)
        return dialog_.Tell(tStringParam::ValueConvertByBR("Chara_Release_DNA_ItemNotEnough"));

    auto* item = tItemParam::Find(kReleaseItem.c_str());
    Layout* root = dialog_.Open("UI/dialog_common_delete_dna.json")->GetRoot();
    SetText(root, "txt_mtittle", nameOf(ids_[slot]));
    SetText(root, "txt_main",
            tStringParam::ValueWithFormat("Chara_Release_DNA_2", item ? item->name.c_str() : ""), true);
    SetButtonText(GetButton(root, 1), tStringParam::Value("Yes"));
    SetButtonText(GetButton(root, 2), tStringParam::Value("No"));
    // The slot is copied, so the answer concerns the trait that was asked about even if shownSlot_
    // changes.
    dialog_.Choice(1, Se::Decide, [this, slot] { Release(slot); });
    dialog_.Choice(2, Se::Cancel);
}

void CCharaDNABoard_Custom::Release(unsigned slot) {
    // Put together first, because the release empties ids_[slot] and the name would be lost.
    std::string success = tStringParam::ValueWithFormat("Chara_Release_DNA_Success", nameOf(ids_[slot]));
    DefaultView();
    if (isInCare_) {
        // Nothing is sent here: the release joins the pending request, and onReleased lets the
        // owner of the board react.
        ReserveRelease(slotId_, slot);
        if (onReleased) onReleased();
        return dialog_.Tell(success);
    }

    tUserChara::Instance().sendSlotId = slotId_;
    // The request counts the inherited slots from 0, so slot 1 is sent as 0. Slot 0 must not get
    // here.
    tUserChara::Instance().sendSubSlot2 = slot - 1;
    tItemList& items = tItemList::Instance();
    items.sendAct = nsUseItemId::kDnaDeletion;
    items.sendItem = kReleaseItem;
    items.sendItemNum = 1;
    // The board's screen lies under the request until that has ended.
    CSceneManager::SafePush("chara_release_dna_t", CNetParam::create(nullptr, [this, success] {
                                // Looked up again after the request, so that the board shows the
                                // state the answer has left. If the alien is gone, the rows stay
                                // as they are and the message still comes.
                                if (auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId_))
                                    ReInitialize(*chara);
                                dialog_.Tell(success);
                            }));
}
