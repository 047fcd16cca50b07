-- Presents for the best of an event: from which place to which.
function init(handle)
    local reward = CBaseLua:new_local()
    reward:setParam(handle)
    reward:setReward_No("a", 1, 1, 1)
    reward:setReward_Item("a", 0, "itm0001", 30)
    reward:setReward_Item("a", 1, "pbg00005", 1)
    reward:setReward_No("b", 2, 2, 10)
    reward:setReward_Item("b", 0, "itm0001", 15)
    reward:setReward_No("c", 3, 11, 100)
    reward:setReward_Item("c", 0, "itm0001", 5)
    reward:setReward_Item("c", 1, "cha0060", 1)
end

function setEmblem(handle)
    local reward = CBaseLua:new_local()
    reward:setParam(handle)
    reward:setEmblem("a", "emb0002")
end
