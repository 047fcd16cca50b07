require "lua/story/telling"

function init(listener)
    setStage("sty07")
end

function story()
    title("The lord has a map")
    enter(nDirac, nOutLeft, nLeft)
    enter(nFermi, nOutRight, nRight)
    say(nDirac, "The lord of the hill gives up. He was only guarding his lunch.", nSmile)
    luaBallonAnimation(gListener, nFermi, nInspiration)
    say(nFermi, "A lord after my own heart!", nSmile)

    show("spr02")
    tell("It was wrapped in a map of the stars.")
    say(nDirac, "Zogg has passed here. And look, he has marked the next planet: $c{YELLOW}Chirpia$c{WHITE}.", nSurprise)
    luaFadeOut(gListener, "spr02")
    say(nFermi, "It says: too noisy, buy ear plugs.", nAmazed)
    luaRequestJump(gListener, nDirac)
    say(nDirac, "Then we can't miss it. All aboard!", nYell)
end
