require "lua/chara/alien"

function init(chara)
    build(chara, 124, 162, 2)
end
