-- A note over the reeds: it sways, each in a time of its own.
function init(handle)
    local note = CLua(handle)
    local beat = note:AppTool_RandArea(0.8, 1.4)
    note:AddActionSchedule(note:CreateAction_Ease(3, note:CreateAction_RotateTo(beat, 18)))
    note:AddActionSchedule(note:CreateAction_Ease(3, note:CreateAction_RotateTo(beat, -18)))
    note:RunAction(note:CreateAction_RepeatForever(note:CreateAction_Sequence()))
end

function update(time)
end

function init_shader()
end
