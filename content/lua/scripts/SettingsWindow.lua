-- What the player has chosen for sound, picture and language, over whatever place he is in.
local Places = require "Places"

SettingsWindow = {}

function SettingsWindow.Awake(transform)
    local panel = transform.SceneObject
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    behaviour:AddClick(panel:FindChild("Settings/Close"), Places.closePanel)
end
