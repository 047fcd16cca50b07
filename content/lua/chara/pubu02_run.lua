-- Rolls, with more weight behind it.
require "lua/chara/alien_run"

voice = "se_403_attack_impact"
