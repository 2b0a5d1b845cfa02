-- Shows a stage's messages in these parts of its panel: "Curtain", "Play" with the "Aim" and the controls of the fight,
-- "Tip", "Dialogue" and "End". Aim and tip have a label named "Text".
local Dialogues = require "stages.Dialogues"
local offerBlackScreen = require "BlackScreen"
local Parts = require "Parts"
local Server = require "Server"
local Tips = require "stages.Tips"

local Screens = {}

local fadeTime = 0.6
local tipTime = 6
local fallTime = 4
local shadeTime = 1.8

-- Events for the tutorial that also show a tip, once per player, with what has to be true then.
local advice = {
    Hungry = function() return RoomStatic.GetSelfPlayer():GetHpRatio() < 0.5 end,
    Spirit = function() return true end,
}

local panel, prefix, options
local task -- the key of its text

-- The stage's behaviours name texts by the ends of their keys.
local function keyOf(text)
    return prefix .. text:upper()
end

-- What a stage still has to say ends with it.
MessengerLuaHelper.AddListener("ClearView", 1, function()
    MessengerLuaHelper.RemoveListenersByReceiver(Screens)
    Tips.forget()
end)

-- Whether a monster of this kind is alive.
function Screens.isThere(monsterID)
    local fighters = RoomStatic.GetFightableCharacters()
    for i = 0, fighters.Count - 1 do
        local fighter = fighters[i]
        if CharacterHelper.IsMonster(fighter) and fighter.monsterID == monsterID and not fighter.isDead then
            return true
        end
    end
    return false
end

-- The arrow on the ground leads to the next fight, so it is hidden during other tasks.
function Screens.isFight(aim)
    return not options.fights or options.fights[aim] == true
end

-- The texts' keys begin with the prefix. The options are tables by the names of tasks or tips:
-- "fights" has the tasks that are fights; without it, all are.
-- "counts" has functions for the numbers in tasks' texts.
-- "truths" has functions for tips that may become untrue: they get the present task, and return whether the tip is still true.
function Screens.open(stagePanel, textPrefix, stageOptions)
    panel, prefix, options = stagePanel, textPrefix, stageOptions or {}
    local curtain, aim = panel:FindChild("Curtain"), panel:FindChild("Play/Aim")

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
            Tips.makeWay()
        end
    end

    function LuaFunctionHelper.OpenTaskAimUI(key)
        task = key
        RoomStatic.status.mapIndicatorEnabled = Screens.isFight(key)
        local count = options.counts and options.counts[key]
        if count then
            Parts.say(aim, keyOf(key), count())
        else
            Parts.say(aim, keyOf(key))
        end
    end

    LuaFunctionHelper.CloseGameTipUI = Tips.close

    function LuaFunctionHelper.OpenGameTipUI(key, duration, closed)
        local isTrue = options.truths and options.truths[key]
        Tips.say {
            words = { keyOf(key) }, duration = duration, closed = closed,
            isTrue = isTrue and function() return isTrue(task) end,
        }
    end

    MessengerLuaHelper.AddListener("TutorialEvent", 1, function(_, sign)
        if advice[sign] then
            Tips.say {
                words = { keyOf(sign) }, duration = tipTime, isPatient = true,
                isTrue = function(isRead) return (isRead or not Server.hasSeen(sign)) and advice[sign]() end,
                onRead = function() Server.see(sign) end,
            }
        end
    end, Screens)
    MessengerLuaHelper.AddListener("OnLifeLost", 1, function(_, left)
        Tips.sayAtOnce {
            words = { "STAGE_FALLEN", left }, duration = fallTime, isTrue = function() return RoomStatic.GetSelfPlayer().isDead end,
        }
    end, Screens)

    -- Shows advice on a kind of monster.
    function LuaFunctionHelper.OpenMonsterTipUI(monsterID, duration, closed)
        Tips.say {
            words = { keyOf("MONSTER_" .. monsterID) }, duration = duration, closed = closed,
            isTrue = function() return Screens.isThere(monsterID) end,
        }
    end

    LuaFunctionHelper.CloseMonsterTipUI = Tips.close

    -- The same tips, with an event when they have been read. Some parts of a stage wait for that.
    function DialogueManager.showTipAction(id, closed)
        Tips.sayAtOnce {
            words = { keyOf(id) }, duration = tipTime,
            closed = function()
                MessengerLuaHelper.Broadcast("OnFinishTip", id)
                if closed then
                    closed()
                end
            end,
        }
        return true
    end

    function DialogueManager.closeTipAction()
        Tips.close()
        return true
    end

    DialogueManager.isTipTriggeredAction = Server.hasSeen
    DialogueManager.recordTriggeredTipAction = Server.see

    Dialogues.open(panel)
    Tips.open(panel, Screens)
end

-- Darkens the picture for a moment, until a boss's entrance is shown.
function Screens.darken()
    GameMainCamera.Instance:StartShade(shadeTime)
end

-- Closes everything after the fight; returns the part for the ending.
function Screens.close()
    Tips.forget()
    Dialogues.close()
    LuaFunctionHelper.EnableBattleUIs(false)
    return panel:FindChild("End")
end

return Screens
