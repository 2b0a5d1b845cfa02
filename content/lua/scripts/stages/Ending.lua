-- Tells the player how a stage has ended and what it has earned him. Its panel is a copy of the template "StageEnd".
local Server = require "Server"

local Ending = {}

local won, lost = 2, 3

local function write(part, text)
    Tarvex.LuaHelper.GetComponent(part, "Engine.Label").Text = text
end

local function show(panel, title, rewards, next)
    write(panel:FindChild("Text"), Tarvex.LuaHelper.GetText(title))
    write(panel:FindChild("Rewards"), rewards)
    panel:FindChild("Next"):SetActive(next ~= nil)
    panel:SetActive(true)
end

function Ending.win(panel, stage, gold)
    MessengerLuaHelper.Broadcast("OnBattleEnd", won)
    local next = Server.nextStage(stage)
    local isNew = next and not Server.isOpen(next)
    Server.winStage(stage, gold)
    local rewards = ":coin: " .. gold
    if isNew then
        rewards = rewards .. "    " .. Tarvex.LuaHelper.GetText("STAGE_OPENS_" .. next:upper())
    end
    show(panel, "STAGE_WON_" .. stage:upper(), rewards, next)
end

function Ending.lose(panel, stage)
    MessengerLuaHelper.Broadcast("OnBattleEnd", lost)
    show(panel, "STAGE_LOST_" .. stage:upper(), Tarvex.LuaHelper.GetText("STAGE_LOST_COMFORT"), nil)
end

return Ending
