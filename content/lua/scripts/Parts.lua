-- Finds parts of panels by their paths, and lets them appear and disappear.
local Parts = {}

local fadeTime = 0.35

local function find(panel, path)
    return panel:FindChild(path) or error(("%s has no part \"%s\""):format(panel.Name:gsub("%(Clone%)", ""), path), 3)
end

function Parts.label(panel, path)
    return Tarvex.LuaHelper.GetComponent(find(panel, path), "Engine.Label")
end

-- Binds functions to clicks on parts of a panel: { ["Window/Stay"] = stay }.
function Parts.onClick(panel, functions)
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    for path, action in pairs(functions) do
        behaviour:AddClick(find(panel, path), action)
    end
end

-- Fades a part in, with a message in its label "Text".
function Parts.say(part, key, ...)
    part:SetActive(true)
    Parts.label(part, "Text"):Show(key, ...)
    Engine.AlphaTween.Begin(part, fadeTime, 1)
end

-- Skipped if the part's place has been left.
function Parts.fadeOut(part)
    if not part.IsDestroyed then
        Engine.AlphaTween.Begin(part, fadeTime, 0)
    end
end

-- Calls a function some seconds later, unless the part's place has been left by then. Not a timer, which would go on behind
-- the menu.
function Parts.after(part, seconds, work)
    KvPackSystem.LuaManager.Instance.loop:StartRoutine(function()
        coroutine.yield(seconds)
        if not part.IsDestroyed then
            work()
        end
    end)
end

-- Hides the button in a scene that was opened by itself, since that has no rule pages.
function Parts.showRules(button)
    button:SetActive(LuaFunctionHelper.OpenRuleUI ~= nil)
end

return Parts
