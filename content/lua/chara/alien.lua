-- How an alien is built, for the script that begins: the size at which it is hit, how many kinds of attack it has, and
-- where its face is when a special attack shows it large.
function build(chara, width, height, attacks)
    setCharaScale(chara, 1)
    setHitSize(chara, width, height)
    setCutInOffset(chara, 0, -height / 2)
    setAtkMotionNum(chara, attacks)
    setAtkHitTiming(chara, 0.28)
    setAtkDuration(chara, 0.6)
    setSpAtkDuration(chara, 1.4)
    setDeadOpacity(chara, 0, 0.8)
end
