// Answering a call for rescue: the question, and what the server says to it.
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/fade.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/versus/raid/boss_view.h"
#include "game/versus/raid/params.h"

namespace {

// By tRaidData::acceptResult.
enum tRescueResponse { kNoResponse, kAccepted, kBossEscaped, kBossDefeated, kFatal };
// What one answer means: the text key for the dialog and the status that the call takes in the
// list.
struct tResponse {
    const char* text;
    tRescueStatus status;
};
// Indexed by tRescueResponse, so the rows must keep the enum's order: kAccepted is 1 and finds the
// Success text with kRescued. A row with kRescueOpen leaves the call as it was.
constexpr tResponse kResponses[] = {
    {nullptr, kRescueOpen},
    {"Raid.Rescue.Request.Success", kRescued},
    {"Raid.Rescue.Request.Escaped", kRescueEscaped},
    {"Raid.Rescue.Request.Defeated", kRescueDefeated},
    {"Raid.Rescue.Request.Fatal", kRescueOpen},
};
tRescueResponse lastResponse() {
    const int number = tRaidData::Instance().acceptResult;
    // Keeps the index inside kResponses. As kFatal is 4, an answer of 5 or -1 becomes kNoResponse
    // and finds row 0.
    return number >= kAccepted && number <= kFatal ? tRescueResponse(number) : kNoResponse;
}

// Without markup: the name is another player's.
void tell(Widget* root, const char* widget, const char* key, const std::string& name) {
    // A null key, as in row 0, gives an empty format, so the name isn't shown either.
    const std::string format = key ? CStringTrait::Escape(tStringParam::Value(key)) : "";
    CAppUIUtil::SetText(root, widget, FormatText(format.c_str(), name));
}

class CRaidRescueRequestConfirm : public TMenuDialog<tRaidOtherStageData> {
    const char* GetJsonPath() const override { return "UI/raid_rescuerequest_dialog.json"; }
    void SetUp() override {
        CImageTrait::SetData(GetDialogRoot(), "img_icon", *given_.finder);
        CFriendWidget::FriendTypeSetUp(GetDialogRoot(), given_.finder->userId);
        Text("txt_size", nsRaidView::GradeText(given_.boss));
        tell(GetDialogRoot(), "txt_1", "Raid.Rescue.Request.Ask", given_.finder->name);
        auto decline = [this] { Dismiss(); };
        Choice(1, CGameTool::Caption("gCommonText_Yes", gCommonText_Yes), Se::Decide, [this] { Decide(); });
        Choice(2, CGameTool::Caption("gCommonText_No", gCommonText_No), Se::Cancel, decline);
        BackKeyCloses(decline);
    }

    void Decide() {
        // Copies the boss and does not capture this, since the dialog is replaced below before the
        // answer is there.
        auto mark = [boss = given_.boss] {
            const tRescueStatus status = kResponses[lastResponse()].status;
            // The call may have left the list by now, so the result is tested for null before it
            // is marked.
            if (auto request = FindRescueRequest(boss); request && status != kRescueOpen)
                request->answer = status;
        };
        tRaidData& raid = tRaidData::Instance();
        // The assignment replaces the whole list, so exactly one call is sent, known by its boss's
        // owner and popTime.
        raid.sendAcceptList = {{given_.boss.ownerId, given_.boss.popTime}};
        // Cleared before the request, or an earlier answer could be read as the answer to this
        // one.
        raid.acceptResult = kNoResponse;
        auto* name = TMenuDialog<std::string>::CInitParam::Create(this, given_.finder->name);
        ReplaceScene("menu_raidacceptrescue_t", true, CNetParam::create(name, mark));
    }
};

class CRaidRescueRequestSuccess : public TMenuDialog<std::string> {
    void SetUp() override {
        tell(GetDialogRoot(), "txt_main", kResponses[response_].text, given_);
        Choice(1, CGameTool::Caption("gCommonText_OK", gCommonText_OK), Se::Decide, [this] {
            // The param tells the list's ReInitialize to take over the new status. After kFatal
            // there is no way back to the list, only home.
            if (response_ != kFatal) return PopScene(true, CRescueAnsweredParam::create());
            // Bars further taps while the fade runs.
            TouchMask(true);
            gFadeOut(CGameTool::Scene::ToHomeWithBars);
        });
    }
    // Read once when the dialog is made, so its text and its button go by the same answer.
    const tRescueResponse response_ = lastResponse();
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_raid_rescuerequestconfirm", SceneOf<CRaidRescueRequestConfirm>},
    {"menu_raid_rescuerequestsuccess", SceneOf<CRaidRescueRequestSuccess>},
};

}  // namespace
