// The five traits of an alien, in a layout that holds "UI/chara_personal_3.json". A tap on a trait shows it
// in full; there the owner may release one that was inherited, for an item.
//
//     board_.Initialize(GetRoot(), ownerId, chara, false);
#pragma once

#include <array>

#include "game/chara/dialog_slot.h"
#include "game/data/rules/chara/dna_rules.h"

struct tCharaParam;
struct tTreeData;
struct tUserCharaOne;

class CCharaDNABoard_Custom {
public:
    static constexpr unsigned kSlots = 5;

    // May be called again, for another alien.
    void Initialize(Widget* layout, const std::string& ownerId, const tUserCharaOne& chara,
                    bool releaseAllowed);
    void Initialize(Widget* layout, const std::string& ownerId, const tTreeData& ancestor);
    // After one of the player's own has changed. What a new awakening has raised lights up.
    void ReInitialize(const tUserCharaOne& chara);
    // A release joins the pending request of tUserChara instead of being sent at once.
    void ChangeCommunicate_Care() { isInCare_ = true; }

    // Shows all five again.
    void DefaultView() { ShowDetail(false); }
    void ChangeDNATxtColor(int index, Color3 color);
    // True when one of its dialogs has taken the key.
    bool KeyBack() { return dialog_.KeyBack(); }

    std::function<void()> onReleased;           // while it is pending
    std::function<void(bool isDetail)> onView;  // after every tap

private:
    void InitUI(Widget* layout, const std::string& charaId, const std::array<std::string, kSlots>& ids,
                unsigned awakenings);
    void UpdateDNAUI();
    // Into a row or the detail; `place` is the row's number, which says whether it is native and awakened.
    void ShowTrait(Widget* panel, const std::string& id, unsigned place);
    void ShowDetail(bool show);
    void CallAwakeAnime(unsigned row);
    void DNANameCallBack(Vec2 finger);
    bool InitDNADetail(unsigned row);
    void AskToRelease(unsigned slot);
    void Release(unsigned slot);

    bool IsAwake(unsigned place) const { return place < raised_; }
    bool IsNative(unsigned place) const;
    bool IsReleasable(unsigned slot) const { return releaseAllowed_ && slot > 0 && !IsNative(slot); }
    unsigned CountRaised(unsigned awakenings) const;

    RefPtr<Widget> layout_;
    Widget *all_ = nullptr, *detail_ = nullptr;
    std::array<Widget*, kSlots> rows_{};  // each has the slot that it shows as its tag, or -1
    std::array<std::string, kSlots> ids_;
    nsChara::DNA::CDNAFixChecker natives_;
    const tCharaParam* record_ = nullptr;
    int slotId_ = -1;
    unsigned raised_ = 0;  // traits that awakening has raised by a level
    unsigned shownSlot_ = 0;
    bool isOwn_ = false, releaseAllowed_ = false, isInCare_ = false;
    CDialogSlot dialog_;
};
