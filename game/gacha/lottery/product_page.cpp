// The buttons with which a gacha is drawn.
#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/gacha/lottery/products.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/number.h"

using namespace CAppUIUtil;
using CGachaPurchase::OnPurchase;

namespace {

// In the order of the texts from MakePopTexts: ShowOffer pairs them by index, so both must keep
// the same length.
constexpr const char* mPopTags[] = {"panel_pop_0", "panel_pop_1", "panel_pop_2"};

// False, and the button takes no taps, when there is nothing to pay with.
bool BindPurchase(Button* button, const tGachaDetailParam* detail, const OnPurchase& onPurchase) {
    if (!button) return false;
    if (!detail || !tItemParam::Find(detail->useItem)) {
        button->setEnabled(false);
        return false;
    }
    // The handler keeps a copy of the callback but only a pointer to the detail, so the detail
    // must outlive the button.
    OnTap(button, Se::None, [onPurchase, detail] { onPurchase(detail); });
    SetText(button, "txt_gacha_1", std::to_string(detail->useCount));
    return true;
}

void BuildDecisionPop(Button* button, const char* tag, const std::string& text) {
    // An empty text hides the balloon and stops here, so no animation is started on it.
    Widget* pop = Show(button, tag, !text.empty());
    if (text.empty()) return;
    CStringTrait::SetValue(GetText(pop, "txt_pop"), CStringTrait::Escape(text));
    CAppActionUtil::BalloonScaling(GetImage(pop, "img_pop_control"), 1.2f, 0.95f);
}

void ShowOffer(Button* button, const tGachaDetailParam& detail) {
    // The item is used without a check. Call this only after BindPurchase has returned true for
    // the same detail, which proves that the item exists.
    SetImageAuto(button, "img_stn", tItemParam::Find(detail.useItem)->GetImagePath(1));
    SetText(Show(button, "img_pop_d", !detail.deals.empty()), "txt_pop", detail.deals.str());
    std::array<std::string, 3> texts = CGachaPurchase::MakePopTexts(detail);
    for (size_t i = 0; i < texts.size(); ++i) BuildDecisionPop(button, mPopTags[i], texts[i]);
}

void ShowLotCount(Button* button, int count, UINumber::Selector digits) {
    ImageView* model = GetImage(button, "img_txt_num");
    if (!model) return;
    // A negative count is shown as 0. The number of digits fixes the widget's places: 10 gets two,
    // 5 gets one.
    auto value = static_cast<unsigned>(std::max(count, 0));
    auto* number = UINumberWidget::create(model, std::to_string(value).size(), UINumber::kCenter,
                                          /*showZeros=*/false, /*clamp=*/false);
    button->addChild(number);
    number->SetTextureSelector(std::move(digits));
    number->SetValue(value);
}

// The text is "picture;child": the button's frame takes the colour of that child.
void MakePurchaseButton(Button* button, const tGachaProduct& product) {
    std::string key = std::string("GachaPurchaseButton") + product.identifier;
    // A value like "frame;child" sets the texture "frame.png" and colours "img_frame_1" like the
    // widget "child". Unless there are exactly two parts, the button keeps the look of its layout.
    auto look = CStringTrait::Split(tStringParam::Value(key.c_str()), CStringTrait::Pattern{";"});
    if (look.size() != 2) return;
    SetTextureWithPList(button, look[0] + ".png", "", /*normalOnly=*/true, /*fitInsets=*/true);
    if (Widget* source = look[1].empty() ? nullptr : GetWidget(button, look[1]))
        SetColor(button, "img_frame_1", source->getColor());
}

void BuildTwoButtons(Layout* page, const tGachaProduct& product, const CGachaTrait::Details& selection,
                     const OnPurchase& onPurchase) {
    Button *first = GetButton(page, "button_gacha_1"), *second = GetButton(page, "button_gacha_2");
    // The first entry is read unchecked, because CreateLayout lets no empty selection through. The
    // first button keeps the layout's look and passes no selector for its digits.
    if (BindPurchase(first, selection[0], onPurchase)) {
        ShowOffer(first, *selection[0]);
        ShowLotCount(first, selection[0]->lotCount, nullptr);
    }
    // With a single detail the second button is hidden. The size is tested again before the second
    // entry is read.
    Show(second, selection.size() > 1);
    if (selection.size() > 1 && BindPurchase(second, selection[1], onPurchase)) {
        MakePurchaseButton(second, product);
        ShowOffer(second, *selection[1]);
        // The second button takes its digits from pictures of its own: 7 becomes "num_gld07.png".
        ShowLotCount(second, selection[1]->lotCount,
                     [](unsigned digit) { return FormatText("num_gld%02d.png", digit); });
    }
}

void BuildStepButton(Button* button, const tGachaDetailParam* step, const OnPurchase& onPurchase) {
    if (!BindPurchase(button, step, onPurchase)) return;
    ShowOffer(button, *step);
    // The part behind the 'S' is the step: "S3" shows "num_stp03.png". Other categories leave the
    // picture as it is.
    if (std::string category = step->category; category.starts_with('S'))
        SetImageAuto(button, "img_num",
                     FormatText("num_stp%02d.png", CStringTrait::Convert<int>(category.substr(1))));
}

}  // namespace

// Returns null when the gacha has no product, when nothing is selected or when the layout is not
// found, so the caller must check. The product's kind then decides how many details are used: Two
// takes up to two, the others only the first.
Layout* CGachaPurchase::CreateLayout(const tGachaParam& gacha, const CGachaTrait::Details& selection,
                                     const OnPurchase& onPurchase) {
    const tGachaProduct* product = tGachaProduct::Find(gacha);
    // It goes into the top's layout, which is in its place already.
    Layout* page = product && !selection.empty() ? CAppTool::pWidgetLayout(product->layout, 0) : nullptr;
    if (!page) return nullptr;
    switch (product->buttons) {
        case tGachaProduct::Buttons::Two:
            BuildTwoButtons(page, *product, selection, onPurchase);
            break;
        case tGachaProduct::Buttons::Step:
            BuildStepButton(GetButton(page, "button_gacha_1"), selection[0], onPurchase);
            break;
        case tGachaProduct::Buttons::Plain:
            // A plain button gets its price and its tap, but no item picture, balloons or lot
            // count.
            BindPurchase(GetButton(page, "button_gacha_1"), selection[0], onPurchase);
            break;
    }
    return page;
}
