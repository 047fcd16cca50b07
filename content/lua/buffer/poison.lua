function begin()
    luaSetColor(gInstance, 200, 150, 255)
end

function exec()
    luaPlay(gInstance, "buf_poison", HEAD, 0, -40, OFF)
end
