require "lua/chara/alien"

function init(chara)
    build(chara, 150, 168, 2)
end
