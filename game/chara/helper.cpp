/*
 * Fills the widgets that show an alien and wraps the callbacks and requests that go with them.
 * Overloads with a root look up the widget by name and pass it on; those with an owned alien take
 * the values from it, so that the text is put together in one place for levels and one for luck.
 * The second namespace looks after the changes waiting in tUserChara, which are dropped when their
 * request fails or once the follow-up action has run.
 */
#include "game/chara/helper.h"

#include "game/app/base/flow/call.h"
#include "game/app/base/numbers.h"
#include "game/app/base/text/texts.h"
#include "game/app/base/time/dates.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/lists/deck_util.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/rules/labels.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/tree.h"
#include "game/menu/tutorial/tutorial_trait.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/async_image.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

using CAppUIUtil::GetImage;
using CAppUIUtil::GetText;

namespace nsCharaHelper {
namespace {

constexpr const char* kIconLoader = "chara_icon_loader";
constexpr const char* kStar = "img_rare_star";

const char* colorOf(bool isHighest) { return isHighest ? "$c{YELLOW}" : "$c{WHITE}"; }

void showLevel(TextBMFont* text, unsigned level, bool isAtLimit) {
    // The second tag colours the number alone: level 12 at the limit becomes
    // "$c{WHITE}Lv.$c{YELLOW}12".
    if (text) CAppUIUtil::SetTextTag(text, FormatText("$c{WHITE}Lv.%s%d", colorOf(isAtLimit), level));
}

// Without rarity data there is no limit to reach, so the level stays white.
bool isAtLimit(const tCharaParam& record, unsigned level) {
    auto* rarity = record.FindRareParam();
    return rarity && level >= rarity->levelLimit;
}

}  // namespace

void SetCharaLevelTxt(const tCharaParam* record, unsigned level, TextBMFont* text) {
    if (record) showLevel(text, level, isAtLimit(*record, level));
}

void SetCharaLevelTxt(const tUserCharaOne* chara, TextBMFont* text) {
    auto* record = chara ? chara->FindParam() : nullptr;
    if (record) showLevel(text, chara->NowLevel(), isAtLimit(*record, chara->level));
}

// The sum is shown but the bare level is compared: 48 with 4 added and a limit of 50 gives a white
// 52.
void SetCharaLevelTxt(const CCharaOriginalStatus& status, TextBMFont* text) {
    showLevel(text, status.Level() + status.AddedLevel(), status.Level() >= status.LevelLimit());
}

void SetCharaLevelTxt(Widget* root, const tCharaParam* record, unsigned level, std::string_view name) {
    SetCharaLevelTxt(record, level, GetText(root, name));
}

void SetCharaLevelTxt(Widget* root, const tUserCharaOne* chara, std::string_view name) {
    SetCharaLevelTxt(chara, GetText(root, name));
}

void SetCharaLevelTxt(Widget* root, const CCharaOriginalStatus& status, std::string_view name) {
    SetCharaLevelTxt(status, GetText(root, name));
}

// 0 stands for an unknown maximum. Since luck is unsigned, a comparison with >= then holds for any
// value.
unsigned LuckMax(const tCharaParam* record) {
    auto* rarity = record ? record->FindRareParam() : nullptr;
    return rarity ? rarity->luckMax : 0;
}

void SetLuckTxt(TextBMFont* text, unsigned luck, const tCharaParam* record) {
    if (text && record) CAppUIUtil::SetTextTag(text, colorOf(luck >= LuckMax(record)) + std::to_string(luck));
}

void SetLuckTxt(TextBMFont* text, const tUserCharaOne* chara) {
    if (chara) SetLuckTxt(text, chara->Luck(), chara->FindParam());
}

void SetLuckTxt(Widget* root, std::string_view name, unsigned luck, const tCharaParam* record) {
    SetLuckTxt(GetText(root, name), luck, record);
}

void SetLuckTxt(Widget* root, std::string_view name, const tUserCharaOne* chara) {
    SetLuckTxt(GetText(root, name), chara);
}

void SetLuck(Widget* root, const tUserCharaOne* chara) {
    TextBMFont* text = GetText(root, "txt_luck");
    if (!text || !chara) return;
    SetLuckTxt(text, chara);
    // The mark is a child of the text and may be missing. It uses the same comparison as the
    // colour, so that both change together.
    if (auto* mark = CAppUIUtil::GetTextOrNull(text, "txt_max"))
        mark->setVisible(chara->Luck() >= LuckMax(chara->FindParam()));
}

bool SetElementIcon(ImageView* image, int element) {
    // False for a missing image as well as for a texture that didn't load.
    return image && image->loadTexture(CGameTool::ElementIconStr(element), PictureSource::Frame);
}

bool SetElementIcon(Widget* root, std::string_view name, int element) {
    return SetElementIcon(GetImage(root, name), element);
}

// The image serves as a template for the stars, which become its siblings. Stars of an earlier
// call are found by name and removed first, so a parent can hold one row, and the image itself
// must not bear that name or it would be removed too.
bool SetRareImg(ImageView* image, const CCharaOriginalStatus& status) {
    Node* parent = image ? image->getParent() : nullptr;
    if (!parent) return false;
    while (Node* earlier = parent->getChildByName(kStar)) earlier->removeFromParent();

    unsigned now = 0, last = 0;
    status.CalcEvolveStage(&now, &last);
    // Loaded before measuring, since the width of this picture sets the distance between the
    // stars.
    image->loadTexture("UI/icn_rar01.png");
    image->setVisible(false);
    float width = image->getContentSize().width * image->getScaleX();
    // Centres the row on the image and starts it on a whole number: at x = 100, with width 20 and
    // last = 3, it starts at 70 and the stars stand at 70, 90, 110 and 130.
    float start = std::trunc(image->getPositionX() - last * width / 2);
    // last is included, so last = 3 makes four stars; with now = 1 the first two are full and the
    // other two hollow.
    for (unsigned i = 0; i <= last; ++i) {
        auto* star = static_cast<ImageView*>(image->clone());
        star->setName(kStar);
        if (i > now) star->loadTexture("UI/icn_rar02.png");
        // The template was hidden before it was cloned, so the star is switched on explicitly.
        star->setVisible(true);
        star->setPositionX(start + i * width);
        parent->addChild(star);
    }
    return true;
}

bool SetRareImg(Widget* root, std::string_view name, const CCharaOriginalStatus& status) {
    return SetRareImg(GetImage(root, name), status);
}

void SetCharaIconAsyncLoad(ImageView* image, const tCharaParam* record) {
    if (!image) return;
    // The loader is found again by its name, so that repeated calls for one image reuse it instead
    // of piling up children. A null record leaves its data as it was.
    auto* loader = dynamic_cast<CAsyncLoadCharaIconWidget*>(image->getChildByName(kIconLoader));
    if (!loader) image->addChild(loader = CAsyncLoadCharaIconWidget::create(), 0, kIconLoader);
    if (record) loader->SetData(record, "");
}

void SetUserIconAsyncLoad(ImageView* image, const tProfileData* player) {
    if (image && player) CImageTrait::SetData(image, image->getName(), *player);
}

unsigned CalcUseGem(Time left) {
    constexpr Time kSecondsForGem = 3000;
    // Adding 2999 before the division rounds up: 1 and 3000 seconds cost 1, 3001 cost 2. Nothing
    // left, or a negative time, costs 0.
    return (std::max<Time>(left, 0) + kSecondsForGem - 1) / kSecondsForGem;
}

unsigned CalcPercentMax(unsigned percent, unsigned max) {
    // The fraction is cut off: 50 percent of 75 gives 37. Percentages above 100 aren't capped, so
    // 150 percent of 40 gives 60.
    return static_cast<uint64_t>(percent / 100.0f * max);
}

void SetStringByComma(TextBMFont* text, int value) {
    if (text) text->setString(CAppTool::StringConvertByComma(value));
}

std::string NoToRareStr(int rarity) {
    std::string stars;
    // Rarity counts from 0, which still gets one star; a negative one gets none.
    for (int i = 0; i <= rarity; ++i) stars += gRankList_Text_Star_ON;
    return stars;
}

std::string GetRemainTime(Time seconds) {
    // 5 gives "05" and 60 still gives "60"; the other format starts at 61.
    return seconds <= 60 ? FormatText("%02d", seconds)
                         : CAppTool::RemainingTimeBySecond(seconds, CAppTool::kAsHoursAndMinutes);
}

bool CheckValidAwakeWild(const tUserCharaOne& chara, unsigned rarity, unsigned element) {
    auto* record = chara.FindParam();
    auto* base = record ? record->FindBaseParam() : nullptr;
    // base is null when the record is, so this one test covers both.
    return base && record->IsAwakeWild() && record->rare == rarity && base->element == element;
}

std::shared_ptr<tUserCharaOne> GetCharaOneFromUniqId(const std::string& uniqueId,
                                                     const Records<tUserCharaOne>* charas) {
    if (!charas) return nullptr;
    // Goes through the list one by one and answers the first match. The entries themselves must
    // not be null.
    for (auto& chara : *charas)
        if (chara->UniqueId() == uniqueId) return chara;
    return nullptr;
}

Function JustOnceFunc(Function function) {
    // Copying a std::function copies its captures, so the slot sits behind a shared pointer;
    // otherwise each copy could run once.
    return [slot = std::make_shared<Function>(std::move(function))] { callOnce(*slot); };
}

std::function<bool()> JustOnceFunc2(std::function<bool()> function) {
    return [slot = std::make_shared<std::function<bool()>>(std::move(function))] {
        // The slot is emptied before the call, so a function that calls its own guard gets false
        // instead of running again. What it captured is released when this call is over.
        auto taken = std::exchange(*slot, nullptr);
        return taken && taken();
    };
}

Function SecondTimeFunc(Function function) {
    return [function = std::move(function), called = std::make_shared<bool>()] {
        // The flag starts as false and is set by the first call. The function then runs on the
        // second call and on each later one, not just once.
        if (std::exchange(*called, true) && function) function();
    };
}

CNetParam* CreateNetParamUpdateDeck(Ref* owner, Function then) {
    return CNetParam::create(owner, [then = std::move(then)] {
        // The deck data is told first, so that `then` already finds the decks marked as sent.
        CCharaDeckUtil::OnDecksSent();
        if (then) then();
    });
}

void FamilyTreeCommunication(const std::string& userId, const tUserCharaOne& chara, CNetParam* param) {
    // There is one shared tree object, so the fields have to be filled before the push, and
    // another call overwrites them.
    tUserTree& tree = tUserTree::Instance();
    tree.sendUserId = userId;
    tree.sendSlotId = chara.slotId;
    tree.sendUqId = chara.UniqueId();
    CSceneManager::SafePush("tree_only_t", param);
}

void CallFeedTutorial(Function onClosed) {
    CTutorialUtil::CreateTutorial(CTutorialUtil::kFeeding, std::move(onClosed));
}

}  // namespace nsCharaHelper

