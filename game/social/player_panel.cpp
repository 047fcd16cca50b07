/*
 * Fills a panel with what is known of a player, skipping the widgets that its layout lacks. The
 * overload for tFriendData takes the helper out of the record, passes everything to the general
 * one and then adds the last login. CFriendWidget sets the relation's frame and the balloon's
 * colour from the user id, and screens with widgets of their own can call it directly. Nothing is
 * kept between calls.
 */
#include "game/social/player_panel.h"

#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/rules/labels.h"
#include "game/data/user/status.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/widget/time_count.h"

using CAppUIUtil::GetOrNull;  // layouts leave out what they have no room for

namespace {

void write(Widget* panel, std::string_view name, const std::string& text) {
    if (auto* widget = GetOrNull<TextBMFont>(panel, name)) widget->setString(text);
}

// Without a record the icon becomes a placeholder and the level disappears.
void fillHelper(Widget* panel, const tCharaParam* record, unsigned level) {
    auto* icon = GetOrNull<ImageView>(panel, "img_icon_1");
    if (!icon) return;  // a level is then another alien's
    icon->setTag(panel->getTag());
    CImageTrait::SetData(icon, icon->getName(), record ? record->GetIconPath() : "chara/chr_htn_icon.png");
    if (auto* text = GetOrNull<TextBMFont>(panel, "txt_lv")) {
        // Visibility is set in both directions, so a panel that is filled again for another player
        // gets its level back.
        text->setVisible(record);
        CAppUIUtil::ShowIf<Widget>(panel, "img_lv", record);
        if (record) nsCharaHelper::SetCharaLevelTxt(record, level, text);
    }
}

}  // namespace

void FillPlayerPanel(Widget* panel, const std::string& userId, const tProfileData& profile,
                     const std::string& charaId, unsigned charaLevel) {
    if (!panel) return;
    write(panel, "txt_name_1", profile.name);
    write(panel, "txt_comment_1", profile.comment);
    if (auto* balloon = GetOrNull<ImageView>(panel, "img_balloon_1"))
        balloon->setVisible(!profile.comment.empty());
    write(panel, "txt_rank_num", std::to_string(profile.level));
    if (auto* sex = GetOrNull<ImageView>(panel, "img_icon_man"))
        CAppUIUtil::SetImageAuto(sex, CGameTool::GetSexIconPath(profile.sex));
    if (auto* picture = GetOrNull<ImageView>(panel, "img_icon_2")) {
        picture->setTag(panel->getTag());
        CImageTrait::SetData(picture, picture->getName(), profile);
    }
    // An empty id means no helper and is not looked up; fillHelper then gets null.
    fillHelper(panel, charaId.empty() ? nullptr : tCharaParam::Find(charaId.c_str()), charaLevel);
    CFriendWidget::FriendTypeSetUp(panel, userId);
    CFriendWidget::SetBalloonColor(panel, userId);
    CEmblemTrait::BuildPanel(GetOrNull<Widget>(panel, "panel_emblem_right"),
                             tEmblemParam::Find(profile.emblemId.c_str()));
}

void FillPlayerPanel(Widget* panel, const tFriendData& player) {
    // A player without a helper goes on as an empty id and level 0, which ends in the placeholder
    // icon.
    auto helper = player.Chara_Combat();
    FillPlayerPanel(panel, player.userId, player, helper ? helper->charaId : "",
                    helper ? helper->NowLevel() : 0);
    CTimeLogin::FriendSetUp(GetOrNull<Widget>(panel, "panel_time"), player, nullptr);
}

namespace CFriendWidget {
namespace {

// For a guest the frame is hidden and the function returns early, so the label keeps its old text
// and visibility. The overload that is given its own label hides it afterwards.
void showType(TextBMFont* label, ImageView* frame, tFriend::eFriendType type) {
    frame->setVisible(type != tFriend::Guest);
    if (type == tFriend::Guest) return;
    CAppUIUtil::SetImageAuto(frame, GetFriendTypeBackImgPath(type));
    if (label) label->setString(tFriend::GetFriendTypeString(type));
}

}  // namespace

const char* GetFriendTypeBackImgPath(tFriend::eFriendType type) {
    switch (type) {
        case tFriend::Normal:
            return "bar_bar03.png";
        case tFriend::Real:
            return "bar_bar01.png";
        case tFriend::Me:
            return "bar_bar02.png";
        // Guests end up here, but showType returns before it would ask for their picture.
        default:
            return "";
    }
}

Widget* FriendTypeSetUp(Widget* panel, tFriend::eFriendType type) {
    // The frame decides: in a layout without it, the label isn't touched either.
    if (auto* frame = GetOrNull<ImageView>(panel, "img_frm_2"))
        showType(GetOrNull<TextBMFont>(panel, "txt_ym"), frame, type);
    return panel;
}

Widget* FriendTypeSetUp(Widget* panel, const std::string& userId) {
    return FriendTypeSetUp(panel, tFriend::Instance().GetFriendType(userId));
}

void FriendTypeSetUp(TextBMFont* label, ImageView* frame, const std::string& userId) {
    if (!label || !frame) return;
    showType(label, frame, tFriend::Instance().GetFriendType(userId));
    // The label follows the frame, so a guest shows neither.
    label->setVisible(frame->isVisible());
}

Color3 GetBallonColor(const std::string& userId) {
    const std::string& own = tUserStatus::Instance().userId;
    // Two empty ids would compare as equal and pass for the player's own, so an unknown id on
    // either side gives black.
    if (own.empty() || userId.empty()) return {0, 0, 0};
    return userId == own ? Color3{6, 85, 118} : Color3{36, 126, 152};
}

void SetBalloonColor(ImageView* balloon, const std::string& userId) {
    // An empty id leaves the balloon's colour as it was, where GetBallonColor would answer black.
    if (balloon && !userId.empty()) balloon->setColor(GetBallonColor(userId));
}

void SetBalloonColor(Widget* panel, const std::string& userId) {
    SetBalloonColor(GetOrNull<ImageView>(panel, "img_balloon_1"), userId);
}

}  // namespace CFriendWidget
