require "lua/story/telling"

function init(listener)
    setStage("sty06")
end

function story()
    enter(nDiridi, nOutRightAlien, nCenterAlien)
    say(nDiridi, "There you are! The ship has been waiting for a captain.", nSmile)
    luaBallonAnimation(gListener, nDiridi, nQuestion)
    say(nDiridi, "What name shall I paint on your door?", nNormal)
end
