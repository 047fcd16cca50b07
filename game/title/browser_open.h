// The question before an address is opened outside the game (scene "menu_browser_open").
//
//     PushScene("menu_browser_open", true, CBrowserOpenScene::CInitParam::create(address));
#pragma once

#include <string>

#include "game/menu/dialog_node.h"

class CBrowserOpenScene : public CMenuDialogBaseNode {
public:
    static constexpr int kNoMission = 5;

    class CInitParam : public Node {
    public:
        static CInitParam* create(const std::string& address);
        // Looking at the page is a step of this mission.
        void SetMission(int term, int type);

        std::string address;
        int missionTerm = kNoMission, missionType = 0;
    };

    static CBrowserOpenScene* create(Ref* param);
    void ReInitialize(Ref*) {}

private:
    void Initialize(Ref* param);
    void OnTouch_Ok();
    void OnTouch_Cancel();

    std::string address_;
    int missionTerm_ = kNoMission, missionType_ = 0;
};
