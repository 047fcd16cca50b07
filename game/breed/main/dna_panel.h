// An alien's traits, which a tap on the opener shows and hides. The node is a child of the opener; the board
// appears where `place` lies.
#pragma once

#include "engine/ui/widgets.h"
#include "game/chara/growth/dna_board.h"

namespace nsMenu::nsBreed {

class CBreedDNA : public Node {
public:
    // The partner's opener is mirrored in the layout, which the board undoes.
    enum class eSide { Own, Partner };

    static CBreedDNA* create(Layout* opener, const Layout* place, eSide side) {
        return makeRef<CBreedDNA>(opener, place, side);
    }
    bool init(Layout* opener, const Layout* place, eSide side);
    using Node::init;
    const char* GetClassName() const { return "CBreedDNA"; }

    // It stays open or closed as it was.
    void SetDnaData(const std::string& userId, const tUserCharaOne& chara);
    // Closes it until the next alien comes.
    void Reset();

private:
    void SetOpenClose(bool open);

    CCharaDNABoard_Custom board_;
    Layout *layout_ = nullptr, *opener_ = nullptr;
    eSide side_ = eSide::Own;
    bool isOpen_ = false;
};

}  // namespace nsMenu::nsBreed
