require "lua/story/telling"

function init(listener)
    setStage(nBgSty01)
end

function story()
    title("A letter from Zogg")
    enter(nDirac, nOutLeft, nLeft)
    say(nDirac, "@PLAYER_NAME@! Something has just fallen out of the sky.", nSurprise)
    enter(nFermi, nOutRight, nRight)
    luaBallonAnimation(gListener, nFermi, nQuestion)
    say(nFermi, "Can we eat it?")

    show("spr01")
    tell("It is a letter, and it smells of engine oil.")
    say(nDirac, "It says: $c{YELLOW}I have eleven planets, and I want twelve. Yours, Zogg.", nNormal)
    luaVibration(gListener, nFermi)
    luaBallonAnimation(gListener, nFermi, nAnger)
    say(nFermi, "He can't have this one! My lunch lives here!", nYell)
    luaFadeOut(gListener, "spr01")
    luaRequestJump(gListener, nDirac)
    say(nDirac, "Then up the hill. Its lord will know where to find him.", nSmile)
end
