require "lua/story/telling"

function init(listener)
    setStage("sty03")
end

function story()
    title("The last bun")
    tell("The comet has passed. One bun is still falling, very slowly.")
    enter(nFermi, nOutRight, nRight)
    say(nFermi, "I have been standing under it since Tuesday.", nAmazed)
    enter(nDiridi, nOutLeftAlien, nLeftAlien)
    say(nDiridi, "That is the moon, Fermi.", nSmile)
end
