-- How a boss is built: large and slow, in time with motion/boss.motions.
function build(chara, width, height)
    setCharaScale(chara, 1)
    setHitSize(chara, width, height)
    setCutInOffset(chara, 0, -height / 2)
    setAtkHitTiming(chara, 0.6)
    setAtkDuration(chara, 1.1)
    setSpAtkDuration(chara, 1.9)
    setDeadOpacity(chara, 0, 1.5)
end
