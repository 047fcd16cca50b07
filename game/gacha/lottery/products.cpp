/*
 * Decides which ways to draw a gacha offers at the moment. The table kProducts gives each kind a
 * page and a select function; tGachaProduct::Find looks up the row, SelectRecords runs its
 * function over the details, and IsUsedUp judges the outcome. The select functions compare the
 * player's purchase count with the limits of a way, so their answer can change after a draw and
 * has to be asked for again. MakePopTexts stands apart from this and joins the texts of one way
 * with those kept in tUserGacha.
 */
#include "game/gacha/lottery/products.h"

#include "game/data/user/goods/gacha.h"

namespace {

using CGachaTrait::Details;
using CGachaTrait::GetPurchaseNumber;
using Buttons = tGachaProduct::Buttons;
using ByCategory = std::map<std::string, const tGachaDetailParam*>;

// Dereferences `detail`, so it must not be null. A limitCount of 0 gives null here, as no count is
// below 0; a caller that takes 0 as unlimited has to test that first.
const tGachaDetailParam* IfAvailable(const tGachaDetailParam* detail) {
    return GetPurchaseNumber(*detail) < static_cast<unsigned>(detail->limitCount) ? detail : nullptr;
}

// Category "F2" is what stands in for "2" the first times.
struct tCategories {
    // Both are keyed by the bare category, "F2" being filed in `first` under "2", so that one key
    // finds the pair. Of two details with the same category the later one stays.
    ByCategory plain, first;

    explicit tCategories(const Details& details) {
        for (const tGachaDetailParam* detail : details) {
            std::string category = detail->category;
            (category.starts_with('F') ? first[category.substr(1)] : plain[category]) = detail;
        }
    }
};

// With "1", "2" and an "F1" of limit 1, the selection is F1 and 2 before the first purchase, then
// 1 and 2. A way that is used up is dropped, not set to null, so the others stay on offer.
Details SelectNormal(const Details& details) {
    auto [plain, first] = tCategories(details);
    Details selection;
    for (auto& [category, detail] : plain) {
        // `contains` has to come first: operator[] would insert a null, which IfAvailable would
        // dereference.
        if (first.contains(category) && IfAvailable(first[category]))
            selection.push_back(first[category]);
        else if (detail->limitCount == 0 || IfAvailable(detail))
            selection.push_back(detail);
    }
    return selection;
}

// Unlike SelectNormal, this leaves a null for a way that is used up, and one null is enough for
// IsUsedUp to reject the whole gacha.
Details SelectCampaign(const Details& details) {
    auto [plain, first] = tCategories(details);
    Details selection;
    for (auto& [category, detail] : plain.empty() ? first : plain)
        selection.push_back(IfAvailable(first.contains(category) ? first[category] : detail));
    return selection;
}

// In the order of their texts, in which "S10" comes before "S2".
Details SelectStep(const Details& details) {
    ByCategory steps;
    for (const tGachaDetailParam* detail : details) steps[detail->category.str()] = detail;
    // With a nextCount of 1 in both S1 and S2, one purchase of S1 makes 1 < 1 false and S2 is
    // next. Once all steps are passed, the empty result counts as used up.
    for (auto& [category, step] : steps) {
        if (GetPurchaseNumber(*step) < static_cast<unsigned>(step->nextCount)) return {step};
    }
    return {};
}

Details SelectTutorial(const Details& details) {
    return details.empty() ? Details{} : Details{IfAvailable(details.front())};
}

constexpr const char *kNormalPage = "UI/gacha_top_01_4.json", *kStepPage = "UI/gacha_top_02_4.json";

// Find searches by `kind`, not by position. Rows that end with the buttons keep the default
// ratesScene.
const tGachaProduct kProducts[] = {
    {0, "Premium", kNormalPage, SelectNormal, Buttons::Two},
    {1, "Stepup", kStepPage, SelectStep, Buttons::Step, "gacha_stepup_w"},
    {2, "Tutorial", "UI/gacha_top_03_4.json", SelectTutorial, Buttons::Plain},
    {3, "Ticket", kNormalPage, SelectNormal, Buttons::Two},
    {4, "Animal", kNormalPage, SelectNormal, Buttons::Two},
    {5, "Insect", kNormalPage, SelectNormal, Buttons::Two},
    {6, "Machine", kNormalPage, SelectNormal, Buttons::Two},
    {7, "Mystery", kNormalPage, SelectNormal, Buttons::Two},
    {8, "Festival", kNormalPage, SelectNormal, Buttons::Two},
    {9, "Collabo", kStepPage, SelectStep, Buttons::Step, "gacha_stepup_w"},
    {10, "Limited", kNormalPage, SelectNormal, Buttons::Two},
    {11, "Campaign", "UI/gacha_top_04.json", SelectCampaign, Buttons::Two},
};

// What the server has to say about this way to draw.
std::vector<std::string> SelectExtendTexts(const tGachaDetailParam& detail) {
    for (const tGachaExtendData& extend : tUserGacha::Instance().extends) {
        if (extend.gachaId != detail.id) continue;
        std::vector<std::string> texts;
        // An empty text gets no colour code, since it would then no longer be empty and its
        // balloon would show.
        for (const std::string& text : extend.texts) texts.push_back(text.empty() ? "" : "$c{YELLOW}" + text);
        return texts;
    }
    return {};
}

}  // namespace

const tGachaProduct* tGachaProduct::Find(const tGachaParam& gacha) {
    auto* product = std::ranges::find(kProducts, gacha.kind, &tGachaProduct::kind);
    return product == std::end(kProducts) ? nullptr : product;
}

// An unknown kind gets its details back unfiltered.
Details CGachaPurchase::SelectRecords(const tGachaParam& gacha, const Details& details) {
    const tGachaProduct* product = tGachaProduct::Find(gacha);
    return product ? product->select(details) : details;
}

bool CGachaPurchase::IsUsedUp(const Details& selection) {
    return selection.empty() || std::ranges::count(selection, nullptr) > 0;
}

std::array<std::string, 3> CGachaPurchase::MakePopTexts(const tGachaDetailParam& detail) {
    constexpr std::string_view kBreak = "[BR]";
    std::array<std::string, 3> texts{detail.decision[0].str(), detail.decision[1].str()};
    // "A[BR]B" becomes "B": what remains is the text after the last break.
    if (size_t last = texts[0].rfind(kBreak); last != std::string::npos)
        texts[0].erase(0, last + kBreak.size());
    // Texts from the server start in the second balloon if the detail leaves it empty, else in the
    // third; those beyond the third are dropped.
    size_t pop = texts[1].empty() ? 1 : 2;
    for (const std::string& text : SelectExtendTexts(detail)) {
        if (pop < texts.size()) texts[pop++] = text;
    }
    return texts;
}
