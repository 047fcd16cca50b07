-- A quest: the party of three, and room for a helper.
require "lua/battle_settings"

function settings()
    common()
    luaSetCapacity(gInstance, 4)
    stand(HELPER1, LEFT, 190, 370)
end
