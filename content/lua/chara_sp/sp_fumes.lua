-- A cloud that poisons those around the target and makes them sleepy.
require "lua/chara_sp/common"

function exec()
    windUp()
    show("sp_fumes", MULTI)
    luaPlaySE(gInstance, "se_401_attack_smoke")
    wait(0.2)
    luaTrigger(gInstance)
end
