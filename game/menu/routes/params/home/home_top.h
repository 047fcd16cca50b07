// What other screens send the player home with: something that the home opens at once.
#pragma once

#include <string>
#include <utility>

#include "engine/scene/node.h"

class CHomeParam : public Node {
public:
    enum tKind {
        kNothing,
        kNotice,
        kFriend,
        kMission,
        kPresent,
        kDex,
        kMenu,
        kReplace,
        kProfile,
        kColosseum,
        kRaid,
        kFriendList,
        kScreen  // the one that the text names
    };

    static CHomeParam* Create(tKind kind, std::string text) {
        auto* param = makeRef<CHomeParam>();
        param->entity_ = {kind, std::move(text)};
        return param;
    }
    static CHomeParam* Create(std::pair<tKind, std::string> entity) {
        return Create(entity.first, std::move(entity.second));
    }

    const std::pair<tKind, std::string>& Entity() const { return entity_; }
    bool IsValid() const { return entity_.first != kNothing; }
    void Invalidate() { entity_ = {}; }
    const char* GetClassName() const { return "CInitParam"; }

private:
    std::pair<tKind, std::string> entity_{};
};
