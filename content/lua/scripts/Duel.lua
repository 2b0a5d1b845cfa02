-- The player's hero and a partner who train together. Speeds are in ten-thousandths.
require "GameData"
local Server = require "Server"
require("stages.Supplies").announce({}, {}) -- No monsters or food, but what all fights need.

-- The knight's moves without his immunity to ice, so that the mage sees what her frost does.
Heroes.Partner = {
    skillIDs = Heroes.Knight.skillIDs, attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = Heroes.Knight.passives,
}

local function fighter(playerID, name, hero, record)
    record.playerID = playerID
    record.name = name
    record.faction = playerID
    record.hero = hero
    record.level = 1
    record.skillIDs = { Heroes[hero].skillIDs[1].skillID }
    SkillDataManager.ResetPlayerSkillCache(playerID, Heroes[hero])
    return record
end

Duel = {
    player = fighter(1, Server.player().name, Server.player().hero, { maxHP = 400, maxSP = 100, attack = 30, moveSpeed = 48000, scaleFactorForCameraDis = 0.575 }),
    partner = fighter(2, "NAME_PARTNER", "Partner", { maxHP = 600, maxSP = 100, attack = 20, moveSpeed = 26000, isRobot = true }),
}

local book = RoomStatic.FindSceneObject("FencingBook")
if book then
    require("FencingLesson").offer()
    require("Road").onBackKey(function()
        local window = book:FindChild("Window")
        local isOpen = window.ActiveSelf
        window:SetActive(false)
        return isOpen
    end)
end
