-- Large and slow. What it does is seen on its own bones.
function init(chara)
    setCharaScale(chara, 1)
    setHitSize(chara, 260, 300)
    setCutInOffset(chara, 0, -150)
    setAtkHitTiming(chara, 0.6)
    setAtkDuration(chara, 1.1)
    setSpAtkDuration(chara, 1.9)
    setDeadOpacity(chara, 0, 1.5)
end
