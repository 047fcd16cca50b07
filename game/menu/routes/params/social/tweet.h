// What the tweet dialog (scene "menu_tweet_dialog") is opened with, and what it answers.
#pragma once

#include "engine/scene/node.h"

namespace CTweetScene {

class CInitParam : public Node {
public:
    enum eType { Plain, FromScreen, Invitation };

    // The account to tweet with; of an invitation, who is invited.
    static CInitParam* create(eType kind, uint64_t twitterId) {
        auto* param = makeRef<CInitParam>();
        param->kind = kind;
        param->twitterId = twitterId;
        return param;
    }

    eType kind = Plain;
    uint64_t twitterId = 0;
};

// For the screen below.
class CPopParam : public Ref {
public:
    static CPopParam* Create(bool tweeted) {
        auto* param = makeRef<CPopParam>();
        param->tweeted = tweeted;
        return param;
    }
    bool init() { return true; }

    bool tweeted = false;
};

}  // namespace CTweetScene
