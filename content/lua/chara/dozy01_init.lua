require "lua/chara/alien"

function init(chara)
    build(chara, 136, 126, 1)
end
