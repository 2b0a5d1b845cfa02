-- The first panel. Each of its buttons bears the name of the scene to which it leads.
local Places = require "Places"

MainMenu = {}

function MainMenu.Awake(transform)
    local panel = transform.SceneObject
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    local buttons = Tarvex.LuaHelper.GetAllChild(panel:FindChild("Places"))
    for i = 0, buttons.Length - 1 do
        behaviour:AddClick(buttons[i].SceneObject, function(button) Places.enter(button.Name) end)
    end
end
