require "lua/chara/boss_run"
