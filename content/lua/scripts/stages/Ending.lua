-- Decides the result of a stage and the player's reward, and shows both. Its panel is a copy of the template "StageEnd".
local Parts = require "Parts"
local Purse = require "stages.Purse"
local Screens = require "stages.Screens"
local Server = require "Server"

local Ending = {}

local won, lost = 2, 3

-- The rewards are a text's key and its numbers.
local function show(result, title, next, ...)
    MessengerLuaHelper.Broadcast("OnBattleEnd", result)
    RoomStatic.OnStageEnded()
    RoomStatic.OnBattleResult()
    local panel = Screens.close()
    Parts.label(panel, "Text").Key = title
    Parts.label(panel, "Rewards"):Show(...)
    panel:FindChild("Buttons/Next"):SetActive(next ~= nil)
    panel:FindChild("Dark"):SetActive(result == lost)
    panel:SetActive(true)
end

-- The player gets the prize and all coins that the monsters had, at once: he may leave before he is shown as the winner.
-- That comes after some seconds, in which the stage shows its own end.
function Ending.win(stage, prize, delay)
    local next = Server.nextStage(stage)
    local isNew = next and not Server.isOpen(next)
    local wasOnRoad = not Server.hasWonRoad()
    Server.winStage(stage, prize + Purse.settle())
    local news = isNew and "STAGE_OPENS_" .. next:upper() or wasOnRoad and Server.hasWonRoad() and "STAGE_ROAD_WON"
    SimulatedWork.InStepAfter(RoomStatic.GetSelfPlayer(), delay, function()
        local title, gold = "STAGE_WON_" .. stage:upper(), prize + Purse.collect()
        RoomStatic.PlayWinCamera(nil)
        if news then
            show(won, title, next, "STAGE_GOLD_AND_WAY", gold, news)
        else
            show(won, title, next, "STAGE_GOLD", gold)
        end
    end)
end

-- The player keeps the collected coins. The reason is a text's key, for a stage that can be lost in several ways.
function Ending.lose(stage, reason)
    local _, found = Purse.settle()
    local title = reason or "STAGE_LOST_" .. stage:upper()
    if found > 0 then
        Server.earn(found)
        show(lost, title, nil, "STAGE_GOLD_AND_WAY", found, "STAGE_LOST_COMFORT")
    else
        show(lost, title, nil, "STAGE_LOST_COMFORT")
    end
end

return Ending
