// Screens that show a list of records. A whole one:
//
//     class CFriendNames : public TMenuSelection<tFriendData> {
//         const char* GetJsonPath() const override { return "UI/friend_names.json"; }
//         unsigned CollectRecords(Time now) override {
//             friends_ = tFriend::Instance().friends;
//             return friends_.size();
//         }
//         void BuildProductPanel(Layout* panel, unsigned index) override {
//             CAppUIUtil::SetText(panel, "txt_name", friends_[index]->name);
//             SetTapEvent(panel, [this, index] { PushScene("profile_detail", true, ...); });
//         }
//         Records<tFriendData> friends_;
//     };
//     const CSceneFactoryMethod kScene("menu_friendnames", SceneOf<CFriendNames>);
//
// game/menu/list/unit_selection.h tells what the layout holds and what else a screen may fill, and
// game/menu/list/selection_screen.h how the player comes and goes.
#pragma once

#include "game/menu/list/selection_screen.h"
#include "game/menu/list/unit_selection.h"

class CMenuSelection : public CSelectionScreen, public CUnitSelection {
public:
    using CSelectionScreen::CSelectionScreen;
    using CSelectionScreen::Initialize;
    bool init() override;
    const char* GetClassName() const override { return ClassNameOf(typeid(*this)); }

protected:
    void BuildView(Layout* layout) override;
    Widget* GetContent() const override;
};

// For reading only: what the records are.
template <class Record>
class TMenuSelection : public CMenuSelection {
public:
    using CMenuSelection::CMenuSelection;
};

// A screen that holds several lists, such as one for each of its tabs. It shows them in `BuildView`, after
// that of this class.
class CSceneSelection : public CSelectionScreen {
public:
    using CSelectionScreen::CSelectionScreen;
    bool Initialize(Ref* param) override;

protected:
    virtual const char* GetJsonPath() const = 0;
    virtual void BuildOtherLayout(Layout* layout) {}
    void BuildView(Layout* layout) override;
};
