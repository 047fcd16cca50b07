-- Changes nothing, but starts a special attack.
local ability

function init(handle)
    ability = CBattleTargetableLua(handle)
end

function exec()
    ability:specialAttack("spa_burst")
end
