-- The effects of a hit besides the damage. Distances, times and probabilities are in ten-thousandths.
return {
    { effectID = 1, turnAround = 1, attackFlinch = 1500, attackFlinchTime = 1000, nextStateName = "Hurt", deadStateName = "Dead" },
    { effectID = 2, turnAround = 1, attackFlinch = 6000, attackFlinchTime = 1500, nextStateName = "Hurt", deadStateName = "Dead" },
    { effectID = 3, turnAround = 1, attackFlinch = 15000, attackFlinchTime = 3000, nextStateName = "Knocked", deadStateName = "Dead" },
    { effectID = 4, attackFlinch = 2000, attackFlinchTime = 1000, statusEffectName = "Frozen", statusEffectLevel = 1, statusEffectProbability = 10000, statusEffectProbabilityAtBack = 10000, nextStateName = "Hurt", deadStateName = "Dead" },
    { effectID = 5, turnAround = 1, attackFlinch = 12000, attackFlinchTime = 3000, statusEffectName = "Burn", statusEffectLevel = 2, statusEffectProbability = 10000, statusEffectProbabilityAtBack = 10000, nextStateName = "Knocked", deadStateName = "Dead" },
    { effectID = 6, statusEffectName = "Slow", statusEffectLevel = 1, statusEffectProbability = 4000, statusEffectProbabilityAtBack = 7000, applyStatusEffectByDir = 1, nextStateName = "Hurt", deadStateName = "Dead" },
    { effectID = 9, turnAround = 1, attackFlinch = 12000, attackFlinchTime = 2500, statusEffectName = "Stun", statusEffectLevel = 1, statusEffectProbability = 10000, statusEffectProbabilityAtBack = 10000, nextStateName = "Knocked", deadStateName = "Dead" },
    { effectID = 10, turnAround = 1, attackFlinch = 15000, attackFlinchTime = 3000, statusEffectName = "Taunt", statusEffectLevel = 1, statusEffectProbability = 10000, statusEffectProbabilityAtBack = 10000, nextStateName = "Knocked", deadStateName = "Dead" },
    -- Causes damage without interrupting the target.
    { effectID = 8, attackFlinch = 800, attackFlinchTime = 1000, deadStateName = "Dead" },
}