namespace nsCharaDetailHelper {
namespace {

// The flag and the parameters go together; clearing one alone would leave a pending state without
// its data, or the reverse.
void dropPending() {
    tUserChara::Instance().isSendPending = false;
    tUserChara::Instance().ClearSendingParam();
}

}  // namespace

CNetParam* CreateNetParam_CharaUpdate(std::function<void()> onSuccess) {
    // Success drops nothing here. Whoever passes onSuccess clears the pending state, as the
    // function from CreateCharaCommunicateFunc does.
    return CNetParam::create(nullptr, std::move(onSuccess), dropPending, dropPending);
}

std::function<void()> CreateCharaCommunicateFunc(std::function<void()> action) {
    return [action = std::move(action)] {
        CAppCall::RegistOnce([action] {
            // The action comes before the drop, so that it can still read the pending parameters.
            // They are dropped even without an action.
            if (action) action();
            dropPending();
        });
    };
}

CCommonDialog* GetColossemuWarningDialog() {
    auto* dialog = CCommonDialog::create(CCommonDialog::nType::Single, CCommonDialog::kOnce);
    CAppUIUtil::SetText(dialog->GetRoot(), "txt_main",
                        tStringParam::ValueConvertByBR("Colosseum_Warning_Simple"), true);
    dialog->ButtonText(CCommonDialog::nButton::First, tStringParam::Value("gCommonText_OK"));
    // The button does no more than close the dialog, so the caller has no answer to handle.
    dialog->CloseOnTap(1, Se::Decide);
    return dialog;
}

}  // namespace nsCharaDetailHelper
