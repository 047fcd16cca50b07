-- A hill that rolls; it can also jump.
require "lua/chara/alien_run"

voice = "se_403_attack_impact"
