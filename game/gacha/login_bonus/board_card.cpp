/*
 * Draws a login board from a list of slots and animates it: the stamp of a day, and the slide to
 * another page. Initialize must come first, since it keeps the panel and leadsIn_ for the other
 * methods. PlayDateStamp holds its stamps in stamps_ until the slide removes them and draws the
 * new slots through Initialize. Both animations report their end through a callback, which is also
 * called, at once, when the layout they need is missing.
 */
#include "game/gacha/login_bonus/board_card.h"

#include "engine/action/actions.h"
#include "engine/action/easing.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/ui/dialog/anime.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae.h"

using namespace CAppUIUtil;

namespace {

// A whole turn takes 0.3 + 0.15 + 0.3 = 0.75 seconds.
constexpr float kSlideWay = 640, kSlideSeconds = 0.3f, kPauseSeconds = 0.15f;

// Slot 0 is img_icn_01 and slot 9 is img_icn_10. A null result ends the loop in Initialize.
ImageView* findSlot(Widget* panel, int slot) {
    return GetOrNull<ImageView>(panel, FormatText("img_icn_%02d", slot + 1));
}

// The piece of the line that leads to a slot.
Widget* findLine(Widget* panel, int slot) {
    return FindWidget(FindWidget(panel, "panel_light_on"), FormatText("img_line%d", slot));
}

}  // namespace

void nsLoginBonus::InitDateIconCommon(ImageView* image, const char* text, const std::string& rewardId,
                                      int count) {
    // Items are tried before spaceships. An id that is neither leaves the picture as it was, but
    // the count is still written.
    if (auto* item = tItemParam::Find(rewardId.c_str()))
        SetImageAuto(image, item->GetIconPath());
    else if (auto* ship = tSpaceshipParam::Find(rewardId.c_str()))
        SetImageAuto(image, ship->GetIconPath());
    SetTextNumber(image, text, "x%d", count);
}

void nsLoginBonus::MarkToday(Widget* board, const Widget* slot) {
    Widget* mark = FindWidget(board, "img_today");
    if (!mark || !slot) return;
    // The position is copied as it is, so the mark and the slot must be placed in the same parent
    // space.
    mark->setPosition(slot->getPosition());
    mark->setVisible(true);
    BlinkAnime(mark, /*period=*/1.5f, 190, 255);
}

// Defined here because the header only declares CAppXae and Widget, while destroying the RefPtr
// members needs the full types.
CLoginBonusOnce::CLoginBonusOnce() = default;
CLoginBonusOnce::~CLoginBonusOnce() = default;

int CLoginBonusOnce::Initialize(Widget* panel, int64_t day, const nsLoginBonus::Slots& slots, bool leadsIn) {
    panel_ = panel;
    leadsIn_ = leadsIn;
    int today = -1;
    Widget* box = GetImage(panel, "img_frm_box");
    CAppUIUtil::Show(FindWidget(box, "img_today"), false);
    for (int i = 0; ImageView* image = findSlot(box, i); ++i) {
        // Hides the pictures that have no slot, as the last page may hold fewer slots than the
        // panel has places.
        image->setVisible(i < std::ssize(slots));
        if (!image->isVisible()) continue;
        auto [reward, slotDay] = slots[i];
        SetText(image, "txt_day", FormatText(gLoginBonus_Days, slotDay));
        nsLoginBonus::InitDateIconCommon(image, "txt_kake", reward->rewardId, reward->count);
        CAppUIUtil::Show(image, "img_icn_bk", slotDay < day);
        CAppUIUtil::Show(image, "img_icn_zmi", slotDay < day);
        // When two slots fall on this day the last one is answered, and the caller looks back for
        // the other.
        if (slotDay == day) today = i;
    }
    InitGauge(day, slots);
    return today;
}

void CLoginBonusOnce::InitGauge(int64_t day, const nsLoginBonus::Slots& slots) {
    int lit = 0;
    // Runs on past the slots while there are lines, so that lines left over from a longer page are
    // hidden too.
    for (int i = 0; i <= std::ssize(slots) || findLine(panel_.get(), i); ++i) {
        bool isLit = i < std::ssize(slots) && slots[i].day < day;
        lit += isLit;
        CAppUIUtil::Show(findLine(panel_.get(), i), isLit && (leadsIn_ || i > 0));
    }
    // On day 2 of a week one slot lies before today and this is shown; on day 3 there are two and
    // it is hidden.
    CAppUIUtil::Show(FindWidget(panel_.get(), "img_pochi"), lit <= 1);
    CAppUIUtil::Show(FindWidget(panel_.get(), "img_line10_2"), leadsIn_);
}

void CLoginBonusOnce::MarkToday(int slot) {
    nsLoginBonus::MarkToday(panel_.get(), findSlot(panel_.get(), slot));
}

void CLoginBonusOnce::PlayDateStamp(int slot, Done done) {
    CAppUIUtil::Show(findSlot(panel_.get(), slot), "img_icn_bk", true);
    Layout* place = GetLayout(panel_.get(), FormatText("panel_icn_%02d", slot + 1));
    if (!place) return done();
    CAppXae* stamp = CAppXae::create("lf002_001");
    // Kept so that the turn to the next page can take it off again.
    stamps_.push_back(stamp);
    place->addChild(stamp);
    stamp->EndDelegate([this, slot, done] {
        // The line waits for the stamp to end and follows the rule of InitGauge: the one to slot 0
        // needs a page before it.
        if (leadsIn_ || slot > 0) CAppUIUtil::Show(findLine(panel_.get(), slot), true);
        done();
    });
    stamp->Play();
}

void CLoginBonusOnce::PlaySwitchDateBorad(nsLoginBonus::Slots slots, Done done) {
    Layout* board = GetLayout(panel_.get(), "panel_board");
    if (!board) return done();
    float y = board->getPositionY();
    // Runs in the middle of the turn, when the board stands at -640. It moves the board to 640, so
    // that it comes back from the other side, and draws the new slots with day 0, which none of
    // them lies before.
    auto turn = [this, board, slots] {
        board->setPositionX(kSlideWay);
        for (auto& stamp : std::exchange(stamps_, {})) stamp->removeFromParent();
        Initialize(panel_.get(), 0, slots, /*leadsIn=*/true);
    };
    board->runAction(Sequence::create({Ease::create(kBackIn, MoveTo::create(kSlideSeconds, {-kSlideWay, y})),
                                       Call::create(turn), Wait::create(kPauseSeconds),
                                       Ease::create(kBackOut, MoveTo::create(kSlideSeconds, {0, y})),
                                       Call::create(std::move(done))}));
}
