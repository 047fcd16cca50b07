-- Has the light of its moon.
require "lua/chara/alien_run"

voice = "se_405_attack_flash"
