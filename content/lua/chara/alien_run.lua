-- How an alien joins in when it acts. A script that requires this says what its attack sounds like: `voice`.
local self

function init(chara)
    self = chara
    addPtclEff(chara, "cheer", "top", "heart02", -20, 20, 0, 10, 0, 0, 1, 1, false, false)
    addPtclEff(chara, "charge", "PTCL", "tr001_001", 0, 0, 0, 0, 0, 0, 1, 1.4, true, true)
end

function act_idle()
end

function act_run()
end

function act_win()
    playPtclEff(self, "cheer", true, 0.2)
end

function act_atk()
    playCharaSE(self, voice, 0.2)
end

function act_damage()
end

function act_dead()
    stopPtclEff(self, "charge")
    playCharaSE(self, "se_430_death_general", 0)
end

function act_guard()
    playCharaSE(self, "se_501_shield", 0)
end

function act_spatk()
    playPtclEff(self, "charge", true, 0)
    playCharaSE(self, "se_500_deathblow", 0.5)
    playCharaSE(self, voice, 0.95)
end

function act_reborn()
    playPtclEff(self, "cheer", true, 0)
end
