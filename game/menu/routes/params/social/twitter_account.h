// For "twitter_account".
#pragma once

#include "game/app/platform/twitter.h"
#include "game/app/scene/scene_param.h"

struct tTwitterAccounts {
    std::vector<nsTwitter::tAccount> accounts;  // `flag` marks the one in use
    RefPtr<Ref> next;                           // a CTwitterAuthParam with the tweet that is to follow
};
using CTwitterAccountParam = TSceneParam<tTwitterAccounts>;
