-- Battles run too slowly on this machine: the player may have a simpler picture, or keep this one and not be asked again.
local Places = require "Places"

local low = 0

SlowPicture = {}

function SlowPicture.Awake(transform)
    local panel = transform.SceneObject
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    behaviour:AddClick(panel:FindChild("Window/Simplify"), function()
        GameSettings.SetQuality(low)
        Places.stay()
    end)
    behaviour:AddClick(panel:FindChild("Window/Keep"), function()
        GameSettings.SetIgnoreLowFPSTip(true)
        Places.stay()
    end)
end
