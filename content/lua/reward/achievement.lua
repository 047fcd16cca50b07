-- Presents for reaching so many points.
function init(handle)
    local reward = CBaseLua:new_local()
    reward:setParam(handle)
    reward:setReward_No("a", 1, 0, 100)
    reward:setReward_Item("a", 0, "itm0201", 3)
    reward:setReward_No("b", 2, 0, 1000)
    reward:setReward_Item("b", 0, "itm0001", 1)
    reward:setReward_Item("b", 1, "itm0003", 1000)
    reward:setReward_No("c", 3, 0, 10000)
    reward:setReward_Item("c", 0, "shi0005", 1)
    reward:setReward_Item("c", 1, "pbg00007", 1)
    reward:setReward_Item("c", 2, "itm0001", 10)
end

function setEmblem(handle)
end
