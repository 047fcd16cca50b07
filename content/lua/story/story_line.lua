function init(listener)
    luaPlayIntroLoopBGM(gListener, "bgm_035_story_intro", "bgm_035_story_loop")
end

function story()
    luaDramaPlay(gListener, "story_line")
    coroutine.yield()
    luaPlaySE(gListener, "se_001_decide")
end
