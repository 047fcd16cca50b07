-- What the battles of all modes have in common. Places are those of the feet, on a screen of 640 by 1136.
LEFT, RIGHT = -1, 1

-- A member's line on the field. The further it reaches, the further back it stands.
function stand(member, side, fromMiddle, y)
    for range = RANGE_S, RANGE_EX_1 do
        luaSetLocation(gInstance, member, range, 320 + side * (fromMiddle + 25 * range), y)
    end
    luaSetSpaceshipBasis(gInstance, member, RANGE_M)
    luaSetSpaceshipOffset(gInstance, member, 0, 0)
end

function common()
    luaSetField(gInstance, 70, 230, 500, 390)
    luaSetCharacterScale(gInstance, 0.75)
    stand(PLAYER1, LEFT, 110, 430)
    stand(PLAYER2, LEFT, 140, 560)
    stand(PLAYER3, LEFT, 140, 300)

    -- How far ahead a blow reaches and how high it is; the radius of special attacks.
    luaSetAttackRange(gInstance, RANGE_S, 80, 110)
    luaSetAttackRange(gInstance, RANGE_M, 150, 110)
    luaSetAttackRange(gInstance, RANGE_L, 230, 110)
    luaSetAttackRange(gInstance, RANGE_EX_1, 380, 120)
    luaSetSpecialAttackRange(gInstance, RANGE_S, 90)
    luaSetSpecialAttackRange(gInstance, RANGE_M, 160)
    luaSetSpecialAttackRange(gInstance, RANGE_L, 240)
    luaSetSpecialAttackRange(gInstance, RANGE_EX_1, 400)

    -- Of two who collide, the lighter one gives way more.
    luaSetWeight(gInstance, WEIGHT_S, 1)
    luaSetWeight(gInstance, WEIGHT_M, 2)
    luaSetWeight(gInstance, WEIGHT_L, 5)
    luaSetWeight(gInstance, WEIGHT_XL, 20)
    luaSetKnockbackDistance(gInstance, 40)

    luaSetZakoSize(gInstance, ZAKO_S, 76, 76)
    luaSetZakoSize(gInstance, ZAKO_L, 104, 104)
    luaSetZakoHitTiming(gInstance, ZAKO_S, 0.4)
    luaSetZakoHitTiming(gInstance, ZAKO_L, 0.6)

    -- Seconds. A friend who has played lately comes sooner.
    luaSetHelperAppearanceTime(gInstance, FRIEND_S, 4, 6)
    luaSetHelperAppearanceTime(gInstance, FRIEND_M, 6, 10)
    luaSetHelperAppearanceTime(gInstance, FRIEND_L, 10, 15)
    luaSetHelperAppearanceTime(gInstance, OTHERS, 12, 20)
    luaSetDropTiming(gInstance, TIMING_1, 0.2)
    luaSetDropTiming(gInstance, TIMING_2, 0.45)
    luaSetDropTiming(gInstance, TIMING_3, 0.7)
    luaSetWanderingTime(gInstance, 0.8, 1.6)
    luaSetTrackingTime(gInstance, 0.5)

    luaSetUserIconOffset(gInstance, 0, 96)
    luaSetUserIconScale(gInstance, 0.6)
    luaSetHighlightColor(gInstance, 0, 0, 20, 168)
end
