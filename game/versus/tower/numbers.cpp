/*
 * Draws values with digit pictures and keeps one UINumber for each image, so a repeated Show just
 * sets the value unless it brings its own digits.
 */
#include "game/versus/tower/numbers.h"

#include "game/data/master/string_param.h"
#include "game/ui/layout/find.h"
#include "game/ui/layout/string_trait.h"

CTowerChallengeUtility::CTowerChallengeUtility()
    : digitCount_(tConstParam::Value("Tower.Challenge.Floor.Digit", 5)) {
    // Entries are parted by "|", each a picture name's beginning and its margin, as in
    // "num_a,-4|num_b,2". Without a comma, front and back are the same piece, so the name itself
    // is parsed as the margin.
    for (auto& entry :
         CStringTrait::Split(tStringParam::ValueConvertByBR("Tower.Challenge.Number.Margin"), "|")) {
        auto pieces = CStringTrait::Split(entry, ",");
        if (!pieces.empty()) margins_.emplace(pieces.front(), std::strtof(pieces.back().c_str(), nullptr));
    }
}

void CTowerChallengeUtility::Show(Widget* panel, const char* name, unsigned value,
                                  UINumber::Selector digits) {
    ImageView* image = CAppUIUtil::GetImage(panel, name);
    if (!image) return;
    auto& number = numbers_[image];
    // A number draws only a new value, so one in other digits begins anew.
    if (!number || digits) {
        number = nullptr;
        number = std::make_unique<UINumber>();
        // The first match is the longest one: "num_ab" sorts before "num_a" in the descending map,
        // so the more specific margin wins.
        auto margin = std::ranges::find_if(
            margins_, [&](auto& each) { return image->getPictureName().starts_with(each.first); });
        number->Initialize(image, digitCount_, UINumber::kCenter, /*showZeros=*/false, /*clamp=*/false);
        if (margin != margins_.end()) number->SetMargin(margin->second);
        number->SetTextureSelector(std::move(digits));
    }
    number->SetValue(value);
}
