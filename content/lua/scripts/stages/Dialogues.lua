-- Shows dialogues with NPCs of a stage, in the part "Dialogue" of its panel. Each line stays until the next click, or
-- for some seconds. The AI is paused meanwhile.
local Parts = require "Parts"
local Server = require "Server"
local talks = require "tables.Talks"

local Dialogues = {}

-- How long a line stays, in seconds. A double click, or a player who is still hammering a key, skips no line.
local shortest, longest = 0.5, 7

local part, spoken, line, onClosed
-- Counts all lines; the latest that was shown long enough to be clicked away.
local turns, readable = 0, 0

local function show(words)
    local player = Server.player()
    Parts.label(part, "Frame/Name").Key = words.by and words.by.name or player.name
    Parts.label(part, "Frame/Text").Key = words.text
    local portrait = Tarvex.LuaHelper.GetComponent(part:FindChild("Frame/Portrait"), "Engine.Sprite")
    portrait.SpriteName = words.by and words.by.portrait or "Portrait" .. player.hero
end

local function close()
    local id, closed = spoken, onClosed
    spoken, onClosed = nil, nil
    part:SetActive(false)
    LuaFunctionHelper.EnableBattleUIs(true)
    MessengerLuaHelper.Broadcast("OnFinishDialogue", id)
    if closed then
        closed()
    end
end

local function goOn()
    line = line + 1
    local words = talks[spoken][line]
    if not words then
        return close()
    end
    show(words)
    turns = turns + 1
    local mine = turns
    Parts.after(part, shortest, function() readable = mine end)
    Parts.after(part, longest, function()
        if spoken and mine == turns then -- Else the player has clicked.
            goOn()
        end
    end)
end

local function click()
    if spoken and readable == turns then
        goOn()
    end
end

function DialogueManager.showDialogueAction(id, closed)
    if not talks[id] then
        Engine.Log.Warning("tables/Talks.lua has no row \"" .. id .. "\"")
        return false
    elseif part.IsDestroyed or RoomStatic.status.isBattleEnded then
        return false
    end
    Dialogues.close()
    spoken, line, onClosed = id, 0, closed
    MessengerLuaHelper.Broadcast("OnStartDialogue", id)
    LuaFunctionHelper.EnableBattleUIs(false)
    part:SetActive(true)
    goOn()
    return true
end

function DialogueManager.closeDialogueAction(id)
    local isSpoken = spoken == id and not part.IsDestroyed
    if isSpoken then
        close()
    end
    return isSpoken
end

DialogueManager.isDialogueTriggeredAction = Server.hasSeen
DialogueManager.recordTriggeredDialogueAction = Server.see

function Dialogues.open(panel)
    part, spoken, onClosed = panel:FindChild("Dialogue"), nil, nil
    Engine.EventListener.Of(part).OnClick = UILuaHelper.VoidDelegate(click)
end

function Dialogues.isOpen()
    return spoken ~= nil
end

function Dialogues.close()
    if spoken then
        close()
    end
end

return Dialogues
