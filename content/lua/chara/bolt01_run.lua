-- Throws what it has toasted.
require "lua/chara/alien_run"

voice = "se_404_attack_muzzleflash"
