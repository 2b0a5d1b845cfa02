-- Shows the result of a stage and the player's reward. Its panel is a copy of the template "StageEnd".
local Parts = require "Parts"
local Server = require "Server"
local Supplies = require "stages.Supplies"

local Ending = {}

local won, lost = 2, 3

local function show(panel, title, next)
    RoomStatic.OnStageEnded()
    RoomStatic.OnBattleResult()
    Parts.label(panel, "Text").Key = title
    panel:FindChild("Buttons/Next"):SetActive(next ~= nil)
    panel:SetActive(true)
end

-- The player gets the prize and all coins that the monsters had.
function Ending.win(panel, stage, prize)
    local gold = prize + Supplies.collectCoins()
    RoomStatic.PlayWinCamera(nil)
    MessengerLuaHelper.Broadcast("OnBattleEnd", won)
    local next = Server.nextStage(stage)
    local isNew = next and not Server.isOpen(next)
    local wasOnRoad = not Server.hasWonRoad()
    Server.winStage(stage, gold)
    if isNew then
        Parts.label(panel, "Rewards"):Show("STAGE_GOLD_AND_WAY", gold, "STAGE_OPENS_" .. next:upper())
    elseif wasOnRoad and Server.hasWonRoad() then
        Parts.label(panel, "Rewards"):Show("STAGE_GOLD_AND_WAY", gold, "STAGE_ROAD_WON")
    else
        Parts.label(panel, "Rewards"):Show("STAGE_GOLD", gold)
    end
    show(panel, "STAGE_WON_" .. stage:upper(), next)
end

-- The player keeps the collected coins.
function Ending.lose(panel, stage)
    MessengerLuaHelper.Broadcast("OnBattleEnd", lost)
    local found = Supplies.pickedCoins()
    if found > 0 then
        Server.earn(found)
        Parts.label(panel, "Rewards"):Show("STAGE_GOLD_AND_WAY", found, "STAGE_LOST_COMFORT")
    else
        Parts.label(panel, "Rewards").Key = "STAGE_LOST_COMFORT"
    end
    panel:FindChild("Dark"):SetActive(true)
    show(panel, "STAGE_LOST_" .. stage:upper(), nil)
end

return Ending
