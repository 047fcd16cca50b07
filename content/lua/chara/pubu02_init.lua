require "lua/chara/alien"

function init(chara)
    build(chara, 122, 142, 1)
end
