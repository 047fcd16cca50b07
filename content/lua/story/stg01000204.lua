require "lua/story/telling"

function init(listener)
    setStage("sty02")
end

function story()
    title("The second violin")
    luaMaskColor(gListener, nLightBlue)
    tell("Night falls on Chirpia. For the first time in a thousand years, nobody is humming.")
    luaMaskColor(gListener, nClear)
    enter(nFermi, nOutRight, nRight)
    say(nFermi, "Too quiet. I can hear myself being hungry.", nAmazed)
    enter(nDiridi, nOutLeftAlien, nLeftAlien)
    luaBallonAnimation(gListener, nDiridi, nInspiration)
    say(nDiridi, "Zogg has promised the second violin that he may be the first. Now nobody plays.", nYell)
    say(nFermi, "So we only have to beat the whole orchestra?", nSurprise)
    say(nDiridi, "Politely, yes.", nSmile)
end
