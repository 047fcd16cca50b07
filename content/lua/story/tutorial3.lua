require "lua/story/telling"

function init(listener)
    setStage("sty06")
end

function story()
    title("The last planet")
    enter(nDirac, nOutLeft, nLeft)
    say(nDirac, "Captain @PLAYER_NAME@! We are down, and nearly all of the ship is still with us.", nSmile)
    enter(nFermi, nOutRight, nRight)
    luaBallonAnimation(gListener, nFermi, nQuestion)
    say(nFermi, "Is this the planet with the lunch?")
    say(nDirac, "It is the last one that Zogg hasn't taken. To win the others back we need aliens. Strong ones.", nNormal)
    luaVibration(gListener, nFermi)
    say(nFermi, "We have three! And they are tiny!", nYell)
    enter(nDiridi, nOutRightAlien, nCenterShip)
    luaBallonAnimation(gListener, nDiridi, nInspiration)
    say(nDiridi, "Their children won't be. Every $c{YELLOW}generation$c{WHITE} is stronger than the one before.", nSmile)
    luaRequestJump(gListener, nDirac)
    say(nDirac, "That is Diridi, our guide. Diridi knows everything.", nSmile)
    say(nDiridi, "Nearly. Come outside, captain, and I'll show you how it's done.", nNormal)
end
