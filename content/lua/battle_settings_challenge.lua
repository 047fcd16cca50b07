-- Three against another player's three.
require "lua/battle_settings"

function settings()
    common()
    luaSetCapacity(gInstance, 3)
    stand(RIVAL1, RIGHT, 110, 430)
    stand(RIVAL2, RIGHT, 140, 560)
    stand(RIVAL3, RIGHT, 140, 300)
end
