-- Heals the whole party.
require "lua/chara_sp/common"

function exec()
    windUp()
    show("sp_heal", MULTI)
    luaPlaySE(gInstance, "se_510_heal")
    luaTrigger(gInstance)
end
