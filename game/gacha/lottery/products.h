// The kinds of gacha: which ways to draw each offers now, and the page with their buttons.
#pragma once

#include <array>
#include <functional>

#include "game/gacha/lottery/rules.h"

class Layout;

struct tGachaProduct {
    enum class Buttons { Two, Step, Plain };

    int kind;
    const char* identifier;  // ends the key of the text that names the second button's look
    const char* layout;
    CGachaTrait::Details (*select)(const CGachaTrait::Details&);
    Buttons buttons;
    const char* ratesScene = "gacha_default_w";

    // Null for a kind that this version doesn't know.
    static const tGachaProduct* Find(const tGachaParam& gacha);
};

namespace CGachaPurchase {

// One for each button.
CGachaTrait::Details SelectRecords(const tGachaParam& gacha, const CGachaTrait::Details& details);
// When there is none, or a null among them.
bool IsUsedUp(const CGachaTrait::Details& selection);

// What the three balloons over a button say; an empty one is not shown.
std::array<std::string, 3> MakePopTexts(const tGachaDetailParam& detail);

// Null for an unknown kind.
using OnPurchase = std::function<void(const tGachaDetailParam*)>;
Layout* CreateLayout(const tGachaParam& gacha, const CGachaTrait::Details& selection,
                     const OnPurchase& onPurchase);

}  // namespace CGachaPurchase
