-- What every boss does, seen on its own bones.
local self

function init(chara)
    self = chara
    addPtclEff(chara, "steam", "Effect", "rd001_001p_1", 0, 0, 0, 0, 0, 0, 1, 1, true, true)
    addPtclEff(chara, "steam", "Effect", "rd001_001p_2", 0, 0, 0, 0, 0, 0, 1, 1, false, true)
    playPtclEff(chara, "steam", false, 0)
end

function act_atk()
    playCharaSE(self, "se_403_attack_impact", 0.6)
end

function act_spatk()
    playCharaSE(self, "se_500_deathblow", 0.8)
    playCharaSE(self, "se_403_attack_impact", 1.35)
end

function act_dead()
    stopPtclEff(self, "steam")
    playCharaSE(self, "se_432_death_boss", 0)
    playCharaSE(self, "se_433_death_boss_disappear", 1)
end
