require "lua/chara/boss"

function init(chara)
    build(chara, 202, 262)
end
