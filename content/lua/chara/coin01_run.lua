-- Pays back.
require "lua/chara/alien_run"

voice = "se_006_coin"
