// What the screens of the colosseum share. The power of a deck is in game/data/rules/chara/deck_power.h.
#pragma once

#include <functional>
#include <vector>

#include "game/data/master/event/colosseum_param.h"

class CDeckSelectDesign;
class Ref;
class Widget;

namespace nsColosseum::Helper {

// That of a screen's parameter, else the one that the player has entered. Null without either.
const tColosseumParam* SeasonOf(Ref* param = nullptr);

// The player's place in the season's ranking; 0 while he has none, whatever the last one was.
unsigned OwnPlace(const tColosseumParam* season);

// --- Before acting. Where the season doesn't allow it the player is told so and sent home. ---
// True when it is neither announced, open nor just over.
bool ParamInvalidIfToHome(const tColosseumParam* season, Time now);
void DelegateParamInvalidIfToHome(const std::function<void()>& act, const tColosseumParam* season);
void DelegateNotOpenIfToHome(const std::function<void()>& act, const tColosseumParam* season);

// --- Looks ---
// The league's plate: "UI/colosseum_parts.json#grade".
void InitGrade(Widget* layout, const tColosseumParam* season);
// Above a list: the league, the season's name and the time that is left. (The top counts that down itself.)
void InitListHeading(Widget* layout, const tColosseumParam* season);
void InitBackGround(const tColosseumParam* season);

// Puts the player's decks into "panel_node"; "button_3" tells what the season does to the one in view.
void InitDecks(Widget* layout, CDeckSelectDesign& decks, const tColosseumParam* season, int deck,
               std::function<void()> onTurn = nullptr);

// So many copies of "panel_1" in the layout's list.
std::vector<Widget*> InitScrollView(Widget* layout, int count);

}  // namespace nsColosseum::Helper
