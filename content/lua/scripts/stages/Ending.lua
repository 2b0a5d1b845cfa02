-- Tells the player how a stage has ended and what it has earned him. Its panel is a copy of the template "StageEnd".
local Server = require "Server"

local Ending = {}

local won, lost = 2, 3

local function write(part, key, ...)
    Tarvex.LuaHelper.GetComponent(part, "Engine.Label"):Show(key, ...)
end

local function show(panel, title, next)
    RoomStatic.OnStageEnded()
    RoomStatic.OnBattleResult()
    write(panel:FindChild("Text"), title)
    panel:FindChild("Next"):SetActive(next ~= nil)
    panel:SetActive(true)
end

function Ending.win(panel, stage, gold)
    RoomStatic.PlayWinCamera(nil)
    MessengerLuaHelper.Broadcast("OnBattleEnd", won)
    local next = Server.nextStage(stage)
    local isNew = next and not Server.isOpen(next)
    Server.winStage(stage, gold)
    if isNew then
        write(panel:FindChild("Rewards"), "STAGE_GOLD_AND_WAY", gold, "STAGE_OPENS_" .. next:upper())
    else
        write(panel:FindChild("Rewards"), "STAGE_GOLD", gold)
    end
    show(panel, "STAGE_WON_" .. stage:upper(), next)
end

function Ending.lose(panel, stage)
    MessengerLuaHelper.Broadcast("OnBattleEnd", lost)
    write(panel:FindChild("Rewards"), "STAGE_LOST_COMFORT")
    show(panel, "STAGE_LOST_" .. stage:upper(), nil)
end

return Ending
