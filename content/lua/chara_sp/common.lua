-- What special attacks share. Each has a `begin`, during which all others stand still, and an `exec`, which times
-- its hits; game/battle/lua/special_attack.cpp lists what they can call.
function wait(seconds)
    luaWait(gInstance, seconds)
    coroutine.yield()
end

-- An effect at the feet of the OWNER, of the one whom it aims at (UNIT), or of all whom it reaches (MULTI).
function show(effect, target)
    luaPlay(gInstance, XAE, effect, 0, 0, 0, 1, 1, target, NEAR, OFF, ON, SCALE_NONE)
end

function shake()
    luaShake(gInstance, "cam_shake01", "null_cam_shake")
end

-- The cut-in. While the battle stands still, only what hangs on the owner moves.
function begin()
    luaPlaySE(gInstance, "se_600_cutin")
    luaPlay(gInstance, XAE, "sp_cutin", 0, 50, 0, 1, 1, OWNER, NEAR, OFF, OFF, SCALE_NONE)
    wait(0.8)
end

-- The owner gathers itself; its blow falls when this returns.
function windUp()
    luaMotion(gInstance)
    wait(0.85)
end
