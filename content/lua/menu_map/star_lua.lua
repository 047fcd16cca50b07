-- A star of the world map: it twinkles, and now and then a comet passes it.
local star, comet

function init(handle)
    star = CLua(handle)
    star:ClearActionSchedule()
    star:AddActionSchedule(star:CreateAction_Ease(3, star:CreateAction_ScaleTo(1.5, 1.2, 1.2)))
    star:AddActionSchedule(star:CreateAction_Ease(3, star:CreateAction_ScaleTo(1.5, 0.9, 0.9)))
    star:RunAction(star:CreateAction_RepeatForever(star:CreateAction_Sequence()))
    star:ClearActionSchedule()

    comet = star:AddComet()
    star:PlayComet(comet, "mf002_001", 0, 0, star:WinSizeWidth(), 0, 500, -300, 100, 400, 2, 5, 4, 12, 127, false)
    init_shader()
end

function update(time)
end

function init_shader()
    star:SetBlendFunc("GL_SRC_ALPHA", "GL_ONE")
end
