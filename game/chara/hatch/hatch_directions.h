// The shows around a new character: its egg trembles, and it steps into the light with its name.
//
//     nsDirectHatchedChara::CreateHatchedChara(this, slotId, nullptr, [this] { PopScene(false); }, true,
//     false);
//
// They fill the screen and stay until their owner removes them. Without their effects they still come to
// their end.
#pragma once

#include "game/ui/xae/xae.h"

class CCharaMenu;
class Layout;
struct tCharaParam;
struct tUserBreedMachineData;

class CDirectionHatchBase : public Node {
public:
    using Done = std::function<void()>;
    enum class nBackground { None, Plain, Planet };

    CDirectionHatchBase();
    ~CDirectionHatchBase() override;

    void Play();
    bool IsPlay() const { return playing_; }
    void SetTapCallback(Done tap) { tap_ = std::move(tap); }
    void SetLayerTouchEnable(bool enabled);

protected:
    void Initialize(const std::string& effect, bool touchEnabled, nBackground background);
    virtual void PlayEffect() = 0;

    RefPtr<CAppXae> effect_;

private:
    RefPtr<Layout> touch_;
    Done tap_;
    bool playing_ = false;
};

class CDirectionVibEgg : public CDirectionHatchBase {
public:
    static CDirectionVibEgg* create(const std::string& eggImagePath, Done end, Done tap, bool autoPlay,
                                    nBackground background);
    void SetEndCallback(Done end) { end_ = std::move(end); }

private:
    void PlayEffect() override;

    Done end_;
};

// Taps count from the moment when `tapStart` has run.
class CDirectionHatchedChara : public CDirectionHatchBase {
public:
    // 0 to 6 are by rarity (GetMyRareRange).
    enum eAnimeType { kHatched = 7, kMutated = 8, kEvolved = 9 };

    static CDirectionHatchedChara* create(int animeType, const tCharaParam* chara, Done tapStart, Done tap,
                                          bool autoPlay, nBackground background);
    CDirectionHatchedChara();
    ~CDirectionHatchedChara() override;
    void SetTapStartCallback(Done tapStart) { tapStart_ = std::move(tapStart); }

    // The light behind the character, and what plays inside it.
    static std::pair<std::string, std::string> EffectNames(int animeType, unsigned rare);

private:
    void PlayEffect() override;
    void ShowTexts();
    void ShowModel(Vec2 place);
    void AllowTaps();
    bool MarkerReceiveCallback(const std::string& marker, const Mat4& transform);

    const tCharaParam* chara_ = nullptr;
    std::string innerEffect_;
    RefPtr<CCharaMenu> model_;
    Node* tapHint_ = nullptr;  // in the tree
    Done tapStart_;
};

// Both, one after the other, for the egg of a breed machine. `end` is the second one's `tapStart`.
class CDirectionHatchRightNow : public Node {
public:
    using Done = CDirectionHatchBase::Done;

    static CDirectionHatchRightNow* create(const tUserBreedMachineData& machine, Done end, Done tap,
                                           bool skipOnTap);
    void Play();
    bool IsPlay() const { return current_ && current_->IsPlay(); }

private:
    void ShowChara(const tUserBreedMachineData& machine, Done end, Done tap);

    RefPtr<CDirectionHatchBase> current_;
    bool hatched_ = false;
};

namespace nsDirectHatchedChara {

using Done = CDirectionHatchBase::Done;

int GetMyRareRange(unsigned rare);
CDirectionHatchedChara::eAnimeType DirectType(const tUserBreedMachineData& machine);

// Adds the show to the node. Null, and neither function ever runs, when there is no such character.
CDirectionHatchedChara* CreateHatchedChara(Node* node, const tCharaParam* chara, Done tapStart, Done tap,
                                           bool autoPlay, bool planetBackground);
CDirectionHatchedChara* CreateHatchedChara(Node* node, int slotId, Done tapStart, Done tap, bool autoPlay,
                                           bool planetBackground);
CDirectionHatchedChara* CreateHatchedChara(Node* node, const tUserBreedMachineData& machine, Done tapStart,
                                           Done tap, bool autoPlay, bool planetBackground);

}  // namespace nsDirectHatchedChara
