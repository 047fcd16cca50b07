// The detail of an alien is put together of parts. Each fills some widgets of the layout that it is given,
// and the select type of the screen's parameter says which of them are there.
//
//     auto* parts = CPartsUIList::create(GetRoot(), *param, {.back = [this] { PopScene(); }});
//     addChild(parts);
#pragma once

#include "game/data/master/chara/chara_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/chara.h"
#include "game/menu/routes/params/chara/chara_detail.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/tap.h"

namespace nsCharaParts {

// Why the parts are shown anew.
enum eUpdateType { kRefresh = 0, kLevelUp = 2, kFed = 4, kDnaReleased = 8, kAwakened = 9 };

// What the parts ask of their screen. It need only give what its parts can ask for.
struct tActions {
    std::function<void(eUpdateType)> update;  // the alien has changed
    std::function<void()> back, showEgg, showFamilyTree, breed, resetFood, awake;
    std::function<void(int missing)> lackGold;
    std::function<void(const std::string& itemId)> obtainItem;
};

class CPartsUIList;

class CCharaDetailPartsUI : public Node {
public:
    virtual void Init() = 0;
    virtual void ReInit(eUpdateType type) {}
    // For the two panels that share a place: its button was tapped, or that of the other. Answers whether it
    // is open.
    virtual bool TapGroupUniq(bool selected) { return false; }
    // True takes the key from the screen.
    virtual bool KeyBack() { return false; }

protected:
    CPartsUIList& List() const { return *list_; }
    Widget* Root() const;
    const tCharaDetail& Detail() const;
    const tActions& Actions() const;
    const tUserCharaOne& Chara() const { return *Detail().chara; }
    // With what its traits add, but for those whose release is pending.
    const CCharaOriginalStatus& Status() const;

private:
    friend class CPartsUIList;
    CPartsUIList* list_ = nullptr;  // its parent
};

class CPartsUIList : public Node {
public:
    enum ePanel { kSkillPanel, kDnaPanel, kNoPanel };

    static CPartsUIList* create(Widget* root, const tCharaDetail& detail, tActions actions) {
        return makeRef<CPartsUIList>(root, detail, std::move(actions));
    }
    bool init(Widget* root, const tCharaDetail& detail, tActions actions);
    using Node::init;

    void ReInit(eUpdateType type, const tUserCharaOne& chara);
    bool KeyBack();
    // Opens a panel, or closes it when it is open. The next alien is shown with the same one.
    void TapPanel(ePanel panel);

private:
    friend class CCharaDetailPartsUI;
    void Take(const tUserCharaOne& chara);

    RefPtr<Widget> root_;
    tCharaDetail detail_;
    tActions actions_;
    CCharaOriginalStatus status_;
    std::vector<CCharaDetailPartsUI*> parts_;
    std::array<CCharaDetailPartsUI*, kNoPanel> panels_{};
};

using Maker = CCharaDetailPartsUI*();
// portrait_parts.cpp
Maker MakePartsSpine, MakePartsTitles, MakePartsFlaver, MakePartsInfo, MakePartsProfile, MakePartsLuck,
    MakePartsEvolPossibility;
// action_parts.cpp
Maker MakePartsLockButton, MakePartsSpAtk, MakePartsDNA, MakePartsEggIcon, MakePartsFamilyTreeButton,
    MakePartsBreed;
// status_parts.cpp
Maker MakePartsMainStatus, MakePartsOtherStatus;
// In game/chara/growth
Maker MakePartsFeed, MakePartsSpFeed, MakePartsStrength, MakePartsAwake;

}  // namespace nsCharaParts
