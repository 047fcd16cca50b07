-- One heavy blow for one opponent.
require "lua/chara_sp/common"

function exec()
    windUp()
    show("sp_impact", UNIT)
    luaPlaySE(gInstance, "se_403_attack_impact")
    shake()
    luaTrigger(gInstance)
end
