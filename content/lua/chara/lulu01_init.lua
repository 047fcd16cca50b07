require "lua/chara/alien"

function init(chara)
    build(chara, 100, 138, 1)
end
