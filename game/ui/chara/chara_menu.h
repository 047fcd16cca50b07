// A character in a menu: plays one of its animations so many times and then tells.
#pragma once

#include "game/ui/chara/chara_boss.h"

class CCharaMenu : public CCharaSpine {
public:
    static constexpr int kForever = -1;

    static CCharaMenu* create() { return makeRef<CCharaMenu>(); }
    const char* GetClassName() const override { return "CCharaMenu"; }

    // 0 counts as once. Without a function the character is idle afterwards.
    void PlayAnime(eAnime anime, int count, std::function<void()> done = nullptr);
    void PlayAnime(CCharaBoss::eBossAnime anime, int count, std::function<void()> done = nullptr);
    using CCharaSpine::PlayAnime;

    bool IsEnabledAnime(eAnime anime) const { return anime != eAnime::Attack2 || HasSecondAttack(); }
    Rect CalcBoundingBox() const;

protected:
    void CallbackSpineComplete(int track, int loops) override;

private:
    void Start(int animation, bool flashes, int count, std::function<void()> done);

    int animation_ = 0, count_ = 0;
    bool flashes_ = false;
    std::function<void()> done_;
};
