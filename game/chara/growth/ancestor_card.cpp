/*
 * Fills one dialog with the data of an ancestor and moves it in and out. Open works from Closed
 * and Close from Open; in between lies Moving, which ends with the callback of the animation. So
 * neither can cut into the other's motion, and the same card can be opened again for the next
 * ancestor.
 */
#include "game/chara/growth/ancestor_card.h"

#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/status.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

bool CFamilyTreeDetail::init() {
    if (!CCommonDialog::init()) return false;
    Initialize("UI/chara_detail_choose_generations.json");
    TouchReleaseCallback([this] { Close(); });
    Show(false);
    return true;
}

void CFamilyTreeDetail::Open(const tTreeData& ancestor) {
    if (state_ != eState::Closed) return;
    Layout* root = GetRoot();
    auto* record = tCharaParam::Find(ancestor.charaId.c_str());
    SetText(root, "txt_name_1", ancestor.name);
    SetText(root, "txt_rank_num", std::to_string(ancestor.level));
    SetText(root, "txt_comment_1", ancestor.comment);
    // Every value other than 0 and 1 gets the third picture.
    SetImageAuto(root, "img_icon_man",
                 ancestor.sex == 0   ? "icn_sex01.png"
                 : ancestor.sex == 1 ? "icn_sex02.png"
                                     : "icn_sex03.png");
    nsCharaHelper::SetUserIconAsyncLoad(GetImage(root, "img_icon_2"), &ancestor);
    CFriendWidget::FriendTypeSetUp(GetText(root, "txt_partner"), GetImage(root, "img_partner_frm"),
                                   ancestor.userId);
    SetText(root, "txt_lv", "Lv" + std::to_string(ancestor.charaLevel));
    nsCharaHelper::SetCharaLevelTxt(root, record, ancestor.charaLevel, "txt_lv");
    nsCharaHelper::SetCharaIconAsyncLoad(GetImage(root, "img_icon_1"), record);
    board_.Initialize(root, ancestor.userId, ancestor);

    // Set before the animation starts; set afterwards, it could overwrite the Open of a callback
    // that came at once.
    state_ = eState::Moving;
    AnimeIn([this] { state_ = eState::Open; });
}

bool CFamilyTreeDetail::Close() {
    // During the motion nothing is done, yet the answer is true: false means that the card was
    // closed already.
    if (state_ != eState::Open) return state_ == eState::Moving;
    gPlaySE(Se::Cancel);
    state_ = eState::Moving;
    AnimeOut([this] { state_ = eState::Closed; });
    return true;
}
