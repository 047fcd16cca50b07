-- The captain leaves a cloud behind.
require "lua/chara/alien_run"

voice = "se_401_attack_smoke"
