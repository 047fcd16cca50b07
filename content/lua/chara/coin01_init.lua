require "lua/chara/alien"

function init(chara)
    build(chara, 88, 114, 1)
end
