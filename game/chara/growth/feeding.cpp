// The two pages of food: a food is dragged from its page onto the alien. One that can't be fed is grey, and a
// tap on it shows where it is to be had.
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/chara/detail/part.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/helper.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/rounded_bar.h"

using namespace CAppUIUtil;
using namespace nsCCharaFeeds;

namespace nsCharaParts {
namespace {

// What sets one page apart from the other; the class below holds the shared behaviour. An index
// `food` stands for the same food in `icons` and in the items of the meal, so a page needs at
// least as many icons as its meal has items.
struct tFoodPage {
    const char* page;
    const char* gauge;
    std::vector<const char*> icons;
    tMeal (*nextMeal)(const CCharaOriginalStatus&);
    void (*feed)(int slotId, const tMeal&, unsigned food);
    bool changesColor;  // of the gauge, as it fills
};

const tFoodPage kPersonalityFood{
    "panel_grow_food",   "img_bar_food",  {"img_icon_1", "img_icon_2", "img_icon_3"},
    NextPersonalityMeal, FeedPersonality, true};
// The single food sits in the widget "img_icon_2", so index 0 leads there and not to "img_icon_1".
const tFoodPage kLevelFood{"panel_grow_special", "img_bar_special", {"img_icon_2"},
                           NextLevelMeal,        FeedLevel,         false};

class CPartsFeedBase : public CCharaDetailPartsUI {
public:
    // Only keeps the pointer, so the page description has to outlive the part; the two constants
    // above do. Init() reads it and therefore has to come later.
    bool init(const tFoodPage* kind) {
        kind_ = kind;
        return true;
    }
    using Node::init;

    void Init() override;
    void ReInit(eUpdateType) override;

private:
    void ShowFood(unsigned food);
    void Drag(unsigned food, Widget* icon, Widget::TouchEvent event);
    void PickUp(unsigned food);

    const tFoodPage* kind_ = nullptr;
    Widget *page_ = nullptr, *gauge_ = nullptr;
    ImageView* carried_ = nullptr;
    UIRoundedLoadingBar* bar_ = nullptr;
    tMeal meal_;
};

// Does what is needed once: finds the widgets, builds the gauge and starts the arrows. Everything
// that depends on the alien's state is left to ReInit, which it calls last, when the widgets are
// known.
void CPartsFeedBase::Init() {
    page_ = GetWidget(Root(), kind_->page);
    gauge_ = GetWidget(page_, kind_->gauge);
    bar_ = UIRoundedLoadingBar::create(GetLoadingBar(gauge_, "bar_1"), true);
    if (bar_ && kind_->changesColor) {
        // Each picture holds from its percentage up to the next one: at 45 the gauge wears
        // "bar_bar05.png".
        for (auto [from, picture] :
             {std::pair{0, "bar_bar02.png"}, {31, "bar_bar05.png"}, {61, "bar_bar01.png"}})
            bar_->RegistTextureSet(from, picture, PictureSource::Frame);
    }
    carried_ = GetImage(Root(), "img_icon_move");
    CAppUIUtil::Show(carried_, false);
    for (const char* icon : kind_->icons)
        CAppActionUtil::CursorUDMove(GetImage(GetImage(page_, icon), "img_yaji1"));
    OnTap(FindWidget(page_, "button_help"), Se::Tap, [] { nsCharaHelper::CallFeedTutorial(nullptr); });
    ReInit(kRefresh);
}

// Replaces meal_ as a whole. Drag and PickUp read it later, so what is fed is the meal whose
// figures are on display.
void CPartsFeedBase::ReInit(eUpdateType) {
    meal_ = kind_->nextMeal(Status());
    SetText(page_, "txt_use", meal_.left ? std::to_string(meal_.needed) : "--");
    for (unsigned food = 0; food < meal_.items.size(); ++food) ShowFood(food);

    SetText(gauge_, "txt_1", tStringParam::ValueWithFormat("gChara_Feed_Remain", meal_.left));
    // The full gauge is what was eaten plus what is left: 30 eaten and 70 left make 30 percent.
    if (bar_) bar_->setPercent(GetPercent(meal_.eaten, meal_.eaten + meal_.left));
}

void CPartsFeedBase::ShowFood(unsigned food) {
    const std::string& itemId = meal_.items[food];
    auto* item = tItemParam::Find(itemId.c_str());
    ImageView* icon = GetImage(page_, kind_->icons[food]);
    if (!item || !icon) return;

    int usable = tUserChara::Instance().CalcUseItemValue(itemId);
    // Two separate reasons stop a feeding. With 5 needed and 3 usable the count is red and the
    // icon grey; with 8 usable but nothing left to eat the count stays white and the icon is still
    // grey.
    bool isShort = usable < meal_.needed, canFeed = !isShort && meal_.left;
    icon->loadTexture(item->GetIconPath());
    icon->setColor(canFeed ? Color3::kWhite : Color3::kGray);
    CAppUIUtil::Show(GetImage(icon, "img_yaji1"), canFeed);
    SetText(icon, "txt_icn_num1", FormatText(isShort ? "x$c{RED}%d" : "x$c{WHITE}%d", usable), true);

    // The lambda takes its own copy of the id, because itemId refers into meal_.items, which the
    // next ReInit replaces.
    OnTap(icon, Se::Tap, [this, itemId] { Actions().obtainItem(itemId); });
    if (canFeed && carried_)
        icon->setTouchFunction(
            [this, food](Widget* sender, Widget::TouchEvent event) { Drag(food, sender, event); });
}

// The food floats above the finger, which would hide it.
void CPartsFeedBase::Drag(unsigned food, Widget* icon, Widget::TouchEvent event) {
    using enum Widget::TouchEvent;
    // The handler is only installed when carried_ exists, so it is used here without a check. The
    // new picture is loaded before the height is read, as the foods may differ in size.
    if (event == Began) PickUp(food);
    float height = carried_->getContentSize().height;
    carried_->setVisible(event == Began || event == Moved);
    if (carried_->isVisible()) {
        Vec2 finger = event == Began ? icon->getTouchBeganPosition() : icon->getTouchMovePosition();
        // For a picture 100 high the centre floats 75 above the finger, which leaves 25 between
        // the finger and its lower edge.
        return carried_->setPosition(carried_->getParent()->toLocal(finger) + Vec2{0, height * 0.75f});
    }
    Widget* alien = GetWidget(Root(), "panel_food");
    // The drop is judged by a point inside the floating picture, not by the finger: 50 above it
    // for a height of 100. Off the alien, nothing is fed.
    if (!alien || !alien->hitTest(icon->getTouchEndPosition() + Vec2{0, height / 2})) return;
    gPlaySE("se_112_eat");
    // The food is fed first, then the screen is told, so that a refresh finds the new state.
    kind_->feed(Chara().slotId, meal_, food);
    Actions().update(kFed);
}

// Shows the amount that one feeding takes, not the amount owned.
void CPartsFeedBase::PickUp(unsigned food) {
    gPlaySE("se_113_throw");
    if (auto* item = tItemParam::Find(meal_.items[food].c_str()))
        carried_->loadTexture(item->GetImagePath(1));
    SetText(carried_, "txt_icn_1", std::to_string(meal_.needed));
}

}  // namespace

CCharaDetailPartsUI* MakePartsFeed() { return makeRef<CPartsFeedBase>(&kPersonalityFood); }
CCharaDetailPartsUI* MakePartsSpFeed() { return makeRef<CPartsFeedBase>(&kLevelFood); }

}  // namespace nsCharaParts
