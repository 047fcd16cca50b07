/*
 * Gives the guide a voice in a battle by joining the lines of one occasion to the balloon used at
 * home. The balloon is built when the node enters its panel, so a Start before that says nothing.
 * Start leaves the priority of its line in spoken_, and Progress uses it to silence that line when
 * the timer has run out.
 */
#include "game/battle/ui/commentary.h"

#include "game/battle/actor/targetable.h"
#include "game/battle/rules/utility.h"
#include "game/data/master/string_param.h"
#include "game/home/commentary.h"
#include "game/ui/layout/find.h"
#include "game/ui/layout/string_trait.h"

namespace nsBattle::nsUI {

CCommentary::CCommentary() = default;
CCommentary::~CCommentary() = default;

CCommentary* CCommentary::create(int occasion) {
    auto* commentary = makeRef<CCommentary>();
    commentary->initWithOccasion(occasion);
    return commentary;
}

void CCommentary::onEnter() {
    auto* panel = dynamic_cast<Layout*>(getParent());
    // A second entry keeps the balloon that is already built.
    if (!panel || speech_) return;
    constexpr std::string_view kMark = "json:";
    Widget* marked =
        CAppUIUtil::find(panel, [&](Widget* widget) { return widget->getName().starts_with(kMark); });
    // Skips the five characters of the mark, so that json:abc hands over abc; without a marked
    // widget it hands over null.
    speech_ = std::make_unique<CHomeCommentary>(nullptr,
                                                marked ? marked->getName().c_str() + kMark.size() : nullptr);
    speech_->Initialize();
    speech_->BuildView(panel, 0);
    speech_->RebuildView(panel, 0);
    speech_->UpdateView(nullptr, 0);  // nothing is being said yet
}

void CCommentary::Start(int event, int situation, const tRenamer& names) {
    auto* line = lines_.Find(event, situation,
                             [](int chance) { return nsUtility::gDrawLots(static_cast<float>(chance)); });
    if (!line || !speech_) return;
    speech_->Start(line->priority,
                   CStringTrait::Replace(tStringParam::StringConvertByBR(line->text.c_str()), names));
    timer_.Initialize(3);
    spoken_ = line->priority;
}

void CCommentary::Start(int event, int situation, const nsCharacter::CTargetable* actor) {
    Start(event, situation,
          actor ? tRenamer{{"${ユーザー}", actor->User()}, {"${エイリアン}", actor->Name()}} : nEmptyRenamer);
}

void CCommentary::Progress(float time) {
    if (!speech_) return;
    speech_->UpdateView(nullptr, 0);
    timer_.Update(time);
    // IsTime holds while the three seconds run. The exchange empties spoken_, so Stop comes once
    // for a line and not in every later step.
    if (spoken_ && !timer_.IsTime()) speech_->Stop(*std::exchange(spoken_, std::nullopt));
}

}  // namespace nsBattle::nsUI
