-- The owner's ship comes by, and the whole party takes heart.
require "lua/chara_sp/common"

function exec()
    luaSpaceship(gInstance, 1.2, OFF)
    windUp()
    show("sp_impact", OWNER)
    luaTrigger(gInstance)
end
