-- Rolls into the others.
require "lua/chara/alien_run"

voice = "se_403_attack_impact"
