// The player's name, comment and sex, which "OK" sends, and the ways to picture, background and emblem, which
// count as soon as they are chosen.
#include "game/social/profile/edit.h"

#include "engine/ui/edit_box.h"
#include "game/data/master/goods/profile_background_trait.h"
#include "game/data/user/status.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/profile/commit.h"
#include "game/social/profile/fields.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/image_trait.h"

namespace {

using nsProfileDetail::ResultParam;

// A snapshot of the fields that can be edited here. The return in CopyFromUserProfile follows the
// order in which the members are declared, and the two ties have to match each other: name and
// comment are both strings, so a swap would still compile.
struct tEditParam {
    std::string name, comment;
    eSex sex = 0;
    eProfileImage image = 0;
    std::string backgroundId, emblemId;

    static tEditParam CopyFromUserProfile() {
        const tProfileData& own = tUserStatus::Instance();
        return {own.name, own.comment, own.sex, own.profileImage, own.backgroundId, own.emblemId};
    }
    void CopyToUserProfile() const {
        tProfileData& own = tUserStatus::Instance();
        std::tie(own.name, own.comment, own.sex, own.profileImage, own.backgroundId, own.emblemId) =
            std::tie(name, comment, sex, image, backgroundId, emblemId);
    }
    bool operator==(const tEditParam&) const = default;
};

// Three snapshots carry the screen. opened_ stays as it was at the start, committed_ follows what
// has been saved, and working_ is what the player sees. tUserStatus may hold unsent values in
// between, since requests are made from it, so CanselPop puts committed_ back before it leaves.
class CProfileEdit : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        if (auto* given = CProfileEditParam::Of(param)) onChosen_ = given->onChosen;
        opened_ = committed_ = working_ = tEditParam::CopyFromUserProfile();
        CMenuDialogBase::Initialize(this, "UI/profile_edit_2.json", 0, nBackMask::Dark);
        BuildView();
        RebuildView();
        AnimeMode(nAnimeMode::Scale);
        AnimeIn();
        return true;
    }

    void ReInitialize(Ref* param) {
        AnimeMode(nAnimeMode::None);
        auto* choice = CProfileChoiceParam::Of(param);
        // Without a choice, as when the player backed out, neither the snapshots nor the view
        // change.
        if (!choice) return;
        const tEditParam chosen = tEditParam::CopyFromUserProfile();
        // What was typed meanwhile stays.
        working_.image = chosen.image;
        working_.backgroundId = chosen.backgroundId;
        working_.emblemId = chosen.emblemId;
        RebuildView();
        // After a login on Twitter the icon is in working_ but not in committed_, so cancelling
        // still takes it back.
        if (!choice->isSaved) return;
        // The whole status was sent with the choice, so all of it counts as saved. If the sex was
        // changed before an emblem was chosen, the new sex is saved too and survives a cancel.
        committed_ = chosen;
        if (onChosen_) onChosen_();
    }

    void AnimeOut(Done done = nullptr) override { ScaleAnimeOut(std::move(done)); }

private:
    void BuildView() {
        auto keepName = [this](const std::string& name) {
            gPlaySE(Se::Tap);
            if (!name.empty()) working_.name = name;  // to empty it is no change in itself
        };
        auto keepComment = [this](const std::string& comment) {
            gPlaySE(Se::Tap);
            working_.comment = comment;
        };
        nameBox_ = CreateProfileField(GetRoot(), "textfield_name", opened_.name, keepName);
        commentBox_ = CreateProfileField(GetRoot(), "textfield_aisatsu", opened_.comment, keepComment);
        SetUpSexButtons(GetRoot(), working_.sex, [this](eSex sex) {
            // The picture depends on the sex, so it is loaded again at once.
            tUserStatus::Instance().sex = working_.sex = sex;
            LoadThumbnailImage();
        });
        Opens("img_icon_thumbnail", "menu_profilethumbnail");
        Opens("img_icon_bg", "menu_profile_background");
        OnTap("button_ok", Se::Decide, [this] { Callback_ClickOK(); });
        OnTap("button_cancel", Se::Cancel, [this] { CanselPop(); });
        OnBackKey([this] { CanselPop(); });
    }

    // Called at the start and again after a choice; it draws from working_, except that owning
    // emblems is read from the status.
    void RebuildView() {
        LoadThumbnailImage();
        auto* background = CProfileBackgroundTrait::Transform(working_.backgroundId);
        if (Widget* icon = GetWidget("img_icon_bg")) icon->setEnabled(background != nullptr);
        if (background) CImageTrait::SetData(GetRoot(), "img_icon_bg", background->GetIconPath());

        const bool ownsEmblems = !tUserStatus::Instance().emblems.empty();
        const tEmblemParam* emblem = tEmblemParam::Find(working_.emblemId.c_str());
        ShowWidget("panel_no_emblem", !ownsEmblems);
        // The button for setting an emblem shows while none is set, but can be touched only if the
        // player owns one.
        ShowWidget("button_emblem_set", !emblem);
        CEmblemTrait::BuildPanel(GetWidget("panel_emblem_icon"), emblem);
        for (const char* name : {"img_emblem_icon", "button_emblem_set"})
            if (Widget* widget = Opens(name, "menu_profile_emblem")) widget->setTouchEnabled(ownsEmblems);
    }

    void LoadThumbnailImage() {
        // A temporary profile, because the picture is shown before it is saved. The account ids
        // are for pictures that come from there.
        tProfileData picture(working_.sex, working_.image);
        picture.twitterId = tUserStatus::Instance().twitterId;
        picture.facebookId = tUserStatus::Instance().facebookId;
        CImageTrait::SetData(GetRoot(), "img_icon_thumbnail", picture);
    }

    // A choice is sent with all the rest: as this screen shows it, but without a name that the server has
    // refused.
    Widget* Opens(const char* widget, const char* scene) {
        return OnTap(widget, Se::Tap, [this, scene] {
            tEditParam rest = working_;
            std::tie(rest.name, rest.comment) = std::tie(committed_.name, committed_.comment);
            // Has to come before PushScene, since the next screen changes one field and sends the
            // status as a whole. With "new" typed over a saved "old", the status carries "old"
            // while working_ keeps "new" for "OK".
            rest.CopyToUserProfile();
            PushScene(scene, false);
        });
    }

    void Callback_ClickOK() {
        // Both comparisons are needed. Say the sex was changed, saved along with an emblem, and
        // both were then set back: working_ equals opened_ again, but the server has the other
        // values, so it must be sent.
        if (working_ == opened_ && working_ == committed_) return CanselPop();
        // keepName passes over an empty name, so the box is read itself: a cleared name is sent as
        // it stands when something else has changed.
        if (nameBox_) working_.name = nameBox_->getText();
        if (commentBox_) working_.comment = commentBox_->getText();
        working_.CopyToUserProfile();
        // On a failure the screen stays open with working_ intact, and the player can correct it
        // or cancel.
        CommitStatus(this, ResultParam::create(true));
    }

    void CanselPop() {
        committed_.CopyToUserProfile();
        CGameTool::MenuData::UpdateGlobalMenu(false);  // it may show what the server has refused
        // Tells the screen below whether anything was saved since the opening: true after an
        // emblem was chosen and sent, false after mere typing.
        PopScene(true, ResultParam::create(committed_ != opened_));
    }

    tEditParam opened_, committed_, working_;  // at first, on the server, and here
    EditBox *nameBox_ = nullptr, *commentBox_ = nullptr;
    std::function<void()> onChosen_;
};

const CSceneFactoryMethod kScene("menu_profile_edit", SceneOf<CProfileEdit>);

}  // namespace
