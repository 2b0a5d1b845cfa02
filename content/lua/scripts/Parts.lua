-- Finds parts of panels by their paths.
local Parts = {}

function Parts.label(panel, path)
    return Tarvex.LuaHelper.GetComponent(panel:FindChild(path), "Engine.Label")
end

-- Binds functions to clicks on parts of a panel: { ["Window/Stay"] = stay }.
function Parts.onClick(panel, functions)
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    for path, action in pairs(functions) do
        behaviour:AddClick(panel:FindChild(path), action)
    end
end

-- Hides the button in a scene that was opened by itself, since that has no rule pages.
function Parts.showRules(button)
    button:SetActive(LuaFunctionHelper.OpenRuleUI ~= nil)
end

return Parts
