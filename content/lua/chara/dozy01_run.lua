-- Snores at the others.
require "lua/chara/alien_run"

voice = "se_400_attack_breath"
