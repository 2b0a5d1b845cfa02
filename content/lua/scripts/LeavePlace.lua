-- Asks whoever pressed the back key.
local Places = require "Places"

LeavePlace = {}

function LeavePlace.Awake(transform)
    local panel = transform.SceneObject
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    behaviour:AddClick(panel:FindChild("Window/Stay"), Places.stay)
    behaviour:AddClick(panel:FindChild("Window/Leave"), Places.enterMenu)
end
