require "lua/story/telling"

function init(listener)
    setStage("sty04")
end

function story()
    title("Before the gates")
    enter(nDirac, nOutLeft, nLeft)
    say(nDirac, "The colosseum opens soon, @PLAYER_NAME@. Every win brings medals.", nSmile)
    enter(nFermi, nOutRight, nRight)
    say(nFermi, "Chocolate medals?")
    say(nDirac, "No. And choose who defends us: the others will come while we sleep.", nNormal)
end
