// One world's map, to be scrolled up and down: its stages joined by lines, a cursor on the one to play next,
// the player's ship and those of friends. It is named after its world.
#pragma once

#include <map>

#include "game/data/user/people/friend.h"
#include "game/data/user/quest/world.h"
#include "game/quest/map/pieces.h"

class ScrollView;
struct tWorldParam;

class CWorldMap : public Node {
public:
    static CWorldMap* Create(const tWorldData& progress, const Records<tFriendData>& friends) {
        return makeRef<CWorldMap>(progress, friends);
    }
    bool init(const tWorldData& progress, const Records<tFriendData>& friends);
    using Node::init;

    // Gets the stage's number in its world.
    Callback<void(unsigned)> onStageClick;
    // A swipe to the left asks for the next world.
    Callback<void(bool next)> onFlick;

    void SetTouchEnable(bool enabled);
    // Brings the stage to the middle, in the next frame; for one that isn't here, the first.
    void SetScrollPos(const std::string& stageId);
    void ScrollToCurrentStage() { SetScrollPos(currentId_); }
    // Null when the stage isn't on this map.
    ImageView* FindStageWidget(const std::string& stageId) const;

    // Shows the way to the stage that the last quest has opened, if any.
    void StageClear(const std::function<void()>& done);

private:
    struct tStage {
        const tStageParam* record;
        ImageView* icon;  // these two are in the layout
        CMapPieceSpaceship* friendShip = nullptr;
    };

    void SetupLayout(const tWorldParam& world);
    void SetupStageList();
    void SetupProgressToUI(const tWorldData& progress);
    void SetupMyProgress();
    void SetupFriends(const Records<tFriendData>& friends);
    void SetCursor(const std::string& stageId);
    void MoveFriendSpaceShip(const std::string& stageId, bool playerArrives);
    void PanelTouchEvent(Widget* view, Widget::TouchEvent event);

    Layout *root_ = nullptr, *icons_ = nullptr, *lines_ = nullptr;  // children
    ScrollView* scroll_ = nullptr;
    CMapPieceSpaceship* ship_ = nullptr;
    RefPtr<CMapPieceSeed> seed_;
    std::map<std::string, tStage> stages_;
    std::string currentId_;
    bool flicked_ = false;  // by the finger that is down
};
