-- Shows what a stage tells its player, in these parts of its panel: "Curtain", "Play" with the "Aim" and all that belongs to
-- the fight, "Tip", "Dialogue" and "End". Aim and tip have a label named "Text".
local Dialogues = require "stages.Dialogues"
local Parts = require "Parts"
local Server = require "Server"

local Screens = {}

local fadeTime = 0.6
local aimTime = 0.35
local tipTime = 6
local fallTime = 4

-- What a stage's parts announce for the tutorial, and everybody is told once.
local advice = { Hungry = true }

local panel, prefix, fights, counts

-- The stage's parts name the texts by the ends of their keys.
local function keyOf(text)
    return prefix .. text:upper()
end

local function show(part, key, ...)
    part:SetActive(true)
    Parts.label(part, "Text"):Show(key, ...)
    Engine.AlphaTween.Begin(part, aimTime, 1)
end

-- The player may have left the stage meanwhile.
local function hide(part)
    if not part.IsDestroyed then
        Engine.AlphaTween.Begin(part, aimTime, 0)
    end
end

MessengerLuaHelper.AddListener("TutorialEvent", 1, function(sign)
    if advice[sign] and not Server.hasSeen(sign) then
        Server.see(sign)
        LuaFunctionHelper.OpenGameTipUI(sign, tipTime)
    end
end)

-- The arrow on the ground leads to the next fight, so that it would lead astray while the task is another one.
function Screens.isFight(aim)
    return fights == nil or fights[aim] == true
end

-- A stage with tasks names those that are fights, and those whose text counts something, with a function that does.
function Screens.open(stagePanel, textPrefix, fightAims, aimCounts)
    panel, prefix, fights, counts = stagePanel, textPrefix, fightAims, aimCounts or {}
    local curtain, aim, tip = panel:FindChild("Curtain"), panel:FindChild("Play/Aim"), panel:FindChild("Tip")
    local tips = 0
    -- Whoever has shown a tip hears once nothing is to be read any more, and not when the next one takes its place: it would
    -- close that.
    local readers = {}
    -- Shows the last tip, until its time is over.
    local message

    -- The game has a curtain of its own, unless it began with this scene.
    if not package.loaded.Places then
        local function fade(time, alpha, finished)
            Engine.AlphaTween.Begin(curtain, time, alpha).FinishedOnce = function() Tarvex.LuaHelper.CallAction(finished) end
        end

        -- Whoever doesn't wait wants to be hidden at once.
        function LuaFunctionHelper.FadeInBlackScreen(finished)
            curtain:SetActive(true)
            fade(finished and fadeTime or 0, 1, finished)
        end

        function LuaFunctionHelper.FadeOutBlackScreen(finished)
            fade(fadeTime, 0, finished)
        end
    end

    function LuaFunctionHelper.EnableBattleUIs(enabled)
        MessengerLuaHelper.Broadcast("OnShowBattleUI", enabled)
        if not panel.IsDestroyed then
            panel:FindChild("Play"):SetActive(enabled)
        end
    end

    function LuaFunctionHelper.OpenTaskAimUI(key)
        RoomStatic.status.mapIndicatorEnabled = Screens.isFight(key)
        if counts[key] then
            show(aim, keyOf(key), counts[key]())
        else
            show(aim, keyOf(key))
        end
    end

    function LuaFunctionHelper.CloseGameTipUI()
        tips, message = tips + 1, nil
        hide(tip)
        local closed = readers
        readers = {}
        for _, tellClosed in ipairs(closed) do
            tellClosed()
        end
    end

    -- A dialogue would cover the tip, which waits for its end.
    local function tell(duration, closed, ...)
        readers[#readers + 1] = closed
        local words = { ... }
        function message()
            show(tip, unpack(words))
            tips = tips + 1
            local mine = tips
            TimeInfoManager.StartTimer(duration * 1000, 0, function()
                if mine == tips then
                    LuaFunctionHelper.CloseGameTipUI()
                end
            end)
        end
        if not Dialogues.isOpen() then
            message()
        end
    end

    function LuaFunctionHelper.OpenGameTipUI(key, duration, closed)
        tell(duration, closed, keyOf(key))
    end

    MessengerLuaHelper.RemoveListenersByReceiver(Screens) -- Of the stage before.
    MessengerLuaHelper.AddListener("OnLifeLost", 1, function(_, left) tell(fallTime, nil, "STAGE_FALLEN", left) end, Screens)
    MessengerLuaHelper.AddListener("OnStartDialogue", 1, function()
        tips = tips + 1
        tip:SetActive(false)
    end, Screens)
    MessengerLuaHelper.AddListener("OnFinishDialogue", 1, function()
        if message then
            message()
        end
    end, Screens)

    -- Tells how to deal with a kind of monster.
    function LuaFunctionHelper.OpenMonsterTipUI(monsterID, duration, closed)
        LuaFunctionHelper.OpenGameTipUI("MONSTER_" .. monsterID, duration, closed)
    end

    LuaFunctionHelper.CloseMonsterTipUI = LuaFunctionHelper.CloseGameTipUI

    -- The same tips, for those who want to know that they were read.
    function DialogueManager.showTipAction(id, closed)
        LuaFunctionHelper.OpenGameTipUI(id, tipTime, function()
            MessengerLuaHelper.Broadcast("OnFinishTip", id)
            if closed then
                closed()
            end
        end)
        return true
    end

    function DialogueManager.closeTipAction()
        LuaFunctionHelper.CloseGameTipUI()
        return true
    end

    DialogueManager.isTipTriggeredAction = Server.hasSeen
    DialogueManager.recordTriggeredTipAction = Server.see

    Dialogues.open(panel)
end

-- The fight is over; returns the part for its ending.
function Screens.close()
    LuaFunctionHelper.CloseGameTipUI()
    Dialogues.close()
    LuaFunctionHelper.EnableBattleUIs(false)
    return panel:FindChild("End")
end

return Screens
