-- The values of skills at each level. Times (seconds), distances (metres) and efficiencies (shares of the attack, one
-- for each hit) are in ten-thousandths: 15000 is 1.5.
local rows = {}

-- Every level adds 10 % to the efficiencies.
local function skill(row, levels)
    for level = 1, levels do
        local grown = {}
        for key, value in pairs(row) do
            grown[key] = value
        end
        grown.level = level
        grown.efficiencies = {}
        for hit, share in ipairs(row.efficiencies) do
            grown.efficiencies[hit] = share + math.floor(share / 10) * (level - 1)
        end
        rows[#rows + 1] = grown
    end
end

-- Knight
skill({ skillID = 1001, attackDistance = 24000, effectIDs = "1", efficiencies = { 10000 } }, 5)
skill({ skillID = 1002, attackDistance = 24000, effectIDs = "1;2", efficiencies = { 7000, 9000 } }, 5)
skill({ skillID = 1003, attackDistance = 26000, effectIDs = "3", efficiencies = { 20000 } }, 5)
skill({ skillID = 1010, attackDistance = 35000, effectIDs = "2", efficiencies = { 14000 } }, 5)
skill({ skillID = 1101, spRequirement = 30, cdTime = 80000, attackDistance = 30000, effectIDs = "1;1;3", efficiencies = { 8000, 8000, 12000 } }, 5)
skill({ skillID = 1102, spRequirement = 25, cdTime = 140000, attackDistance = 26000, statusEffects = "0~0~Shield", effectIDs = "10", efficiencies = { 8000 } }, 5)
skill({ skillID = 1103, spRequirement = 20, cdTime = 90000, attackDistance = 60000, lockTargetDistance = 65000, autoLockTarget = 1, effectIDs = "9", efficiencies = { 15000 } }, 5)
-- Mage
skill({ skillID = 2001, attackDistance = 80000, effectIDs = "1", efficiencies = { 9000 } }, 5)
skill({ skillID = 2002, attackDistance = 80000, effectIDs = "1", efficiencies = { 6500 } }, 5)
skill({ skillID = 2003, attackDistance = 80000, effectIDs = "2", efficiencies = { 4000 } }, 5)
skill({ skillID = 2101, spRequirement = 35, cdTime = 100000, attackDistance = 45000, effectIDs = "4", efficiencies = { 13000 } }, 5)
skill({ skillID = 2102, spRequirement = 60, cdTime = 140000, attackDistance = 90000, lockTargetDistance = 100000, autoLockTarget = 1, effectIDs = "5", efficiencies = { 30000 } }, 5)
skill({ skillID = 2103, spRequirement = 15, cdTime = 60000, efficiencies = {} }, 5)
-- Ranger
skill({ skillID = 3001, attackDistance = 100000, effectIDs = "1", efficiencies = { 9000 } }, 5)
skill({ skillID = 3002, attackDistance = 100000, effectIDs = "1", efficiencies = { 6500 } }, 5)
skill({ skillID = 3003, attackDistance = 100000, effectIDs = "2", efficiencies = { 6000 } }, 5)
skill({ skillID = 3010, attackDistance = 100000, effectIDs = "2", efficiencies = { 4500 } }, 5)
skill({ skillID = 3101, spRequirement = 40, cdTime = 110000, attackDistance = 100000, autoLockTarget = 1, effectIDs = "6;6;6;6", efficiencies = { 6000, 6000, 6000, 6000 } }, 5)
skill({ skillID = 3103, spRequirement = 30, cdTime = 90000, attackDistance = 140000, autoLockTarget = 1, effectIDs = "3", efficiencies = { 26000 } }, 5)
-- Any hero
skill({ skillID = 4001, spRequirement = 20, cdTime = 60000, autoLockTarget = 1, lockTargetDistance = 110000, statusEffects = "1~0~Haste", efficiencies = {} }, 5)
-- Monsters. Their cooldowns and distances are set in their states.
skill({ skillID = 5001, effectIDs = "8", efficiencies = { 10000 } }, 1)
skill({ skillID = 5101, effectIDs = "2", efficiencies = { 12000 } }, 1)
skill({ skillID = 5201, effectIDs = "3", efficiencies = { 13000 } }, 1)
skill({ skillID = 5202, effectIDs = "3", efficiencies = { 8000, 8000 } }, 1)
skill({ skillID = 5203, effectIDs = "3", efficiencies = { 16000 } }, 1)
skill({ skillID = 5204, effectIDs = "3", efficiencies = { 8000 } }, 1)
skill({ skillID = 5301, effectIDs = "3", efficiencies = { 18000 } }, 1)
skill({ skillID = 5401, effectIDs = "2", efficiencies = { 14000 } }, 1)
skill({ skillID = 5402, effectIDs = "8", efficiencies = { 10000 } }, 1)
skill({ skillID = 5403, effectIDs = "8", efficiencies = { 10000 } }, 1)
skill({ skillID = 5501, effectIDs = "3", efficiencies = { 10000 } }, 1)
skill({ skillID = 5601, effectIDs = "3", efficiencies = { 12000 } }, 1)
skill({ skillID = 5701, effectIDs = "8", efficiencies = { 12000 } }, 1)
-- Projectiles of status effects
skill({ skillID = 6001, effectIDs = "8", efficiencies = { 5000 } }, 1)
skill({ skillID = 6002, effectIDs = "8", efficiencies = { 4000 } }, 1)

return rows
