require "lua/chara/alien"

function init(chara)
    build(chara, 84, 136, 1)
end
