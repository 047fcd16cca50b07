-- The course of every battle: a function for each state of a wave (game/battle/script/wave.h).
-- What it can call stands in game/battle/lua/wave.cpp.

local CHALLENGE, COLOSSEUM, FRIEND_MATCH, RAID, TOWER = 6, 7, 8, 9, 10
local AGAINST_RIVALS = {[CHALLENGE] = true, [COLOSSEUM] = true, [FRIEND_MATCH] = true, [TOWER] = true}
local FIRST_RIVAL = 4  -- of the six places
local MOST_MEMBERS = 12  -- in the tower and in a raid, later ones take the places of the fallen

local isFirstWave = true
local fieldEffects, numFieldEffects = {}, 0

-- Seconds, or until an effect has ended.
local function wait(what)
    luaWait(gInstance, what)
    coroutine.yield()
end

-- Of a row of codes such as PLAYER1, PLAYER2, ... the n-th.
local function nth(first, n)
    return first + (n - 1) * 2 ^ MEMBER_SHIFT
end

-- One after the other, with a pause after each that was there to be shown. Answers whether any was.
local function showEach(first, from, to, pause)
    local any = false
    for n = from, to do
        if luaShow(gInstance, nth(first, n)) then
            any = true
            wait(pause)
        end
    end
    return any
end

-- Each name has left (effect/dna_frm.effect) when the next one comes to the same place.
local function showGifts()
    showEach(FIELDEFFECT, 1, numFieldEffects, 1)
    showEach(DNA1, 1, 5, 1)
end

local function land(from)
    if showEach(PLAYER1, from, 6, 0.15) then wait(1.1) end
end

-- --- Between the fights ---

function pushFieldEffect(id)
    if not fieldEffects[id] then numFieldEffects = numFieldEffects + 1 end
    fieldEffects[id] = true
end

function begin()
    local event, wave = luaEventType(gInstance), luaWaveType(gInstance)
    local hasBoss = wave == BOSS or wave == MID_BOSS
    luaPlay(gInstance, BGM, hasBoss and "bgm_011_boss" or "bgm_010_battle")
    -- The party has gone on to another place of the planet.
    if not isFirstWave and event ~= RAID and not AGAINST_RIVALS[event] then
        luaPlay(gInstance, XAE, "place0" .. PLANET_TYPE, BACKGROUND)
    end
    luaFadeIn(gInstance)

    if event == RAID and hasBoss then
        wait(luaPlay(gInstance, XAE, "bf001_020"))
    elseif AGAINST_RIVALS[event] then
        wait(luaShow(gInstance, VERSUS))
    end
    if isFirstWave then
        land(1)
    elseif AGAINST_RIVALS[event] then
        land(FIRST_RIVAL)
    end

    if hasBoss and event ~= RAID then wait(luaPlay(gInstance, XAE, "bf001_003")) end
    luaShow(gInstance, HEADER)
    wait(luaShow(gInstance, WAVE))
    if isFirstWave then showGifts() elseif not hasBoss then wait(0.5) end  -- the slowest is still walking in
    for n = 1, MOST_MEMBERS do
        -- Whoever heals heals all: their numbers have risen before the next ones come to the same places.
        if luaTrigger(gInstance, nth(DNA_ABILITY1, n)) then wait(0.5) end
    end
    for n = 1, MOST_MEMBERS do
        luaTrigger(gInstance, nth(STAGE_ABILITY1, n))
    end
    isFirstWave = false
end

function win()
    wait(1.6)  -- until the last drop has reached its counter
end

function transition()
    wait(0.9)
    luaFadeOut(gInstance)
    wait(0.3)
end

function succeed()
    luaPlay(gInstance, BGM, "bgm_030_result")
    wait(luaPlay(gInstance, XAE, "bf001_004"))
end

function lose()
    wait(1.2)
end

function fail()
    luaPlay(gInstance, BGM, "bgm_012_lost")
    wait(luaPlay(gInstance, XAE, "bf001_005"))
end

function finish()
end

function revive()
    luaPlay(gInstance, SE, "se_724_kaiho")
    showEach(PLAYER1, 1, 6, 0.1)
    wait(1.3)
end

-- The fight goes on meanwhile.
function arrive()
    wait(1.2)
    showGifts()
end

function retry()
    isFirstWave = true
    luaFadeOut(gInstance)
    wait(0.3)
end

-- --- The fight: every frame the script is told who is there, and then judges ---

local players, enemies, undecided = 0, 0, false

function pushRunningPlayer() players = players + 1 end
function pushReservedPlayer() players = players + 1 end
function pushRunningEnemy() enemies = enemies + 1 end
-- A last blow may still come from one who has fallen; and nobody is left behind half way in.
function pushSuspendPlayer() undecided = true end
function pushSuspendEnemy() undecided = true end
function pushArrivedPlayer() undecided = true end

function exec()
    if not undecided then
        if enemies == 0 then
            luaJudge(gInstance, PLAYERS)
        elseif players == 0 then
            luaJudge(gInstance, ENEMIES)
        end
    end
    players, enemies, undecided = 0, 0, false
end
