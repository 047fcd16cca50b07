require "lua/chara/alien"

function init(chara)
    build(chara, 148, 176, 2)
end
