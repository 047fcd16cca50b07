-- One note is its weapon.
require "lua/chara/alien_run"

voice = "se_402_attack_soundwave"
