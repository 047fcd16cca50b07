-- What the guide says in a battle: text, event, in which situations, chance in percent, priority, on which occasions.
-- Names are filled in only for the events that are about a fighter.
local WAVE_BEGINS, WINNING, WAVE_LOST, DIED, SPECIAL, HELPER_IN, HELPER_SOON = 0, 1, 2, 3, 4, 5, 6
local POISONED, STUNNED, WEAK, LONG, REVIVED = 7, 8, 9, 10, 11
-- Kinds of waves: in between, the first, the last, one with a boss.
local BETWEEN, FIRST, LAST, BOSS = 1, 2, 4, 8
local ANY = luaBitOr(luaBitOr(BETWEEN, FIRST), luaBitOr(LAST, BOSS))
local EVERYWHERE = 255
-- Priorities: a line is not interrupted by one with a higher number.
local OUTCOME, DANGER, NEWS, CHATTER = 1, 2, 3, 4

local function say(text, event, situations, chance, priority)
    luaSet(gInstance, text, event, situations, chance, priority, EVERYWHERE)
end

function init()
    say("Here they come![BR]Tap anybody for a closer look.", WAVE_BEGINS, FIRST, 100, CHATTER)
    say("That one is LARGE.", WAVE_BEGINS, BOSS, 100, DANGER)
    say("The last of them!", WAVE_BEGINS, LAST, 100, CHATTER)
    say("Still more of them?", WAVE_BEGINS, BETWEEN, 50, CHATTER)
    say("We have won!", WINNING, ANY, 100, OUTCOME)
    say("Oh dear. Oh dear, oh dear.", WAVE_LOST, ANY, 100, OUTCOME)
    say("${エイリアン} needs a nap.", DIED, ANY, 100, DANGER)
    say("Go, ${エイリアン}!", SPECIAL, ANY, 40, CHATTER)
    say("${ユーザー} sends ${エイリアン}![BR]How kind.", HELPER_IN, ANY, 100, NEWS)
    say("Somebody is on the way.", HELPER_SOON, ANY, 100, NEWS)
    say("${エイリアン} looks green.[BR]Greener than usual.", POISONED, ANY, 60, NEWS)
    say("${エイリアン} sees stars.", STUNNED, ANY, 60, NEWS)
    say("Hold on, ${エイリアン}!", WEAK, ANY, 100, DANGER)
    say("This takes a while.", LONG, ANY, 30, CHATTER)
    say("Up again!", REVIVED, ANY, 100, OUTCOME)
end
