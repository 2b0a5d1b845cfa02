-- Two knights who train together. Speeds are in ten-thousandths.
require "GameData"
require("stages.Supplies").announce({}, {}) -- No monsters or food, but what all fights need.

local function fighter(playerID, name, record)
    record.playerID = playerID
    record.name = name
    record.faction = playerID
    record.hero = "Knight"
    record.level = 1
    record.skillIDs = { 1101 }
    SkillDataManager.ResetPlayerSkillCache(playerID, Heroes.Knight)
    return record
end

Duel = {
    player = fighter(1, "NAME_YOU", { maxHP = 400, maxSP = 100, attack = 30, moveSpeed = 48000, scaleFactorForCameraDis = 0.575 }),
    partner = fighter(2, "NAME_PARTNER", { maxHP = 600, maxSP = 100, attack = 20, moveSpeed = 26000, isRobot = true }),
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
