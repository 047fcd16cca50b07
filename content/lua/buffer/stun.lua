-- A buffer's script may have a `begin`, an `exec` for each of its ticks and a `finish`. What loops ends with it.
function begin()
    luaPlay(gInstance, "buf_stun", HEAD, 0, -10, ON)
end
