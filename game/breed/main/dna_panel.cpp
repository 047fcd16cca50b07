/*
 * Shows an alien's traits on a board that a tap on the opener opens and closes. init loads the
 * layout; SetDnaData fills the board and lets the opener take taps, Reset hides it and stops them.
 * These and the tap handler all end in SetOpenClose, which relies on the layout and opener that
 * init stored.
 */
#include "game/breed/main/dna_panel.h"

#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/data/master/string_param.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {

bool CBreedDNA::init(Layout* opener, const Layout* place, eSide side) {
    layout_ = CAppTool::pWidgetLayout("UI/chara_personal_3.json", 0);
    if (!layout_ || !opener || !place) return false;
    opener_ = opener;
    side_ = side;

    // With the opener at x 100 and the place at 130 the offset is 30; under a mirrored opener, -30
    // leads to the same spot.
    Vec2 offset = place->getPosition() - opener->getPosition();
    if (side == eSide::Partner) {
        layout_->setScaleX(-1);
        offset.x = -offset.x;
    }
    layout_->setPosition(offset);
    addChild(layout_);
    opener->setClickFunction([this](Widget*) {
        gPlaySE("se_011_count_up");
        SetOpenClose(isOpen_ = !isOpen_);
    });
    return Node::init();
}

void CBreedDNA::SetDnaData(const std::string& userId, const tUserCharaOne& chara) {
    board_.Initialize(layout_, userId, chara, side_ == eSide::Own);
    opener_->setTouchEnabled(true);
    SetOpenClose(isOpen_);
}

void CBreedDNA::Reset() {
    // isOpen_ is left alone, so SetDnaData opens the board again for the next alien if it was open
    // before.
    SetOpenClose(false);
    opener_->setTouchEnabled(false);
}

void CBreedDNA::SetOpenClose(bool open) {
    CAppUIUtil::SetText(opener_, "txt_dna_1",
                        tStringParam::Value(open ? "Personality_Close" : "Personality_Open"));
    CAppUIUtil::SetVisible(opener_, "panel_dna_yazi01", !open);
    CAppUIUtil::SetVisible(opener_, "panel_dna_yazi02", open);
    layout_->setVisible(open);
    setVisible(open);
}

}  // namespace nsMenu::nsBreed
