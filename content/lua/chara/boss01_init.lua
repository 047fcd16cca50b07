require "lua/chara/boss"

function init(chara)
    build(chara, 260, 300)
end
