-- Shows what a stage tells its player, in these parts of its panel: "Curtain", "Play" with all that belongs to the fight, and
-- "Aim", "Tip" and "End", each with a label named "Text".
local Screens = {}

local fadeTime = 0.6
local aimTime = 0.35

local function labelOf(part)
    return Tarvex.LuaHelper.GetComponent(part:FindChild("Text"), "Engine.Label")
end

local panel, texts

local function show(part, text)
    part:SetActive(true)
    labelOf(part).Text = text
    Engine.AlphaTween.Begin(part, aimTime, 1)
end

-- The player may have left the stage meanwhile.
local function hide(part)
    if not part.IsDestroyed then
        Engine.AlphaTween.Begin(part, aimTime, 0)
    end
end

-- The stage's parts name the texts by their keys.
function Screens.open(stagePanel, stageTexts)
    panel, texts = stagePanel, stageTexts
    local curtain, aim, tip = panel:FindChild("Curtain"), panel:FindChild("Aim"), panel:FindChild("Tip")
    local tips, onTipClosed = 0, nil

    -- The game has a curtain of its own, unless it began with this scene.
    if not package.loaded.Places then
        -- Whoever doesn't wait wants to be hidden at once.
        function LuaFunctionHelper.FadeInBlackScreen(finished)
            curtain:SetActive(true)
            Engine.AlphaTween.Begin(curtain, finished and fadeTime or 0, 1).FinishedOnce = finished
        end

        function LuaFunctionHelper.FadeOutBlackScreen(finished)
            Engine.AlphaTween.Begin(curtain, fadeTime, 0).FinishedOnce = finished
        end
    end

    function LuaFunctionHelper.EnableBattleUIs(enabled)
        MessengerLuaHelper.Broadcast("OnShowBattleUI", enabled)
        if not panel.IsDestroyed then
            panel:FindChild("Play"):SetActive(enabled)
        end
    end

    function LuaFunctionHelper.OpenTaskAimUI(key)
        show(aim, texts[key])
    end

    function LuaFunctionHelper.CloseGameTipUI()
        tips = tips + 1
        hide(tip)
        local closed = onTipClosed
        onTipClosed = nil
        if closed then
            closed()
        end
    end

    function LuaFunctionHelper.OpenGameTipUI(key, duration, closed)
        LuaFunctionHelper.CloseGameTipUI()
        onTipClosed = closed
        show(tip, texts[key])
        local mine = tips
        TimeInfoManager.StartTimer(duration * 1000, 0, function()
            if mine == tips then
                LuaFunctionHelper.CloseGameTipUI()
            end
        end)
    end
end

function Screens.finish(key)
    LuaFunctionHelper.CloseGameTipUI()
    LuaFunctionHelper.EnableBattleUIs(false)
    panel:FindChild("Aim"):SetActive(false)
    show(panel:FindChild("End"), texts[key])
end

return Screens
