function begin()
    luaSetColor(gInstance, 180, 195, 255)
    luaPlay(gInstance, "buf_lower", FOOT, 0, 0, OFF)
end
