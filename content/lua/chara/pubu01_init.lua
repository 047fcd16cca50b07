require "lua/chara/alien"

function init(chara)
    build(chara, 96, 118, 1)
end
