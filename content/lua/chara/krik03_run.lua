-- A whole chord.
require "lua/chara/alien_run"

voice = "se_402_attack_soundwave"
