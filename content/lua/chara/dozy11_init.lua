require "lua/chara/boss"

function init(chara)
    build(chara, 220, 220)
end
