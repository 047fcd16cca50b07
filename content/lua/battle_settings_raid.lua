-- A raid: up to three who have come to the rescue stand behind the party.
require "lua/battle_settings"

function settings()
    common()
    luaSetCapacity(gInstance, 6)
    stand(RESCUE1, LEFT, 190, 370)
    stand(RESCUE2, LEFT, 190, 500)
    stand(RESCUE3, LEFT, 190, 240)
end
