/*
 * Plays an animation a given number of times by starting it again from the completion callback,
 * then calls the stored function.
 */
#include "game/ui/chara/chara_menu.h"

#include "game/ui/chara/vexa_spine.h"

void CCharaMenu::PlayAnime(eAnime anime, int count, std::function<void()> done) {
    Start(static_cast<int>(anime), anime == eAnime::Damage, count, std::move(done));
}

void CCharaMenu::PlayAnime(CCharaBoss::eBossAnime anime, int count, std::function<void()> done) {
    Start(static_cast<int>(anime), anime == CCharaBoss::eBossAnime::Damage, count, std::move(done));
}

void CCharaMenu::Start(int animation, bool flashes, int count, std::function<void()> done) {
    animation_ = animation;
    flashes_ = flashes;
    count_ = count;
    done_ = done ? std::move(done) : [this] { RequestAction(eAction::Idle); };
    // None keeps the base callback from turning the end of an attack or damage animation into
    // idle.
    RequestAction(eAction::None);
    Play(animation, count == kForever, 0.2f);
    if (flashes) SetShader(eShaderState::Damage);
}

void CCharaMenu::CallbackSpineComplete(int track, int loops) {
    CCharaSpine::CallbackSpineComplete(track, loops);
    if (!done_) return;
    if (count_ == kForever) {
        if (flashes_ && GetAction() == eAction::None) SetShader(eShaderState::Damage);
        return;
    }
    // If each completion reports one loop, a count of 3 goes 3, 2, 1 and then ends; 0 ends after
    // the first.
    if (loops < count_) return Start(animation_, flashes_, count_ - 1, std::exchange(done_, nullptr));
    // done_ is emptied before the call, so the function can start another animation with its own
    // ending.
    std::exchange(done_, nullptr)();
}

Rect CCharaMenu::CalcBoundingBox() const { return GetSpine() ? GetSpine()->CalcRect() : getBoundingBox(); }
