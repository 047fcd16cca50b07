require "lua/chara/alien"

function init(chara)
    build(chara, 80, 122, 1)
end
