-- Short forms for the stories. game/quest/story/listener.h lists all commands.

local shown

function say(who, words, expression)
    if expression then luaAnimation(gListener, who, expression) end
    luaSetMessage(gListener, who, words, false)
    if shown then luaSetColor(gListener, shown, nDefault) end
    coroutine.yield()
end

-- A thing that stays bright, whoever speaks.
function show(thing)
    shown = thing
    luaSetPosition(gListener, thing, nCenterShip)
    luaFadeIn(gListener, thing)
    luaPlaySE(gListener, "se_007_get_normal")
end

function tell(words)
    luaSetMessage(gListener, nNarrator, words, true)
    coroutine.yield()
end

function wait(seconds)
    luaWait(gListener, seconds)
    coroutine.yield()
end

function title(words)
    luaSetSubTitle(gListener, words)
    luaSlideInSubTitle(gListener, nTitleRight, nTitleCentor, 0.5, true)
    coroutine.yield()
    wait(1.2)
    luaSlideInSubTitle(gListener, nTitleCentor, nTitleLeft, 0.5, false)
    coroutine.yield()
end

function enter(who, from, to)
    luaSlideIn(gListener, who, from, to, 0.5)
    coroutine.yield()
end

-- Figures are drawn looking to the left, so Dirac, who stands there, turns round.
function setStage(background)
    luaSetName(gListener, nDirac, "Dirac")
    luaSetName(gListener, nFermi, "Fermi")
    luaSetName(gListener, nDiridi, "Diridi")
    luaTurnRight(gListener, nDirac)
    luaSetMessageSpeed(gListener, 0.03)
    luaShow(gListener, background)
    luaPlayIntroLoopBGM(gListener, "bgm_035_story_intro", "bgm_035_story_loop")
end
