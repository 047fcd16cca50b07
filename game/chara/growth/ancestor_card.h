// An ancestor of an alien with its traits, and the player who owned it, over a darkened screen. A tap beside
// the traits closes it.
//
//     addChild(card_ = CFamilyTreeDetail::create());
//     card_->Open(ancestor);
#pragma once

#include "game/chara/growth/dna_board.h"

class CFamilyTreeDetail : public CCommonDialog {
public:
    // Hidden.
    static CFamilyTreeDetail* create() { return makeRef<CFamilyTreeDetail>(); }
    bool init() override;

    // Nothing happens while it is open.
    void Open(const tTreeData& ancestor);
    // Answers whether it was open.
    bool Close();

private:
    CCharaDNABoard_Custom board_;
    enum class eState { Closed, Moving, Open } state_ = eState::Closed;
};
