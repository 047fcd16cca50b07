/*
 * Takes a draw from the check of the player's means to the start of the show. Up to the
 * confirmation the choice travels as a tGachaDraw in the scene parameters; from there it is kept
 * in the tUserGacha singleton. The confirmation writes the detail, item and price there before it
 * opens "gacha_t", and the preprocess scene reads the detail's id and the rewards back to choose
 * the direction and the eggs for the capture.
 */
#include "game/gacha/lottery/draw_flow.h"

#include "engine/render/texture.h"
#include "game/app/base/text/texts.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/status.h"
#include "game/gacha/lottery/show.h"
#include "game/gacha/observer.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/routes/params/shop/shortage.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/net/net_param.h"

namespace {

// An event may end on the way to the draw. The gachas are then listed anew.
bool tellIfOver(CMenuDialogBaseNode* screen, const tGachaDetailParam& detail) {
    // True means that the screen is already being replaced, so the caller must return at once. An
    // unknown gacha counts as not over, and the draw goes on.
    const tGachaParam* gacha = tGachaParam::Find(detail.gachaId);
    if (!gacha || CGameTool::MenuData::IsEnableEvent(gacha->eventId, CGameTool::NowTime())) return false;
    std::string text = tStringParam::Value("gQuestDialog_CloseMessage");
    screen->ReplaceScene("messagebox", false, TMenuDialog<std::string>::CInitParam::Create(screen, text));
    return true;
}

// Sends the player to what he lacks. Coming back without a parameter he may have it by now; with one he has
// given up.
class CGachaObserver : public CDialogObserver {
public:
    bool Initialize(Ref* param) override {
        // A parameter of another type leaves draw_ empty, and Step then dismisses the scene. The
        // same happens when ReInitialize clears it.
        if (CGachaDrawParam::Is(param)) draw_ = static_cast<CGachaDrawParam*>(param)->Receive();
        FlashFader();
        return CRelay::Initialize(param);
    }
    void ReInitialize(Ref* param) override {
        if (param) draw_ = {};
        FlashFader();
        CRelay::ReInitialize(param);
    }

private:
    // The order matters: the detail must exist before it is read, and an event that is over is
    // told before the player is sent to buy anything. The shortage and limit scenes are pushed, so
    // he comes back here and is checked anew; the confirmation takes this scene's place.
    void Step(Ref*) override {
        if (!draw_.detail) return Dismiss();
        if (tellIfOver(this, *draw_.detail)) return;
        std::string item = draw_.detail->useItem;
        // With a price of 50 and a stock of 30, 20 are missing and the shortage scene is told so.
        // With a stock of 60 the result is -10 and the check passes.
        int missing = draw_.detail->useCount - CGameTool::MenuData::NumMergedItem(item);
        if (missing > 0) {
            PushScene(tItemParam::IsGem(item.c_str()) ? "menu_shopgemshortage" : "menu_shopticketshortage",
                      false, CShortageParam::Create(this, {item, unsigned(missing)}));
        } else if (tUserStatus::Instance().IsExcessCardExtendLimit()) {
            PushScene("menu_excessextendlimit");
        } else {
            ReplaceScene("menu_gachaconfirm", false, CGachaDrawParam::Create(this, draw_));
        }
    }

    tGachaDraw draw_;
};

class CGachaConfirm : public TMenuDialog<tGachaDraw> {
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }

    void SetUp() override {
        const tItemParam* item = given_.detail ? tItemParam::Find(given_.detail->useItem) : nullptr;
        // The dismissal is scheduled, not done inside SetUp, which is still building the dialog.
        // Past this line the detail is known to exist, and Draw relies on it.
        if (!item) return scheduleOnce("Dismiss", [this](float) { Dismiss(); });
        Text("txt_1", Question(*given_.detail, *item));
        // The view below shows what the player holds, not the price, so the noun takes its number
        // from the stock. The price stands in the question.
        int stock = CGameTool::MenuData::NumMergedItem(item->id);
        if (tItemParam::IsGem(item->id))
            CItemView(*this).Item(/*isGem=*/true,
                                  tIrregularNounsParam::GetMultiplyName(item->GetName(), stock),
                                  item->GetImagePath(1), stock);
        else
            CItemView(*this).Tickets(item->GetImagePath(1), stock);
        AskAbout(GetDialogRoot(), "guide_draw.png");
        Choice(1, tStringParam::ValueConvertByBR("gGachaText_Decision"), Se::Decide, [this] { Draw(); });
        Choice(2, tStringParam::ValueConvertByBR("gGachaText_Cancel"), Se::Cancel, [this] { Dismiss(); });
        // The layout has a third button, but this question has only two answers.
        GetUnit()->Visible("button_3", false);
        BackKeyCloses([this] { Dismiss(); });
    }

