// One of the player's aliens on a plate of 540 by 200, for screens that show several: level, numbers, traits,
// special attack and personality. Its model stands in a node of the caller's, so that it may reach over the
// other plates.
#pragma once

#include "engine/ui/widgets.h"
#include "game/ui/chara/chara_spine.h"

class CCharaPersonalRadarChart;

struct tUserCharaOne;

class CCharaDetailSimple : public Layout {
public:
    static CCharaDetailSimple* create(int slotId) { return makeRef<CCharaDetailSimple>(slotId); }
    bool init(int slotId);
    using Layout::init;
    const char* GetClassName() const { return "CCharaDetailSimple"; }

    // An empty slot shows an empty place. The model goes when it is no longer that of the alien.
    void ReInitialize(int slotId);
    int GetSlotId() const { return slotId_; }

    // The plate takes touches from the first call until the second.
    void CreateSpine(Node* parent, int zOrder);
    void DeleteSpine();

    Widget* GetTapCharaPanel() const;
    Widget* GetTapMemberChangePanel() const;
    ImageView* GetBgImg() const;

private:
    void InitializeStatusUI(const tUserCharaOne& chara);
    void InitializeDNA(const tUserCharaOne& chara);

    Layout* root_ = nullptr;
    CCharaPersonalRadarChart* chart_ = nullptr;
    RefPtr<CCharaSpine> model_;
    int slotId_ = -1;
    std::string charaId_;
};
