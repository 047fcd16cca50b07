-- Started by an ability, so without a cut-in: the owner bursts.
require "lua/chara_sp/common"

function begin()
end

function exec()
    wait(0.3)
    show("sp_impact", OWNER)
    luaPlaySE(gInstance, "se_403_attack_impact")
    luaTrigger(gInstance)
    wait(0.5)
end
