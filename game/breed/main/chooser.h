// One alien at a time out of a few, standing on a panel. The main screen has the player's on the left and,
// mirrored, the partners' on the right.
#pragma once

#include "engine/ui/widgets.h"
#include "game/app/base/geometry.h"
#include "game/data/user/people/friend.h"

class CCharaMenu;

class CBreedCharaSwipe : public Node {
public:
    enum eListType { kDeck, kChosen, kFriend, kStranger, kGiven };
    struct tBreedChara {
        eListType type = kDeck;
        std::shared_ptr<tUserCharaOne> chara;
        tFriendData owner;            // of a partner
        CCharaMenu* model = nullptr;  // a child of the panel

        int SlotId() const { return type <= kChosen ? chara->slotId : 0; }
    };

    static CBreedCharaSwipe* create(Layout* panel, bool mirrored) {
        return makeRef<CBreedCharaSwipe>(panel, mirrored);
    }
    bool init(Layout* panel, bool mirrored);
    using Node::init;
    const char* GetClassName() const { return "CBreedCharaSwipe"; }

    // Adds an entry, hidden, and answers whether. A chosen alien that is there already is shown instead.
    // There is room for one chosen alien beside those of the deck, and for one friend.
    bool SetList(tBreedChara entry);
    // Aliens that the player has no longer; for his own side.
    void RemoveMissing();
    // Beyond the end: the first.
    void ChangeSpine(size_t index);
    void ShowLast() { ChangeSpine(entries_.size() - 1); }
    void SetVisible(bool visible);
    // Goes on to a neighbour, which is then the alien that breeds. Without a flick the last drag decides.
    void CallbackTouchFinish(CAppTool::eFlick flick);

    const std::vector<tBreedChara>& GetCharaListData() const { return entries_; }
    // As the player has it now; null without one.
    std::shared_ptr<tUserCharaOne> GetNowCharacterData() const;
    std::optional<size_t> ExistingId(eListType type) const;
    bool IsShown() const;

private:
    void Remove(size_t index);

    RefPtr<Layout> panel_;
    std::vector<tBreedChara> entries_;
    size_t current_ = 0;
    bool mirrored_ = false;
};
