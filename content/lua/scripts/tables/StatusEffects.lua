-- The values of status effects at each level. A row replaces all values of the effect's template: those that are
-- missing here are 0. Times (seconds), shares and probabilities are in ten-thousandths.
local rows = {}

-- Every level adds 10 % to the named columns.
local function effect(row, ...)
    for level = 1, 10 do
        local grown = deepcopy(row)
        grown.level = level
        for _, column in ipairs({ ... }) do
            grown[column] = row[column] + math.floor(row[column] / 10) * (level - 1)
        end
        rows[#rows + 1] = grown
    end
end

effect({ name = "Burn", time = 40000, changeHP = -200 }, "changeHP")
effect({ name = "Mist", time = 6000000, changeHP = -150 }, "changeHP")
effect({ name = "Regen", time = 50000, changeHP = 500 }, "changeHP")
effect({ name = "Shield", time = 100000, damageCounteraction = 2000 }, "damageCounteraction")
effect({ name = "Haste", time = 60000, moveSpeedEnh = 4000, skillCDRecEnh = 2000 }, "skillCDRecEnh")
effect({ name = "Slow", time = 30000, moveSpeedEnh = -4000 })
effect({ name = "Stun", time = 20000 })
effect({ name = "Frozen", time = 20000 })
effect({ name = "Thorns", time = 120000, triggerRatio = 10000, attrActValueHP = -5000 }, "attrActValueHP")
effect({ name = "Rage", time = 60000, triggerRatio = 10000, logicCooldownTime = 5000, attackEnh = 1000 }, "attackEnh")
effect({ name = "Invisible", time = 50000 })
effect({ name = "Blessing", time = 80000, damResistEnh = 3000, addHPCoefficientEnh = 2000 }, "damResistEnh")
effect({ name = "Frostblade", time = 150000, triggerRatio = 4000, attackEnh = 3000 }, "attackEnh")
effect({ name = "Comets", time = 150000, triggerRatio = 10000 }, "time")
effect({ name = "Splinters", time = 150000, triggerRatio = 10000, logicCooldownTime = 10000 }, "time")
effect({ name = "LastStand", time = 200000, triggerRatio = 10000, logicCooldownTime = 200000, attrConValueHP = 3500 }, "time", "logicCooldownTime")
effect({ name = "Clarity", time = 120000, triggerRatio = 10000, skillCDRecEnh = 5000 }, "skillCDRecEnh")
effect({ name = "Onrush", time = 150000, triggerRatio = 10000, attackEnh = 6000 }, "attackEnh")
effect({ name = "Majesty", time = 150000, triggerRatio = 10000, extraBuffTimeBonus = "Haste~0.5;Rage~0.5;Shield~0.5" }, "time")
effect({ name = "Taunt", time = 40000 })
-- Effects of passive skills.
effect({ name = "Leader", triggerRatio = 10000, logicCooldownTime = 5000 })
effect({ name = "Spirit", changeSP = 500 })
effect({ name = "Focus", attackEnh = 800, foodExpEnh = 10000 }, "attackEnh")
effect({ name = "IronSkin", damResistEnh = 800 }, "damResistEnh")
effect({ name = "LightFeet", moveSpeedEnh = 800, foodExpEnh = 10000 }, "moveSpeedEnh")
effect({ name = "Guard", damResistEnh = 8500 })
effect({ name = "Cracked", damResistEnh = -10000 })
effect({ name = "Fury", attackEnh = 1500, moveSpeedEnh = 2500 })
effect({ name = "Regrowth", changeHP = 100 }, "changeHP")

return rows
