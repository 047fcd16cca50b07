-- How planets turn: the other way round or not, and milliseconds for a turn.
function init(handle)
    local planet = CBaseLua:new_local()
    planet:setParam(handle)
    planet:setRotateData("wrd010001", 0, 60000)
    planet:setRotateData("wrd010002", 1, 40000)
    planet:setRotateData("wrd010003", 0, 90000)
end