    void OnStart() override {
        // The tutorial's single step points at button 1 and ends in the same Draw as a normal tap,
        // after closing the dialog.
        CTutorialTrait::Lead(CTutorialUtil::kFirstGacha,
                             {{.text = tStringParam::ValueConvertByBR("Tutorial_Gacha_Lot_00"),
                               .target = [this] { return CAppUIUtil::GetButton(GetDialogRoot(), 1); },
                               .then = WithSound(Se::Decide, [this] { Close([this] { Draw(); }); })}});
    }

    static std::string Question(const tGachaDetailParam& detail, const tItemParam& item) {
        std::string name = tIrregularNounsParam::GetMultiplyName(item.GetName(), detail.useCount);
        std::string price = std::to_string(detail.useCount), category = detail.category;
        // A category that starts with 'S' carries the number of the step behind the letter: "S3"
        // passes "3" to the text. For other categories the number of lots picks the text: 10 takes
        // the repeated one, 1 the other.
        if (category.starts_with('S')) {
            return tStringParam::ValueWithFormat("gGachaConfirm_Dialog_StepupUpper", name, price, "",
                                                 detail.name.str(), std::to_string(detail.lotCount),
                                                 category.substr(1));
        }
        return tStringParam::ValueWithFormat(
            detail.lotCount > 1 ? "gGachaConfirm_Dialog_RepeatedlyUpper" : "gGachaConfirm_Dialog_OtherUpper",
            name, price, "", detail.name.str());
    }

    void Draw() {
        // The event is checked again, since it may have ended while the dialog stood open.
        if (tellIfOver(this, *given_.detail)) return;
        TextureCache::get().load("effect/gacha.png");  // the show's sheet, decoded while the server draws
        tUserGacha& gacha = tUserGacha::Instance();
        // These fields must be set before the net scene opens. The id is also what the preprocess
        // scene uses later to find the detail again.
        gacha.sendGachaDetailId = given_.detail->id;
        gacha.sendItemId = given_.detail->useItem.str();
        gacha.sendItemCount = given_.detail->useCount;
        // The callback travels on with the net scene's parameter.
        ReplaceScene("gacha_t", false, CNetParam::create(nullptr, given_.onDrawn));
    }
};

class CGachaPreprocess : public CRelay {
public:
    // The screen stays covered until the capture is ready.
    void AnimeIn(Done) override {}

private:
    void Step(Ref*) override {
        const tUserGacha& gacha = tUserGacha::Instance();
        const tGachaDetailParam* detail = tGachaDetailParam::Find(gacha.sendGachaDetailId.c_str());
        CGachaTrait::Eggs eggs = CGachaTrait::CollectRecords(gacha.rewards);
        // The direction is chosen from all the eggs as drawn; only then does RestrictRecords
        // adjust them to it. If the detail is no longer found, null is passed in place of its
        // direction.
        std::string direction =
            nsGachaShow::SelectDirection(eggs, detail ? detail->direction.OrNull() : nullptr);
        ReplaceScene("menu_gachacapture", false,
                     CGachaShowParam::create(nsGachaShow::RestrictRecords(eggs, direction), direction));
    }
};

// A gacha that offers nothing: the tables are older than the server.
class CGachaError : public TMenuDialog<tGachaDraw> {
    void SetUp() override {
        Text("txt_main", FormatText(gGacha_Error_NonRecord, given_.gacha ? given_.gacha->name.str() : ""));
        Choice(1, gCommonText_OK, Se::Decide, CGameTool::Scene::ToTitle);
    }
};

// Makes the parameter from a detail's id alone, for opening a scene by text. The gacha and the
// callback stay empty, and an unknown id leads to the dismissals above.
Ref* drawOf(const std::string& detailId) {
    return CGachaDrawParam::Create(nullptr, {.detail = tGachaDetailParam::Find(detailId.c_str())});
}

const CSceneFactoryMethod kScenes[] = {
    {"menu_gachaobserver", SceneOf<CGachaObserver>, drawOf},
    {"menu_gachaconfirm", SceneOf<CGachaConfirm>, drawOf},
    {"menu_gachapreprocess", SceneOf<CGachaPreprocess>},
    {"menu_gachaerror", SceneOf<CGachaError>},
};

}  // namespace
