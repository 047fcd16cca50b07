require "lua/story/telling"

function init(listener)
    setStage("sty05")
end

function story()
    title("That is no hill")
    enter(nFermi, nOutRight, nRight)
    say(nFermi, "What a lovely hill for a picnic. So warm! And it goes up and down.", nSmile)
    enter(nDiridi, nOutLeftAlien, nLeftAlien)
    say(nDiridi, "Fermi. Hills don't snore.", nAmazed)
    say(nFermi, "We can't fight that! It is as tall as a lighthouse!", nSurprise)
    say(nDiridi, "Not at once, and not alone. It remembers every bruise, and we have friends. Take these flares.", nYell)
end
