// A place on the stage and the character that lives there: it rests, walks from one point of the grid to
// another, and now and then shows what it can do. It hangs on the place's panel and moves that.
#pragma once

#include "game/data/rules/chara/original_status.h"
#include "game/ui/chara/chara_menu.h"

class CHomeGridder;

class CHomeWalker : public Node {
public:
    static CHomeWalker* Attach(Layout* place, std::shared_ptr<CHomeGridder> gridder,
                               const std::string& region);
    static CHomeWalker* Of(Layout* place);

    // The same character as before goes on with what it is doing.
    void Show(const tUserCharaOne& chara);
    void Clear();
    void React();  // to a tap
    void Cheer();  // the rent has come
    // Every frame: its depth, and the area that takes its taps.
    void Follow();

    CCharaMenu* GetChara() const { return chara_; }  // null while nobody lives here
    Layout* GetTouchPanel() const { return touch_; }
    const CCharaOriginalStatus& Status() const { return status_; }
    // So far up the character, as a share of its height; in the coordinates of the stage.
    Vec2 PointAt(float height) const;

    // In points a second.
    static float WalkingSpeed(float moveSpeed, float personalityAdjustment) {
        return (personalityAdjustment + 100) / 100 * moveSpeed;
    }

private:
    Vec2 SelectLocation();
    void Rest();
    void Manage();
    void Act(CCharaSpine::eAnime anime, int times);
    void Move();
    void Interrupt();
    // How far the stage has moved since the grid was read: a hidden scene lies far outside the screen.
    Vec2 StageShift() const;

    Layout *place_ = nullptr, *touch_ = nullptr;
    CCharaMenu* chara_ = nullptr;
    std::shared_ptr<CHomeGridder> gridder_;
    std::string region_, gridKey_, identity_;
    Vec2 stageOrigin_;
    CCharaOriginalStatus status_;
};
