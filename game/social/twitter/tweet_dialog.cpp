// Posts a prepared text: about the game, or an invitation to somebody whom the player follows. It counts for
// missions.
#include "game/app/base/io/files.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/time/durations.h"
#include "game/app/platform/sdk_utils.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/app/sdk/twitter_time.h"
#include "game/data/device/save_data.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/notice_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/people/friend.h"
#include "game/menu/abstract_top.h"
#include "game/menu/routes/params/social/tweet.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/twitter/account.h"
#include "game/ui/layout/look.h"

namespace {

using Param = CTweetScene::CInitParam;

// Class and type of the missions that a tweet of each kind counts for.
const std::map<Param::eType, std::set<std::pair<int, int>>> kMissions = {
    {Param::FromScreen, {{2, 19}, {2, 43}, {2, 48}, {4, 19}, {4, 43}, {4, 48}}},
    {Param::Invitation, {{0, 31}}},
};

// Joins with commas the ids of the missions selected for the current time whose class and type are
// listed for this kind: "a" and "b" give "a,b", and no match gives an empty string. A kind that is
// not in the table, such as Plain, gets one fixed id.
std::string missionIds(Param::eType kind) {
    auto wanted = kMissions.find(kind);
    if (wanted == kMissions.end()) return "mis0290000";
    std::string ids;
    for (const tMissionParam* mission : tMissionParam::Select(CGameTool::NowTime())) {
        if (wanted->second.contains({mission->missionClass, mission->type}))
            ids += (ids.empty() ? "" : ",") + std::string(mission->id);
    }
    return ids;
}

class CTweetDialog : public CAbstractTop {
public:
    // A parameter of another type is no error: the kind stays Plain and the dialog offers the
    // game's own text.
    bool Initialize(Ref* param) {
        if (auto* given = dynamic_cast<Param*>(param)) {
            kind_ = given->kind;
            twitterId_ = given->twitterId;
        }
        kind_ == Param::Invitation ? PrepareInvitation() : PrepareTweet();
        OnTap(1, Se::Decide, [this] { CGameTool::Twitter::TryExecute(this, [this] { Post(); }); });
        OnTap(2, Se::Cancel, [this] { ScenePop(); });
        OnBackKey([this] { ScenePop(); });
        AnimeIn();
        return true;
    }

    // From the missions' request, or from the message that there is no login.
    void ReInitialize(Ref*) {
        // The scene below learns from tweeted_ which way this went: it is true only once Post has
        // run, so a return from the login message reports false.
        AnimeMode(nAnimeMode::None);
        ScenePop();
    }

private:
    // text_ and bannerPath_ must be set before this call. The path also picks the layout, and the
    // banner image is filled only when there is one.
    void LoadJson(const char* titleKey) {
        const char* layout =
            bannerPath_.empty() ? "UI/friend_tweeting_dialog02.json" : "UI/friend_tweeting_dialog01.json";
        CMenuDialogBase::Initialize(this, layout, 0, nBackMask::Dark);
        SetTitle(tStringParam::Value(titleKey));
        SetText("txt", text_);
        if (!bannerPath_.empty()) CAppUIUtil::SetImageWithFile(GetImage("img_banner"), bannerPath_);
    }

    void PrepareInvitation() {
        text_ = tStringParam::ValueWithFormatAndConvUrl("TweetInvitationMessage");
        LoadJson("Twitter_TweetTitle_02");
        // Added after LoadJson, so the dialog shows the bare message while the tweet also names
        // the invited player: "player1" adds a line "@player1". Without a profile the tweet goes
        // out with no name.
        if (auto invited = tFriend::Instance().GetTwitterProfile(twitterId_))
            text_ += "\n@" + invited->screenName;
    }

    void PrepareTweet() {
        // A record for the current time brings its own text and image path. Without one the
        // default message is used, with no banner, and the dialog tells how many hours the wait
        // lasts.
        const tTweetTextParam* record = tTweetTextParam::Find(CGameTool::NowTime());
        text_ = record ? record->GetText() : tStringParam::ValueWithFormatAndConvUrl("TwitterDefaultMessage");
        if (record) bannerPath_ = record->GetImagePath();
        LoadJson("Twitter_TweetTitle_01");
        // Post reads this too: only a tweet of the default message starts that wait.
        waitNotice_ = !record;
        if (!waitNotice_) return;
        const unsigned hours = orul10n::TwitterTime::getTweetWaitTime() / kHour;
        SetText("oru_txt_attention",
                FormatText(tStringParam::ValueConvertByBR("Orul10n_TweetWaitTimeString").c_str(), hours));
    }

    // Nothing here waits for Twitter's answer. The invitation, the wait and tweeted_ are noted
    // once the player has confirmed, even if the tweet fails later.
    void Post() {
        using namespace nsTwitter;
        if (kind_ == Param::Invitation) tSaveData::Instance().TwitterInviteAdd(twitterId_);
        // Twitter refuses the same words twice.
        const std::string text = text_ + "\n(" + CFriendinvitation::GetNowTimeString() + ")\n";
        CFriendinvitation::Tweet(OwnId(), ConsumerKey(), ConsumerSecret(), text,
                                 bannerPath_.empty() ? "" : CGameTool::imageReady(bannerPath_));
        Orul10n::SDKUtils::trackEventLinkedTwitter(tUserStatus::Instance().userId);
        if (waitNotice_) orul10n::TwitterTime::getInstance()->setTweetTime();
        tweeted_ = true;
        // Must be filled before the push, so that the ids are there when the mission scene starts.
        tUserMission::Instance().sendMissionId = missionIds(kind_);
        PushScene("mission_clear_t", false);
    }

    void ScenePop() { PopScene(true, CTweetScene::CPopParam::Create(tweeted_)); }

    Param::eType kind_ = Param::Plain;
    uint64_t twitterId_ = 0;
    std::string text_, bannerPath_;
    bool waitNotice_ = false, tweeted_ = false;
};

const CSceneFactoryMethod kScene("menu_tweet_dialog", SceneOf<CTweetDialog>);

}  // namespace
