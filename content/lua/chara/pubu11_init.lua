require "lua/chara/boss"

function init(chara)
    build(chara, 204, 246)
end
