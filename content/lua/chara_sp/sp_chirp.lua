-- Three notes for all who stand around the target.
require "lua/chara_sp/common"

function exec()
    windUp()
    luaPlaySE(gInstance, "se_402_attack_soundwave")
    for note = 1, 3 do
        show("sp_notes", UNIT)
        luaTrigger(gInstance)
        wait(0.25)
    end
end
