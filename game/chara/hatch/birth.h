// A newcomer's show as a dialog, around a model that the caller has made.
#pragma once

#include "game/menu/named_parts.h"

class CCharaMenu;

namespace nsMenu::nsDirection {

class CBirth : public TDialogBase<CBirth> {
public:
    static CBirth* create(CCharaMenu* model);

    void Play();
    void SetCharacterAppearanceCallback(std::function<void()> function) { onAppeared_ = std::move(function); }
    void SetFinishedCallback(std::function<void()> function) { onFinished_ = std::move(function); }
    Layout* GetBackground() const { return GetPanel("panel_background"); }

private:
    void PlayLooping(const std::string& player);
    void ShowCharacter(Vec2 place);
    void Finish();

    CCharaMenu* model_ = nullptr;  // a child
    std::function<void()> onAppeared_, onFinished_;
};

}  // namespace nsMenu::nsDirection
