-- Finds the parts of panels by their paths.
local Parts = {}

function Parts.label(panel, path)
    return Tarvex.LuaHelper.GetComponent(panel:FindChild(path), "Engine.Label")
end

-- Lets clicks on parts of a panel call functions: { ["Window/Stay"] = stay }.
function Parts.onClick(panel, functions)
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    for path, action in pairs(functions) do
        behaviour:AddClick(panel:FindChild(path), action)
    end
end

-- A scene that was opened by itself has no pages of rules, and so no button for them.
function Parts.showRules(button)
    button:SetActive(LuaFunctionHelper.OpenRuleUI ~= nil)
end

return Parts
