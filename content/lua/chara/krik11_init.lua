require "lua/chara/boss"

function init(chara)
    build(chara, 170, 246)
end
