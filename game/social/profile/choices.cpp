// Choosing the picture, the background and the emblem of the player's own profile.
#include "game/app/base/text/text_format.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/data/master/goods/profile_background_trait.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/status.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/profile/commit.h"
#include "game/social/profile/edit.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"

namespace {

using nsSNSProfileData::kTwitter;

// Makes the tap handler for one choice: it writes the value into one field of the status and sends
// the status. Value is deduced from the member pointer alone; type_identity_t keeps the third
// argument out of it, so that "" can be passed for a std::string field.
template <class Value>
std::function<void()> choosing(CMenuDialogBaseNode* screen, Value tProfileData::*field,
                               std::type_identity_t<Value> value) {
    return [=] {
        // The write has to come before CommitStatus, which is given no value and sends what the
        // status holds.
        tUserStatus::Instance().*field = value;
        CommitStatus(screen, CProfileChoiceParam::create());
    };
}

// Five pictures of the player's sex, and the icon on Twitter or a way to log in there.
class CProfileThumbnail : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*) {
        CMenuDialogBase::Initialize(this, "UI/profile_thumbnail.json", 0, nBackMask::Dark);
        const tUserStatus& own = tUserStatus::Instance();
        for (eProfileImage image = 0; image < 5; ++image) Offer({own.sex, image});
        // The picture on Twitter is found by the account's id, so the temporary profile needs that
        // too.
        tProfileData icon(own.sex, kTwitter);
        icon.twitterId = own.twitterId;
        if (own.IsValid_Twitter()) Offer(icon);
        // The icon and the login button exclude each other: a valid account shows the first,
        // otherwise the second.
        ShowWidget("img_icon101", own.IsValid_Twitter());
        ShowWidget("button_101", !own.IsValid_Twitter());
        OnTap(kTwitter, Se::Tap, [this] {
            // Tells ReInitialize that the next return is from the login and not from another
            // scene, such as a request that failed.
            isLoggingIn_ = true;
            CGameTool::Twitter::PushLoginScene(this, nullptr);
        });
        OnTap(0, Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        AnimeMode(nAnimeMode::Scale);
        AnimeIn();
        return true;
    }

    // A login counts as choosing the icon. The edit's "OK" sends that.
    void ReInitialize(Ref*) {
        AnimeMode(nAnimeMode::None);
        if (!isLoggingIn_) return;
        // The screen closes whether or not the login worked. If it did, the icon is in the status
        // but not sent, and isSaved=false has the edit show it without taking it for saved. If
        // not, the null result makes the edit change nothing.
        scheduleOnce("menu_profilethumbnail", [this](float) {
            tUserStatus& own = tUserStatus::Instance();
            if (own.IsValid_Twitter()) own.profileImage = kTwitter;
            PopScene(true, own.IsValid_Twitter() ? CProfileChoiceParam::create(/*isSaved=*/false) : nullptr);
        });
    }

    void AnimeOut(Done done = nullptr) override { ScaleAnimeOut(std::move(done)); }

private:
    void Offer(const tProfileData& picture) {
        const eProfileImage image = picture.profileImage;
        // The widgets count from 1 and the pictures from 0: image 0 goes to "img_icon01" and image
        // 4 to "img_icon05". kTwitter is used as it is, without the shift.
        const std::string name = FormatText("img_icon%02u", image == kTwitter ? image : image + 1);
        CImageTrait::SetData(GetRoot(), name, picture);
        OnTap(name, Se::Decide, choosing(this, &tProfileData::profileImage, image));
    }

    bool isLoggingIn_ = false;
};

// What the lists of backgrounds and emblems share. A subclass fills records_ in CollectRecords and
// answers its size, and BuildProductPanel uses its index into the same vector unchecked, so the
// two have to agree.
template <class Record>
class TProfileChoice : public TMenuSelection<Record> {
public:
    TProfileChoice()
        : TMenuSelection<Record>(CMenuDialogBase::nAnimeMode::Scale, CMenuDialogBase::nAnimeMode::Scale) {}
    bool Initialize(Ref*) override {
        this->Darken();
        return true;
    }

protected:
    bool ShouldRebuild(Ref*) override { return false; }

    // Pointers to records that live elsewhere; the list doesn't own them.
    std::vector<const Record*> records_;
};

class CProfileBackground : public TProfileChoice<tProfileBackgroundParam> {
    const char* GetJsonPath() const override { return "UI/profile_change_bg.json"; }

    unsigned CollectRecords(Time) override {
        records_ = CProfileBackgroundTrait::ValidRecords(tUserLibrary::Instance().backgroundFlags);
        return records_.size();
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tProfileBackgroundParam& record = *records_[index];
        CImageTrait::SetData(panel, "img_icon_bg", record.GetIconPath());
        CAppUIUtil::SetText(panel, "txt_bg", record.GetName());
        CAppUIUtil::OnTap(panel, "img_icon_bg", Se::Decide,
                          choosing(this, &tProfileData::backgroundId, record.id));
    }
};

class CProfileEmblem : public TProfileChoice<tEmblemParam> {
    const char* GetJsonPath() const override { return "UI/profile_change_emblem.json"; }

    unsigned CollectRecords(Time) override {
        records_ = CEmblemTrait::Transform(tUserStatus::Instance().emblems);
        // The nulls have to go before the sort, which reads `priority` through each pointer.
        std::erase(records_, nullptr);
        // Highest priority first: 1, 3, 3 becomes 3, 3, 1, and the two with 3 keep their order.
        std::ranges::stable_sort(records_, std::greater(), &tEmblemParam::priority);
        return records_.size();
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        CEmblemTrait::BuildPanels(panel, records_[index]);
        CAppUIUtil::OnTap(panel, Se::Decide, choosing(this, &tProfileData::emblemId, records_[index]->id));
    }

    void BuildOtherLayout(Layout*) override {
        // An empty id takes the emblem off, and is sent like any other choice.
        OnTap("button_off", Se::Decide, choosing(this, &tProfileData::emblemId, ""));
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_profilethumbnail", SceneOf<CProfileThumbnail>},
    {"menu_profile_background", SceneOf<CProfileBackground>},
    {"menu_profile_emblem", SceneOf<CProfileEmblem>},
};

}  // namespace
