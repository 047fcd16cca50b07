function begin()
    luaSetColor(gInstance, 255, 225, 190)
    luaPlay(gInstance, "buf_raise", FOOT, 0, 0, OFF)
end
