-- Rocks fall on all opponents.
require "lua/chara_sp/common"

function exec()
    luaMotion(gInstance)
    wait(0.5)
    show("sp_rocks", MULTI)
    wait(0.35)
    luaPlaySE(gInstance, "se_403_attack_impact")
    shake()
    luaTrigger(gInstance)
end
