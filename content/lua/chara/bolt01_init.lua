require "lua/chara/alien"

function init(chara)
    build(chara, 118, 130, 1)
end
