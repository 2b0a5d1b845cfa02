-- Shows a stage's messages in these parts of its panel: "Curtain", "Play" with the "Aim" and the controls of the fight,
-- "Tip", "Dialogue" and "End". Aim and tip have a label named "Text".
local Dialogues = require "stages.Dialogues"
local offerBlackScreen = require "BlackScreen"
local Parts = require "Parts"
local Server = require "Server"

local Screens = {}

local fadeTime = 0.6
local aimTime = 0.35
local tipTime = 6
local fallTime = 4
local shadeTime = 1.8

-- Events for the tutorial that also show a tip, once per player.
local advice = { Hungry = true, Spirit = true }

local panel, prefix, fights, counts

local tips = 0 -- counts all changes of the tip, so that a timer closes only its own

-- Callbacks of tips. They are called when no tip is left, not when the next one replaces theirs, since they would close it.
local readers = {}

-- A function that shows the last tip again, or nil after its time.
local message

-- Whether tips wait for the end of a lesson.
local areHeld

-- The stage's behaviours name texts by the ends of their keys.
local function keyOf(text)
    return prefix .. text:upper()
end

local function show(part, key, ...)
    part:SetActive(true)
    Parts.label(part, "Text"):Show(key, ...)
    Engine.AlphaTween.Begin(part, aimTime, 1)
end

-- Skipped if the player has left the stage.
local function hide(part)
    if not part.IsDestroyed then
        Engine.AlphaTween.Begin(part, aimTime, 0)
    end
end

-- A dialogue or a lesson would cover the last tip, so it is shown after that.
local function remind()
    if message and not areHeld and not Dialogues.isOpen() then
        message()
    end
end

-- What a stage still has to say ends with it.
local function forget()
    MessengerLuaHelper.RemoveListenersByReceiver(Screens)
    tips, readers, message, areHeld = tips + 1, {}, nil, false
end
MessengerLuaHelper.AddListener("ClearView", 1, forget)

-- The arrow on the ground leads to the next fight, so it is hidden during other tasks.
function Screens.isFight(aim)
    return fights == nil or fights[aim] == true
end

-- fightAims has the tasks that are fights. aimCounts has functions for the numbers in tasks' texts.
function Screens.open(stagePanel, textPrefix, fightAims, aimCounts)
    panel, prefix, fights, counts = stagePanel, textPrefix, fightAims, aimCounts or {}
    local curtain, aim, tip = panel:FindChild("Curtain"), panel:FindChild("Play/Aim"), panel:FindChild("Tip")

    -- The game has its own curtain, except in a scene that was opened by itself.
    if not package.loaded.Places then
        offerBlackScreen(function(alpha, finished)
            curtain:SetActive(true)
            local tween = Engine.AlphaTween.Begin(curtain, fadeTime, alpha)
            tween.FinishedOnce = finished
            return tween
        end)
    end

    function LuaFunctionHelper.EnableBattleUIs(enabled)
        enabled = enabled and not RoomStatic.status.isBattleEnded -- A film may end while the result is shown.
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

    local function tell(duration, closed, ...)
        if RoomStatic.status.isBattleEnded then -- It would lie over the result.
            return
        end
        readers[#readers + 1] = closed
        local words = { ... }
        function message()
            show(tip, unpack(words))
            tips = tips + 1
            local mine = tips
            KvPackSystem.LuaManager.Instance.loop:StartRoutine(function()
                coroutine.yield(duration)
                if mine == tips then
                    LuaFunctionHelper.CloseGameTipUI()
                end
            end)
        end
        remind()
    end

    function LuaFunctionHelper.OpenGameTipUI(key, duration, closed)
        tell(duration, closed, keyOf(key))
    end

    -- Advice doesn't replace another tip, such as a boss's, but follows it.
    local function advise(sign)
        if Server.hasSeen(sign) or RoomStatic.status.isBattleEnded then
            return
        elseif message then
            readers[#readers + 1] = function() advise(sign) end
        else
            Server.see(sign)
            LuaFunctionHelper.OpenGameTipUI(sign, tipTime)
        end
    end

    MessengerLuaHelper.AddListener("TutorialEvent", 1, function(_, sign)
        if advice[sign] then
            advise(sign)
        end
    end, Screens)
    MessengerLuaHelper.AddListener("OnLifeLost", 1, function(_, left) tell(fallTime, nil, "STAGE_FALLEN", left) end, Screens)
    MessengerLuaHelper.AddListener("OnStartDialogue", 1, function()
        tips = tips + 1
        tip:SetActive(false)
    end, Screens)
    MessengerLuaHelper.AddListener("OnFinishDialogue", 1, remind, Screens)

    -- Shows advice on a kind of monster.
    function LuaFunctionHelper.OpenMonsterTipUI(monsterID, duration, closed)
        LuaFunctionHelper.OpenGameTipUI("MONSTER_" .. monsterID, duration, closed)
    end

    LuaFunctionHelper.CloseMonsterTipUI = LuaFunctionHelper.CloseGameTipUI

    -- The same tips, with an event when they have been read.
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

-- Keeps tips back during a lesson.
function Screens.holdTips(isLesson)
    areHeld = isLesson
    remind()
end

-- Darkens the picture for a moment, until a boss's entrance is shown.
function Screens.darken()
    GameMainCamera.Instance:StartShade(shadeTime)
end

-- Closes everything after the fight; returns the part for the ending.
function Screens.close()
    LuaFunctionHelper.CloseGameTipUI()
    Dialogues.close()
    LuaFunctionHelper.EnableBattleUIs(false)
    return panel:FindChild("End")
end

return Screens
