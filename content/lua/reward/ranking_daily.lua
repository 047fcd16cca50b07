-- Presents for the best of a day.
function init(handle)
    local reward = CBaseLua:new_local()
    reward:setParam(handle)
    reward:setReward_No("a", 1, 1, 10)
    reward:setReward_Item("a", 0, "itm0001", 3)
    reward:setReward_No("b", 2, 11, 100)
    reward:setReward_Item("b", 0, "itm0003", 1000)
end

function setEmblem(handle)
end
