-- The record's amount for each of the party whose element is the record's "EffectRow".
-- game/battle/lua/ability.cpp lists what an ability can do.
local AMOUNT, ROW = 0, 1
local ability

function init(handle)
    ability = CBattleTargetableLua(handle)
end

function exec()
    ability:setAbilityValue(ability:calcParam(AMOUNT) * ability:getFriendElementNum(ability:calcParam(ROW)))
end
