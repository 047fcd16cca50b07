// An alien standing in a menu.
#pragma once

#include "game/ui/chara/chara_menu.h"

namespace nsCharaHelper {

// Idle and mirrored, with its feet on the origin of the parent. Null without a parent.
inline CCharaMenu* AddModel(Node* parent, const std::string& charaId) {
    if (!parent) return nullptr;
    CCharaMenu* model = CCharaMenu::create();
    model->Load(charaId.c_str());
    model->PlayAnime(CCharaSpine::eAnime::Idle, CCharaMenu::kForever);
    model->setFlippedX(true);
    model->PanelVisble(false);
    model->setPosition(0, 0);
    parent->addChild(model);
    return model;
}

}  // namespace nsCharaHelper
