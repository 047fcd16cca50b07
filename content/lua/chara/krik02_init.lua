require "lua/chara/alien"

function init(chara)
    build(chara, 96, 136, 1)
end
