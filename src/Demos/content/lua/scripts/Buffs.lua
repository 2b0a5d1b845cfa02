-- A knight for testing status effects, without the usual immunities.
require "GameData"

Heroes.Tried = {
    strength = { maxHP = 2000, attack = 90, moveSpeed = 45000 },
    skillIDs = Heroes.Knight.skillIDs, attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = {},
}

Buffs = { hero = Heroes.equip { playerID = 1, name = "NAME_YOU", hero = "Tried", level = 1, faction = 1 } }
