/*
 * Keeps a row of aliens on one panel and shows at most one of them. SetList adds an entry with a
 * hidden model, ChangeSpine makes the one at current_ visible, and flicks or arrows move through
 * the row in a circle. Since current_ is an index into entries_, a removal can leave it at another
 * alien or past the end until ChangeSpine runs again.
 */
#include "game/breed/main/chooser.h"

#include "game/app/sound/sound.h"
#include "game/data/user/chara/breed.h"
#include "game/ui/chara/chara_menu.h"

namespace {

constexpr Vec2 kOwnPlace{100, 0}, kMirroredPlace{200, 0};
constexpr float kLeastDrag = 10;

}  // namespace

bool CBreedCharaSwipe::init(Layout* panel, bool mirrored) {
    panel_ = panel;
    mirrored_ = mirrored;
    return Node::init();
}

bool CBreedCharaSwipe::SetList(tBreedChara entry) {
    // Entries without an alien are refused, so callers may pass on the result of a lookup
    // untested.
    if (!entry.chara || !panel_) return false;
    if (entry.type == kChosen) {
        // Looks through entries of every type: choosing an alien that is already there from the
        // deck moves to it and adds no second model.
        auto same = std::ranges::find(entries_, entry.SlotId(), &tBreedChara::SlotId);
        if (same != entries_.end()) {
            ChangeSpine(same - entries_.begin());
            return false;
        }
    }
    auto earlier = ExistingId(entry.type);
    // There is at most one chosen alien and one friend, so a new one replaces the old. Deck
    // entries add up.
    if (earlier && (entry.type == kChosen || entry.type == kFriend)) Remove(*earlier);

    CCharaMenu* model = entry.model = CCharaMenu::create();
    model->Load(entry.chara->charaId.c_str());
    model->SetOption(*entry.chara);
    model->RequestAction(CCharaMenu::eAction::Idle);
    model->setFlippedX(!mirrored_);
    model->setPosition(mirrored_ ? kMirroredPlace : kOwnPlace);
    model->PanelVisble(false);
    model->setVisible(false);
    panel_->setTouchEnabled(true);
    panel_->addChild(model, 0, "swipe");
    entries_.push_back(std::move(entry));
    return true;
}

void CBreedCharaSwipe::Remove(size_t index) {
    // The model has to leave the panel first, as the entry to be erased holds the pointer to it.
    entries_[index].model->removeFromParent();
    entries_.erase(entries_.begin() + index);
}

void CBreedCharaSwipe::RemoveMissing() {
    // Goes backwards, so that erasing an entry doesn't shift those still to be checked.
    for (size_t i = entries_.size(); i-- > 0;)
        if (!tUserChara::Instance().GetUserCharaBySlotId(entries_[i].SlotId())) Remove(i);
    ChangeSpine(current_);
}

void CBreedCharaSwipe::ChangeSpine(size_t index) {
    // An index past the end, as after a removal, falls back to the first entry.
    current_ = index < entries_.size() ? index : 0;
    SetVisible(true);
}

void CBreedCharaSwipe::SetVisible(bool visible) {
    for (size_t i = 0; i < entries_.size(); ++i) entries_[i].model->setVisible(visible && i == current_);
}

bool CBreedCharaSwipe::IsShown() const {
    return current_ < entries_.size() && entries_[current_].model->isVisible();
}

void CBreedCharaSwipe::CallbackTouchFinish(CAppTool::eFlick flick) {
    using namespace CAppTool;
    // Also keeps the remainder below from dividing by zero.
    if (entries_.empty()) return;
    if (flick == kFlickNone)
        flick =
            CalcFlickVec(panel_->getTouchEndPosition() - panel_->getTouchBeganPosition(), kLeastDrag, true);
    if (flick != kFlickLeft && flick != kFlickRight) return;

    // On the mirrored side the directions swap. With three aliens and current_ at 0, a flick to
    // the left on the plain side gives 1, and one to the right gives (0 + 2) % 3 = 2. Adding size
    // - 1 rather than subtracting 1 keeps the unsigned index from wrapping below 0.
    const bool forward = (flick == kFlickLeft) != mirrored_;
    ChangeSpine((current_ + (forward ? 1 : entries_.size() - 1)) % entries_.size());
    tUserBreed::Instance().sendSlotId = entries_[current_].SlotId();
    gPlaySE("se_004_swipe");
}

std::shared_ptr<tUserCharaOne> CBreedCharaSwipe::GetNowCharacterData() const {
    // Looks the alien up by its slot each time, so one that is gone from tUserChara isn't returned
    // from the entry's own pointer.
    if (current_ >= entries_.size()) return nullptr;
    return tUserChara::Instance().GetUserCharaBySlotId(entries_[current_].SlotId());
}

std::optional<size_t> CBreedCharaSwipe::ExistingId(eListType type) const {
    auto found = std::ranges::find(entries_, type, &tBreedChara::type);
    if (found == entries_.end()) return std::nullopt;
    return found - entries_.begin();
}
